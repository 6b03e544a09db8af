#include "battle/match/battle_end_event_parameters.h"
#include "battle/match/match_fixture.h"
#include "battle/match/match_update_dispatcher.h"
#include "commands/battle/replay_messages.h"
#include "data/records/abilities/ability_static_data.h"
#include "events/battle_animation_events.h"
#include "events/battle_effect_events.h"
#include "events/match_events.h"

namespace Zal {
namespace {

class MatchTest : public MatchFixture {};

TEST_F(MatchTest, SeatsAreNumberedThroughAllSides) {
  _match.SetAccountsIdInTheMatch({{ME}, {20, 20}, {30}});
  EXPECT_EQ(_match.GetTeamSeats(1), (std::vector<int64_t>{1, 2}));
  EXPECT_EQ(_match.GetTeamSeats(2), (std::vector<int64_t>{3}));
  EXPECT_TRUE(_match.HasManySeats(20));
  EXPECT_FALSE(_match.HasManySeats(ME));
  EXPECT_EQ(_match.FirstOpponentAccountId, 20);
  EXPECT_TRUE(_match.AreInSameTeam({20, 20}));
  EXPECT_FALSE(_match.AreInSameTeam({ME, 20}));
}

TEST_F(MatchTest, TheBoardKnowsWhoseCreaturesFight) {
  EXPECT_TRUE(_match.IsUnitInMyTeam(1));
  EXPECT_FALSE(_match.IsUnitInMyTeam(2));
  EXPECT_TRUE(_match.IsFieldedOpponent(2));
  EXPECT_EQ(_match.Units().GetAliveUnitsOnBoard().size(), 2u);
  EXPECT_EQ(_match.GetAllPlayerSeatIdFillingWithEmptyIds(2), (std::vector<int64_t>{0, -1, 1, -1}));

  UnitOf(1).CurrentHp = 0;
  EventDelegate::FireRemoveUnitFromBoardEvent(1, false, true);
  EXPECT_EQ(UnitOf(1).State, UnitState::DEAD);
  EXPECT_FALSE(_match.AllMyUnitsAreDead());
  UnitOf(3).CurrentHp = 0;
  EXPECT_TRUE(_match.AllMyUnitsAreDead());
}

// As the server counts them: the battle ends after so many.
TEST_F(MatchTest, ATurnCountsAlsoWhenItEndsBeforeAnybodyCanChoose) {
  using enum MatchPhase;
  MatchPhase former = Intro;
  for (const MatchPhase phase :
       {PreActionChoice, PreTurnEffects, ReplacementChoice,  // somebody has bled to death
        PreActionChoice, PreTurnEffects, ActionChoice, ActionResolution, MatchEnd})
    EventDelegate::FireIntendedPhaseChanged(std::exchange(former, phase), phase);
  EXPECT_EQ(_match.CurrentTurn, 2);
}

TEST_F(MatchTest, EffectsEndWhenTheServerSaysSo) {
  const auto stun = BattleEffect::Create(EffectKind::Stun).As<BattleEffectDuration>();
  stun->TargetId = 1;
  stun->EffectId = 7;
  stun->Duration = 2;
  EXPECT_TRUE(UnitOf(1).AddEffect(stun));
  EXPECT_FALSE(UnitOf(1).AddEffect(stun));
  EXPECT_TRUE(UnitOf(1).IsDebuffed());

  const auto over = BattleEffect::Create(EffectKind::Stun).As<BattleEffectDuration>();
  over->TargetId = 1;
  over->EffectId = 7;
  int32_t removed = 0;
  EventDelegate::TriggerRemoveEffectVfx.Add([&](int32_t, const Ptr<BattleEffect>&) { ++removed; });
  EventDelegate::FireStatusEffectChangedEvent(0, over);
  EXPECT_FALSE(UnitOf(1).IsDebuffed());
  EXPECT_EQ(removed, 1);
}

TEST_F(MatchTest, AnAbilityIsWhatItsCreaturesHealthMakesOfIt) {
  const auto noonhorn = Descriptor(5, ME);
  noonhorn->CreatureId = "noonhorn";
  AddUnits({noonhorn});
  const auto played = [this] {
    return UnitOf(5).Abilities().GetNormalOrReactivePassiveAbilityStaticData(0, "")->Name;
  };
  EXPECT_EQ(played(), "IDS_ABILITY_STRIKE");
  UnitOf(5).CurrentHp = 90;
  EXPECT_EQ(played(), "IDS_ABILITY_CORNERED_FURY");
}

class CountedUpdate : public MatchUpdate {
 public:
  CountedUpdate(int64_t id, std::vector<int64_t>& done) : MatchUpdate("test"), _done(done) { UpdateID = id; }
  void Execute() override {
    _done.push_back(UpdateID);
    if (UpdateID == 6) throw std::runtime_error("a broken update");
  }

 private:
  std::vector<int64_t>& _done;
};

TEST_F(MatchTest, UpdatesRunOnceAndInOrderWhateverHappensToThem) {
  std::vector<int64_t> done;
  const auto update = [&](int64_t id) { return New<CountedUpdate>(id, done); };
  std::vector<Ptr<MatchUpdate>> updates{update(8), update(6), update(5), update(5)};
  EXPECT_EQ(MatchUpdateDispatcher::Dispatch(updates, 4), 6);
  EXPECT_EQ(done, (std::vector<int64_t>{5, 6}));
  EXPECT_EQ(updates.size(), 1u);  // the one after the gap waits
  updates.push_back(update(7));
  EXPECT_EQ(MatchUpdateDispatcher::Dispatch(updates, 6), 8);
  EXPECT_EQ(done, (std::vector<int64_t>{5, 6, 7, 8}));
  EXPECT_TRUE(updates.empty());
}

TEST_F(MatchTest, AnalyticsLearnsHowABattleEnded) {
  Ptr<BattleEndEventParameters> tracked;
  EventDelegate::BattleEndTracking.Add([&](const Ptr<BattleEndEventParameters>& ended) { tracked = ended; });
  MatchUpdate_MatchEnded end;
  end.MatchId = "M7";
  end.EndTime = 61'999;
  end.WinnerTeamIndex = MatchUpdate_MatchEnded::DRAW;
  end.FinalScores = {{0, 2}, {1, 3}, {2, 4}};
  EventDelegate::OnProcessMatchEnded(end.GetResult());
  ASSERT_TRUE(tracked);
  EXPECT_EQ(tracked->BattleId, "M7");
  EXPECT_EQ(tracked->Duration, 61);
  EXPECT_EQ(tracked->WinnerTeamIndex, -1);
  EXPECT_EQ(tracked->GetTeamFinalScore({0, 2}), 6);
  EXPECT_EQ(tracked->PlayerUnits.size(), 2u);
}

TEST_F(MatchTest, AReplayInWhichThereIsNothingToSeeLeavesNoTrace) {
  EventDelegate::OnProvideReplayMatchInfos(New<ReplayInfos>());
  EXPECT_FALSE(_match.Settings.IsReplay);
}

TEST_F(MatchTest, TheResultOfARaidWaitsUntilTheBossHasFallen) {
  _match.Settings.GameMode = GameMode::Raid;
  UnitOf(2).IsBoss = true;
  bool isShown = false;
  EventDelegate::ShowUpResultScreen.Add([&](const auto&) { isShown = true; });
  _match.MatchEndParametersReady(New<Parameters>());
  _world.Step(2, 0.1f);
  EXPECT_FALSE(isShown);
  EventDelegate::FireTriggerDeathIdleEvent(2);
  _world.Step(2, 0.1f);
  EXPECT_TRUE(isShown);
}

}  // namespace
}  // namespace Zal
