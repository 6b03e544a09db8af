#include "core/setup/setup.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "battle/model/match_update_parameters.h"
#include "commands/battle_incubators/battle_incubator_messages.h"
#include "commands/battle_incubators/daily_incubator_messages.h"
#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "events/game_state_events.h"
#include "events/incubator_events.h"
#include "events/main_menu_scene.h"
#include "events/match_events.h"
#include "features/battle_incubators/battle_incubator_timer.h"
#include "features/battle_incubators/incubator_discount_news.h"
#include "features/battle_incubators/points_arrival_state.h"
#include "features/notifications/reminders.h"
#include "features/rewards/collect.h"
#include "net/protocol/sfc_serializer.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"
#include "session/time/network_timer.h"
#include "ui/main_menu/over_tabs.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace {

BattleIncubatorSave& Save() { return PlayerSave::Instance().Get<BattleIncubatorSave>(); }
DailyBattleIncubatorSave& DailySave() { return PlayerSave::Instance().Get<DailyBattleIncubatorSave>(); }

std::optional<int64_t> SecondsUntilOpen() {
  const int64_t now = NetworkTimer::GetServerTime();
  for (const auto& incubator : Save().BattleIncubatorList) {
    if (incubator && incubator->IsIncubating(now)) return incubator->SecondsLeft(now);
  }
  return std::nullopt;
}

// --- What the server answers

void TakeOver(const BattleIncubatorList_Response& answer) {
  PlayerSave::Instance().Set(answer.Incubators);
  EventDelegate::FireIncubatorsUpdatedEvent();
}

void TakeOverChange(const BattleIncubator_Response& answer) {
  if (answer.Incubator && Save().UpdateBattleIncubator(answer.Incubator))
    EventDelegate::FireIncubatorsUpdatedEvent();
}
void TakeOver(const ReadBattleIncubator_Response& answer) {
  TakeOverChange(answer);
  EventDelegate::OnReadBattleIncubator(answer.Incubator);
}
void TakeOver(const UnlockBattleIncubator_Response& answer) {
  TakeOverChange(answer);
  EventDelegate::OnUnlockBattleIncubator(answer.Incubator);
}
void TakeOver(const OpenBattleIncubator_Response& answer) {
  FirebaseAnalyticsManager::TrackHardCashSpent(answer.ModifiedResources, "skip_incubator");
  Collect(answer);
  if (answer.Incubator && Save().RemoveBattleIncubator(answer.Incubator->IncubatorId))
    EventDelegate::FireIncubatorsUpdatedEvent();
  EventDelegate::OnOpenBattleIncubator(answer.Incubator);
}

void TakeOver(const Ptr<GetDailyBattleIncubatorList_Response>& answer) {
  const auto incubators = HasSucceeded(answer) ? answer->DailyIncubatorList : DailyBattleIncubators();
  if (!incubators.empty()) DailySave().DailyBattleIncubatorList = incubators;
  EventDelegate::FireDailyBattleIncubatorListRetrieved(incubators);
}
void TakeOver(const ReadDailyBattleIncubator_Response& answer) {
  DailySave().DailyBattleIncubatorList = answer.DailyIncubatorList;
  EventDelegate::FireReadDailyBattleIncubator(answer.DailyIncubatorList);
}
void TakeOver(const OpenDailyBattleIncubator_Response& answer) {
  DailySave().DailyBattleIncubatorList = answer.DailyIncubatorList;
  Collect(answer);
  EventDelegate::FireOpenDailyBattleIncubator(answer.DailyIncubatorList);
}

// Battles fill the incubator of the day.
class BattleResults : public Engine::Component {
  void OnCreated() override { _listeners.Add(EventDelegate::ProcessMatchEnded, &TakeOver); }

  static void TakeOver(const Ptr<Parameters>& result) {
    const auto told = result->getParam(MatchUpdateParameters::DAILY_BATTLE_INCUBATOR_LIST);
    if (told.empty()) return;  // in battles that have nothing to do with it
    DailyBattleIncubators incubators;
    for (const Ptr<GameServerMap>& map : told) {
      incubators.push_back(New<DailyBattleIncubator>());
      OrvexNet::SfcSerializer::InitializeObject(*incubators.back(), *map);
    }
    DailySave().BeforeMatch = std::exchange(DailySave().DailyBattleIncubatorList, incubators);
  }
};

}  // namespace

const Setup BATTLE_INCUBATORS([](Engine::World& world) {
  DefineCommand<BattleIncubatorList_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  RaiseWithAnswers<BattleIncubatorList_Request>(world, &EventDelegate::FireBattleIncubatorListRetrieved);
  DefineCommand<ReadBattleIncubator_Request>(world, &TakeOver, {.Refused = Refusal::Unasked});
  DefineCommand<UnlockBattleIncubator_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<OpenBattleIncubator_Request>(world, &TakeOver,
                                             {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<GetDailyBattleIncubatorList_Request>(world, &TakeOver,
                                                     {.WaitsForAnswer = true, .Refused = Refusal::Unasked});
  DefineCommand<ReadDailyBattleIncubator_Request>(world, &TakeOver, {.Refused = Refusal::Unasked});
  DefineCommand<OpenDailyBattleIncubator_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  FetchAtStartUp<BattleIncubatorList_Request>(world, StartUpSave::MayFail);
  FetchAtStartUp<GetDailyBattleIncubatorList_Request>(world, StartUpSave::MayFail);
  DefineMainMenuStep<PointsArrivalState>(world);
  DefineManager<BattleResults>(world);
  DefineManager<IncubatorDiscountNews>(world);
  DefineReminder(world, {NotificationId::BattleIncubator, &SecondsUntilOpen, [] {
                           EventDelegate::FireOpenMainMenu(MainMenuScene::Battle, "PvPBattlesTabStart");
                         }});
  DefineOverTab<BattleIncubatorTimer>(world, MainMenuIndexes::BATTLE_INDEX);
});

}  // namespace Zal
