// Hides parts of the interface, for pictures without them.
#pragma once
#include <set>

#include "core/singleton/component_singleton.h"
#include "devtools/forward.h"
#include "devtools/framework/debug_menu.h"

namespace Zal {

enum class UiDebugId : int32_t { TopBar = 1, BottomBar = 2, CharacterSheet = 3 };

void ShowInterfaceMenu(DebugMenu& menu);

// Keeps them hidden also when they are built anew. There once, in developers' clients only.
class UiDebugHandler : public ComponentSingleton<UiDebugHandler> {
 public:
  bool IsShown(UiDebugId part) const { return !_hidden.contains(part); }

 private:
  void OnEnabled() override;
  void OnFrame() override;

  std::set<UiDebugId> _hidden;
};

}  // namespace Zal
