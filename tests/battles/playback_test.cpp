// The client plays whole battles that the server has resolved.
#include "backend/battle/computer_player.h"
#include "backend/battle/turn.h"
#include "backend/command_fixture.h"
#include "battle/match/frame_sequencer.h"
#include "battle/match/match_controller.h"
#include "battle/match/unit_manager.h"
#include "battle/model/match_phase_changed.h"
#include "battle/playback/board_steps.h"  // with all other steps
#include "battle/scene/arena_scene.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/match_events.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

constexpr int64_t ME = 10, OPPONENT = -30;

// The accounts of the seats. A raid's boss has two others beside it.
MatchController::Sides SidesOf(GameMode mode) {
  if (mode == GameMode::Brawl) return {std::vector(4, ME), std::vector(4, OPPONENT)};
  if (Backend::Battlefield(mode, 0).HasBoss()) return {std::vector(4, ME), std::vector(3, OPPONENT)};
  return {{ME}, {OPPONENT}};
}

// What the server sends for a phase, and how its creatures are by then.
struct ToldPhase {
  struct Creature {
    int32_t Health;
    bool IsFighting;
    std::map<int32_t, std::string> Effects;  // their kinds
  };
  Ptr<GameServerMap> Update;
  std::map<int32_t, Creature> Creatures;
};

// Lets the computer fight against itself.
class ServerBattle : private Backend::CommandFixture {
 public:
  ServerBattle(GameMode mode, int32_t seed, AIName computer = AIName::Little_Timmy)
      : _computer{computer}, _field(mode, seed) {
    Look([&](Backend::Account&) {
      std::vector<std::string> species;
      for (const auto& [guid, one] : GetTable<CreatureStaticData>()) {
        if (!one->RoundDataList.empty()) species.push_back(guid);
      }
      std::ranges::sort(species);
      const MatchController::Sides sides = SidesOf(mode);
      int64_t seat = 0;
      for (int32_t side = 0; side < 2; ++side) {
        for (const int64_t account : sides[side]) {
          for (int32_t creature = 0; creature < (sides[side].size() == 1 ? 4 : 1); ++creature)
            _field.Add(account, seat, side, NewCreature(_field.AnyOf(species)));
          ++seat;
        }
      }
      Fight();
    });
  }

  bool HasSwap() const { return _hasSwap; }

  std::vector<ToldPhase> Told;

 private:
  void TestBody() override {}

  static Ptr<Creature> NewCreature(const std::string& species) {
    const auto creature = New<Creature>();
    creature->CreatureDataId = species;
    creature->Level = 12;
    creature->Initialize();
    return creature;
  }

  void Fight() {
    const auto units = New<PhaseAction_AddUnitsToMatch>();
    for (const auto& fighter : _field.Fighters) units->Units.push_back(fighter->Snapshot());
    Tell(MatchPhase::Intro, {units});
    Backend::Turn turn(_field);
    while (!_field.IsBeaten(0) && !_field.IsBeaten(1) && _field.Turn < 50) {
      std::vector<Backend::Fighter*> entering;
      for (int64_t seat = 0; seat < 8; ++seat) {
        const auto hand = _field.InHand(seat);
        if (!_field.OnSeat(seat) && !hand.empty())
          entering.push_back(_computer.ChooseReplacement(_field, hand));
      }
      Tell(MatchPhase::PreActionChoice, turn.Enter(entering));
      Tell(MatchPhase::PreTurnEffects, turn.Begin());
      Tell(MatchPhase::ActionChoice, turn.OpenChoice());
      std::vector<Backend::Choice> choices;
      for (const auto* fighter : _field.OnBoard()) choices.push_back(_computer.Choose(_field, *fighter));
      Tell(MatchPhase::ActionResolution, turn.Play(choices));
      Tell(MatchPhase::RoundChange, turn.NextRounds());
    }
  }

  void Tell(MatchPhase phase, Backend::Turn::Actions actions) {
    const auto update = New<MatchUpdate_MatchPhaseChanged>();
    update->CurrentMatchPhase = phase;
    for (const auto& action : actions) _hasSwap |= bool(action.As<PhaseAction_SwapUnit>());
    update->PhaseActions = std::move(actions);
    update->FrameNumber = static_cast<int32_t>(Told.size()) + 1;
    ToldPhase told{OrvexNet::SfcSerializer::ToMap(*update), {}};
    for (const auto& fighter : _field.Fighters) {
      auto& creature = told.Creatures[fighter->Id] = {fighter->Hp, fighter->IsOnBoard(), {}};
      const auto snapshot = fighter->Snapshot();
      for (const auto& effect : snapshot->StatusEffects)
        creature.Effects.emplace(effect->EffectId, effect->EffectType);
    }
    Told.push_back(std::move(told));
  }

  const Backend::ComputerPlayer _computer;
  Backend::Battlefield _field;
  bool _hasSwap = false;
};

enum class Way { Played, CaughtUp };

class WholeBattleTest : public GamePopupFixture {
 protected:
  void Follow(const ServerBattle& battle, GameMode mode, Way way) {
    _match.MyAccountId = ME;
    _match.Settings.GameMode = mode;
    DefineArena(_world, "Battle_Test", "");
    (void)_world.Scenes.Load("Battle_Test", Engine::LoadMode::Additive);
    _world.Step();
    _match.SetAccountsIdInTheMatch(SidesOf(mode));
    EventDelegate::OnMatchCreated(New<Parameters>());
    for (const ToldPhase& told : battle.Told) {
      MatchUpdate::FromMap(*told.Update)->Execute();
      PlayAll(way);
      Compare(told);
      if (HasFailure()) return;
    }
  }

  // Which duels have one changes with the creatures' data.
  void FollowDuelWithSwap(AIName computer) {
    constexpr int32_t MOST = 100;
    std::optional<ServerBattle> duel;
    for (int32_t seed = 1; seed <= MOST && !(duel && duel->HasSwap()); ++seed)
      duel.emplace(GameMode::Pvp_Legacy, seed, computer);
    ASSERT_TRUE(duel->HasSwap());
    Follow(*duel, GameMode::Pvp_Legacy, Way::Played);
  }

  void PlayAll(Way way) {
    float seconds = 0;
    while (_playback.ProcessFrames(std::numeric_limits<int32_t>::max(), way == Way::CaughtUp) != -1) {
      _world.Step(0.1f);
      ASSERT_LT(seconds += 0.1f, 200) << "The playback is stuck:\n" << _playback.GetDebugLog();
    }
  }

  void Compare(const ToldPhase& told) {
    const std::string phase =
        told.Update->Get<std::string>("cp") + " " + std::to_string(told.Update->Get<int64_t>("fts"));
    for (const auto& [unitId, creature] : told.Creatures) {
      const Ref<Unit> unit = _match.GetUnit(unitId);
      ASSERT_TRUE(unit);
      EXPECT_EQ(unit->CurrentHp, creature.Health) << unit->CreatureId << " " << unitId << " in " << phase;
      EXPECT_EQ(unit->State == UnitState::ON_BOARD, creature.IsFighting) << unitId << " in " << phase;
      std::map<int32_t, std::string> effects;
      for (const auto& effect : unit->Effects) effects.emplace(effect->EffectId, effect->EffectType);
      if (creature.IsFighting) EXPECT_EQ(effects, creature.Effects) << unitId << " in " << phase;
      EXPECT_FALSE(unit->IsPendingAbility()) << unitId << " in " << phase;
    }
  }

  MatchController& _match = _world.AddObject("Match").Add<MatchController>();
  FrameSequencer _playback;
};

TEST_F(WholeBattleTest, ASwapLeavesAllCreaturesAsTheServerHasThem) { FollowDuelWithSwap(AIName::Norman); }

// The easiest computer player chooses no swap.
TEST_F(WholeBattleTest, SoDoesAnAttackThatDrivesACreatureAway) { FollowDuelWithSwap(AIName::Little_Timmy); }

class PlaybackOfServerTest : public WholeBattleTest,
                             public testing::WithParamInterface<std::tuple<GameMode, int32_t, Way>> {};

TEST_P(PlaybackOfServerTest, EveryCreatureIsAsTheServerHasIt) {
  const auto [mode, seed, way] = GetParam();
  Follow(ServerBattle(mode, seed), mode, way);
}

// With an effect that ends before its time, a used-up one, and a boss with others beside it.
INSTANTIATE_TEST_SUITE_P(Battles, PlaybackOfServerTest,
                         testing::ValuesIn<PlaybackOfServerTest::ParamType>({
                             {GameMode::Pvp_Legacy, 8, Way::Played},
                             {GameMode::Pvp_Legacy, 12, Way::CaughtUp},
                             {GameMode::Campaign, 11, Way::Played},
                             {GameMode::Brawl, 1, Way::Played},
                             {GameMode::Brawl, 1, Way::CaughtUp},
                             {GameMode::Raid, 2, Way::Played},
                             {GameMode::Raid, 2, Way::CaughtUp},
                         }));

// All other modes.
INSTANTIATE_TEST_SUITE_P(
    Modes, PlaybackOfServerTest,
    testing::Combine(testing::Values(GameMode::Battle_Tuto, GameMode::PvEChallenge, GameMode::Tournament,
                                     GameMode::Seasonal, GameMode::FriendlyChallenge, GameMode::Tour,
                                     GameMode::TourRaid, GameMode::IOT_BATTLE, GameMode::IOT_BOSS_BATTLE),
                     testing::Values(3, 4), testing::Values(Way::CaughtUp)));

}  // namespace
}  // namespace Zal
