// Single steps of the playback. Whole battles are played in tests/battles.
#include "battle/match/battle_team.h"
#include "battle/match/frame_sequencer.h"
#include "battle/match/match_fixture.h"
#include "battle/model/ability_phase.h"
#include "battle/model/match_ended.h"
#include "battle/model/match_updates.h"
#include "battle/model/phase_action_parameters.h"
#include "battle/model/phase_actions.h"
#include "battle/model/result_parameters.h"
#include "battle/playback/ability_execution.h"
#include "commands/battle/match_messages.h"
#include "engine/core/contains.h"
#include "engine/testing/expected_mistake.h"
#include "events/battle_animation_events.h"
#include "events/battle_effect_events.h"
#include "events/battle_hud_events.h"
#include "events/phase_action_events.h"

namespace Zal {
namespace {

class PlaybackTest : public MatchFixture {
 protected:
  // An arena would let the creatures appear.
  PlaybackTest() {
    for (const int32_t unitId : {1, 2}) EventDelegate::OnUnitSetEnable(unitId, true);
  }

  static Ptr<HitResult> Hit(int32_t unitId, int32_t amount) {
    const auto hit = New<HitResult>();
    hit->TargetedUnitId = unitId;
    hit->Amount = amount;
    return hit;
  }
  template <class Kind>
  static Ptr<Kind> ResultOf(std::vector<Ptr<HitResult>> hits) {
    const auto result = New<Kind>();
    result->HitResults = std::move(hits);
    return result;
  }
  // The first creature uses its first ability. The second one has this health afterwards.
  static void UseAbility(std::vector<Ptr<Result>> results, int32_t hpAfterwards) {
    PhaseAction_AbilityResult action;
    action.FrameNumber = 1;
    const auto ability = action.AbilityResult = New<AbilityResult>();
    ability->AbilityResultStatus = AbilityResult::OK;
    ability->Attacker = Descriptor(1, ME);
    ability->AffectedUnits = {Descriptor(2, OPPONENT)};
    ability->AffectedUnits.front()->Hp = hpAfterwards;
    if (hpAfterwards == 0) ability->DyingUnits = ability->AffectedUnits;
    ability->BehaviourResults = {New<BehaviourResult>()};
    ability->BehaviourResults.front()->Results = std::move(results);
    action.Execute();
  }
  // Until the playback has nothing left, or so many seconds have passed.
  void Play(float seconds = 30) {
    for (float past = 0; past < seconds && _playback.ProcessFrames(1, false) != -1; past += 0.1f)
      _world.Step(0.1f);
  }
  void Note(const std::string& what) { _seen.push_back(what); }

  FrameSequencer _playback;
  std::vector<std::string> _seen;
  Engine::Listeners _listeners;
};

TEST_F(PlaybackTest, AnAbilityShowsItsHitsAndTheFallWhenItsAnimationIsOver) {
  std::vector<std::pair<int32_t, int32_t>> announced;  // health before, and change
  _listeners.Add(EventDelegate::PushVfx, [&](const Ptr<Parameters>& hit) {
    announced.emplace_back(hit->getParam(ResultParameters::FROM_AMOUNT),
                           hit->getParam(ResultParameters::AMOUNT));
  });
  _listeners.Add(EventDelegate::PlayAbility,
                 [this](int32_t, int32_t, int32_t, const std::string&) { Note("animation"); });
  _listeners.Add(EventDelegate::UnitAnimationDone, [this](int32_t unitId, const std::string& name, int32_t) {
    if (unitId == 1 && Engine::Contains(name, "Ability0") && !Engine::Contains(name, "Out")) Note("its end");
  });
  _listeners.Add(EventDelegate::TriggerDeath,
                 [this](int32_t unitId) { Note(std::to_string(unitId) + " falls"); });
  _listeners.Add(EventDelegate::PlayAbilityVFX, [this](int32_t key) { Note(std::to_string(key >> 16)); });
  _listeners.Add(EventDelegate::OnAbilityExecutionEnd, [this](int32_t, bool, bool) { Note("over"); });

  UseAbility({ResultOf<Result_Heal>({Hit(2, 20)}), ResultOf<Result_Damage>({Hit(2, 200), Hit(2, 120)})}, 0);
  Play();
  // Each hit goes on where the one before it ended.
  EXPECT_EQ(announced, (std::vector<std::pair<int32_t, int32_t>>{{300, 20}, {320, -200}, {120, -120}}));
  EXPECT_EQ(_seen,
            (std::vector<std::string>{"257", "animation", "its end", "2 falls", "258", "514", "over"}));
  EXPECT_EQ(UnitOf(2).State, UnitState::DEAD);
  EXPECT_FALSE(UnitOf(1).IsPendingAbility() || UnitOf(2).IsPendingAbility());
}

TEST_F(PlaybackTest, AbilitiesOfAnotherCreatureDoNotHoldTheBattle) {
  UseAbility({ResultOf<Result_Damage>({Hit(2, 100)})}, 200);
  UnitOf(1).InitValues(*Descriptor(1, ME), New<CreatureStaticData>());  // it has none
  Play(1);
  EXPECT_EQ(UnitOf(2).CurrentHp, 200);
  EXPECT_EQ(_playback.ProcessFrames(1, false), -1);
}

// About a creature's flight from the board.
template <class Action>
void TellEscape(int32_t unitId, int32_t frame = 1) {
  Action action;
  action.FrameNumber = frame;
  action.UnitId = unitId;
  action.Execute();
}

TEST_F(PlaybackTest, WhoFallsWhileHeLeavesTheBoardDoesNotHoldTheBattle) {
  TellEscape<PhaseAction_WillSwap>(2);
  TellEscape<PhaseAction_PreOnEscape>(2);
  UseAbility({ResultOf<Result_Damage>({Hit(2, 300)})}, 0);
  TellEscape<PhaseAction_PostOnEscape>(2);
  Play();
  EXPECT_TRUE(_playback.IsIdle());
  EXPECT_EQ(UnitOf(2).State, UnitState::DEAD);
}

TEST_F(PlaybackTest, WhateverAStepWaitsForTheBattleGoesOn) {
  const Engine::ExpectedMistake mistake("waits for what never comes");
  TellEscape<PhaseAction_PreOnEscape>(3);  // it never came to the board
  TellEscape<PhaseAction_WillSwap>(1);
  Play(9);
  EXPECT_FALSE(_playback.IsIdle());
  Play(5);
  EXPECT_TRUE(_playback.IsIdle());

  // The match is joined anew when even that doesn't help.
  TellEscape<PhaseAction_WillSwap>(1, 2);  // as of a server whose clock is ahead
  Play(10);
  EXPECT_FALSE(_playback.IsStuck());
  Play(5);
  EXPECT_TRUE(_playback.IsStuck());
}

TEST_F(PlaybackTest, NumbersOfAbilitiesFitIntoTheirKeys) {
  std::set<int32_t> numbers;
  for (int32_t number = 0, i = 0; i < 1000; ++i) {
    number = AbilityExecution::NextNumber(number);
    EXPECT_TRUE(number >= 1 && number + 1 <= 0xff);
    numbers.insert(number);
  }
  EXPECT_EQ(numbers.size(), 254u);
}

TEST_F(PlaybackTest, WoundsShowTheirSumAfterTheirName) {
  PhaseAction_StatusEffectResult tick;
  tick.FrameNumber = 1;
  tick.Unit = Descriptor(1, ME);
  tick.Unit->Hp = 150;
  const auto effects = New<Result_Effect>();
  for (const int32_t damage : {100, 50}) {
    const auto wound = BattleEffect::Create(EffectKind::DamageOverTime).As<BattleEffectDamageOverTime>();
    wound->TargetId = 1;
    wound->DamagePerTick = damage;
    effects->Effects.push_back(wound);
  }
  tick.ResultEffect = effects;
  _listeners.Add(EventDelegate::GenerateEffectText,
                 [this](const Ptr<BattleEffect>&, int32_t) { Note("name"); });
  _listeners.Add(EventDelegate::GenerateDamageText,
                 [this](int32_t amount, int32_t, bool, bool) { Note(std::to_string(amount)); });
  tick.Execute();
  Play(1);
  EXPECT_EQ(UnitOf(1).CurrentHp, 300);
  Play();
  EXPECT_EQ(UnitOf(1).CurrentHp, 150);
  EXPECT_EQ(_seen, (std::vector<std::string>{"name", "150"}));
}

TEST_F(PlaybackTest, WhoChoosesAnotherActionGivesUpTheSwitch) {
  const auto choose = [this](std::string_view action) {
    MatchUpdate_PlayerChoseAction chosen;
    chosen.FrameNumber = 1;
    chosen.FromPlayerSeatId = 0;
    chosen.AccountId = 1;  // the seat with which it changes places
    chosen.Action = action;
    chosen.Execute();
    Play();
  };
  choose(ActionChoiceCommandParameters::ACTION_SWITCH);
  EXPECT_EQ(UnitOf(1).SwapWithUnitId, 2);
  EXPECT_EQ(UnitOf(2).SwapWithUnitId, 1);
  choose(ActionChoiceCommandParameters::ACTION_ABILITY);
  EXPECT_EQ(UnitOf(1).SwapWithUnitId, -1);
  EXPECT_EQ(UnitOf(2).SwapWithUnitId, -1);
}

TEST_F(PlaybackTest, CreaturesThatHaveChangedPlacesStayThere) {
  _match.ResetMatchValues();
  // As the server has it, also when the line was away meanwhile.
  const auto join = [] {
    const auto match = New<MatchData>();
    for (const auto& seats : {std::vector<int64_t>{0, 1}, {2}}) {
      const auto team = match->PlayerTeams.emplace_back(New<MatchTeam>());
      for (const int64_t seat : seats) {
        const auto player = team->Players.emplace_back(New<MatchPlayer>());
        player->SeatId = seat;
        player->AccountId = seat < 2 ? ME : OPPONENT;
      }
    }
    EventDelegate::OnSyncMatchState(match);
  };
  join();
  EventDelegate::OnMatchCreated(New<Parameters>());
  const auto first = Descriptor(1, ME), second = Descriptor(3, ME);
  second->OwnerSeatId = 1;
  AddUnits({first, second});
  const auto score = [this](int32_t points) {
    PhaseAction_CurrentPoints action;
    action.FrameNumber = 1;
    action.PlayerSeatId = 0;
    action.Points = points;
    action.Execute();
    Play();
  };
  score(1);
  const auto places = New<Parameters>();
  places->addParam(PhaseActionParameters::SWITCH_FROM, first);
  places->addParam(PhaseActionParameters::SWITCH_TO, second);
  EventDelegate::OnPhaseActionSwitchUnitFieldPos(places);
  Play();
  score(2);
  EXPECT_EQ(_match.GetMyBattleTeam()->GetPoints(), 2) << "nobody gets a point twice";
  EXPECT_EQ(_match.GetMatchPlayerTeamFieldPos(0), 1);
  join();
  EXPECT_EQ(_match.GetMatchPlayerTeamFieldPos(0), 1);
}

TEST_F(PlaybackTest, TheEndComesAfterEverythingElseAndBringsTheFinalPoints) {
  _listeners.Add(EventDelegate::ShowUpResultScreen, [this](const Ptr<Parameters>&) { Note("result"); });
  _listeners.Add(EventDelegate::OnAbilityExecutionEnd, [this](int32_t, bool, bool) { Note("ability"); });
  MatchUpdate_MatchEnded end;
  end.FinalScores = {{0, 3}, {1, 1}};
  end.FrameNumber = 1;
  end.CampaignProgressions = {New<CampaignProgression>()};
  UseAbility({ResultOf<Result_Damage>({Hit(2, 100)})}, 200);
  _playback.OnMatchEnded(end.GetResult());
  const auto mine = _match.GetBattlePlayerSeat(0);
  Play();
  EXPECT_EQ(_seen, (std::vector<std::string>{"ability", "result"}));
  EXPECT_EQ(mine->Points, 3);
}

TEST_F(PlaybackTest, AnEndInTheFirstMomentHasAResult) {
  _listeners.Add(EventDelegate::ShowUpResultScreen, [this](const Ptr<Parameters>&) { Note("result"); });
  _playback.OnMatchEnded(MatchUpdate_MatchEnded().GetResult());
  Play();
  EXPECT_EQ(_seen, (std::vector<std::string>{"result"}));
}

}  // namespace
}  // namespace Zal
