#include <gmock/gmock.h>

#include "base/localisation/localization_manager.h"
#include "base/values/units_of_time.h"
#include "core/logging/log_handler.h"
#include "data/framework/memory_data.h"
#include "data/records/abilities/ability_item.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/battles/battle_game_mode.h"
#include "data/records/battles/brawl_data.h"
#include "data/records/battles/passive_static_data.h"
#include "data/records/battles/passive_triggers.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/battles/raid_data.h"
#include "data/records/battles/raid_lobby_chat_data.h"
#include "data/records/battles/reactive_passive_static_data.h"
#include "data/records/battles/tournament_data.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/tokens.h"
#include "engine/core/listeners.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class BattlesTest : public testing::Test {
 protected:
  BattlesTest() {
    _listeners.Add(LogHandler::OnLogError,
                   [this](const std::string&, const std::string& message) { _errors.push_back(message); });
  }

  Engine::World _world;
  MemoryData _data{RegisterAbilityRecords, RegisterBattleRecords, RegisterCreatureRecords,
                   RegisterResourceRecords};
  std::vector<std::string> _errors;
  Engine::Listeners _listeners;
};

TEST_F(BattlesTest, AReactivePassiveSaysWhenItActs) {
  const auto passive =
      _data
          .AddText<ReactivePassiveStaticData>("parry", R"({"ucid": true, "c_id": 1, "anim_id": 3,
    "ptl": [{"$type": "CuHpPaTr, x", "evt": "EndOfTheTurn", "tp": 30}, {"$type": "EnKiPaTr, x"}]})")
          .Get();
  ASSERT_EQ(passive->PassiveTriggerList.size(), 2u);
  EXPECT_EQ(passive->GetAnimationAbilityIndex(), 42);
  _world.AddObject("Localisation")
      .Add<Orvex::LocalizationManager>()
      .Load(
          R"({"IDS_END_OF_TURN":"At the end","IDS_REACTIVE_OPPONENT_HP_UNDER":"foe below {0}","IDS_PERCENT":"{0} %"})");
  EXPECT_EQ(passive->GetReactivePassiveConditionText(), "At the end (foe below 30 %) ");
  EXPECT_EQ(passive->GetReactivePassiveDescription(1, 1), "") << "it has no ability";
}

TEST_F(BattlesTest, EffectsHaveNames) {
  EXPECT_EQ(EffectType::GetLocString(Effect::Daze), "IDS_DAZED");
  EXPECT_EQ(EffectType::GetLocString(Effect::ReturnToHand), "Invalid");
  EXPECT_EQ(EffectType::GetLocString(static_cast<Effect>(53)), "Invalid");
}

TEST_F(BattlesTest, AChallengeReportsItsProblemsAndRepeatsItsLastPrice) {
  PVEChallengeData challenge;
  EXPECT_EQ(challenge.GetContinueCost(0), nullptr);
  EXPECT_EQ(challenge.GetFinalRewardData(), nullptr);
  challenge.ContinueCosts = {New<ResourceCost>(), New<ResourceCost>()};
  EXPECT_EQ(challenge.GetContinueCost(0), challenge.ContinueCosts[0]);
  EXPECT_EQ(challenge.GetContinueCost(5), challenge.ContinueCosts[1]);
  challenge.Steps = {New<PVEChallengeStepData>()};
  challenge.Steps[0]->StepRewards = {DataLink<RewardData>("coins"), DataLink<RewardData>("gems")};
  _data.Add("coins", New<RewardCurrencyData>());
  const auto gems = _data.Add("gems", New<RewardCurrencyData>());
  EXPECT_EQ(challenge.GetFinalRewardData(), gems);

  challenge = PVEChallengeData();
  challenge.Name = "";
  challenge.Difficulty = nullptr;
  EXPECT_FALSE(challenge.IsValid("Event:"));
  EXPECT_THAT(
      _errors,
      ElementsAre("Event: PVEChallengeData: Name is empty.", "Event: PVEChallengeData: difficulty is null.",
                  "Event: PVEChallengeData: descriptions is null.", "Event: PVEChallengeData: steps is null.",
                  "Event: PVEChallengeData: continueCosts is null."));
}

TEST_F(BattlesTest, EachWinOfTheDayMovesTheRaidsPileOn) {
  const auto raid = _data.Add("raid_rex", New<RaidData>());
  EXPECT_EQ(raid->GetBossLevel(), -1);
  EXPECT_EQ(raid->GetNextPlayerReward(), nullptr);
  const auto first = _data.Add("first", New<RewardCurrencyData>());
  const auto second = _data.Add("second", New<RewardCurrencyData>());
  raid->RewardPile = New<RewardPile>();
  raid->RewardPile->Pile.resize(2);
  raid->RewardPile->Pile[0].Stack = 3;
  raid->RewardPile->Pile[0].Reward.Guid = "first";
  raid->RewardPile->Pile[1].Stack = 2;
  raid->RewardPile->Pile[1].Reward.Guid = "second";

  _data.Time = (Orvex::SECONDS_PER_DAY * 3 + 2 * Orvex::SECONDS_PER_HOUR) * 1000;
  const std::string id = RaidData::GetRaidIdFromCurrentDay("raid_rex");
  EXPECT_EQ(id, "259200_raid_rex");
  EXPECT_EQ(RaidData::GetRaidDataIdFromRaidId(id), "raid_rex");
  EXPECT_EQ(RaidData::GetRaidDataIdFromRaidId("259200"), "");
  EXPECT_EQ(raid->GetNextPlayerReward(), first);
  _data.Wins[id] = 4;
  EXPECT_EQ(raid->GetNextPlayerReward(), second);
  EXPECT_EQ(raid->GetRemainingReward(), 1);
  _data.Wins[id] = 5;
  EXPECT_EQ(raid->GetNextPlayerReward(), nullptr);
  EXPECT_EQ(raid->GetRemainingReward(), 0);
  raid->OpenRewardPreview();
  EXPECT_THAT(_errors, ElementsAre("Raid reward could not be found"));
}

TEST_F(BattlesTest, SentencesOfTheLobbyAreNumberedAcrossItsMenus) {
  RaidLobbyChatData chat;
  chat.SubMenus[1].Guid = "menu";
  const auto menu = _data.Add("menu", New<RaidLobbyChatSubMenu>());
  menu->ButtonsList.resize(9);
  menu->ButtonsList[0].ButtonSentence = "first";
  menu->ButtonsList[8].ButtonSentence = "last";
  EXPECT_EQ(chat.GetSentenceLocIdFromIndex(9), "first");
  EXPECT_EQ(chat.GetSentenceLocIdFromIndex(17), "last");
  EXPECT_EQ(chat.GetSentenceLocIdFromIndex(0), "") << "the first menu is missing";
  EXPECT_THAT(_errors, IsEmpty());
  chat.GetMainMenuButtonTitle(0);
  chat.GetMainMenuButtonTitle(6);
  chat.GetSubMenuButtonsListFromIndex(6);
  EXPECT_THAT(_errors, ElementsAre("Wrong index received for main menu button text.",
                                   "Wrong index received for submenu data"));
}

TEST_F(BattlesTest, AGameModeFindsItsPiecesByKey) {
  BattleGameMode mode;
  mode.TopBarTemplate.Guid = "bar";
  const auto bar = _data.Add("bar", New<TopBar>());
  EXPECT_EQ(mode.GetPiece("btuitb"), bar);
  EXPECT_EQ(mode.GetPiece("btmbar"), nullptr);
  EXPECT_EQ(mode.GetPiece("unknown"), nullptr);
}

TEST_F(BattlesTest, PerksAreFoundByTheirRow) {
  BrawlData brawl;
  EXPECT_TRUE(brawl.IsValid(""));
  EXPECT_EQ(brawl.GetFrontRowPassive(), nullptr);
  const auto back = New<BrawlData::BrawlPosPassiveData>();
  const auto front = New<BrawlData::BrawlPosPassiveData>();
  back->Positions = {2, 3};
  front->Positions = {0};
  brawl.BrawlPosPassives = {back, front};
  EXPECT_EQ(brawl.GetFrontRowPassive(), front);
  EXPECT_EQ(brawl.GetBackRowPassive(), back);
  EXPECT_FALSE(brawl.IsValid("Dusk:")) << "a perk needs passives";
  EXPECT_THAT(_errors, ElementsAre("Dusk: BrawlPosPassiveData: there are no passives."));
  EXPECT_EQ(back->GetPerkPositionLoc(), "IDS_4V4_ROWPERK_REAR_TITLE");
  EXPECT_EQ(front->GetPerkPositionDescLoc(), "IDS_4V4_ROWPERK_FRONT_DESC");
  _data.Add("x", New<PassiveStaticData>())->Name = "X";
  _data.Add("y", New<PassiveStaticData>())->Name = "Y";
  front->Passives = {DataLink<PassiveStaticData>("x"), DataLink<PassiveStaticData>("y")};
  EXPECT_EQ(front->GetPassiveNamesForTracking(), "X Y ");
  front->Positions = {5};
  EXPECT_EQ(front->GetPerkPositionLoc(), "");
}

TEST_F(BattlesTest, ScoresDecideWhomAPlayerMeets) {
  const auto list = New<TournamentMatchmakingList>();
  for (const int32_t medals : {0, 100, 300}) {
    list->Brackets.push_back(New<TournamentMatchmakingData>());
    list->Brackets.back()->MedalCount = medals;
  }
  EXPECT_EQ(list->GetBracket(-5), nullptr);
  EXPECT_EQ(list->GetBracket(150), list->Brackets[1]);
  EXPECT_EQ(list->GetBracket(300), list->Brackets[2]);

  ArenaStaticData arena;
  arena.TrophiesNeeded = 1000;
  EXPECT_EQ(arena.GetTrophyCeiling(150, nullptr), 1000);
  for (const int32_t distance : {50, 200, 100}) {
    list->Brackets[1]->MatchmakingParameters.push_back(New<TournamentMatchmakingParameters>());
    list->Brackets[1]->MatchmakingParameters.back()->Distance = distance;
  }
  EXPECT_EQ(arena.GetTrophyCeiling(150, list), 1200);
  EXPECT_EQ(arena.GetTrophyCeiling(-5, list), 1000);
}

TEST_F(BattlesTest, RankAndScoreDecideThePrize) {
  PrizeBracketList prizes;
  const std::pair<int64_t, int64_t> brackets[] = {{1, 0}, {10, 500}, {0, 1000}};
  for (const auto& [position, score] : brackets) {
    prizes.PrizeBrackets.push_back(New<PrizeBracketData>());
    prizes.PrizeBrackets.back()->Position = position;
    prizes.PrizeBrackets.back()->Score = score;
    prizes.PrizeBrackets.back()->Rewards = {New<RewardItem>()};
  }
  const struct {
    int64_t Rank, Score;
    int32_t Tier;
    bool HasRewards;
  } cases[] = {{5, 600, 1, true}, {50, 2000, 2, true}, {0, 2000, -1, true}, {50, 900, -1, false}};
  for (const auto& example : cases) {
    EXPECT_EQ(prizes.GetPlayerRewardTier(example.Rank, example.Score), example.Tier) << example.Rank;
    EXPECT_EQ(!prizes.GetRewards(example.Rank, example.Score).empty(), example.HasRewards) << example.Rank;
  }
}

TEST_F(BattlesTest, ATournamentIsReadWithItsRules) {
  const auto tournament = _data
                              .AddText<TournamentData>("cup", R"({"mmc": "aggro",
    "tr": [{"$type": "ToHyRuDa, x"}, {"$type": "ToClRuDa, x"}], "stb": [{"$type": "Spb, x", "a": 3, "ss": 70}]})")
                              .Get();
  EXPECT_EQ(tournament->GetMatchmakingCalculation(), MatchmakingCalculation::aggressiveConfig);
  ASSERT_EQ(tournament->TournamentRules.size(), 2u);
  EXPECT_EQ(tournament->TournamentRules[1]->AnalyticName(), "ClassOnly");
  EXPECT_EQ(tournament->GetStartingPointBracket()[0]->StartingScore, 70);
  EXPECT_EQ(tournament->GetEliteArenaPrizeBrackets(), nullptr);
}

}  // namespace
}  // namespace Zal
