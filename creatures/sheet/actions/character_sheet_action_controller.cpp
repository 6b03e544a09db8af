#include "creatures/sheet/actions/character_sheet_action_controller.h"

#include "core/prefs/dont_show_again_cache.h"
#include "core/util/delayed_execution.h"
#include "core/util/localize.h"
#include "creatures/cost_reduction/creature_cost_reduction_manager.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "data/framework/running_game.h"
#include "engine/interface/label.h"
#include "engine/interface/touches.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/debug_menu_events.h"
#include "events/game_state_events.h"
#include "events/live_event_events.h"
#include "events/player_events.h"
#include "events/reward_events.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr std::string_view MANY_IS_KNOWN = "multifusion";

}  // namespace

void CharacterSheetActionController::Describe(Engine::Fields& fields) {
  fields("_actionSection", _actionSection);
  fields("_createPanel", _createPanel);
  fields("_evolvePanel", _evolvePanel);
  fields("_unlockPanel", _unlockPanel);
  fields("_multiFusionButton", _multiFusionButton);
  fields("_multiFusionRequirement", _multiFusionRequirement);
  fields("_multiFusion", _multiFusion);
  fields("_errorMessage", _errorMessage);
}

void CharacterSheetActionController::ArrangeTemplate() {
  Owner().Add<Engine::Image>().SetAlpha(0);
  auto& ground = _actionSection->Add<Engine::GradientImage>();
  constexpr Engine::Colour LOWER = Engine::Hex(0x0D1B2E), UPPER = Engine::Hex(0x1B3A5C);
  ground.Corners = {UPPER, UPPER, LOWER, LOWER};
  ground.IsRaycastTarget = false;
  Engine::RectOf(_actionSection->AddChild("Shape"));
  constexpr float BELOW = 400;  // down to the edge of the screen, for when the tabs have gone
  PutPart(*_actionSection, {0, -BELOW / 2}, {1080, HEIGHT + BELOW});
  for (SheetAction* action : Actions()) {
    action->SetErrorMessage(*_errorMessage);
    auto& area = action->Owner().Add<Engine::Image>();
    area.SetAlpha(0);
    area.IsRaycastTarget = false;
    PutPart(action->Owner(), {0, 0}, {1080, HEIGHT});
  }
  _multiFusion->SetErrorMessage(*_errorMessage);
  PutPart(_multiFusion->Owner(), {0, (CharacterSheetMultiFusion::HEIGHT - HEIGHT) / 2},
          {1080, CharacterSheetMultiFusion::HEIGHT});
  PutPart(_multiFusionButton->Owner(), {0, 0}, {184, 140});
  PutPart(_multiFusionRequirement->Owner(), {0, 0}, {190, 150});
  _multiFusionRequirement->FontSize = 26;
  _multiFusionRequirement->Alignment = Engine::TextAlignment::Centre;
  _multiFusionRequirement->IsRaycastTarget = false;
  PutPart(_errorMessage->Owner(), {0, HEIGHT / 2 + 40}, {860, 72});
}

std::array<SheetAction*, 3> CharacterSheetActionController::Actions() const {
  return {&*_createPanel, &*_evolvePanel, &*_unlockPanel};
}

void CharacterSheetActionController::OnEnabled() {
  // While an action is under way, its panel waits for what comes of it, and is refreshed at its end.
  const auto refresh = [this](const auto&...) {
    if (!_isUnderWay) Refresh();
  };
  const auto endFlow = [this](const auto&...) { OnEndFlow(); };
  _listeners.Add(EventDelegate::CharacterSheetLoadingEndedEvent, refresh);
  _listeners.Add(EventDelegate::RewardCollectFinished, refresh);
  _listeners.Add(EventDelegate::DebugRefreshCharacterSheet, refresh);
  _listeners.Add(EventDelegate::ResourceTransformationDone, refresh);
  if (CreatureCostReductionManager::IsValid())
    _listeners.Add(CreatureCostReductionManager::Instance().OnCreatureCostReductionUpdate, refresh);
  _listeners.Add(EventDelegate::ActionButtonInteractionControl,
                 [this](bool isInteractable) { _isUnderWay = !isInteractable; });
  _listeners.Add(EventDelegate::EvolveFlowEndedEvent, endFlow);
  _listeners.Add(EventDelegate::UnlockFlowEndedEvent, endFlow);
  _listeners.Add(EventDelegate::ConversionFlowEndedEvent, endFlow);
  _listeners.Add(EventDelegate::GenericDnaConversionAnimDone, endFlow);
  _listeners.Add(EventDelegate::FusionErrorMessageEvent, this, &CharacterSheetActionController::ShowError);
  _listeners.Add(_multiFusionButton->Clicked, [this] {
    if (!CharacterSheetModel::Instance().AskToLeaveConversion()) _multiFusion->OpenMultiFusionPanel();
  });
  _multiFusion->Owner().SetActive(false);
  _multiFusionButton->Owner().SetActive(false);
  _multiFusionRequirement->Owner().SetActive(false);
  Show(nullptr);
}

void CharacterSheetActionController::Refresh() {
  Show(FindAction());
  ShowMultiFusionButton();
  if (_multiFusion->Owner().IsActiveSelf()) _multiFusion->Refresh();
}

SheetAction* CharacterSheetActionController::FindAction() const {
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  const Ptr<Creature> creature = sheet.FindCreature();
  if (!creature) return nullptr;
  // A hybrid is fused until there is enough DNA for its next step. At its highest level, its DNA still pays for
  // milestones and prestige.
  const bool isReady =
      sheet.IsCreatureOwned ? creature->IsEvolveReady() : creature->Dna >= sheet.Rarity->UnlockDnaAmount;
  if (sheet.IsHybrid && !isReady) return &*_createPanel;
  return sheet.IsCreatureOwned ? static_cast<SheetAction*>(&*_evolvePanel) : &*_unlockPanel;
}

void CharacterSheetActionController::Show(SheetAction* action) {
  _actionSection->SetActive(action != nullptr);
  for (SheetAction* one : Actions()) one->EnableSection(one == action);
}

// Beside the action. Who can't use it yet reads why.
void CharacterSheetActionController::ShowMultiFusionButton() {
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  const int32_t level = CharacterSheetMultiFusion::RequiredLevel();
  const bool isFusing = _createPanel->Owner().IsActiveSelf();
  const bool isReached = RunningGame::Current().PlayerLevel() >= level;
  const bool isOffered = sheet.IsHybrid && (isFusing || _evolvePanel->Owner().IsActiveSelf());
  const bool canUse = isReached && sheet.IsCreatureOwned;
  if (_multiFusionButton->Owner().IsActiveSelf() != (isOffered && canUse))
    EventDelegate::FireMultiFusionButtonState(isOffered && canUse);
  _multiFusionButton->Owner().SetActive(isOffered && canUse);
  _multiFusionRequirement->Owner().SetActive(isOffered && !canUse);
  SetLabel(*_multiFusionButton, Localize("IDS_SHEET_MANY"));
  _multiFusionRequirement->SetText(isReached ? Localize("IDS_SHEET_MANY_NOT_OWNED")
                                             : Localize("IDS_UNLOCK_MULTIFUSION", {level}));
  // It is pointed out once, and to whoever has just created the hybrid.
  const bool isNew = isOffered && canUse && !DontShowAgainCache::HasEntry(MANY_IS_KNOWN);
  const bool isJustCreated = std::exchange(_isOwned, sheet.IsCreatureOwned) == false && sheet.IsCreatureOwned;
  if (isNew || (isJustCreated && isOffered && canUse)) {
    DontShowAgainCache::SetEntry(MANY_IS_KNOWN);
    EventDelegate::FireCheckToPlayMultiFusionRevealEvent(!isNew);
    Start(Pulse(_multiFusionButton->Owner(), 1.2f, 0.4f));
  }
  const float x = isFusing ? 257 : 422;
  PutPart(_multiFusionButton->Owner(), {x, 0}, {184, 140});
  PutPart(_multiFusionRequirement->Owner(), {x, 0}, {190, 150});
}

void CharacterSheetActionController::ShowError(const std::string& code) {
  const bool isMenuOpen = _multiFusion->Owner().IsActiveSelf();
  const float top = isMenuOpen ? CharacterSheetMultiFusion::HEIGHT - HEIGHT / 2 : HEIGHT / 2;
  PutPart(_errorMessage->Owner(), {0, top + 40}, {860, 72});
  const std::string message = FusionUtil::MessageFor(code);
  if (!message.empty()) _errorMessage->Show(message);
}

// --- After a flow, however it ended

void CharacterSheetActionController::OnEndFlow() {
  UnblockAllInputs();
  Engine::Touches::Of(GetWorld()).AllowsMany = true;
  EventDelegate::FireScrollEnabledEvent(true);
  EventDelegate::FireActionButtonInteractionControl(true);
  Refresh();
}

// The flow's last frame still takes no tap. The block ends even when the sheet has gone by then.
void CharacterSheetActionController::UnblockAllInputs() {
  DelayedExecutionUtil::ExecuteAfterFrame([] {
    if (CharacterSheetModel::IsValid()) CharacterSheetModel::Instance().ActionBlock = {};
  });
}

}  // namespace Zal
