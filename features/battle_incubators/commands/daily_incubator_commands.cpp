#include "features/battle_incubators/commands/daily_incubator_commands.h"

#include "data/framework/running_game.h"
#include "events/game_state.h"
#include "events/incubator_events.h"
#include "features/rewards/collect.h"
#include "session/player/player_save.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

constexpr CommandTraits Repeated(bool waitsForAnswer) {
  return {.WaitsForAnswer = waitsForAnswer,
          .Repeated = RepeatedAnswers::HandleAfterStartUp,
          .RepeatedInState = GameState::MainMenu};
}

void Keep(const DailyBattleIncubators& incubators) {
  PlayerSave::Instance().Get<DailyBattleIncubatorSave>().DailyBattleIncubatorList = incubators;
}

// Answers whether the server did what was asked.
bool TakeOver(const std::string& commandId, const Ptr<DailyBattleIncubator_Response>& response) {
  if (!response || !response->Ok) return false;
  if (HasSucceeded(response)) {
    Keep(response->DailyIncubatorList);
    return true;
  }
  LogResult(commandId, response->Result,
            {{CommandResults::BATTLE_INCUBATOR_LIST_EMPTY, "Daily battle incubator list is empty!"},
             {CommandResults::BATTLE_INCUBATOR_FAIL_TO_CHANGE,
              "Fail to change the state of the daily battle incubator"}});
  return false;
}

}  // namespace

// --- The list

GetDailyBattleIncubatorList_Dispatcher::GetDailyBattleIncubatorList_Dispatcher(
    const CommandServices& services)
    : NetworkCommand(services, CommandIds::GET_DAILY_BATTLE_INCUBATOR_LIST, Repeated(true)) {}

void GetDailyBattleIncubatorList_Dispatcher::CommandCallBack(
    const Ptr<GetDailyBattleIncubatorList_Response>& response) {
  const bool isThere = response && response->Ok && !response->DailyIncubatorList.empty();
  if (isThere) Keep(response->DailyIncubatorList);
  EventDelegate::FireDailyBattleIncubatorListRetrieved(isThere ? response->DailyIncubatorList
                                                               : DailyBattleIncubators());
}

// --- A new one was seen

ReadDailyBattleIncubator_Dispatcher::ReadDailyBattleIncubator_Dispatcher(const CommandServices& services)
    : NetworkCommand(services, CommandIds::READ_DAILY_BATTLE_INCUBATOR, Repeated(false)) {}

void ReadDailyBattleIncubator_Dispatcher::CommandCallBack(
    const Ptr<ReadDailyBattleIncubator_Response>& response) {
  if (TakeOver(CommandId, response))
    EventDelegate::FireReadDailyBattleIncubator(response->DailyIncubatorList);
}

// --- Opening it

OpenDailyBattleIncubator_Dispatcher::OpenDailyBattleIncubator_Dispatcher(const CommandServices& services)
    : NetworkCommand(services, CommandIds::OPEN_DAILY_BATTLE_INCUBATOR, Repeated(true)) {}

void OpenDailyBattleIncubator_Dispatcher::Fill(OpenDailyBattleIncubator_Request& request) {
  request.IsSubscribed = RunningGame::Current().HasActiveSubscription();
}

// Before it is sent: the answer may come at once.
bool OpenDailyBattleIncubator_Dispatcher::ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) {
  UIManager::Instance().SetInputsAllBlocked(true, CommandId);
  return NetworkCommand::ExecuteCommand(request);
}

void OpenDailyBattleIncubator_Dispatcher::CommandCallBack(
    const Ptr<OpenDailyBattleIncubator_Response>& response) {
  if (UIManager::IsValid()) UIManager::Instance().SetInputsAllBlocked(false, CommandId);
  if (!TakeOver(CommandId, response)) return;
  Collect(*response);
  EventDelegate::FireOpenDailyBattleIncubator(response->DailyIncubatorList);
}

}  // namespace Zal
