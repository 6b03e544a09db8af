#include "ui/battle/points/knock_out_points.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "battle/model/unit_descriptor.h"
#include "core/tween/easing.h"
#include "engine/interface/interface_system.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/world.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/parts/mode_template.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float SIDE = 42, STEP = 54, FLYING_SIDE = 110;
constexpr float SECONDS_OF_CHARGE = 0.65f, SECONDS_OF_FLIGHT = 0.5f;

}  // namespace

void KnockOutPoints::Describe(Engine::Fields& fields) {
  fields("_emptyPoints", _emptyPoints, Engine::Count{MOST_POINTS});
  fields("_filledPoints", _filledPoints, Engine::Count{MOST_POINTS});
  fields("_flyingPoint", _flyingPoint);
}

void KnockOutPoints::ArrangeTemplate() {
  PutPart(Owner(), {}, {MOST_POINTS * STEP, HEIGHT});
  GatherInPlace(*this, {MOST_POINTS * STEP, HEIGHT});
  const auto sprite = Engine::New<Engine::Sprite>(POINT_ICON);
  for (size_t i = 0; i < MOST_POINTS; i++) {
    PutPart(_emptyPoints[i]->Owner(), {}, {SIDE - 8, SIDE - 8});
    PutPart(_filledPoints[i]->Owner(), {}, {SIDE, SIDE});
    _emptyPoints[i]->Sprite = sprite;
    _emptyPoints[i]->Colour = Hex(0x0D1B2E, 0.7f);
    _filledPoints[i]->Sprite = sprite;
  }
  PutPart(_flyingPoint->Owner(), {}, {FLYING_SIDE, FLYING_SIDE});
  _flyingPoint->Sprite = sprite;
  _flyingPoint->Owner().SetActive(false);
}

void KnockOutPoints::OnEnabled() {
  _flight = -1;
  using namespace EventDelegate;
  _listeners.Add(DyingUnitEvent, [this](const Ptr<UnitDescriptor>& unit) {
    if (MatchController::Instance().GetUnitTeamIndex(unit->UnitId) != _teamIndex)
      _fallenUnitId = unit->UnitId;
  });
  _listeners.Add(InitializeBattlePoints, [this](int32_t team, int32_t points, int32_t) {
    if (team == _teamIndex) {
      _points = points;
      Redraw();
    }
  });
  _listeners.Add(EventDelegate::UpdatePoints, [this](int32_t team, int32_t points, int32_t) {
    if (team == _teamIndex) UpdatePoints(points);
  });
  _listeners.Add(PostUpdatePoints, [this](int32_t team, int32_t) {
    if (team == _teamIndex) Redraw();
  });
}

void KnockOutPoints::OnFirstFrame() {
  if (!MatchController::IsValid()) return;
  TakeModeTemplate(*this, _modePoint, &BattleGameMode::PointVfxTemplate, &PointVfx::PointVfxTemplate, [this] {
    const bool isFlying = _flyingPoint->Owner().IsActive();
    GetWorld().Destroy(_flyingPoint->Owner());
    _flyingPoint = Engine::Instantiate(_modePoint, &Owner());
    _flyingPoint->Owner().SetActive(isFlying);
  });
}

void KnockOutPoints::OnDisabled() { _flyingPoint->Owner().SetActive(false); }

void KnockOutPoints::SetTeamIndex(int32_t teamIndex) {
  _teamIndex = teamIndex;
  const int32_t needed =
      std::clamp(MatchController::Instance().GetPointsNeeded(teamIndex), 0, int32_t(MOST_POINTS));
  for (size_t i = 0; i < MOST_POINTS; i++) {
    const Vector2 place{(float(i) - float(needed - 1) / 2) * STEP, 0};
    RectOf(*_emptyPoints[i]).SetAnchoredPosition(place);
    RectOf(*_filledPoints[i]).SetAnchoredPosition(place);
    _emptyPoints[i]->Owner().SetActive(int32_t(i) < needed);
  }
  Redraw();
}

void KnockOutPoints::Redraw() {
  _shown = _points;
  for (size_t i = 0; i < MOST_POINTS; i++)
    SetShown(*_filledPoints[i], int32_t(i) < _points && _emptyPoints[i]->Owner().IsActiveSelf());
}

void KnockOutPoints::UpdatePoints(int32_t points) {
  _points = points;
  const bool hasMark = points >= 1 && points <= int32_t(MOST_POINTS) &&
                       _emptyPoints[size_t(points) - 1]->Owner().IsActiveSelf();
  if (!hasMark || MatchController::Instance().IsCatchingUp()) return Redraw();
  _start = StartOfFlight();
  _flight = 0;
  _flyingPoint->Owner().SetActive(true);
  _flyingPoint->Owner().SetPosition(_start);
}

Engine::Vector3 KnockOutPoints::StartOfFlight() const {
  const Vector2 screen = Engine::InterfaceSystem::Of(GetWorld()).ScreenSize;
  const auto camera = Engine::Camera::Main(GetWorld());
  const auto fallen = MatchController::Instance().GetUnit(_fallenUnitId);
  if (!camera || !fallen) return {screen.X / 2, screen.Y / 2, 0};
  const Engine::Vector3 seen = camera->WorldToView(fallen->Owner().Position() + Engine::Vector3(0, 1, 0));
  return {std::clamp(seen.X, 0.1f, 0.9f) * screen.X, std::clamp(seen.Y, 0.1f, 0.9f) * screen.Y, 0};
}

// It grows where the creature fell, and then flies.
void KnockOutPoints::OnFrame() {
  if (_flight < 0) return;
  _flight += GetWorld().Clock.Delta();
  const float charge = std::min(_flight / SECONDS_OF_CHARGE, 1.0f);
  const float way = std::clamp((_flight - SECONDS_OF_CHARGE) / SECONDS_OF_FLIGHT, 0.0f, 1.0f);
  const Vector2 end = RectOf(*_emptyPoints[size_t(_points) - 1]).WorldRectangle().Centre();
  const float share = way * way;
  _flyingPoint->Owner().SetPosition(_start + (Engine::Vector3(end.X, end.Y, 0) - _start) * share);
  const float scale = charge * (1 - share * (1 - SIDE / FLYING_SIDE));
  _flyingPoint->Owner().LocalScale = {scale, scale, 1};
  if (way < 1) return;
  _flight = -1;
  _flyingPoint->Owner().SetActive(false);
  EventDelegate::OnPostUpdatePoints(_teamIndex, _points);
}

}  // namespace Zal
