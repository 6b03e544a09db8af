#include "battle/commands/choice_commands.h"

#include "battle/commands/match_commands.h"
#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "battle/model/banner_action.h"
#include "battle/model/battle_input_parameters.h"
#include "commands/framework/command_ids.h"
#include "events/battle_choice_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_tutorial_events.h"
#include "events/command_events.h"
#include "events/match_events.h"

namespace Zal {

using namespace BattleInputCommandParameters;

bool IsChoiceUnderWay() { return MessageQueue::IsValid() && MessageQueue::Instance().IsBusy(); }

template <class Request>
int64_t ChoiceCommand<Request>::ActingAccount() const {
  return this->Arguments().getParam(FROM, MatchController::Instance().MyAccountId);
}

template <class Request>
void ChoiceCommand<Request>::Fill(Request& request) {
  request.LoopUUID = LoopOf(this->Arguments());
  if (this->Arguments().hasParam(FROM)) request.From = ActingAccount();
}

template <class Request>
std::function<uint32_t()> ChoiceCommand<Request>::NextNumber() const {
  return this->Arguments().getParam(NEXT_SEQUENCE_ID, [] { return 0u; });
}

template <class Request>
void ChoiceCommand<Request>::CommandCallBack(const Ptr<typename Request::ResponseType>& response) {
  if (!response || !response->Ok) return;
  const std::string& result = response->Result;
  // A choice that was sent again may have arrived the first time.
  if (result == CommandResults::OK || result == CommandResults::SEQUENCE_ID_ALREADY_RECEIVED) {
    EventDelegate::OnIncreaseSequenceID(ActingAccount());
    return OnAccepted();
  }
  LogResult(this->CommandId, result);
  OnRefused();
  // Whoever waits for the choice can let the player choose again.
  const auto whenFailed = this->Arguments().getParam(MessageParameters::WHEN_FAILED);
  if (whenFailed) whenFailed();
  if (result == CommandResults::SEQUENCE_ID_OUT_OF_SYNC)
    EventDelegate::OnExecuteDefaultCommand(CommandIds::PLAYER_READY);
}

template class ChoiceCommand<ActionChoice_Request>;
template class ChoiceCommand<EndActionChoice_Request>;
template class ChoiceCommand<ReplacementChoice_Request>;

// --- An action

void ActionChoice_Dispatcher::Fill(ActionChoice_Request& request) {
  ChoiceCommand::Fill(request);
  const Parameters& given = Arguments();
  request.Choice = New<ActionChoiceData>();
  request.Choice->PlayerSeatId = given.getParam(PLAYER_SEAT_ID);
  request.Choice->FrameNumber = given.getParam(FRAME_NUMBER);
  request.Choice->Action = given.getParam(ACTION);
  request.Choice->Swap_From = given.getParam(SWAP_FROM);
  request.Choice->Swap_To = given.getParam(SWAP_TO);
  request.Choice->Ability_Id = given.getParam(ABILITY_ID);
  request.Choice->Ability_Unit_Id = given.getParam(ABILITY_UNIT_ID);
}

void ActionChoice_Dispatcher::OnAccepted() {
  EventDelegate::FireBattleTriggerTutorial();
  EventDelegate::FireActionChoose(ActingAccount());
  if (Arguments().getParam(ACTION) != ActionChoiceCommandParameters::ACTION_SWAP) return;
  const auto unitId = Arguments().getParam(SWAP_TO);
  if (const auto unit = MatchController::Instance().GetUnit(unitId))
    EventDelegate::FireShowReadyBanner(unit->PlayerSeatId, BannerAction::SwapCompleted, unitId);
  EventDelegate::FireRequestCardSelectioned();
}

void ActionChoice_Dispatcher::OnRefused() {
  EventDelegate::FireActionChoiceRefused(ActingAccount(), Arguments().getParam(ACTION, "invalid"));
}

void ActionChoice_Dispatcher::OnGivenUp() { EventDelegate::FireActionChoiceRequestFailedEvent(); }

// --- The end of the turn

void EndActionChoice_Dispatcher::Fill(EndActionChoice_Request& request) {
  ChoiceCommand::Fill(request);
  request.PlayerSeatId = Arguments().getParam(PLAYER_SEAT_ID);
  request.FrameNumber = Arguments().getParam(FRAME_NUMBER);
}

void EndActionChoice_Dispatcher::OnAccepted() { EventDelegate::FireEndActionChoiceSucceeded(); }

// --- Who comes for a creature that fell

void ReplacementChoice_Dispatcher::Fill(ReplacementChoice_Request& request) {
  ChoiceCommand::Fill(request);
  request.FrameNumber = Arguments().getParam(FRAME_NUMBER);
  request.UnitId = Arguments().getParam(UNIT_ID);
}

void ReplacementChoice_Dispatcher::OnAccepted() {
  EventDelegate::FireBattleTriggerTutorial();
  EventDelegate::FireRequestCardSelectioned();
}

// --- What has been charged in a raid

void UnitSpecialAbility_Dispatcher::Fill(UnitSpecialAbility_Request& request) {
  request.LoopUUID = LoopOf(Arguments());
  request.UnitId = Arguments().getParam(UNIT_ID);
}

}  // namespace Zal
