/*
 * Checks that match updates, their actions, the match itself and its history survive the way from
 * the server. Most tests build an object, turn it into a map and read it back, then look at the
 * fields or execute the result and record the events that it raises. The others feed hand-written
 * maps, for old forms, unknown kinds and wrong types. The tests about sides and results also set
 * the account of the player, on which the answers depend.
 */
#include "battle/model/match_update.h"

#include <gtest/gtest.h>

#include "battle/model/match_data.h"
#include "battle/model/match_ended.h"
#include "battle/model/match_history.h"
#include "battle/model/match_phase_changed.h"
#include "battle/model/match_update_parameters.h"
#include "battle/model/match_updates.h"
#include "battle/model/phase_action_parameters.h"
#include "battle/model/phase_actions.h"
#include "battle/model/speed_value_cause.h"
#include "commands/creatures/creature.h"
#include "core/params/parameters.h"
#include "data/framework/memory_data.h"
#include "engine/core/listeners.h"
#include "events/match_events.h"
#include "events/phase_action_events.h"
#include "events/player_events.h"
#include "net/protocol/sfc_serializer.h"

namespace Zal {

using OrvexNet::SessionList;
using OrvexNet::SfcSerializer;

namespace {

// As it arrives on the other side.
template <class Record>
Ptr<Record> Send(const Ptr<Record>& record) {
  // Reads into a fresh object, so a field that Describe leaves out shows up with its default
  // value.
  auto received = New<Record>();
  SfcSerializer::InitializeObject(*received, *SfcSerializer::ToMap(*record));
  return received;
}
template <class Update>
Ptr<Update> SendUpdate(const Ptr<Update>& update) {
  // Unlike Send, this takes the way through the factory, so the kind must be in its table. The
  // factory returns the base type, which As narrows again.
  return MatchUpdateFactory::ParseServerMap(SfcSerializer::ToMap(*update)).template As<Update>();
}

Ptr<UnitDescriptor> MakeUnit(int32_t id, int32_t hp) {
  auto unit = New<UnitDescriptor>();
  unit->UnitId = id;
  unit->Hp = hp;
  unit->State = UnitState::ON_BOARD;
  return unit;
}

Ptr<BattleEffect> Effect(EffectKind kind, int32_t target) {
  const Ptr<BattleEffect> effect = BattleEffect::Create(kind);
  effect->TargetId = target;
  return effect;
}

// Nests the results as an ability holds them: a hit within a damage result, within a behaviour
// result, within the ability. The Hp of both units is fixed and isn't reduced by the amount.
Ptr<AbilityResult> Strike(int32_t attacker, int32_t target, int32_t amount) {
  auto hit = New<HitResult>();
  hit->Amount = amount;
  hit->TargetedUnitId = target;
  auto damage = New<Result_Damage>();
  damage->HitResults = {hit};
  auto behaviour = New<BehaviourResult>();
  behaviour->Results = {damage};
  auto ability = New<AbilityResult>();
  ability->Attacker = MakeUnit(attacker, 1166);
  ability->AffectedUnits = {MakeUnit(target, 579)};
  ability->BehaviourResults = {behaviour};
  return ability;
}

}  // namespace

TEST(MatchUpdateTest, AListIsSortedAndUnknownKindsAreLeftOut) {
  // Two of the six maps survive. The later update stands first, so the expected order needs the
  // sort, and the id "3" is a text to show that such numbers are read too. The rest fail on an
  // unknown kind, a kind that is a number, an empty map and a null pointer.
  const auto updates = MatchUpdateFactory::ParseNetworkArray({
      New<GameServerMap>(GameServerMap{{"ut", "ms"}, {"muid", 7}}),
      New<GameServerMap>(GameServerMap{{"ut", "mc"}, {"muid", "3"}}),
      New<GameServerMap>(GameServerMap{{"ut", "xyz"}, {"muid", 5}}),
      New<GameServerMap>(GameServerMap{{"ut", 1}}),
      New<GameServerMap>(),
      nullptr,
  });
  ASSERT_EQ(updates.size(), 2U);
  EXPECT_TRUE(updates[0].As<MatchUpdate_MatchCreated>());
  EXPECT_EQ(updates[0]->UpdateID, 3);
  EXPECT_TRUE(updates[1].As<MatchUpdate_MatchStarted>());
}

TEST(MatchUpdateTest, APhaseArrivesWithAllThatHappened) {
  auto phase = New<MatchUpdate_MatchPhaseChanged>();
  // Account and frame are set on the update alone. The ability's event is expected to carry both,
  // which shows that Read hands them down to the actions.
  phase->AccountId = 101;
  phase->FrameNumber = 131;
  phase->PreviousMatchPhase = MatchPhase::ActionChoice;
  phase->CurrentMatchPhase = MatchPhase::ActionResolution;
  // This one action is expected to raise two events: unit 1 leaves the board, then unit 3 enters
  // it, marked as swapping.
  auto swap = New<PhaseAction_SwapUnit>();
  swap->Swap_From = 1;
  swap->Swap_To = 3;
  auto ability = New<PhaseAction_AbilityResult>();
  ability->AbilityResult = Strike(1, 2, 292);
  phase->PhaseActions = {swap, ability};

  Engine::Listeners listeners;
  std::vector<std::string> events;
  listeners.Add(EventDelegate::OnMatchPhaseChanged, [&](const Ptr<Parameters>& parameters) {
    EXPECT_EQ(parameters->getParam(MatchUpdateParameters::CURRENT_MATCH_PHASE), MatchPhase::ActionResolution);
    events.push_back("phase");
  });
  listeners.Add(EventDelegate::PhaseActionRemoveUnitFromBoard, [&](const Ptr<Parameters>& parameters) {
    events.push_back("leaves " + std::to_string(parameters->getParam(PhaseActionParameters::UNIT_ID)));
  });
  listeners.Add(EventDelegate::PhaseActionAddUnitToBoard, [&](const Ptr<Parameters>& parameters) {
    EXPECT_TRUE(parameters->getParam(PhaseActionParameters::IS_SWAPPING));
    events.push_back("enters " + std::to_string(parameters->getParam(PhaseActionParameters::UNIT_ID)));
  });
  listeners.Add(EventDelegate::PhaseActionAbilityResult, [&](const Ptr<Parameters>& parameters) {
    EXPECT_EQ(parameters->getParam(MatchUpdateParameters::ID), 101);
    EXPECT_EQ(parameters->getParam(MatchUpdateParameters::FRAME_NUMBER), 131);
    const auto result = parameters->getParam(PhaseActionParameters::ABILITY_RESULT);
    // Strike sets no status, so OK has to be what an ability has by default.
    EXPECT_EQ(result->AbilityResultStatus, AbilityResult::OK);
    const auto damage = result->BehaviourResults.at(0)->Results.at(0).As<Result_Damage>();
    // The argument is the id of the unit that was hit; the single hit on unit 2 has the amount
    // 292.
    events.push_back("hits for " + std::to_string(damage->GetDamageDone(2)));
  });
  SendUpdate(phase)->Execute();
  // Compares the order too: the phase comes before its actions, and these follow in the order of
  // their list.
  EXPECT_EQ(events, (std::vector<std::string>{"phase", "leaves 1", "enters 3", "hits for 292"}));
}

TEST(MatchUpdateTest, EveryActionSurvivesTheWay) {
  auto phase = New<MatchUpdate_MatchPhaseChanged>();
  // The actions built by hand carry nested objects, so these make the journey as well; the others
  // go with their default values.
  auto effects = New<PhaseAction_StatusEffectResult>();
  effects->Unit = MakeUnit(1, 10);
  effects->ResultEffect = New<Result_Effect>();
  auto changed = New<PhaseAction_StatusEffectsChanged>();
  changed->Unit = MakeUnit(1, 10);
  changed->Effect = Effect(EffectKind::Stun, 1);
  auto prevented = New<PhaseAction_SwitchUnit>();
  prevented->Switch_From = MakeUnit(1, 10);
  prevented->IsPrevented = true;
  auto previews = New<PhaseAction_AbilityPreview>();
  previews->AbilityPreviews = {New<AbilityPreview>()};
  previews->AbilityPreviews[0]->Unit = MakeUnit(3, 10);
  phase->PhaseActions = {New<PhaseAction_AddUnitsToMatch>(),
                         New<PhaseAction_AddUnitToBoard>(),
                         New<PhaseAction_AddUnitToBoardTogether>(),
                         New<PhaseAction_RemoveUnitFromBoard>(),
                         New<PhaseAction_PassiveResult>(),
                         New<PhaseAction_CurrentPoints>(),
                         New<PhaseAction_AbilityCooldownsChanged>(),
                         New<PhaseAction_UnitSpeed>(),
                         New<PhaseAction_WillSwap>(),
                         New<PhaseAction_PreOnEscape>(),
                         New<PhaseAction_PostOnEscape>(),
                         New<PhaseAction_OnRevenge>(),
                         New<PhaseAction_UpdateUnitRound>(),
                         effects,
                         changed,
                         prevented,
                         previews};
  const auto received = SendUpdate(phase);
  // An assertion that stops the test, because the loop indexes both lists and would run past the
  // end of a shorter one.
  ASSERT_EQ(received->PhaseActions.size(), phase->PhaseActions.size());
  for (size_t i = 0; i < phase->PhaseActions.size(); i++) {
    // References to the objects are needed here: typeid looks up the real class of a polymorphic
    // object, but for a pointer it would only give the declared type.
    const auto& sent = *phase->PhaseActions[i];
    const auto& came = *received->PhaseActions[i];
    EXPECT_EQ(typeid(sent), typeid(came)) << sent.PhaseActionType;
  }
  // Nothing is compared here; the actions just have to run on received data that is mostly
  // default.
  received->Execute();
}

TEST(MatchUpdateTest, OldSpeedsGoByUnit) {
  // The old list holds bare speeds without unit ids, so the position tells the unit, counted from
  // 1: the 50 at index 1 belongs to unit 2.
  const GameServerMap old{{"pat", "us"}, {"ifu", SessionList{30, 50}}, {"d", 250}};
  const auto speed = PhaseAction::FromMap(old).As<PhaseAction_UnitSpeed>();
  ASSERT_EQ(speed->SpeedUnits.size(), 2U);
  EXPECT_EQ(speed->SpeedUnits[1]->UnitId, 2);
  EXPECT_EQ(speed->SpeedUnits[1]->SpeedValue, 50);
  // The old form names no cause for a speed, and Regular is what stands in for it.
  EXPECT_EQ(speed->SpeedUnits[1]->GetSpeedCause(), SpeedValueCause::SpeedCauseEnum::Regular);
}

TEST(MatchUpdateTest, TheAttackerShowsOnlyEffectsThatHaveOneAttackLess) {
  auto action = New<PhaseAction_AbilityResult>();
  action->AbilityResult = Strike(1, 2, 292);
  action->AbilityResult->Attacker->StatusEffects = {Effect(EffectKind::BuffSpeed, 1)};
  action->AbilityResult->AffectedUnits[0]->StatusEffects = {Effect(EffectKind::Stun, 2)};
  // Of these three only the first may show on the attacker, who is unit 1: the second targets unit
  // 2, and the third is a Stun. The BuffSpeed that he was given above has to disappear, so the
  // list is replaced and not extended.
  action->AbilityResult->BehaviourResults[0]->EffectAttackCounts = {
      Effect(EffectKind::BuffAttack, 1), Effect(EffectKind::BuffAttack, 2), Effect(EffectKind::Stun, 1)};
  const auto received =
      PhaseAction::FromMap(*SfcSerializer::ToMap(*action)).As<PhaseAction_AbilityResult>()->AbilityResult;
  ASSERT_EQ(received->Attacker->StatusEffects.size(), 1U);
  EXPECT_TRUE(received->Attacker->StatusEffects[0]->Is(EffectKind::BuffAttack));
  // The affected unit keeps the effect that it was sent with; only the attacker's list is rebuilt.
  EXPECT_TRUE(received->AffectedUnits.at(0)->StatusEffects.at(0)->Is(EffectKind::Stun));
}

class MatchEndedTest : public testing::Test {
 protected:
  // Seat and team get the same number, so in these tests a look-up by seat and one by side lead to
  // the same player.
  static Ptr<MatchTeam> Team(int32_t index, int64_t account) {
    auto team = New<MatchTeam>();
    team->TeamIndex = index;
    team->Players = {New<MatchPlayer>()};
    team->Players[0]->AccountId = account;
    team->Players[0]->SeatId = index;
    return team;
  }
  static Ptr<MatchReward> Reward(int64_t account, int32_t trophies) {
    auto reward = New<MatchReward>();
    reward->AccountId = account;
    reward->TrophiesChanged = trophies;
    return reward;
  }

  // Fresh for each test, since gtest builds a new fixture every time. Its Account says who the
  // player of this client is.
  MemoryData _data;
};

TEST_F(MatchEndedTest, ThePlayerHearsWhatConcernsHim) {
  // Must be set before the update is sent, because Read already picks out the player's own
  // trophies.
  _data.Account = 12;
  auto end = New<MatchUpdate_MatchEnded>();
  end->Teams = {Team(0, 11), Team(1, 12)};
  end->MatchRewards = {Reward(11, -20), Reward(12, 30)};
  end->PowerScores = {{0, 500}, {1, 700}};
  end->FinalScores = {{0, 1}, {1, 3}};

  Engine::Listeners listeners;
  std::vector<int32_t> trophies;
  // Raised during Read, while MatchEnded comes from Execute, so this listener has to be in place
  // before SendUpdate.
  listeners.Add(EventDelegate::TrackTrophyChanged, [&](int32_t change) { trophies.push_back(change); });
  bool hasEnded = false;
  listeners.Add(EventDelegate::MatchEnded, [&](const Ptr<Parameters>& parameters) {
    hasEnded = true;
    EXPECT_EQ(parameters->getParam(MatchUpdateParameters::TROPHIES_CHANGED), 30);
    EXPECT_EQ(parameters->getParam(MatchUpdateParameters::PLAYER_POWER_SCORE), 700);
    EXPECT_EQ(parameters->getParam(MatchUpdateParameters::OPPONENT_POWER_SCORE), 500);
    EXPECT_EQ(parameters->getParam(MatchUpdateParameters::POINTS).at(1).Value, 3);
  });
  const auto received = SendUpdate(end);
  received->Execute();
  EXPECT_TRUE(hasEnded);
  // A single entry: the -20 of account 11 isn't told to this player, and Execute doesn't tell the
  // 30 a second time.
  EXPECT_EQ(trophies, std::vector<int32_t>{30});
  EXPECT_EQ(received->GetMyPlayerSeatIds(), std::vector<int64_t>{1});
}

TEST_F(MatchEndedTest, AMatchKnowsItsSides) {
  _data.Account = 12;
  auto match = New<MatchData>();
  match->PlayerTeams = {Team(0, -30), Team(1, 12)};
  // A second player with the default account 0, next to the one with -30. The team must still
  // count as AI only, so 0 is no human account either.
  match->PlayerTeams[0]->Players.push_back(New<MatchPlayer>());
  match->PlayerTeams[1]->Players[0]->Deck = {New<Creature>()};
  match->Phase = MatchPhase::ReplacementChoice;
  match->Match_Update = {New<MatchUpdate_MatchStarted>()};
  const auto received = Send(match);
  EXPECT_EQ(received->GetAllAccountId(), (std::vector<std::vector<int64_t>>{{-30, 0}, {12}}));
  EXPECT_TRUE(received->PlayerTeams[0]->IsAIOnly());
  EXPECT_FALSE(received->PlayerTeams[0]->IsMyTeam());
  EXPECT_TRUE(received->PlayerTeams[1]->IsMyTeam());
  EXPECT_EQ(received->PlayerTeams[1]->Players[0]->Deck.size(), 1U);
  EXPECT_EQ(received->Phase, MatchPhase::ReplacementChoice);
  // The list is declared with the abstract base class, so the real class can only come back by way
  // of the kind in the map.
  EXPECT_TRUE(received->Match_Update.at(0).As<MatchUpdate_MatchStarted>());
}

TEST(MatchHistoryTest, DamageIsReadAndWhatIsUnknownLeftOut) {
  const auto hit = New<GameServerMap>();
  for (const auto& [key, value] : std::initializer_list<std::pair<const char*, OrvexNet::SessionValue>>{
           {"t", "ddh"}, {"uid", 1}, {"auid", 2}, {"dam", int64_t{149950000}}, {"turn", 3}, {"cri", true}})
    (*hit)[key] = value;
  const auto other = New<GameServerMap>();
  (*other)["t"] = "new";
  GameServerMap map;
  // One good entry among three: the kind "new" is reported in the log, and the bare 5 is no map
  // and is passed over.
  map["ent"] = OrvexNet::SessionList{hit, other, 5};
  MatchHistory history;
  history.Read(map);
  ASSERT_EQ(history.Entries.size(), 1U);
  // No ability was sent, so its line ends after the colon.
  EXPECT_EQ(history.Entries[0]->ToStringForSimulation(),
            "DamageDealtHistory:\nTurn: 3\nUnitId: 1\nAffectedUnitId: 2\nUsedAbilityGuid: \nDamageDealt: 15\n"
            "IsCritical: True\n");
  // A map where a list belongs makes Read log an error and return. The history is a new one
  // because a failed read would keep the entry from before.
  map["ent"] = hit;
  MatchHistory broken;
  broken.Read(map);
  EXPECT_TRUE(broken.Entries.empty());
}

}  // namespace Zal
