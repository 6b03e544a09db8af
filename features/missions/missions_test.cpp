#include <gmock/gmock.h>

#include "analytics/hub/recorded_analytics.h"
#include "commands/framework/define_command.h"
#include "commands/framework/fake_game_server.h"
#include "commands/missions/mission_messages.h"
#include "commands/rewards/resource_rewards.h"
#include "commands/rewards/single_rewards.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/mission_events.h"
#include "features/live_events/fake_live_events.h"
#include "features/missions/mission_answers.h"
#include "features/missions/mission_v2_manager.h"
#include "features/missions/popup_collect_mission_rewards.h"
#include "features/missions/popup_missions.h"
#include "features/rewards/lists/reward_cell.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/game_answers.h"
#include "session/player/resource_manager.h"
#include "store/catalogue/store_manager.h"
#include "store/screens/popup_up_sale.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/widgets/toaster.h"

namespace Zal {
namespace {

using State = MissionV2Progress::State;

constexpr const char* DAY = "missions_of_the_day";

class MissionsTest : public GamePopupFixture {
 protected:
  MissionsTest() {
    _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
    Answer<&RunningGame::IsBattlePassRunning>([] { return true; });
    Status().Level = 5;
    const auto event = _events.Add<MissionV2Event>("steady_hand", {-1, 47});
    event->MissionObject = New<MissionGlimraObject>();
    event->MissionObject->MissionV2Data.Guid = "mission_event_direct_hits";
    _events.Fetch();
    MissionV2TimePeriodProgress& day = _save.MissionTimePeriodMap[DAY];
    day.EndTime = _events.At(7);
    day.StreakStep = 1;
    Do(day.MissionsMap["mission_win_battles"], 2, State::InProgress);
    Do(day.MissionsMap["mission_fly_drones"], 3, State::ReadyToCollect);
    Do(day.MissionsMap["mission_collect_dna"], 10, State::InProgress);
    Do(_save.MissionGlimraMap["steady_hand"], 4, State::InProgress);
    PlayerSave::Instance().Set(_save);
  }
  static void Do(MissionV2Progress& mission, int64_t amount, State state) {
    mission.SetState(state);
    mission.Progress["rqam"] = amount;
  }
  template <class Answer>
  Ptr<Answer> Success() {
    const auto answer = New<Answer>();
    answer->Ok = true;
    answer->Result = CommandResults::OK;
    return answer;
  }
  // In the order in which they are seen.
  std::vector<std::string> Texts(std::string_view name) {
    _world.Step();
    std::vector<std::string> all;
    for (const auto& row : _world.FindAll<MissionRow>())
      if (const auto part = Orvex::FindObject(row->Owner(), name); part && part->IsActive())
        all.push_back(part->GetBelow<Engine::Text>()->GetText());
    return all;
  }

  void TapIn(size_t row, std::string_view button) {
    _world.Step();
    Engine::Tap(
        *Orvex::FindObject(_world.FindAll<MissionRow>()[row]->Owner(), button)->Get<Engine::Button>());
    _world.Step();
  }

  FakeLiveEvents _events{_world};
  const Ptr<FakeGameServer> _server = New<FakeGameServer>();
  const DefinedCommandManager _commands{{.GameServer = _server, .GetServerTime = [] { return int64_t(77); }},
                                        _world.Get<DefinedCommands>()};
  MissionV2Save _save;
};

TEST_F(MissionsTest, ShowsWhatIsToDoAndCollectsWhatIsDone) {
  PopupMissions::Open();
  SeePopup();
  EXPECT_THAT(Texts("_progressText"), testing::ElementsAre("4/15", "Done!", "2/3", "10/150"));
  EXPECT_EQ(TextOf("_collectAllButton"), "Collect all (1)");

  // Refused, it can be collected again.
  for (const bool isCollected : {false, true}) {
    TapIn(1, "_collectButton");
    EXPECT_EQ(_server->Latest<ClaimMissionV2Reward_Request>().MissionGuid, "mission_fly_drones");
    const auto answer = Success<ClaimMissionV2Reward_Response>();
    answer->Result = isCollected ? CommandResults::OK : CommandResults::FAIL_TO_CLAIM;
    answer->TimePeriodGuid = DAY;
    answer->MissionGuid = "mission_fly_drones";
    Do(answer->MissionProgress.emplace(), 3, State::Complete);
    _server->Answer(answer);
    _world.Step(2);
  }
  EXPECT_THAT(Texts("_progressText"), testing::ElementsAre("4/15", "2/3", "10/150"));
  EXPECT_EQ(TextOf("_collectAllButton"), "");
}

TEST_F(MissionsTest, TheRewardsOfAllMissionsHoldExperienceOnlyWhileAPassRuns) {
  const auto countRewards = [this] {
    const auto experience = New<RewardBattlePassXp>();
    experience->Amount = 50;
    experience->BattlePassXpData = GetConfiguration<BattlePassXpData>();
    const auto coins = New<RewardCurrency>(static_cast<int32_t>(SorvelResourceType::Softcash), 120);
    PopupCollectMissionV2AllRewards::OpenPopup({.Rewards = {coins, experience}});
    SeePopup();
    return _popups.GetLastPopupOpened()->GetAllBelow<RewardCell>().size();
  };
  EXPECT_EQ(countRewards(), 2u);
  _popups.CloseAllPopup();
  _world.Step(10, 0.1f);
  Answer<&RunningGame::IsBattlePassRunning>([] { return false; });
  EXPECT_EQ(countRewards(), 1u);
}

TEST_F(MissionsTest, WhoCantCarryAllRewardsReadsWhereTheRestIs) {
  const auto dart = static_cast<int32_t>(SorvelResourceType::Dart);
  const int64_t most = DataManager::Instance().GetResource<ResourceTypeData>(dart)->GetGameplayMax();
  for (const int64_t room : {20, 19}) {
    ResourceManager::Instance().SetCurrencies({{dart, most - room}});
    PopupCollectMissionV2AllRewards::OpenPopup({.Rewards = {New<RewardCurrency>(dart, 20)}});
    SeePopup();
    const bool isTold = TextOf("_description").ends_with(Localize("IDS_REFUNDTOKEN_RS_CLAIM_MAIL"));
    EXPECT_EQ(isTold, room < 20);
    Tap("_closeButton");
    _world.Step(10, 0.1f);
  }
}

TEST_F(MissionsTest, ExplainsTheStreak) {
  PopupMissions::Open();
  _world.Step();
  Engine::Tap(*Orvex::FindObject(_world.FindAll<MissionHeading>().back()->Owner(), "_streakButton")
                   ->Get<Engine::Button>());
  SeePopup();
  EXPECT_THAT(TextOf("_message"), testing::AllOf(testing::HasSubstr("25%"), testing::HasSubstr("50%")));
}

TEST_F(MissionsTest, MissionsAreReportedAsSoonAsTheirAimIsReached) {
  const RecordedAnalytics reported;
  const auto expect = [&reported](const char* event, const RecordedAnalytics::Texts& said) {
    EXPECT_THAT(reported->Latest(event), testing::IsSupersetOf(said)) << event;
  };
  UpdateMissionV2_Response push;
  Do(push.ModifiedTimePeriodMissions[DAY].MissionsMap["mission_win_battles"], 3, State::ReadyToCollect);
  Do(push.ModifiedTimePeriodMissions[DAY].MissionsMap["mission_collect_dna"], 50, State::InProgress);
  TakeOver(push);
  EXPECT_EQ(reported->CountOf("mission_end"), 1);
  expect("mission_end", {{"mission_id", "mission_win_battles"},
                         {"mission_category", "Battle"},
                         {"mission_type", "regular_mission"},
                         {"mission_completion_degree", "100"},
                         {"mission_result", "succeed"},
                         {"mission_duration", "86400"},
                         {"player_mission_duration", "61200"},
                         {"is_rerolled", "False"}});
  push = {};
  Do(push.ModifiedGlimraMissions["steady_hand"], 15, State::ReadyToCollect);
  TakeOver(push);
  expect("mission_end", {{"mission_type", "special_mission"}, {"mission_duration", "172800"}});

  const auto answer = Success<RerollMissionV2_Response>();
  answer->Save = PlayerSave::Instance().Get<MissionV2Save>();
  auto& missions = answer->Save->MissionTimePeriodMap[DAY].MissionsMap;
  missions.erase("mission_collect_dna");
  Do(missions["mission_use_scent"], 0, State::InProgress);
  answer->MissionTimePeriod = DAY;
  answer->MissionBeenRerolled = "mission_collect_dna";
  TakeOver(*answer);
  const RecordedAnalytics::Texts replaced = {{"mission_id", "mission_collect_dna"},
                                             {"mission_completion_degree", "33"},
                                             {"mission_remainder", "100"},
                                             {"mission_result", "failed"},
                                             {"is_rerolled", "True"}};
  expect("mission_end", replaced);
  expect("mission_reroll", replaced);
  expect("mission_begin", {{"mission_id", "mission_use_scent"}, {"mission_remainder", "1"}});
}

TEST_F(MissionsTest, TheBeginningOfAMissionIsReportedOnceItsLiveEventIsKnown) {
  const RecordedAnalytics reported;
  _world.AddObject("Missions").Add<MissionV2Manager>();
  GetMissionV2Save_Response answer;
  answer.Save = _save;
  answer.Save->MissionGlimraMap["later"].SetState(State::InProgress);
  answer.NewGlimraMissions = {"steady_hand", "later"};
  TakeOver(answer);
  EXPECT_EQ(reported->CountOf("mission_begin"), 1);
  const auto later = _events.Add<MissionV2Event>("later", {-1, 47});
  later->MissionObject = New<MissionGlimraObject>();
  later->MissionObject->MissionV2Data.Guid = "mission_event_direct_hits";
  _events.Fetch();
  EXPECT_EQ(reported->CountOf("mission_begin"), 2);
  EXPECT_EQ(reported->Latest("mission_begin")["mission_id"], "later");
  EXPECT_EQ(reported->Latest("mission_begin")["mission_type"], "special_mission");
}

TEST_F(MissionsTest, ReplacesAMissionForAPriceThatThePlayerCanPay) {
  _world.AddObject("Store").Add<StoreManager>();
  _save.MissionTimePeriodMap[DAY].RerollsUsed = 1;  // the free one
  PlayerSave::Instance().Set(_save);
  PopupMissions::Open();
  _world.Step();
  for (const int64_t coins : {99, 100}) {
    ResourceManager::Instance().SetCurrencies({TypeAmount(int32_t(SorvelResourceType::Softcash), coins)});
    if (coins == 99) TapIn(2, "_actionButton");
    Tap("_rerollButton");
    EXPECT_EQ(_server->Sent.size(), coins < 100 ? 0u : 1u);
    EXPECT_EQ(_popups.IsPopupOpen(PopupUpSale::POPUP_ID), coins < 100) << "he is offered what he lacks";
    _popups.Close(PopupUpSale::POPUP_ID);
  }
  EXPECT_EQ(_server->Latest<RerollMissionV2_Request>().MissionGuid, "mission_win_battles");
  const auto answer = Success<RerollMissionV2_Response>();
  auto& missions = _save.MissionTimePeriodMap[DAY].MissionsMap;
  missions.erase("mission_win_battles");
  Do(missions["mission_use_scent"], 0, State::InProgress);
  _save.MissionTimePeriodMap[DAY].RerollsUsed = 3;
  answer->Save = _save;
  _server->Answer(answer);
  _world.Step(2, 0.3f);
  EXPECT_EQ(_popups.GetLastPopupOpened()->Name(), PopupMissions::POPUP_ID);
  EXPECT_THAT(Texts("_progressText"), testing::ElementsAre("4/15", "Done!", "10/150", "0/1"));
  EXPECT_THAT(Texts("_actionButton"), testing::IsEmpty()) << "no more today";
}

TEST_F(MissionsTest, AnEventThatBeginsDuringPlayBringsItsMission) {
  UnlockManager::Instance();
  PlayerSave::Instance().UnlockSave[NameOf(Unlockable::MissionV2)] = int64_t(1);
  _world.AddObject("Missions").Add<MissionV2Manager>();
  _events.Fetch();
  _world.Step(2);
  EXPECT_TRUE(_server->Sent.empty()) << "everything is known";
  _events.Add<MissionV2Event>("long_shots", {0.1, 5});
  _events.Fetch();
  _events.Pass(0.2);
  _world.Step(2);
  ASSERT_EQ(_server->Sent.size(), 1u);
  EXPECT_TRUE(dynamic_cast<const GetMissionV2Save_Request*>(_server->Sent.front().Get()));
}

TEST_F(MissionsTest, WithAnEventEndsItsMission) {
  UnlockManager::Instance();
  PlayerSave::Instance().UnlockSave[NameOf(Unlockable::MissionV2)] = int64_t(1);
  _save.MissionTimePeriodMap[DAY].EndTime = _events.At(100);
  Do(_save.MissionGlimraMap["steady_hand"], 15, State::ReadyToCollect);
  PlayerSave::Instance().Set(_save);
  _world.AddObject("Missions").Add<MissionV2Manager>();
  _events.Fetch();
  _events.Pass(46);
  EXPECT_TRUE(_server->Sent.empty());
  _events.Pass(2);
  _world.Step(2);
  ASSERT_EQ(_server->Sent.size(), 1u) << "or its reward would seem to wait";
  EXPECT_TRUE(dynamic_cast<const GetMissionV2Save_Request*>(_server->Sent.front().Get()));
}

}  // namespace
}  // namespace Zal
