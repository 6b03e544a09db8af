#include "ui/battle/points/battle_points.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "engine/scene/world.h"
#include "events/battle_hud_events.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr Vector2 SIZE{1040, 16};
constexpr float ICON_SIDE = 44;

}  // namespace

void BattlePoints::Describe(Engine::Fields& fields) {
  fields("_opponentPart", _opponentPart);
  fields("_playerPart", _playerPart);
  fields("_battleIcon", _battleIcon);
}

void BattlePoints::ArrangeTemplate() {
  PutPart(Owner(), {}, SIZE);
  GatherInPlace(*this, SIZE);
  PlaceSurface(*_opponentPart, {}, SIZE, OPPONENT);
  PlaceSurface(*_playerPart, {}, {SIZE.X / 2, SIZE.Y}, ALLY);
  PutPart(_battleIcon->Owner(), {}, {ICON_SIDE, ICON_SIDE});
  RectOf(*_playerPart).SetAnchoredPosition({-SIZE.X / 4, 0});
}

void BattlePoints::OnEnabled() {
  const auto listen = [this](int32_t team, int32_t points, int32_t) { SetPoints(team, points); };
  _listeners.Add(EventDelegate::InitializeBattlePoints, listen);
  _listeners.Add(EventDelegate::UpdatePoints, listen);
}

// The events don't know how many points win; the match does.
void BattlePoints::SetPoints(int32_t teamIndex, int32_t points) {
  _points[teamIndex] = points;
  const MatchController& match = MatchController::Instance();
  const int32_t mine = match.GetMyTeamIndex(), others = match.GetOpponentTeamIndex();
  const auto shareOf = [&](int32_t team) {
    return std::min(float(_points[team]) / float(std::max(match.GetPointsNeeded(team), 1)), 1.0f);
  };
  _share = (1 + shareOf(mine) - shareOf(others)) / 2;
}

void BattlePoints::OnFrame() {
  const float step = 0.5f * GetWorld().Clock.Delta();
  _shown += std::clamp(_share - _shown, -step, step);
  const float width = SIZE.X * _shown;
  RectOf(*_playerPart).SetWidth(width);
  RectOf(*_playerPart).SetAnchoredX((width - SIZE.X) / 2);
  RectOf(*_battleIcon).SetAnchoredX(width - SIZE.X / 2);
}

}  // namespace Zal
