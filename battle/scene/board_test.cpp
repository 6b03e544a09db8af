// Creatures on the board of an arena, as the playback moves them.
#include <gtest/gtest.h>

#include "battle/match/battle_creature.h"
#include "battle/match/match_controller.h"
#include "battle/match/unit_manager.h"
#include "battle/model/ability_phase.h"
#include "battle/model/ability_result.h"
#include "battle/model/match_update_parameters.h"
#include "battle/scene/arena_controller.h"
#include "battle/scene/arena_scene.h"
#include "engine/core/contains.h"
#include "engine/painter/painter.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/render_settings.h"
#include "events/battle_animation_events.h"
#include "events/battle_playback_events.h"
#include "events/match_events.h"
#include "fx/creatures/body_effects.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class BoardTest : public GamePopupFixture {
 protected:
  static constexpr int64_t ME = 10, OPPONENT = 20;

  void Begin(GameMode mode, const MatchController::Sides& sides) {
    _match.MyAccountId = ME;
    _match.Settings.GameMode = mode;
    DefineArena(_world, "Battle_Test", "");
    (void)_world.Scenes.Load("Battle_Test", Engine::LoadMode::Additive);
    _world.Step();
    _match.SetAccountsIdInTheMatch(sides);
    EventDelegate::OnMatchCreated(New<Parameters>());
    _listeners.Add(EventDelegate::UnitAnimationDone,
                   [this](int32_t unitId, const std::string& animation, int32_t) {
                     _done.push_back(std::to_string(unitId) + " " + animation);
                   });
    _listeners.Add(EventDelegate::UnitAddedToBoard, [this](int32_t unitId) { _arrived.push_back(unitId); });
  }
  void AddUnit(int32_t unitId, int64_t accountId, int64_t seat, const std::string& species) {
    const auto unit = New<UnitDescriptor>();
    unit->UnitId = unitId;
    unit->OwnerId = accountId;
    unit->OwnerSeatId = seat;
    unit->CreatureId = species;
    unit->Hp = unit->MaxHp = unit->CurrentRoundMaxHp = 300;
    unit->State = UnitState::IN_HAND;
    const auto parameters = New<Parameters>();
    parameters->addParam(MatchUpdateParameters::UNITS, std::vector{unit});
    EventDelegate::FireAddUnitsToMatch(parameters);
  }
  BattleCreature& UnitOf(int32_t unitId) { return dynamic_cast<BattleCreature&>(*_match.GetUnit(unitId)); }
  void Run(float seconds) {
    for (float passed = 0; passed < seconds; passed += 0.05f) _world.Step(0.05f);
  }
  bool HasDone(const std::string& animation) { return Engine::Contains(_done, animation); }
  void LeavePicture(const std::string& name) {
    if (const char* folder = std::getenv("PICTURES"))
      SavePng(Engine::Painter::Paint(_world), std::string(folder) + "/" + name + ".png");
  }

  MatchController& _match = _world.AddObject("Match").Add<MatchController>();
  std::vector<std::string> _done;
  std::vector<int32_t> _arrived;
  Engine::Listeners _listeners;
};

TEST_F(BoardTest, CreaturesComeFaceOneAnotherStrikeAndFall) {
  Begin(GameMode::Pvp_Legacy, {{ME}, {OPPONENT}});
  AddUnit(1, ME, 0, "mossback");
  AddUnit(2, OPPONENT, 1, "briarkin");
  AddUnit(3, ME, 0, "anvilmaw");
  EventDelegate::OnAddUnitToBoard(0, 0, 1, false, false);
  EventDelegate::OnAddUnitToBoard(1, 0, 2, false, false);
  EXPECT_FALSE(UnitOf(1).IsIdle());
  Run(0.6f);
  LeavePicture("Arrival");
  Run(3);
  EXPECT_EQ(_arrived, (std::vector<int32_t>{1, 2}));
  EXPECT_TRUE(UnitOf(1).IsIdle() && UnitOf(2).IsIdle());
  LeavePicture("Board");

  const Engine::Vector3 between = UnitOf(2).Owner().Position() - UnitOf(1).Owner().Position();
  EXPECT_GT(UnitOf(1).Owner().Forward().Dot(between), 0);
  EXPECT_LT(UnitOf(2).Owner().Forward().Dot(between), 0);
  const auto camera = Engine::Camera::Main(_world);
  for (const int32_t unit : {1, 2}) {
    const Engine::Vector3 foot = UnitOf(unit).Owner().Position();
    for (const Engine::Vector3 point : {foot, foot + Engine::Vector3(0, 1.5f, 0)}) {
      const Engine::Vector3 seen = camera->WorldToView(point);
      EXPECT_TRUE(seen.Z > 0 && seen.X > 0.05f && seen.X < 0.95f && seen.Y > 0.2f && seen.Y < 0.9f)
          << unit << ": " << seen.X << ", " << seen.Y;
    }
  }

  EventDelegate::OnPlayAbility(1, 0, 0, "");
  EXPECT_EQ(UnitOf(1).GetCurrentState(), CreatureState::Ability);
  Run(0.5f);
  LeavePicture("Strike");
  Run(2);
  EXPECT_TRUE(HasDone("1 Ability00") && HasDone("1 Ability00Out"));
  EXPECT_TRUE(UnitOf(1).IsIdle());

  const auto hit = New<HitResult>();
  hit->Amount = 300;
  hit->TargetedUnitId = 1;
  EventDelegate::OnTriggerChargeUp(1);
  EventDelegate::OnTriggerDamage(hit);
  Run(1.5f);
  EXPECT_TRUE(HasDone("1 HitReactLeft"));
  EXPECT_TRUE(UnitOf(1).IsChargingUp()) << "A hit doesn't end what it interrupts.";

  UnitOf(1).CurrentHp = 0;
  EventDelegate::FireRemoveUnitFromBoardEvent(1, false, false);
  Run(3);
  EXPECT_EQ(UnitOf(1).GetCurrentState(), CreatureState::DeathIdle);
  EXPECT_EQ(UnitOf(1).State, UnitState::DEAD_AND_NOT_ON_BOARD);
  LeavePicture("Fallen");

  EventDelegate::OnAddUnitToBoard(0, 0, 3, false, false);
  Run(0.7f);
  EXPECT_FALSE(UnitOf(1).Owner().Child(0).IsActive()) << "the next one is seen alone";
  EXPECT_TRUE(_world.FindAll<VfxDissolveMaterialAnimator>().empty());
  LeavePicture("Next");
  Run(2.3f);
  EXPECT_TRUE(UnitOf(3).IsIdle());

  UnitOf(2).CurrentHp = 0;
  EventDelegate::FireRemoveUnitFromBoardEvent(2, false, false);
  Run(3);
  const auto result = New<Parameters>();
  result->addParam(MatchUpdateParameters::WINNER_ID, 0);
  EventDelegate::OnProcessMatchEnded(result);
  Run(0.1f);
  LeavePicture("Winner");
  EXPECT_TRUE(UnitOf(2).IsFaded) << "who has fallen isn't in the winner's picture";
}

TEST_F(BoardTest, ASwappedCreatureMakesRoomForTheNext) {
  Begin(GameMode::Campaign, {{ME}, {OPPONENT}});
  AddUnit(1, ME, 0, "mossback");
  AddUnit(2, ME, 0, "briarkin");
  EventDelegate::OnAddUnitToBoard(0, 0, 1, false, true);
  EXPECT_EQ(_arrived, (std::vector<int32_t>{1}));
  EXPECT_EQ(UnitOf(1).GetCurrentState(), CreatureState::Idle);
  std::vector<int32_t> left;
  _listeners.Add(EventDelegate::UnitPendingBoardRemovalEvent,
                 [&](int32_t unitId) { left.push_back(unitId); });
  EventDelegate::FireRemoveUnitFromBoardEvent(1, false, false);
  Run(2);
  EXPECT_EQ(left, (std::vector<int32_t>{1}));
  EXPECT_EQ(UnitOf(1).State, UnitState::IN_HAND);
  EventDelegate::OnAddUnitToBoard(0, 0, 2, true, false);
  EXPECT_EQ(UnitOf(2).GetCurrentState(), CreatureState::SwapIn);
  Run(2);
  EXPECT_TRUE(UnitOf(2).IsIdle());
}

// A player who comes back from another window catches up with both in the same frame.
TEST_F(BoardTest, WhoComesBeforeAFallIsOverStandsAlone) {
  Begin(GameMode::Pvp_Legacy, {{ME}, {OPPONENT}});
  AddUnit(1, ME, 0, "mossback");
  AddUnit(2, ME, 0, "briarkin");
  EventDelegate::OnAddUnitToBoard(0, 0, 1, false, true);
  UnitOf(1).CurrentHp = 0;
  EventDelegate::FireRemoveUnitFromBoardEvent(1, false, false);
  Run(0.5f);
  EXPECT_EQ(UnitOf(1).GetCurrentState(), CreatureState::Death);
  EventDelegate::OnAddUnitToBoard(0, 0, 2, false, true);
  Run(3);
  LeavePicture("NextAfterFall");
  EXPECT_FALSE(UnitOf(1).Owner().Child(0).IsActive());
  EXPECT_EQ(_match.GetUnitOnBoardForPlayerSeatId(0).Get(), &UnitOf(2));
}

TEST_F(BoardTest, TeamsOfFourAreAllInView) {
  Begin(GameMode::Brawl, {{ME, ME, ME, ME}, {OPPONENT, OPPONENT, OPPONENT, OPPONENT}});
  const char* species[] = {"mossback", "briarkin", "anvilmaw", "brambleboar"};
  for (int32_t i = 0; i < 8; i++) AddUnit(i + 1, i < 4 ? ME : OPPONENT, i, species[i % 4]);
  for (int32_t i = 0; i < 8; i++) EventDelegate::OnAddUnitToBoard(i, 0, i + 1, false, true);
  Run(3);
  LeavePicture("Brawl");
  const auto camera = Engine::Camera::Main(_world);
  for (int32_t i = 1; i <= 8; i++) {
    const Engine::Vector3 seen = camera->WorldToView(UnitOf(i).Owner().Position());
    EXPECT_TRUE(seen.X > 0 && seen.X < 1 && seen.Y > 0 && seen.Y < 1) << i;
  }

  UnitOf(1).CurrentHp = 0;
  EventDelegate::FireRemoveUnitFromBoardEvent(1, false, false);
  const auto countDissolving = [this] { return _world.FindAll<VfxDissolveMaterialAnimator>().size(); };
  for (int i = 0; i < 80 && countDissolving() == 0; i++) Run(0.05f);
  EXPECT_EQ(countDissolving(), 1u) << "who falls is left for a moment";
  Run(3);
  EXPECT_EQ(countDissolving(), 0u);

  for (int32_t i = 5; i <= 8; i++) UnitOf(i).CurrentHp = 0;
  const auto result = New<Parameters>();
  result->addParam(MatchUpdateParameters::WINNER_ID, 0);
  EventDelegate::OnProcessMatchEnded(result);
  Run(2);
  LeavePicture("Winners");
  for (int32_t i = 5; i <= 8; i++) EXPECT_TRUE(UnitOf(i).IsFaded) << i << " lies in the winners' picture";
}

TEST_F(BoardTest, AHeavyBlowDrawsTheCameraNear) {
  Begin(GameMode::Pvp_Legacy, {{ME}, {OPPONENT}});
  AddUnit(1, ME, 0, "mossback");
  AddUnit(2, OPPONENT, 1, "briarkin");
  for (const int32_t unit : {1, 2}) EventDelegate::OnAddUnitToBoard(unit - 1, 0, unit, false, true);
  Run(3);
  const auto distance = [this] {
    return (Engine::Camera::Main(_world)->Owner().Position() - UnitOf(2).Owner().Position()).Length();
  };
  const float before = distance();
  const auto hit = New<HitResult>();
  hit->Amount = 60;
  hit->TargetedUnitId = 2;
  hit->AffectedUnitBeforeAbility = New<UnitDescriptor>();
  hit->AffectedUnitBeforeAbility->MaxHp = 300;
  EventDelegate::OnTriggerDamage(hit);
  Run(0.6f);
  EXPECT_NEAR(distance(), before, 0.3f) << "Nothing critical.";
  hit->IsCritical = true;
  EventDelegate::OnTriggerDamage(hit);
  Run(0.6f);
  LeavePicture("HeavyBlow");
  EXPECT_LT(distance(), before * 0.8f);
  Run(3);
  EXPECT_NEAR(distance(), before, 0.3f);
}

TEST_F(BoardTest, WhoStrikesInADuelIsSeenAloneUntilHisBlowFalls) {
  Begin(GameMode::Pvp_Legacy, {{ME}, {OPPONENT}});
  AddUnit(1, ME, 0, "mossback");
  AddUnit(2, OPPONENT, 1, "anvilmaw");
  for (const int32_t unit : {1, 2}) EventDelegate::OnAddUnitToBoard(unit - 1, 0, unit, false, true);
  Run(3);
  for (const int32_t unit : {1, 2}) {
    const int32_t other = 3 - unit;
    const auto result = New<AbilityResult>();
    result->AbilityIndex = 0;
    result->Attacker = New<UnitDescriptor>();
    result->Attacker->UnitId = unit;
    EventDelegate::FireIntendedAbilityPhaseChangedEvent(result, {}, {}, AbilityPhase::CutSceneAbilityPhase);
    EventDelegate::OnPlayAbility(unit, 0, 0, "");
    Run(0.2f);
    LeavePicture("Striking" + std::to_string(unit));
    EXPECT_TRUE(UnitOf(other).IsFaded);
    EXPECT_FALSE(UnitOf(unit).IsFaded);
    while (!HasDone(std::to_string(unit) + " Ability00")) Run(0.05f);
    Run(0.05f);
    LeavePicture("Struck" + std::to_string(other));
    EXPECT_FALSE(UnitOf(other).IsFaded) << "his reaction is to be seen";
    Run(2);
  }
}

TEST_F(BoardTest, NobodyStandsBeforeABossWhoIsShownAlone) {
  Begin(GameMode::Raid, {std::vector(4, ME), std::vector(3, OPPONENT)});
  for (int32_t i = 0; i < 4; i++) AddUnit(i + 1, ME, i, "anvilmaw");
  AddUnit(5, OPPONENT, 4, "noonhorn_boss");
  for (int32_t i = 0; i < 5; i++) EventDelegate::OnAddUnitToBoard(i, 0, i + 1, false, true);
  Run(2);
  const auto countFaded = [this] {
    int count = 0;
    for (int32_t i = 1; i <= 5; i++) count += UnitOf(i).IsFaded;
    return count;
  };
  EXPECT_EQ(countFaded(), 0);
  const float light = _world.Get<Engine::RenderSettings>().AmbientIntensity;
  UnitOf(5).SetState(CreatureState::NextRound);
  Run(0.7f);
  LeavePicture("BossAlone");
  EXPECT_GT(countFaded(), 0);
  EXPECT_FALSE(UnitOf(5).IsFaded);
  EXPECT_LT(_world.Get<Engine::RenderSettings>().AmbientIntensity, light);
  EventDelegate::FireMatchPhaseActionChoiceEnter();
  Run(3);
  LeavePicture("BossAndAll");
  EXPECT_EQ(countFaded(), 0);
  EXPECT_EQ(_world.Get<Engine::RenderSettings>().AmbientIntensity, light);
}

TEST_F(BoardTest, WhoLeavesWhileTheBossRejoicesFindsTheGameAtItsPace) {
  Begin(GameMode::Raid, {std::vector(4, ME), std::vector(3, OPPONENT)});
  AddUnit(1, OPPONENT, 4, "noonhorn_boss");
  EventDelegate::OnAddUnitToBoard(4, 0, 1, false, true);
  EventDelegate::OnUnitAnimationEnter(1, "Victory_SlowMo", 0);
  Run(1);
  EXPECT_LT(_world.Clock.Scale, 1);
  (void)_world.Scenes.Unload("Battle_Test");
  Run(1);
  EXPECT_EQ(_world.Clock.Scale, 1);
}

}  // namespace
}  // namespace Zal
