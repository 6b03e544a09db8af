#include "engine/interface/label.h"

#include "engine/interface/text.h"

namespace Engine {

void SetLabel(const Component& widget, const std::string& text) {
  widget.Owner().GetBelow<Text>(Search::All)->SetText(text);
}

}  // namespace Engine
