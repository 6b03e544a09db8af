#include "battle/commands/choice_commands.h"

#include "battle/commands/choice_numbers.h"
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

namespace {

// The server tells them to whoever is ready.
void AskForNumbers() { EventDelegate::OnExecuteDefaultCommand(CommandIds::PLAYER_READY); }

}  // namespace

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
  return [account = ActingAccount()] { return ChoiceNumbers::Current().Take(account); };
}

template <class Request>
void ChoiceCommand<Request>::CommandCallBack(const Ptr<typename Request::ResponseType>& response) {
  const int64_t account = ActingAccount();
  ChoiceNumbers& numbers = ChoiceNumbers::Current();
  const bool isKnown = response && response->Ok;
  if (!isKnown) numbers.Lose(account);
  // It was given up, and whoever made it hears of that by himself.
  if (!response) return AskForNumbers();
  const std::string result = isKnown ? response->Result : CommandResults::FAILED;
  const bool isThere = result == CommandResults::SEQUENCE_ID_ALREADY_RECEIVED;
  // A choice that was sent again may have arrived the first time.
  if (result == CommandResults::OK || (isThere && !numbers.IsInDoubt(account))) {
    EventDelegate::OnIncreaseSequenceID(account);
    return OnAccepted();
  }
  LogResult(this->CommandId, result);
  OnRefused();
  // Whoever waits for the choice can let the player choose again.
  const auto whenFailed = this->Arguments().getParam(MessageParameters::WHEN_FAILED);
  if (whenFailed) whenFailed();
  if (!isKnown || isThere || result == CommandResults::SEQUENCE_ID_OUT_OF_SYNC) AskForNumbers();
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

// --- A tap on an ability, whose choice follows

void UnitSpecialAbility_Dispatcher::Fill(UnitSpecialAbility_Request& request) {
  request.LoopUUID = LoopOf(Arguments());
  request.UnitId = Arguments().getParam(UNIT_ID);
}

}  // namespace Zal
