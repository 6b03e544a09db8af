#include "ui/battle/choices/confirm_turn_button_controller.h"

#include "battle/commands/choice_commands.h"
#include "battle/match/match_controller.h"
#include "battle/model/battle_input_parameters.h"
#include "commands/framework/command_ids.h"
#include "commands/framework/message_parameters.h"
#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "events/battle_choice_events.h"
#include "events/command_events.h"
#include "events/match_events.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

void ConfirmTurnButtonController::ArrangeTemplate() {
  PutPart(_confirmButton->Owner(), {}, {520, 110});
  _confirmButton->Clicked.Wire(*this, &ConfirmTurnButtonController::OnConfirmTurnButtonClick);
}

void ConfirmTurnButtonController::OnEnabled() {
  SetLabel(*_confirmButton, Localize("IDS_BATTLE_CONFIRM_TURN"));
  Hide();
  using namespace EventDelegate;
  _listeners.Add(AllAbilitiesChosenEvent, this, &ConfirmTurnButtonController::Show);
  _listeners.Add(MatchPhaseActionChoiceEnter, this, &ConfirmTurnButtonController::Hide);
  _listeners.Add(MatchPhaseActionChoiceExit, this, &ConfirmTurnButtonController::Hide);
  _listeners.Add(EndActionChoiceSucceeded, [this] { _wait = {}; });
}

void ConfirmTurnButtonController::OnConfirmTurnButtonClick() {
  if (IsChoiceUnderWay()) return;
  const auto choice = Engine::New<Parameters>();
  choice->addParam(BattleInputCommandParameters::PLAYER_SEAT_ID, MatchController::Instance().MySeatId);
  choice->addParam(MessageParameters::WHEN_FAILED, [self = Engine::Ref(*this)] {
    if (!self) return;
    self->_wait = {};
    self->Show();
  });
  Hide();
  _wait = InputBlock("Turn being confirmed");
  EventDelegate::OnExecuteCommand(CommandIds::END_ACTION_CHOICE, choice);
}

}  // namespace Zal
