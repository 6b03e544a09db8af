#include "ui/battle/banners/battle_creature_banner.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "core/util/localize.h"
#include "engine/scene/world.h"
#include "events/battle_hud_events.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/tooltips/unit_abilities_provider.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float SECONDS_SHOWN = 3, SECONDS_TO_FADE = 0.3f, ICON_SCALE = 0.62f;

// What its player has made of it, and whether it will avenge others.
std::string MarksOf(const Unit& unit) {
  std::string marks;
  if (unit.HasAEPs()) marks += "  <sprite=Boost>";
  if (unit.CreaturePrestigeLevel > 0)
    marks += "  <sprite=Prestige>" + std::to_string(unit.CreaturePrestigeLevel);
  if (unit.Abilities().HasRevengeAbility()) {
    const MatchController& match = MatchController::Instance();
    const bool isNow =
        match.IsOnRevenge(unit.PlayerSeatId) && match.CurrentPhase() != MatchPhase::ActionResolution;
    marks += isNow ? "  <sprite=Revenge>" : "  <color=#FFFFFF55><sprite=Revenge></color>";
  }
  return marks;
}

// Those who are there from the beginning, or come for somebody who fell, do nothing when they come.
bool ActsOnEntering(const Unit& unit) {
  return MatchController::Instance().CurrentPhase() == MatchPhase::ActionResolution &&
         unit.Abilities().IsSwapInAbilityActive();
}

}  // namespace

void BattleCreatureBanner::Describe(Engine::Fields& fields) {
  fields("_look", _look, Engine::OnSameObject{});
  fields("_face", _face);
  fields("_classIcon", _classIcon);
  fields("_dinoName", _dinoName);
  fields("_level", _level);
  fields("_passives", _passives, Engine::Count{MOST_PASSIVES});
}

void BattleCreatureBanner::ArrangeTemplate() {
  PutPart(Owner(), {}, SIZE);
  GatherInPlace(*this, SIZE);
  PlaceSurface(*_face, {}, SIZE, GREY);
  PutPart(_classIcon->Owner(), {-SIZE.X / 2 + 48, 50}, {70, 70});
  PlaceLabel(*_dinoName, {40, 62}, {SIZE.X - 100, 54}, 42);
  PlaceLabel(*_level, {40, 24}, {SIZE.X - 100, 30}, 25);
  for (const auto& icon : _passives) {
    PutPart(icon->Owner(), {}, {AbilityIconApplier::SIDE, AbilityIconApplier::SIDE});
    icon->Owner().LocalScale = {ICON_SCALE, ICON_SCALE, 1};
    icon->Owner().Add<Engine::CanvasGroup>();
  }
  _look->Alpha = 0;
  _look->BlocksRaycasts = false;
}

void BattleCreatureBanner::Show(const Unit& unit) {
  if (!unit.CreatureData()) return;
  _dinoName->SetText(Localize(unit.CreatureData()->LocalizedKeyName));
  _level->SetText(Localize("IDS_LEVEL_DYNAMIC", {unit.Level}) + MarksOf(unit));
  _classIcon->SetCreatureClass(unit.CreatureData()->CreatureClass(), true);
  const bool isMine = MatchController::Instance().IsUnitInMyTeam(unit.Id);
  MakeSurface(*_face, Engine::Lerp(isMine ? ALLY : OPPONENT, Hex(0x0D1B2E), 0.4f).WithAlpha(0.93f));
  const auto abilities = UnitAbilitiesProvider(unit).GetPassiveAbilities();
  const size_t count = std::min(abilities.size(), _passives.size());
  // Its upper part is enough for who does nothing of its own accord.
  constexpr float WORDS = 96;
  const float height = count > 0 ? SIZE.Y : WORDS;
  PutPart(_face->Owner(), {0, (SIZE.Y - height) / 2}, {SIZE.X, height});
  for (size_t i = 0; i < _passives.size(); i++) {
    _passives[i]->Owner().SetActive(i < count);
    if (i >= count) continue;
    _passives[i]->SetIcon(*abilities[i]);
    _passives[i]->SetAvailable();
    ShowThreshold(*_passives[i], unit, abilities[i]->AbilityItem);
    const bool isIdle = abilities[i]->IsSwapIn && !ActsOnEntering(unit);
    _passives[i]->Owner().Get<Engine::CanvasGroup>()->Alpha = isIdle ? 0.4f : 1;
    const float step = AbilityIconApplier::SIDE * ICON_SCALE + 12;
    RectOf(*_passives[i]).SetAnchoredPosition({(float(i) - float(count - 1) / 2) * step, -46});
  }
  _secondsLeft = SECONDS_SHOWN;
}

void BattleCreatureBanner::OnFrame() {
  _secondsLeft = std::max(_secondsLeft - GetWorld().Clock.Delta(), 0.0f);
  const float age = SECONDS_SHOWN - _secondsLeft;
  _look->Alpha = std::clamp(std::min(age, _secondsLeft) / SECONDS_TO_FADE, 0.0f, 1.0f);
}

// --- Both sides

void BattleCreatureBanners::Describe(Engine::Fields& fields) {
  fields("_playerBanner", _playerBanner);
  fields("_opponentBanner", _opponentBanner);
}

void BattleCreatureBanners::ArrangeTemplate() {
  PutPart(Owner(), {}, {1060, BattleCreatureBanner::SIZE.Y});
  GatherInPlace(*this, {1060, BattleCreatureBanner::SIZE.Y});
  RectOf(*_playerBanner).SetAnchoredPosition({-270, 0});
  RectOf(*_opponentBanner).SetAnchoredPosition({270, 0});
}

void BattleCreatureBanners::OnEnabled() {
  _listeners.Add(EventDelegate::ShowDinoIdentifierEvent, [this](int32_t unitId) {
    const MatchController& match = MatchController::Instance();
    const auto unit = match.GetUnit(unitId);
    if (!unit || match.Settings.IsTeamMode() || match.IsCatchingUp()) return;
    (match.IsMyUnit(unit) ? _playerBanner : _opponentBanner)->Show(*unit);
  });
}

}  // namespace Zal
