#include "features/battle_incubators/commands/battle_incubator_commands.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "data/framework/running_game.h"
#include "data/records/store/shop_category.h"
#include "events/game_state.h"
#include "events/incubator_events.h"
#include "events/shell_events.h"
#include "features/rewards/collect.h"
#include "session/player/player_save.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

using Keys = BattleIncubatorParameters;

namespace {

constexpr CommandTraits REPEATED{.Repeated = RepeatedAnswers::HandleAfterStartUp,
                                 .RepeatedInState = GameState::MainMenu};
constexpr CommandTraits REPEATED_ONE_AT_A_TIME{.WaitsForAnswer = true,
                                               .Repeated = RepeatedAnswers::HandleAfterStartUp,
                                               .RepeatedInState = GameState::MainMenu};

BattleIncubatorSave& Save() { return PlayerSave::Instance().Get<BattleIncubatorSave>(); }

void LogRefusal(const std::string& commandId, const std::string& result) {
  LogResult(
      commandId, result,
      {{CommandResults::BATTLE_INCUBATOR_LIST_EMPTY, "Battle incubator list is empty!"},
       {CommandResults::BATTLE_INCUBATOR_FAIL_TO_CHANGE, "Fail to change the state of the incubator"},
       {CommandResults::ERROR_WITH_EVENT, "The pvp incubator event sent to the server is not active."}});
}

// Answers the changed incubator, or none for a refusal.
Ptr<BattleIncubator> TakeOver(const std::string& commandId, const Ptr<BattleIncubator_Response>& response) {
  if (!response || !response->Ok) return nullptr;
  if (!HasSucceeded(response) || !response->Incubator) {
    LogRefusal(commandId, response->Result);
    return nullptr;
  }
  if (Save().UpdateBattleIncubator(response->Incubator)) EventDelegate::FireIncubatorsUpdatedEvent();
  return response->Incubator;
}

}  // namespace

// --- All of them

void GetBattleIncubatorList_Dispatcher::CommandCallBack(const Ptr<BattleIncubatorList_Response>& response) {
  if (response && response->Ok) {
    BattleIncubatorSave told = response->Incubators;
    if (!HasSucceeded(response)) told.BattleIncubatorList = Save().BattleIncubatorList;
    PlayerSave::Instance().Set(told);
  }
  EventDelegate::FireBattleIncubatorListRetrieved();
  EventDelegate::FireIncubatorsUpdatedEvent();
}

// --- A new one was seen

ReadBattleIncubator_Dispatcher::ReadBattleIncubator_Dispatcher(const CommandServices& services)
    : NetworkCommand(services, CommandIds::READ_BATTLE_INCUBATOR, REPEATED) {}

void ReadBattleIncubator_Dispatcher::Fill(ReadBattleIncubator_Request& request) {
  request.IncubatorId = Arguments().getParam<int64_t>(Keys::INCUBATOR_ID);
}

void ReadBattleIncubator_Dispatcher::CommandCallBack(const Ptr<ReadBattleIncubator_Response>& response) {
  if (const auto incubator = TakeOver(CommandId, response)) EventDelegate::OnReadBattleIncubator(incubator);
}

// --- Starting one

UnlockBattleIncubator_Dispatcher::UnlockBattleIncubator_Dispatcher(const CommandServices& services)
    : NetworkCommand(services, CommandIds::UNLOCK_BATTLE_INCUBATOR, REPEATED_ONE_AT_A_TIME) {}

void UnlockBattleIncubator_Dispatcher::Fill(UnlockBattleIncubator_Request& request) {
  request.IncubatorId = Arguments().getParam<int64_t>(Keys::INCUBATOR_ID);
  request.IsSubscribed = RunningGame::Current().HasActiveSubscription();
}

void UnlockBattleIncubator_Dispatcher::CommandCallBack(const Ptr<UnlockBattleIncubator_Response>& response) {
  if (const auto incubator = TakeOver(CommandId, response)) EventDelegate::OnUnlockBattleIncubator(incubator);
}

// --- Opening one

OpenBattleIncubator_Dispatcher::OpenBattleIncubator_Dispatcher(const CommandServices& services)
    : NetworkCommand(services, CommandIds::OPEN_BATTLE_INCUBATOR, REPEATED_ONE_AT_A_TIME) {}

void OpenBattleIncubator_Dispatcher::Fill(OpenBattleIncubator_Request& request) {
  request.IncubatorId = Arguments().getParam<int64_t>(Keys::INCUBATOR_ID);
  request.SkipCost = Arguments().getParam<bool>(Keys::SKIP_COST);
  request.PvPIncubatorCostReductionEvent = Arguments().getParam<std::string>(Keys::COST_REDUCTION);
}

// Before it is sent: the answer may come at once.
bool OpenBattleIncubator_Dispatcher::ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) {
  UIManager::Instance().SetInputsAllBlocked(true, CommandId);
  return NetworkCommand::ExecuteCommand(request);
}

void OpenBattleIncubator_Dispatcher::CommandCallBack(const Ptr<OpenBattleIncubator_Response>& response) {
  if (UIManager::IsValid()) UIManager::Instance().SetInputsAllBlocked(false, CommandId);
  if (!response || !response->Ok) return;
  if (!HasSucceeded(response)) {
    // Mostly he can't pay.
    if (response->Result == CommandResults::BATTLE_INCUBATOR_FAIL_TO_CHANGE) {
      EventDelegate::OnSnapToElement(0, "battle_incubator");
      EventDelegate::OnScrollShop(ShopCategory::HardCash);
    }
    return LogRefusal(CommandId, response->Result);
  }
  FirebaseAnalyticsManager::TrackHardCashSpent(response->ModifiedResources, "skip_incubator");
  Collect(*response);
  if (!response->Incubator) return;
  if (Save().RemoveBattleIncubator(response->Incubator->IncubatorId))
    EventDelegate::FireIncubatorsUpdatedEvent();
  EventDelegate::OnOpenBattleIncubator(response->Incubator);
}

}  // namespace Zal
