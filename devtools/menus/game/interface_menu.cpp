#include "devtools/menus/game/interface_menu.h"

#include "creatures/sheet/character_sheet_screen.h"
#include "devtools/framework/debug_factory.h"
#include "engine/interface/canvas_group.h"
#include "events/debug_menu_events.h"
#include "ui/main_menu/main_menu_screen.h"

namespace Zal {

namespace {

template <class Screen>
void SetShown(bool isShown) {
  const auto screen = Engine::World::Current().Find<Screen>();
  if (!screen) return;
  auto& group = screen->template Sibling<Engine::CanvasGroup>();
  group.Alpha = isShown ? 1 : 0;
  group.BlocksRaycasts = isShown;
}

void SetShown(UiDebugId part, bool isShown) {
  if (part == UiDebugId::TopBar) SetShown<TopCanvas>(isShown);
  if (part == UiDebugId::BottomBar) SetShown<BottomCanvas>(isShown);
  if (part == UiDebugId::CharacterSheet) SetShown<CharacterSheetScreen>(isShown);
}

}  // namespace

void UiDebugHandler::OnEnabled() {
  _listeners.Add(EventDelegate::DebugToggleUi, [this](UiDebugId part, bool isShown) {
    if (isShown) {
      _hidden.erase(part);
    } else {
      _hidden.insert(part);
    }
    SetShown(part, isShown);
  });
}

void UiDebugHandler::OnFrame() {
  for (const UiDebugId part : _hidden) SetShown(part, false);
}

void ShowInterfaceMenu(DebugMenu& menu) {
  const auto list = [&menu](const std::string& label, UiDebugId part) {
    menu.Switch(label, UiDebugHandler::Instance().IsShown(part),
                [part](bool isOn) { EventDelegate::FireDebugToggleUi(part, isOn); });
  };
  list("Top bar", UiDebugId::TopBar);
  list("Bottom bar", UiDebugId::BottomBar);
  list("Character sheet", UiDebugId::CharacterSheet);
  menu.Switch("Button of the menus", DebugFactory::Instance().AreDebugMenuButtonsVisible(),
              [](bool) { DebugFactory::Instance().ToggleDebugMenuButtonsVisibility(); });
}

}  // namespace Zal
