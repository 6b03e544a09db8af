#include "ui/battle/health_bars/health_bar_ui_controller.h"

#include <algorithm>
#include <cmath>

#include "base/toolbox/scene_extensions.h"
#include "battle/match/battle_creature.h"
#include "battle/match/match_controller.h"
#include "battle/model/battle_shot.h"
#include "engine/core/contains.h"
#include "events/battle_animation_events.h"
#include "events/health_bar_events.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/parts/mode_template.h"

namespace Zal {

using namespace BattleParts;

namespace {

// What the bars keep free for the others, of the screen's height.
constexpr float TOP = 480, BOTTOM = 760;
constexpr float TEAM_SCALE = 0.6f;

void Remove(const Engine::Ref<HealthBar>& bar) {
  EventDelegate::FireRemovePlayerNameBanner(bar->Unit());
  EventDelegate::FireRemoveHealthBar(bar);
  bar->GetWorld().Destroy(bar->Owner());
}

}  // namespace

Engine::Vector3 HeadOf(const Unit& unit) {
  if (const auto dummy = Orvex::FindObject(unit.Owner(), Unit::HEALTH_BAR_DUMMY_NAME))
    return dummy->Position();
  constexpr float HEIGHTS[] = {2.2f, 2.8f, 3.6f};
  return unit.Owner().Position() + Engine::Vector3(0, HEIGHTS[static_cast<int32_t>(unit.GetSize())], 0);
}

bool IsInView(const Engine::Vector3& seen) {
  constexpr float EDGE = 0.1f;
  return seen.Z > 0 && seen.X > -EDGE && seen.X < 1 + EDGE && seen.Y > -EDGE && seen.Y < 1 + EDGE;
}

void HealthBarUiController::ArrangeTemplate() {
  PutPart(Owner(), {}, {});
  RectOf(*this).Stretch();
  PutPart(*_barRoot, {}, {});
  RectOf(*_barRoot).Stretch();
}

void HealthBarUiController::OnEnabled() {
  _unitsInShot.clear();
  _isAbility = false;
  _listeners.Add(EventDelegate::MultiplayerCameraArrivalEvent,
                 [this](int32_t shot, const std::vector<int32_t>& unitIds) {
                   _unitsInShot = unitIds;
                   _isAbility = shot == static_cast<int32_t>(BattleShot::Ability);
                 });
}

void HealthBarUiController::OnFirstFrame() {
  _allyTemplate = _enemyTemplate = _barTemplate;
  if (!MatchController::IsValid()) return;
  // Those that are there already are made anew.
  const auto change = [this] { RemoveBars(); };
  TakeModeTemplate(*this, _allyTemplate, &BattleGameMode::HpBars, &BattleHpBarAsset::AllyHpBar, change);
  TakeModeTemplate(*this, _enemyTemplate, &BattleGameMode::HpBars, &BattleHpBarAsset::EnemyHpBar, change);
  TakeModeTemplate(*this, _speedTemplate, &BattleGameMode::HpBars,
                   &BattleHpBarAsset::HpBarSpeedBannerTemplate, [this] {
                     _hasSpeedTemplate = true;
                     RemoveBars();
                   });
}

void HealthBarUiController::RemoveBars() {
  for (const auto& bar : std::exchange(_bars, {})) Remove(bar);
}

void HealthBarUiController::OnLateFrame() {
  if (!MatchController::IsValid()) return;
  FollowBoard();
  if (const auto camera = Engine::Camera::Main(GetWorld())) PlaceBars(*camera);
}

void HealthBarUiController::FollowBoard() {
  const auto units = MatchController::Instance().GetUnitsOnBoard();
  std::erase_if(_bars, [&](const Engine::Ref<HealthBar>& bar) {
    const bool isThere =
        std::ranges::any_of(units, [&](const auto& unit) { return unit.Get() == bar->Unit().Get(); });
    if (isThere) return false;
    Remove(bar);
    return true;
  });
  for (const auto& unit : units) {
    const bool isKnown =
        std::ranges::any_of(_bars, [&](const auto& bar) { return bar->Unit().Get() == unit.Get(); });
    if (!isKnown && !unit->IsBoss) AddBar(unit);  // a boss has a bar of its own
  }
}

void HealthBarUiController::AddBar(const Engine::Ref<Unit>& unit) {
  const bool isAlly = MatchController::Instance().IsUnitInMyTeam(unit->Id);
  HealthBar& bar = Engine::Instantiate(isAlly ? _allyTemplate : _enemyTemplate, _barRoot.Get());
  const float scale = MatchController::Instance().Settings.IsTeamMode() ? TEAM_SCALE : 1;
  bar.Owner().LocalScale = {scale, scale, 1};
  if (_hasSpeedTemplate) bar.UseSpeedSign(Engine::Instantiate(_speedTemplate, &bar.Owner()));
  bar.SetUnit(unit);
  _bars.emplace_back(bar);
  EventDelegate::FireAddHealthBar(_bars.back(), unit);
  // Only who takes another one's place in the turn begins with an ability.
  const auto* const creature = dynamic_cast<const BattleCreature*>(&*unit);
  if (creature && creature->GetCurrentState() == CreatureState::SwapIn)
    EventDelegate::FireShowSwapInVfx(unit->Id, true);
}

void HealthBarUiController::PlaceBars(const Engine::Camera& camera) {
  const Vector2 screen = RectOf(*this).Size();
  const bool isTeam = MatchController::Instance().Settings.IsTeamMode();
  // The order of turns stands at the left edge.
  const float left = isTeam ? BattleParts::TURN_CARD_WIDTH + 8 : 0;
  for (const auto& bar : _bars) {
    const Engine::Vector3 seen = camera.WorldToView(HeadOf(*bar->Unit()));
    // In teams, the places of the fallen stay empty. In a duel, who strikes is seen without any.
    const bool isInShot = !isTeam ? !_isAbility
                                  : (_unitsInShot.empty() ? !bar->Unit()->IsDead()
                                                          : Engine::Contains(_unitsInShot, bar->Unit()->Id));
    bar->SetVisible(isInShot && IsInView(seen));
    const float scale = bar->Owner().LocalScale.X, side = HealthBar::WIDTH * scale / 2 + 26;
    const float x = std::clamp(seen.X * screen.X, side + left, std::max(side + left, screen.X - side));
    const float y = std::clamp(seen.Y * screen.Y + 60 * scale, BOTTOM, std::max(BOTTOM, screen.Y - TOP));
    RectOf(*bar).SetAnchoredPosition({x - screen.X / 2, y - screen.Y / 2});
  }
  for (int turn = 0; turn < 4; turn++) PushApart();  // each may push one onto the next
}

// Up and down, since bars are wide and low.
void HealthBarUiController::PushApart() {
  for (size_t i = 0; i < _bars.size(); i++) {
    for (size_t j = i + 1; j < _bars.size(); j++) {
      if (!_bars[i]->IsVisible() || !_bars[j]->IsVisible()) continue;
      const float scale = _bars[i]->Owner().LocalScale.X;
      const Vector2 a = RectOf(*_bars[i]).AnchoredPosition(), b = RectOf(*_bars[j]).AnchoredPosition();
      const HealthBar& lower = a.Y >= b.Y ? *_bars[j] : *_bars[i];
      const float overlap = lower.Height() * scale - std::abs(a.Y - b.Y);
      if (overlap <= 0 || std::abs(a.X - b.X) >= HealthBar::WIDTH * scale) continue;
      const float move = (a.Y >= b.Y ? overlap : -overlap) / 2;
      RectOf(*_bars[i]).SetAnchoredY(a.Y + move);
      RectOf(*_bars[j]).SetAnchoredY(b.Y - move);
    }
  }
}

}  // namespace Zal
