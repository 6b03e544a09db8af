#include "creatures/sheet/actions/character_sheet_action_controller.h"

#include "creatures/sheet/character_sheet_model.h"
#include "engine/interface/touches.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/debug_menu_events.h"
#include "events/game_state_events.h"
#include "events/live_event_events.h"
#include "events/player_events.h"
#include "events/reward_events.h"
#include "ui/shell/ui_manager.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

void CharacterSheetActionController::Describe(Engine::Fields& fields) {
  fields("_actionSection", _actionSection);
  fields("_evolvePanel", _evolvePanel);
  fields("_unlockPanel", _unlockPanel);
  fields("_errorMessage", _errorMessage);
}

void CharacterSheetActionController::ArrangeTemplate() {
  Owner().Add<Engine::Image>().SetAlpha(0);
  auto& ground = _actionSection->Add<Engine::GradientImage>();
  constexpr Engine::Colour LOWER = Engine::Hex(0x0D1B2E), UPPER = Engine::Hex(0x1B3A5C, 0.97f);
  ground.Corners = {UPPER, UPPER, LOWER, LOWER};
  ground.IsRaycastTarget = false;
  Engine::RectOf(_actionSection->AddChild("Shape"));
  PutPart(*_actionSection, {0, 0}, {1080, HEIGHT});
  for (SheetAction* action :
       {static_cast<SheetAction*>(&*_evolvePanel), static_cast<SheetAction*>(&*_unlockPanel)}) {
    action->SetErrorMessage(*_errorMessage);
    action->Owner().Add<Engine::Image>().SetAlpha(0);
    action->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
    PutPart(action->Owner(), {0, 0}, {1080, HEIGHT});
  }
  PutPart(_errorMessage->Owner(), {0, HEIGHT / 2 + 40}, {860, 72});
}

void CharacterSheetActionController::OnEnabled() {
  const auto refresh = [this](const auto&...) { Refresh(); };
  const auto endFlow = [this](const auto&...) { OnEndFlow(); };
  _listeners.Add(EventDelegate::CharacterSheetLoadingEndedEvent, refresh);
  _listeners.Add(EventDelegate::RewardCollectFinished, refresh);
  _listeners.Add(EventDelegate::DebugRefreshCharacterSheet, refresh);
  _listeners.Add(EventDelegate::ResourceTransformationDone, refresh);
  _listeners.Add(EventDelegate::CloseConditionalOffer, [this](const auto&...) {
    EventDelegate::FireActionButtonInteractionControl(true);
    Refresh();
  });
  _listeners.Add(EventDelegate::EvolveFlowEndedEvent, endFlow);
  _listeners.Add(EventDelegate::UnlockFlowEndedEvent, endFlow);
  _listeners.Add(EventDelegate::ConversionFlowEndedEvent, endFlow);
  _listeners.Add(EventDelegate::GenericDnaConversionAnimDone, endFlow);
  Show(nullptr);
}

void CharacterSheetActionController::OnDisabled() { _listeners.Clear(); }

void CharacterSheetActionController::Refresh() {
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  if (sheet.IsCreatureOwned) return Show(&*_evolvePanel);
  Show(sheet.IsCreatureDiscovered ? &*_unlockPanel : nullptr);
}

void CharacterSheetActionController::Show(SheetAction* action) {
  _actionSection->SetActive(action != nullptr);
  for (SheetAction* one :
       {static_cast<SheetAction*>(&*_evolvePanel), static_cast<SheetAction*>(&*_unlockPanel)}) {
    one->EnableSection(one == action);
  }
}

// --- After a flow, however it ended

void CharacterSheetActionController::OnEndFlow() {
  Start(UnblockAllInputs());
  Engine::Touches::Of(GetWorld()).AllowsMany = true;
  EventDelegate::FireScrollEnabledEvent(true);
  EventDelegate::FireActionButtonInteractionControl(true);
  Refresh();
}

// The flow's last frame still takes no tap.
Engine::Routine CharacterSheetActionController::UnblockAllInputs() {
  co_await Engine::EndOfFrame();
  UIManager& interface = UIManager::Instance();
  interface.SetInputsAllBlocked(false);
  interface.SetBlockedInput(UIManager::GetSortingLayerFromName("TopBar").Id, false);
}

}  // namespace Zal
