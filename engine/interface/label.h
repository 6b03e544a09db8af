// The text that a button, a tab or a toggle bears: SetLabel(*_okButton, Localize("IDS_OK")).
#pragma once
#include <string>

namespace Engine {

class Component;

void SetLabel(const Component& widget, const std::string& text);

}  // namespace Engine
