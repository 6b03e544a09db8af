#include "battle/scene/battle_camera.h"

#include <algorithm>
#include <cmath>

#include "battle/match/match_controller.h"
#include "battle/match/unit_manager.h"
#include "battle/model/ability_phase.h"
#include "battle/model/ability_result.h"
#include "battle/model/match_update_parameters.h"
#include "battle/model/vfx_fade_type.h"
#include "core/params/parameters.h"
#include "data/manager/data_manager.h"
#include "data/records/abilities/ability_static_data.h"
#include "engine/core/contains.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/world.h"
#include "events/battle_animation_events.h"
#include "events/battle_effect_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/match_events.h"

namespace Zal {

namespace {

using Engine::Quaternion;
using Engine::Vector3;

// Two are seen from near, with the land behind them; of many, those in front aren't to seem much larger.
constexpr float DUEL_VIEW = 46, TEAM_VIEW = 32;
// The same to both sides; at the left edge, the order of turns stands in battles of teams.
constexpr float FREE_ASIDE = 0.9f, FREE_BESIDE_ORDER = 0.66f;
// Around a creature of each size, and around three tiny ones.
constexpr float RADIUS[] = {0.65f, 0.85f, 1.15f}, RADIUS_OF_TINY = 1.2f;
constexpr float NEAREST = 4, FARTHEST = 60;
// The share of the way that is left after a second.
constexpr float REST_AFTER_SECOND = 0.02f;
constexpr float SECONDS_OF_SHAKING = 0.4f;
constexpr float SWAY = 2;  // degrees to either side
// How long the camera is drawn to whom a heavy blow strikes, and how far.
constexpr double SECONDS_WITH_STRUCK = 0.8;
constexpr float WAY_TO_STRUCK = 0.6f;

// From where a duel is seen: the player's creature to the left, its opponent to the right, and so low that the land
// behind them is seen.
constexpr float DUEL_TURN = -30, DUEL_HEIGHT = 15, TURN_FOR_SIZES = 4;
// Higher while they act: the field has the whole screen then, and one stands above the other.
constexpr float PLAY_TURN = -25, PLAY_HEIGHT = 21;
// Who is seen alone looks past the camera.
constexpr float MINE_TURN = -140, OTHERS_TURN = -38, ALONE_HEIGHT = 9;
// Over the heads of those in front, so that the rows of a team stand one above the other.
constexpr float TEAM_TURN = -20, TEAM_HEIGHT = 34;
// Behind the board, from where haze hides the land.
constexpr float CLEAR_BEHIND_BOARD = 12, HAZE_BEHIND_BOARD = 150, SHADOWS_BEHIND_BOARD = 14;

MatchController& Match() { return MatchController::Instance(); }

// Who has fallen lies beside his place.
float RadiusOf(const Unit& unit) {
  constexpr float LYING = 1.7f;
  const float usual = unit.IsTiny() ? RADIUS_OF_TINY : RADIUS[static_cast<size_t>(unit.GetSize())];
  const float radius = usual * unit.Owner().LocalScale.X;
  return unit.IsDead() ? radius * LYING : radius;
}

Vector3 MiddleOf(const Unit& unit) { return unit.Owner().Position() + Vector3(0, RadiusOf(unit) * 0.8f, 0); }

// As the eye sees them.
bool StandsBefore(const Unit& unit, const Unit& other, Vector3 eye) {
  const Vector3 way = MiddleOf(other) - eye, toUnit = MiddleOf(unit) - eye;
  const float distance = way.Length(), along = toUnit.Dot(way) / distance;
  if (along < 0 || along > distance - RadiusOf(other)) return false;
  const float aside = (toUnit - way * (along / distance)).Length();
  return aside < RadiusOf(unit) * 0.8f + RadiusOf(other) * 0.5f * (along / distance);
}

// Beside somebody who is seen alone, too, nobody is to stand half in the picture.
bool IsNearer(const Unit& unit, const Unit& other, Vector3 eye) {
  return (MiddleOf(unit) - eye).Length() < (MiddleOf(other) - eye).Length();
}

bool IsInPlay() {
  return MatchController::IsValid() && Match().CurrentPhase() == MatchPhase::ActionResolution;
}

// Of a duel's abilities, those that somebody chose, unless their record wants none.
bool HasCloseUp(const AbilityResult& result) {
  const bool isChosen = result.AbilityIndex >= 0 && AbilityIndexes::IsMainAbility(result.AbilityIndex);
  const Ref<Unit> unit = isChosen ? Match().GetUnit(result.Attacker->UnitId) : nullptr;
  const auto ability = unit ? unit->Abilities().GetAbilityStaticData(result.AbilityIndex) : nullptr;
  return ability && ability->UseCutscene && !Match().Settings.IsTeamMode();
}

Quaternion DirectionOf(float turn, float height) { return Quaternion::FromEuler(height, turn, 0); }

// The values that all limits leave.
struct Leeway {
  float Low = -1e6f, High = 1e6f;
  void Limit(float low, float high) {
    Low = std::max(Low, low);
    High = std::min(High, high);
  }
  bool IsEmpty() const { return Low > High; }
  float Middle() const { return (Low + High) / 2; }
};

}  // namespace

void BattleCamera::OnCreated() {
  Owner().Tag = Engine::Camera::MAIN_TAG;
  _camera = Owner().Add<Engine::Camera>();
  _camera->FieldOfView = Match().Settings.IsTeamMode() ? TEAM_VIEW : DUEL_VIEW;
  _shot = ShotOfAll();
}

void BattleCamera::OnEnabled() {
  using namespace EventDelegate;
  ListenToPlayback();
  _listeners.Add(UnitAnimationEnter, [this](int32_t unitId, const std::string& animation, int32_t) {
    OnAnimationEnter(unitId, animation);
  });
  _listeners.Add(UnitAnimationDone,
                 [this](int32_t, const std::string& animation, int32_t) { OnAnimationDone(animation); });
  _listeners.Add(MatchPhaseActionChoiceEnter, this, &BattleCamera::ShowAll);
  _listeners.Add(ProcessMatchEnded, [this](const Ptr<Parameters>& result) {
    if (result) ShowWinners(*result);
  });
}

// Other places have the usual sun.
void BattleCamera::OnDisabled() {
  GetWorld().Get<Engine::RenderSettings>().Sun = Engine::RenderSettings().Sun;
}

void BattleCamera::ListenToPlayback() {
  using namespace EventDelegate;
  _listeners.Add(AddUnitOnTheBoard, [this](const Ref<Unit>& unit, bool, bool instantly) {
    if (!instantly) ShowArrival(unit);
  });
  _listeners.Add(IntendedAbilityPhaseChanged,
                 [this](const Ptr<AbilityResult>& result, const auto&, const auto&, AbilityPhase phase) {
                   if (phase == AbilityPhase::CameraTargetPhase) ShowAbility(*result);
                   if (phase == AbilityPhase::CutSceneAbilityPhase && HasCloseUp(*result))
                     ShowActor(Match().GetUnit(result->Attacker->UnitId));
                   if (phase == AbilityPhase::PosAbilityPhase) LeaveActor();
                   if (phase == AbilityPhase::Done) ShowAll();
                 });
  // Whom the blow meets is to be seen.
  _listeners.Add(ApplyVisualForAttack, [this](int32_t, const Ptr<Parameters>&) { LeaveActor(); });
  _listeners.Add(TriggerDamage, [this](const Ptr<HitResult>& hit) {
    if (hit->Amount > 0) OnHit(*hit);
  });
  _listeners.Add(TriggerDeath, [this](int32_t unitId) { Shake(unitId, 0.12f); });
}

// --- What is to be seen

void BattleCamera::Take(BattleShot kind, Shot shot) {
  // On the way round a creature, it would be out of the picture.
  constexpr float FAR_ROUND = 75;
  if (std::abs(shot.Turn - _shot.Turn) > FAR_ROUND) _isAtPlace = false;
  _shot = std::move(shot);
  std::vector<int32_t> seen;
  for (const auto& unit : _shot.Seen) seen.push_back(unit->Id);
  EventDelegate::FireMultiplayerCameraTrigger(static_cast<int32_t>(kind), seen);
  if (seen.size() == 1) EventDelegate::FireSetUnitVisibleAndHideOthers();
  ClearView(kind);
  EventDelegate::FireMultiplayerCameraArrival(static_cast<int32_t>(kind), seen);
}

void BattleCamera::ClearView(BattleShot kind) const {
  const Vector3 eye = PlaceForShot(DirectionOf(_shot.Turn, _shot.Height));
  std::vector<int32_t> inTheWay, others;
  for (const auto& unit : GetAllInPlace()) {
    const bool isSeen = Engine::Contains(_shot.Seen, unit);
    // The fallen would lie at the edge of the winners' picture, and there a boss's helpers may still stand.
    const bool hides = !isSeen && std::ranges::any_of(_shot.Seen, [&](const Ref<Unit>& seen) {
      if (kind == BattleShot::Winners) return true;
      return _shot.Seen.size() == 1 ? IsNearer(*unit, *seen, eye) : StandsBefore(*unit, *seen, eye);
    });
    (hides ? inTheWay : others).push_back(unit->Id);
  }
  // In a duel, who was hidden by an arrival may strike at once; the fallen are gone with the cut, and so is the opponent of
  // somebody who strikes.
  const auto isAlive = [](int32_t unitId) { return !Match().GetUnit(unitId)->IsDead(); };
  const bool isAtOnce = !Match().Settings.IsTeamMode() &&
                        (kind == BattleShot::Ability || std::ranges::none_of(inTheWay, isAlive));
  EventDelegate::FireFadeCreatureMaterial(inTheWay, others,
                                          isAtOnce ? VfxFadeType::Instant : VfxFadeType::Shorter);
}

BattleCamera::Shot BattleCamera::ShotOfAll() {
  if (Match().Settings.IsTeamMode()) return {{}, TEAM_TURN, TEAM_HEIGHT};
  // A small creature isn't to stand behind a large one.
  const auto& units = Match().Units();
  const int32_t difference =
      static_cast<int32_t>(units.GetLargestSize()) - static_cast<int32_t>(units.GetLowestSize());
  const float forSizes = TURN_FOR_SIZES * float(std::max(difference, 0));
  return IsInPlay() ? Shot{{}, PLAY_TURN - forSizes, PLAY_HEIGHT}
                    : Shot{{}, DUEL_TURN - forSizes, DUEL_HEIGHT};
}

void BattleCamera::ShowAll() {
  Take(BattleShot::All, ShotOfAll());
  EventDelegate::FireShowBattleUi();
}

void BattleCamera::ShowArrival(const Ref<Unit>& unit) {
  const bool isMine = Match().IsInMyTeam(unit->PlayerId);
  _isAtPlace = false;  // at once: there isn't time for the way
  Take(BattleShot::Arrival, {{unit}, isMine ? MINE_TURN : OTHERS_TURN, ALONE_HEIGHT});
  EventDelegate::FireHideBattleUi(false);
}

// What a boss does alone: his next round, his fall, his triumph.
void BattleCamera::OnAnimationEnter(int32_t unitId, const std::string& animation) {
  const bool isAlone = animation == "NextRound" || animation == "Death_SlowMo" ||
                       Engine::Contains(animation, "Victory_SlowMo");
  const Ref<Unit> boss = isAlone && Match().IsInRaidWithBoss() ? Match().GetBossUnit() : nullptr;
  if (boss && boss->Id == unitId) ShowArrival(boss);
}

void BattleCamera::OnAnimationDone(const std::string& animation) {
  const bool hasArrived = Engine::Contains(animation, "Spawn") || animation == "SwapIn" ||
                          animation == "SIAbility_Switch" || animation == "NextRound";
  if (!hasArrived) return;
  // In the beginning, one comes after the other.
  if (Match().CurrentTurn != 0 || Match().IsCatchingUp() || IsBoardFull()) ShowAll();
}

bool BattleCamera::IsBoardFull() const {
  const int32_t places = DataManager::Instance().GetMaxUnitOnBoardPerPlayer(Match().Settings.GameMode);
  return std::ssize(Match().Units().GetUnitsOnBoardOrDead()) >= places * Match().GetBattlePlayerCount();
}

// Those of whom the ability speaks, seen from a little closer to the side that acts.
void BattleCamera::ShowAbility(const AbilityResult& result) {
  Units seen;
  const auto add = [&](const Ptr<UnitDescriptor>& unit) {
    if (const Ref<Unit> found = unit ? Match().GetUnit(unit->UnitId) : nullptr) seen.push_back(found);
  };
  add(result.Attacker);
  if (seen.empty()) return;
  const bool isTeam = Match().Settings.IsTeamMode();
  const float turn = Match().IsInMyTeam(seen.front()->PlayerId) ? 6 : -6;
  for (const auto& unit : result.AffectedUnits) add(unit);
  // Somebody who helps himself is seen before his opponents.
  if (seen.size() == 1) seen.clear();
  Take(BattleShot::Ability,
       {std::move(seen), (isTeam ? TEAM_TURN : PLAY_TURN) + turn, (isTeam ? TEAM_HEIGHT : PLAY_HEIGHT) - 4});
}

// In a duel, until his blow falls: it takes no time of its own.
void BattleCamera::ShowActor(const Ref<Unit>& unit) {
  _isActorAlone = true;
  _isAtPlace = false;
  const bool isMine = Match().IsInMyTeam(unit->PlayerId);
  Take(BattleShot::Ability, {{unit}, isMine ? MINE_TURN : OTHERS_TURN, ALONE_HEIGHT});
}

void BattleCamera::LeaveActor() {
  if (!std::exchange(_isActorAlone, false)) return;
  _isAtPlace = false;
  ShowAll();
}

void BattleCamera::ShowWinners(const Parameters& result) {
  const auto winner = result.getParam(MatchUpdateParameters::WINNER_ID, -1);
  const int32_t side = winner == -1 ? Match().GetMyTeamIndex() : winner;
  Units seen;
  for (const auto& unit : Match().GetUnitsOnBoard()) {
    if (!unit->IsDead() && Match().GetAccountTeamIndex(unit->PlayerId) == side) seen.push_back(unit);
  }
  const bool isMine = side == Match().GetMyTeamIndex();
  // The result covers the lower half of the screen, and a little more; that of a team also shows its cards. Above, there
  // is room for raised arms below the score.
  const FreeView free{0.48f, Match().Settings.IsTeamMode() ? -0.15f : -0.06f};
  Take(BattleShot::Winners, {std::move(seen), isMine ? MINE_TURN : OTHERS_TURN, ALONE_HEIGHT, free});
}

void BattleCamera::OnHit(const HitResult& hit) {
  Shake(hit.TargetedUnitId, hit.IsCritical ? 0.2f : 0.09f);
  if (!hit.IsHeavy()) return;
  _struck = Match().GetUnit(hit.TargetedUnitId);
  _struckUntil = GetWorld().Clock.Time() + SECONDS_WITH_STRUCK;
}

void BattleCamera::Shake(int32_t unitId, float strength) {
  const Ref<Unit> unit = Match().GetUnit(unitId);
  _shaking = unit && unit->GetSize() == UnitSize::Large ? strength * 1.6f : strength;
}

// --- Where the camera stands

void BattleCamera::OnLateFrame() {
  // Never quite still, so that one feels how deep the land is.
  const float time = static_cast<float>(GetWorld().Clock.Time());
  const Quaternion direction = DirectionOf(_shot.Turn + SWAY * std::sin(time * 0.4f), _shot.Height);
  const Vector3 place = PlaceForShot(direction);
  const float seconds = GetWorld().Clock.Delta();
  const float step = std::exchange(_isAtPlace, true) ? 1 - std::pow(REST_AFTER_SECOND, seconds) : 1;
  _place += (place - _place) * step;
  _direction = Engine::Lerp(_direction, direction, step);

  LightBoard();

  _shaking = std::max(0.0f, _shaking - seconds * _shaking / SECONDS_OF_SHAKING);
  const float swing = time * 55;
  Owner().SetRotation(_direction);
  Owner().SetPosition(_place + Vector3(std::sin(swing), std::cos(swing * 1.3f), 0) * _shaking);
}

void BattleCamera::LightBoard() const {
  auto& settings = GetWorld().Get<Engine::RenderSettings>();
  settings.Sun = {0.65f, 0.72f, -0.1f};
  settings.FogStart = _place.Length() + CLEAR_BEHIND_BOARD;
  settings.FogEnd = _place.Length() + HAZE_BEHIND_BOARD;
  settings.ShadowDistance = _place.Length() + SHADOWS_BEHIND_BOARD;
}

// Also those who have fallen or left, until somebody takes their place.
BattleCamera::Units BattleCamera::GetAllInPlace() {
  Units units;
  for (int32_t unitId = 1; unitId <= Match().Units().GetUnitCount(); unitId++) {
    const Ref<Unit> unit = Match().GetUnit(unitId);
    if (unit && unit->Owner().Parent()) units.push_back(unit);
  }
  return units;
}

Vector3 BattleCamera::PlaceForShot(const Quaternion& direction) const {
  Units seen;
  for (const auto& unit : _shot.Seen) {
    if (unit) seen.push_back(unit);
  }
  if (seen.empty() && MatchController::IsValid()) seen = GetAllInPlace();
  const Vector3 place = PlaceFor(seen, direction);
  const bool isNear = _struck && GetWorld().Clock.Time() < _struckUntil;
  return isNear ? Lerp(place, PlaceFor({_struck}, direction), WAY_TO_STRUCK) : place;
}

// While the player has nothing to choose, the lower edge is free, too. Two don't fill the screen: then they stand below its
// middle, with the land above them.
BattleCamera::FreeView BattleCamera::FreeFor(const Units& units) const {
  if (_shot.Free) return *_shot.Free;
  const bool isDuel = MatchController::IsValid() && !Match().Settings.IsTeamMode();
  if (IsInPlay() && units.size() > 1) return {isDuel ? 0.3f : 0.62f, 0.7f};
  return {isDuel ? 0.5f : 0.62f, 0.36f};
}

Vector3 BattleCamera::PlaceFor(const Units& units, const Quaternion& direction) const {
  struct Ball {
    Vector3 Middle;  // as seen by the camera
    float Radius;
  };
  std::vector<Ball> balls;
  const auto add = [&](Vector3 foot, float radius) {
    balls.push_back({direction.Inverse() * (foot + Vector3(0, radius * 0.8f, 0)), radius});
  };
  for (const auto& unit : units) add(unit->Owner().Position(), RadiusOf(*unit));
  // An empty board is seen, too.
  if (balls.empty()) add({0, 0, 1.3f}, 1.2f), add({0, 0, -1.3f}, 1.2f);

  const float half = std::tan(_camera->FieldOfView / 2 * 3.14159265f / 180);
  const float right = half * _camera->Aspect() * FREE_ASIDE;
  const bool hasOrder = MatchController::IsValid() && Match().Settings.IsTeamMode();
  const float left = half * _camera->Aspect() * (hasOrder ? FREE_BESIDE_ORDER : FREE_ASIDE);
  const FreeView free = FreeFor(units);
  const float above = half * free.Above, below = half * free.Below;
  Leeway x, y;
  // The camera goes back until there is a place from which all are within its view.
  const auto seesAllFrom = [&](float z) {
    x = y = {};
    for (const auto& [middle, radius] : balls) {
      const float away = middle.Z - z;
      x.Limit(middle.X + radius - away * right, middle.X - radius + away * left);
      y.Limit(middle.Y + radius - away * above, middle.Y - radius + away * below);
    }
    return !x.IsEmpty() && !y.IsEmpty();
  };
  float near = 1e6f;
  for (const Ball& ball : balls) near = std::min(near, ball.Middle.Z);
  float z = near - NEAREST;
  while (!seesAllFrom(z) && z > near - FARTHEST) z -= 0.1f;
  return direction * Vector3(x.Middle(), y.Middle(), z);
}

}  // namespace Zal
