#include <gmock/gmock.h>

#include "battle/match/match_fixture.h"
#include "battle/model/match_ended.h"
#include "battle/scene/battle_controller.h"
#include "commands/framework/command_ids.h"
#include "commands/framework/fake_session.h"
#include "commands/rewards/reward_parameters.h"
#include "commands/tournaments/tournament_events.h"
#include "commands/tournaments/tournament_save.h"
#include "content/audio/audio_manager.h"
#include "core/util/localize.h"
#include "engine/core/contains.h"
#include "engine/tasks/repeat_until.h"
#include "events/battle_hud_events.h"
#include "events/battle_result_events.h"
#include "events/battle_tab_events.h"
#include "events/command_events.h"
#include "events/game_state_events.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/live_events/fake_live_events.h"
#include "features/navigation/navigation_controller.h"
#include "features/rewards/lists/reward_cell.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/tournaments/tournament_event_manager.h"
#include "features/tutorials/ftue.h"
#include "net/protocol/sfc_serializer.h"
#include "session/player/game_answers.h"
#include "session/player/player_save.h"
#include "ui/main_menu/screen_sequence_controller.h"
#include "ui/results/battle_result_recap_controller.h"
#include "ui/results/result_layout_controller.h"
#include "ui/results/result_objective.h"
#include "ui/shell/input_block.h"

namespace Zal {
namespace {

class ResultsTest : public MatchFixture {
 protected:
  ResultsTest() {
    Answer<&RunningGame::AccountId>([] { return ME; });
    _end.MatchId = "M7";
    for (const int64_t account : {ME, OPPONENT}) {
      auto& team = *_end.Teams.emplace_back(New<MatchTeam>());
      team.TeamIndex = account == ME ? 0 : 1;
      team.Players.push_back(New<MatchPlayer>());
      team.Players.front()->AccountId = account;
      team.Players.front()->SeatId = team.TeamIndex;
    }
    _end.GameMode = "pc2";
    auto& mine = *_end.MatchRewards.emplace_back(New<MatchReward>());
    mine.AccountId = ME;
    mine.TrophiesInit = 120;
    mine.TrophiesChanged = 30;
    mine.Rewards = {Resource("cu", 2, 100), Resource("cu", 1, 5)};
  }
  static Ptr<GameServerMap> Resource(const char* type, int64_t resource, int64_t amount) {
    const auto map = New<GameServerMap>();
    (*map)["rwt"] = std::string(type);
    (*map)["t"] = resource;
    (*map)["ra"] = amount;
    return map;
  }
  void Open(const std::string& picture) {
    _world.Scenes.Load(BattleController::ResultSceneOf(GameMode::Pvp_Legacy), Engine::LoadMode::Additive)
        .Forget();
    ASSERT_TRUE(Engine::RepeatUntil([this] { return _world.Find<ResultLayoutController>() != nullptr; },
                                    [this] { _world.Step(); }));
    EventDelegate::FireInitializeVictoryScreen(_end.GetResult(), 3, 1);
    _world.Step(30, 0.1f);
    EnglishPictures::Save(_world, picture);
  }
  MatchUpdate_MatchEnded _end;
  RewardCollectController& _rewards = _world.AddObject("Rewards").Add<RewardCollectController>();
};

TEST_F(ResultsTest, ADefeatOrADrawWithoutRewardsLeavesNothingToCollect) {
  const std::pair<int32_t, const char*> OUTCOMES[] = {{1, "Defeat"}, {-1, "Draw"}};
  for (const auto& [winner, name] : OUTCOMES) {
    _end.WinnerTeamIndex = winner;
    _end.MatchRewards[0]->TrophiesChanged = winner < 0 ? 0 : -10;
    _end.MatchRewards[0]->Rewards.clear();
    Open(name);
    _world.Scenes.Unload(BattleController::ResultSceneOf(GameMode::Pvp_Legacy)).Forget();
    _world.Step(3);
  }
  EXPECT_FALSE(_rewards.HasRewardToCollect());
}

TEST_F(ResultsTest, AQuietPieceFollowsTheJingleUntilThePlayerGoesOn) {
  const auto isHeard = [](const char* clip) {
    return Engine::Contains(AudioManager::Instance().ListActiveSources(), clip);
  };
  Open("");
  _world.Step(4, 1.0f);
  EXPECT_FALSE(isHeard("Music_Defeat"));
  EXPECT_TRUE(isHeard("Music_Result"));
  _world.Scenes.Unload(BattleController::ResultSceneOf(GameMode::Pvp_Legacy)).Forget();
  _world.Step(4, 1.0f);
  EXPECT_FALSE(isHeard("Music_Result"));
}

TEST_F(ResultsTest, AMissedResultIsShownOnceAndPaysNothingMore) {
  _world.AddObject("States").Add<GameStateController>();
  _world.AddObject("Recap").Add<BattleResultRecapController>();
  std::vector<std::string> sent;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::ExecuteDefaultCommand, [&](const std::string& id) { sent.push_back(id); });
  _end.GameMode = "cmpn";
  _end.CampaignMissionId = "mission_meadow_1";
  _end.FinalScores = {{0, 1}, {1, 0}};
  const auto clutch = New<GameServerMap>();
  (*clutch)["rwt"] = std::string(RewardParameters::RewardIncubator);
  (*clutch)[RewardParameters::REWARD_ARRAY] =
      OrvexNet::SessionList{Resource("cu", 2, 40), Resource("cu", 5, 3), Resource("cu", 621, 2)};
  _end.MatchRewards[0]->Rewards.push_back(clutch);
  FtueProgress tutorial;
  tutorial.IsComplete = true;
  FTUE::Instance().SetFtueProgress(tutorial);
  const auto isDue = _world.Get<SequencedScreens>().IsDue.at(SequencedScreen::BattleResultRecap);
  EXPECT_FALSE(isDue());
  EventDelegate::FireResumeMatch(false, New<MatchUpdate_MatchEnded>(_end), true);
  EXPECT_TRUE(isDue()) << "the arena to which it has led is celebrated afterwards";
  EventDelegate::FireShowBattleRecapScreen();
  const auto screen = [this] { return _world.Find<ResultLayoutController>(); };
  ASSERT_TRUE(Engine::RepeatUntil([&] { return screen() != nullptr; }, [this] { _world.Step(); }));
  _world.Step(20, 0.1f);
  EnglishPictures::Save(_world, "Recap");
  EXPECT_EQ(_world.FindAll<RewardCell>().size(), 4u) << "he has what was in the clutch, which opens no more";
  EXPECT_FALSE(_rewards.HasRewardToCollect());
  EXPECT_TRUE(sent.empty());

  Engine::Tap(*screen()->Owner().FindChild("_continueButton")->Get<Engine::Button>());
  ASSERT_TRUE(Engine::RepeatUntil([&] { return screen() == nullptr; }, [this] { _world.Step(); }));
  EXPECT_EQ(sent, std::vector<std::string>{CommandIds::READ_MATCH_END});
  EXPECT_FALSE(Navigation_Persistent_Datas::Instance().MatchEndedRecapInfo);
  EventDelegate::FireResumeMatch(false, New<MatchUpdate_MatchEnded>(_end), true);
  EXPECT_FALSE(isDue()) << "the server hadn't heard yet that he has seen it";
  EXPECT_EQ(sent.size(), 1u) << "who still reads it would lose it at his next look at another window";
}

// The line broke at the end of the battle, and the server told of it once more.
TEST_F(ResultsTest, WhatWasSeenAfterTheBattleIsNotMissed) {
  _world.AddObject("Recap").Add<BattleResultRecapController>();
  Open("Seen");
  EventDelegate::FireResumeMatch(false, New<MatchUpdate_MatchEnded>(_end), true);
  _world.Scenes.Unload(BattleController::ResultSceneOf(GameMode::Pvp_Legacy)).Forget();
  _world.Step(3);
  EXPECT_FALSE(Navigation_Persistent_Datas::Instance().MatchEndedRecapInfo);
}

// A lost raid of three players, who are asked whether they want to fight again.
TEST_F(ResultsTest, WhoWantsToFightAgainWaitsForTheOthers) {
  const FakeSession session(_world);
  Engine::Listeners listeners;
  _end.GameMode = "raid";
  _end.RaidId = "1_raid_anvilmaw";
  _end.WinnerTeamIndex = 1;
  _end.CanRetry = true;
  _end.MatchRewards.clear();
  for (const int64_t account : {ME, int64_t{11}, int64_t{12}}) {
    auto& player = *_end.Teams[0]->Players.emplace_back(New<MatchPlayer>());
    auto& unit = *_end.MatchResultUnits.emplace_back(New<MatchResultUnit>());
    auto& profile = *_end.MatchAccounts.emplace_back(New<MatchAccount>());
    player.AccountId = profile.AccountId = unit.OwnerAccountId = account;
    player.SeatId = unit.OwnerSeatId = 10 + account;
    profile.PlayerProfileName = "Ann" + std::to_string(account) + "#1234";
    unit.CreatureId = "anvilmaw";
    unit.Level = 14;
    unit.Hp = account == ME ? 0 : 250;
  }
  Open("RaidLost");
  EXPECT_NO_THROW(session.Server->Latest<GetVoteInProgress_Request>()) << "he may come when it is over";
  const auto vote = New<Vote_Response>();
  vote->Vote = New<VoteData>();
  vote->Vote->VoteCountNeeded = 3;
  // Who has said nothing until the end still reads the result.
  vote->Vote->VoteList = {{std::to_string(ME), false}, {"11", true}, {"12", false}};
  EventDelegate::FireVoteMessageResultEvent(vote);
  _world.Step(20, 0.1f);
  EnglishPictures::Save(_world, "RaidVoteMissed");
  Engine::SceneObject& result = _world.Find<ResultLayoutController>()->Owner();
  EXPECT_FALSE(Orvex::FindObject(result, "_declineButton")->IsActive());
  EXPECT_TRUE(Orvex::FindObject(result, "_continueButton")->IsActive());
  vote->Vote->VoteList.Clear();
  _world.Scenes.Unload(BattleController::ResultSceneOf(GameMode::Pvp_Legacy)).Forget();
  _world.Step(3);
  ResultTeamInfo& shown = Engine::Instantiate(Engine::Template<ResultTeamInfo>());
  shown.Owner().Add<Engine::Canvas>();
  const Engine::Ref<ResultTeamInfo> team = shown;
  team->Show(BattleResult(*_end.GetResult()));
  bool hasLeft = false, isRetrying = false;
  listeners.Add(team->Left, [&](bool again) {
    hasLeft = true;
    isRetrying = again;
  });
  Engine::Tap(*Orvex::FindObject(team->Owner(), "_retryButton")->Get<Engine::Button>());
  EXPECT_TRUE(session.Server->Latest<SubmitVote_Request>().PlayerVote);
  for (const int64_t account : {ME, int64_t{11}, int64_t{12}}) {
    EXPECT_FALSE(hasLeft);
    vote->Vote->VoteList[std::to_string(account)] = account != 12;
    EventDelegate::FireVoteMessageResultEvent(vote);
  }
  _world.Step();
  EnglishPictures::Save(_world, "RaidVotes");
  InputBlock wait("Session being recovered");
  _world.Step(40, 0.1f);
  EXPECT_FALSE(hasLeft) << "nobody could lead him out, and there would be no button left";
  wait = {};
  _world.Step(2, 0.1f);
  EXPECT_TRUE(hasLeft && isRetrying);
}

// A player, a boss and his companion.
TEST_F(ResultsTest, WhoHasLostToABossSeesWhatWasLeftOfHim) {
  _end.GameMode = "raid";
  _end.RaidId = "1_raid_anvilmaw";
  _end.WinnerTeamIndex = 1;
  _end.MatchRewards.clear();
  const std::tuple<int64_t, const char*, int32_t> UNITS[] = {
      {0, "mossback", 0}, {1, "anvilmaw", 1200}, {1, "noonhorn", 0}};
  for (const auto& [seat, species, health] : UNITS) {
    auto& unit = *_end.MatchResultUnits.emplace_back(New<MatchResultUnit>());
    unit.OwnerSeatId = seat;
    unit.CreatureId = species;
    unit.Hp = health;
    unit.Level = 14;
  }
  Open("RaidLostToBoss");
  const auto opponents = [this] { return _world.Find<ResultOpponents>(); };
  ASSERT_TRUE(opponents());
  EXPECT_EQ(opponents()->Owner().GetAllBelow<ResultUnitCard>().size(), 2u);
  _world.Scenes.Unload(BattleController::ResultSceneOf(GameMode::Pvp_Legacy)).Forget();
  _world.Step(3);
  _end.WinnerTeamIndex = 0;
  Open("RaidWon");
  EXPECT_FALSE(opponents() && opponents()->Owner().IsActive()) << "his side is seen behind the result";
}

TEST_F(ResultsTest, WhatTheDayHoldsBackIsMarked) {
  _end.GameMode = "brawl";
  _end.MatchRewards[0]->Rewards = {Resource("cu", 2, 100), Resource("cu", 621, 0)};
  Open("HeldBack");
  std::set<std::string> amounts;
  for (const auto& cell : _world.Find<ResultLayoutController>()->Owner().GetAllBelow<RewardCell>())
    amounts.insert(cell->Owner().GetBelow<Engine::Text>()->GetText());
  EXPECT_TRUE(std::ranges::any_of(amounts, [](const std::string& text) {
    return Engine::Contains(text, Localize("IDS_RESULT_DAY_LIMIT"));
  }));
}

TEST_F(ResultsTest, APlaceAmongTheFirstOfATournamentIsCelebrated) {
  TournamentSave save;
  auto& own = save.Progressions["season"];
  own.Score = own.HighScore = 120;
  own.FinalRank = 12;
  PlayerSave::Instance().Set(save);
  _end.GameMode = "seas";
  _end.TournamentEventId = "season";
  Open("RankBefore");
  const auto& standing = PlayerSave::Instance().Get<TournamentSave>();
  EXPECT_EQ(standing.GetPlayerHighScore("season"), 150);
  save.Progressions["season"].FinalRank = 2;
  PlayerSave::Instance().Set(save);
  EventDelegate::FireTournamentLoaded();
  _world.Step(10, 0.1f);
  EnglishPictures::Save(_world, "Rank");
  Engine::Tap(
      *_world.Find<ResultLayoutController>()->Owner().FindChild("_continueButton")->Get<Engine::Button>());
  _world.Step(10, 0.1f);
  EXPECT_TRUE(_world.Find<ResultTopRank>());
  EnglishPictures::Save(_world, "TopRank");
}

TEST_F(ResultsTest, ABattleThatIsWonTooLateForTheSeasonIsNoRecordThere) {
  FakeLiveEvents events(_world);
  _world.AddObject("Tournaments").Add<TournamentEventManager>();
  const auto season = events.Add<TournamentEventV2>("season", {-73, 71});
  season->Tournament->Settings.Type = TournamentType::Seasonal;
  season->EndDeltaTime = 72;
  events.Fetch();
  TournamentSave save;
  save.Progressions["season"].HighScore = 120;
  PlayerSave::Instance().Set(save);
  _end.GameMode = "seas";
  _end.TournamentEventId = "season";
  Open("RankTooLate");
  EXPECT_EQ(PlayerSave::Instance().Get<TournamentSave>().GetPlayerHighScore("season"), 120);
}

TEST_F(ResultsTest, AWonChallengeGoesOnByOneStep) {
  const auto progress = New<PVEChallengeProgression>();
  progress->ChallengeDataGuid = "tower_hatchlings";
  progress->WinCounter = 2;
  progress->LossCounter = 1;
  _end.MatchRewards[0]->TrophiesInit = _end.MatchRewards[0]->TrophiesChanged = 0;
  _end.PveProgress.push_back(New<MatchPveProgress>());
  _end.PveProgress[0]->AccountId = ME;
  _end.PveProgress[0]->Progression = progress;
  Open("Challenge");
  const auto panel = _world.Find<BattleProgressPanel>();
  ASSERT_TRUE(panel);
  EXPECT_TRUE(panel->Owner().IsActive());
  EXPECT_FLOAT_EQ(panel->Owner().GetBelow<Engine::Slider>()->NormalisedValue(), 2.0f / 3);
}

TEST_F(ResultsTest, AnIsleTellsWhichOfItsGoalsAreReached) {
  _world.AddObject("Isles").Add<IsleOfTrialManager>();
  const auto showGoals = [this](const char* node, bool isWon, std::vector<int32_t> met) {
    IOTMatchResult isle;
    isle.AccountId = ME;
    isle.IOTNodeGuid = node;
    isle.CompletedRequirementIndices = std::move(met);
    _end.IotMatchResults = {OrvexNet::SfcSerializer::ToMap(isle)};
    _end.GameMode = "iot";
    _end.WinnerTeamIndex = isWon ? 0 : 1;
    Open(std::string(node) + (isWon ? "_won" : "_lost"));
    const auto screen = _world.Find<ResultLayoutController>();
    const std::string text = screen->Owner().FindChild("_description")->Get<Engine::Text>()->GetText();
    _world.Scenes.Unload(BattleController::ResultSceneOf(GameMode::Pvp_Legacy)).Forget();
    _world.Step(3);
    return text;
  };
  const std::string win = Localize("IDS_CAMPAIGN_MISSION_WIN_CONDITION_DEFEAT_PLURAL", {3}),
                    lose = Localize("IDS_CAMPAIGN_MISSION_WIN_CONDITION_DONT_LOSE_PLURAL", {3}),
                    boss = Localize("IDS_TTE_DEFEAT_THE_BOSS");
  const std::string unmet = showGoals("storm_reef_ridge", true, {});
  for (const std::string& goal : {"✓ " + win, "✓ " + lose, std::string("✗ ")})
    EXPECT_THAT(unmet, testing::HasSubstr(goal)) << "he has won, but the place asks for more";
  EXPECT_THAT(showGoals("storm_reef_ridge", false, {}), testing::HasSubstr("✗ " + win));
  EXPECT_THAT(showGoals("storm_reef_eye", true, {}), testing::EndsWith("✓ " + boss));
}

TEST_F(ResultsTest, AnOnlyGoalStandsBelowTheMissionsName) {
  const auto progress = New<CampaignProgression>();
  progress->CampaignDataGuid = "campaign";
  _end.GameMode = "cmpn";
  _end.CampaignMissionId = "mission_brook_4";
  _end.CampaignProgressions = {progress};
  Open("MissionWithOneGoal");
  const auto goals = _world.FindAll<ResultObjective>();
  ASSERT_EQ(goals.size(), 1u);
  const auto places = [](const Engine::Component& part) { return part.Owner().Position(); };
  const auto panel = _world.Find<ResultMission>();
  EXPECT_FLOAT_EQ(places(*goals[0]).X, places(*panel).X);
  EXPECT_LT(places(*goals[0]).Y, places(*panel).Y);
}

TEST_F(ResultsTest, AMissionTellsWhichOfItsGoalsAreReached) {
  constexpr const char* MISSION = "mission_meadow_5";
  const auto progress = New<CampaignProgression>();
  progress->CampaignDataGuid = "campaign";
  PlayerSave::Instance().Set(*progress);
  auto& mission = progress->MakeMissionProgression(MISSION);
  mission.BaseMissionNotDone = false;
  mission.CompletedSpecialObjectives = {1};
  _end.GameMode = "cmpn";
  _end.CampaignMissionId = MISSION;
  _end.CampaignProgressions = {progress};
  _end.MatchRewards[0]->TrophiesInit = _end.MatchRewards[0]->TrophiesChanged = 0;
  Open("Mission");
  const auto shown = [this] { return _world.Find<ResultMission>(); };
  ASSERT_TRUE(shown());
  EXPECT_FALSE(Orvex::FindObject(shown()->Owner(), "_starIcon")->IsActive()) << "one goal is left";
  EXPECT_TRUE(shown()->FormerRewards().empty());
  EXPECT_TRUE(_rewards.HasRewardToCollect());
  _world.Scenes.Unload(BattleController::ResultSceneOf(GameMode::Pvp_Legacy)).Forget();
  _world.Step(3);

  mission.CompletedSpecialObjectives = {1, 0};
  _end.MatchRewards[0]->Rewards.clear();
  Open("MissionAgain");
  EXPECT_TRUE(Orvex::FindObject(shown()->Owner(), "_starIcon")->IsActive());
  EXPECT_EQ(shown()->FormerRewards().size(), 2u) << "they are shown as collected";
}

TEST_F(ResultsTest, AVictoryShowsWhatThePlayerHasWon) {
  std::vector<std::string> points;
  Open("Victory");
  const auto screen = _world.Find<ResultLayoutController>();
  ASSERT_TRUE(screen);
  EXPECT_TRUE(_rewards.HasRewardToCollect());
  for (const auto& label : screen->Owner().GetAllBelow<Engine::Text>())
    if (label->Owner().Name() == "_points") points.push_back(label->GetText());
  EXPECT_EQ(points, (std::vector<std::string>{"3", "1"})) << "they have come one by one";
}

}  // namespace
}  // namespace Zal
