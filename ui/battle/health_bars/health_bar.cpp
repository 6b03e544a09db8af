#include "ui/battle/health_bars/health_bar.h"

#include <algorithm>
#include <cmath>

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "battle/match/unit_helper.h"
#include "battle/model/ability_result.h"
#include "battle/model/bottom_hud_view_mode.h"
#include "battle/model/result_parameters.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/core/contains.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/world.h"
#include "events/battle_choice_events.h"
#include "events/battle_effect_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/health_bar_events.h"
#include "events/match_events.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/tooltips/status_effects.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float TRACK_HEIGHT = 42, SMALL_WIDTH = 240, INSIDE = 5, RIM = 12;
constexpr size_t MOST_EFFECTS = 4;
constexpr Colour HARMED = Hex(0xFF8A3D), HELPED = Hex(0xC8FF8A), BLOOD = Hex(0x8C1428);
constexpr float NAME_SIZE = 34, HP_SIZE = 32, EFFECTS_SIZE = 28;
// Of the whole bar, in a second.
constexpr float SPEED = 2.5f, SPEED_OF_LOSS = 0.5f;
constexpr float IN_DANGER = 0.25f;

// Of the bar, from its left end.
void SetPart(Engine::GradientImage& fill, float from, float to) {
  RectOf(fill).SetAnchors({std::clamp(from, 0.0f, 1.0f), 0}, {std::clamp(to, 0.0f, 1.0f), 1});
  RectOf(fill).SetOffsetMin({0, INSIDE});
  RectOf(fill).SetOffsetMax({0, -INSIDE});
}

void SetRatio(Engine::GradientImage& fill, float ratio) {
  RectOf(fill).SetAnchors({0, 0}, {std::clamp(ratio, 0.0f, 1.0f), 1});
  RectOf(fill).SetOffsetMin({INSIDE, INSIDE});
  RectOf(fill).SetOffsetMax({ratio > 0.03f ? -INSIDE : 0, -INSIDE});
}

}  // namespace

void HealthBar::Describe(Engine::Fields& fields) {
  fields("_face", _face, Engine::OnSameObject{});
  fields("_hold", _hold, Engine::OnSameObject{});
  fields("_look", _look, Engine::OnSameObject{});
  fields("_targetFrame", _targetFrame);
  fields("_ground", _ground);
  fields("_rarity", _rarity);
  fields("_track", _track);
  fields("_creatureClass", _creatureClass);
  fields("_loss", _loss);
  fields("_previewStrip", _previewStrip);
  fields("_strip", _strip);
  fields("_bleeding", _bleeding);
  fields("_segments", _segments, Engine::Count{TINY_CREATURE_COUNT - 1});
  fields("_name", _name);
  fields("_hpText", _hpText);
  fields("_boosts", _boosts);
  fields("_speedText", _speedText);
  fields("_effects", _effects);
  fields("_resistanceBanner", _resistanceBanner);
  fields("_damageTexts", _damageTexts);
  fields("_playerNameBanner", _playerNameBanner);
}

void HealthBar::ArrangeTemplate() {
  PutPart(Owner(), {}, {WIDTH, HEIGHT});
  _face->SetAlpha(0);  // only to be touched
  _face->IsRaycastTarget = true;
  PlaceLabel(*_name, {0, 62}, {WIDTH, 40}, NAME_SIZE);
  PlaceSurface(*_targetFrame, {0, 20}, {WIDTH + 24, TRACK_HEIGHT + 36}, HARMED);
  PlaceSurface(*_ground, {}, {}, Hex(0x0D1B2E, 0.8f));
  PlaceSurface(*_rarity, {0, 20}, {WIDTH + RIM, TRACK_HEIGHT + RIM}, GREY);
  PlaceSurface(*_track, {0, 20}, {WIDTH, TRACK_HEIGHT}, NIGHT.WithAlpha(1));
  for (Engine::GradientImage* const fill : {&*_loss, &*_previewStrip, &*_strip}) {
    fill->Owner().SetParent(&_track->Owner(), Engine::KeepPlace::Local);
    PlaceSurface(*fill, {}, {}, fill == &*_strip ? ALLY : fill == &*_loss ? Hex(0xFFF3D0) : GOLD);
    SetRatio(*fill, 1);
  }
  _bleeding->Owner().SetParent(&_track->Owner(), Engine::KeepPlace::Local);
  PlaceSurface(*_bleeding, {}, {}, BLOOD);
  for (size_t i = 0; i < _segments.size(); i++) {
    PutPart(_segments[i]->Owner(), {WIDTH * (float(i + 1) / TINY_CREATURE_COUNT - 0.5f), 20}, {4, 36});
    _segments[i]->Colour = NIGHT;
    _segments[i]->IsRaycastTarget = false;
  }
  PutPart(_creatureClass->Owner(), {30 - WIDTH / 2, 20}, {64, 64});
  PlaceLabel(*_hpText, {0, 20}, {WIDTH, TRACK_HEIGHT}, HP_SIZE);
  PutPart(_boosts->Owner(), {WIDTH / 2, 20}, {56, 56});
  _boosts->Sprite = New<Engine::Sprite>("Icon_Boost");
  _boosts->IsRaycastTarget = false;
  PlaceLabel(*_speedText, {0, 98}, {WIDTH, 34}, 28);
  PlaceLabel(*_effects, {0, -28}, {WIDTH, 44}, EFFECTS_SIZE);
  _speedText->Colour = GOLD;
  RectOf(*_resistanceBanner).SetAnchoredPosition({0, 104});
  PutPart(_damageTexts->Owner(), TEXTS, {10, 10});
  RectOf(*_playerNameBanner).SetAnchoredPosition({0, 130});
}

void HealthBar::OnEnabled() {
  FollowHealth();
  using namespace EventDelegate;
  _listeners.Add(_hold->Tapped, [this] {
    if (_unit && _unit->IsBoss) FireRaidTopBarClickedEvent(_unit);
    FireHealthBarClickedEvent(_unit);
  });
  _listeners.Add(UpdateHpBarSpeedBannerEvent, [this](int32_t unitId, SpeedBarTrigger trigger) {
    if (_unit && _unit->Id == unitId) ShowSpeed(trigger);
  });
  _listeners.Add(ShowWoundedVfx, [this](int32_t unitId, bool isWounded) {
    if (_unit && _unit->Id == unitId) _isWounded = isWounded;
  });
  // The unit has its new effects as soon as the ability begins. They show one after the other, as they happen.
  _listeners.Add(EventDelegate::PushVfx, [this](const Ptr<Parameters>& result) {
    const auto effect = result->getParam(ResultParameters::BATTLE_EFFECT);
    if (effect && _unit && _unit->Id == effect->TargetId) _effectsToCome.insert(effect->EffectId);
  });
  _listeners.Add(StatusEffectAddedEvent,
                 [this](const Ptr<BattleEffect>& effect) { _effectsToCome.erase(effect->EffectId); });
  _listeners.Add(OnAbilityExecutionEnd, [this](int32_t, bool, bool) { _effectsToCome.clear(); });
  _listeners.Add(ShowSwapInVfxEvent, [this](int32_t unitId, bool isComing) {
    if (_unit && _unit->Id == unitId) ShowName(isComing);
  });
  _listeners.Add(AbilitySlotHoldEvent, [this](const Engine::Ref<Zal::Unit>& attacker, int32_t abilityIndex) {
    ShowPreview(attacker, abilityIndex);
    _resistanceBanner->OnAbilitySlotHold(attacker, abilityIndex);
  });
  _listeners.Add(AbilitySlotReleasedEvent, [this] {
    HidePreview();
    _resistanceBanner->OnAbilitySlotReleased();
  });
  // The same for what an opponent could do.
  _listeners.Add(OpponentAbilityPreviewEvent,
                 [this](const Ptr<AbilityModel>&, int32_t unitId, int32_t abilityIndex) {
                   HidePreview();
                   ShowPreview(MatchController::Instance().GetUnit(unitId), abilityIndex);
                 });
  _listeners.Add(CloseOpponentAbilityPreviewEvent, this, &HealthBar::HidePreview);
  _listeners.Add(CheckIfCreatureHasAEPs, [this] {
    if (_unit && _unit->HasAEPs()) Start(ShowOffBoosts());
  });
  _listeners.Add(BottomHudViewModeChanged, [this](BottomHudViewMode mode) {
    _creatureClass->SetActive(mode == BottomHudViewMode::CardSelection ||
                              mode == BottomHudViewMode::CardReplacement);
  });
}

void HealthBar::OnDisabled() {
  Clean();
  _effectsToCome.clear();  // nobody tells it any more that they have happened
}

void HealthBar::SetUnit(const Engine::Ref<Zal::Unit>& unit) {
  HealthFollower::SetUnit(unit);
  _damageTexts->SetUnit(unit);
  _resistanceBanner->SetUnit(unit);
  _playerNameBanner->SetUnit(unit);
  if (!unit) return;
  EventDelegate::FireInjectHealthBarNamePlate(Owner());
  EventDelegate::FireAddPlayerNameBannerEvent(_playerNameBanner, unit);
  ChooseSize();
  const auto& species = unit->CreatureData();
  if (species) _creatureClass->SetCreatureClass(species->CreatureClass(), false);
  if (species) MakeSurface(*_rarity, species->Rarity()->TextColor.WithAlpha(1));
  _boosts->Owner().SetActive(unit->HasAEPs());
  ShowName(false);
  // Others may fight beside him with the same species.
  const MatchController& match = MatchController::Instance();
  const bool isOwn = match.Settings.IsBossMode() && unit->PlayerId == match.MyAccountId;
  _name->Colour = isOwn ? GOLD : Hex(0xFFFFFF);
  MakeSurface(*_strip, MatchController::Instance().IsUnitInMyTeam(unit->Id) ? ALLY : OPPONENT);
  _isWounded = unit->HasEffect(EffectKind::DamageOverTime);
  for (const auto& segment : _segments) segment->Owner().SetActive(unit->IsTiny());
  _shownRatio = _formerRatio = HealthShare();
  HidePreview();
}

// When the battle begins, and whenever its interface comes back.
Engine::Routine HealthBar::ShowOffBoosts() {
  constexpr float SECONDS_BEFORE = 0.5f, SECONDS = 0.5f;
  co_await Engine::Seconds(SECONDS_BEFORE);
  Start(Animate(SECONDS, Easing::BackEaseOut, [this](float share) {
    const float scale = 2 - share;
    _boosts->Owner().LocalScale = {scale, scale, 1};
  }));
}

// With a mark as long as he has yet to do what he does when he comes.
void HealthBar::ShowName(bool isComing) {
  const UnitAbilities abilities = _unit->Abilities();
  const bool isMarked =
      isComing && abilities.GetAbilityItem(AbilityIndexes::SWAP_IN) && abilities.IsSwapInAbilityActive();
  const auto& species = _unit->CreatureData();
  const std::string level = "  <size=80%>" + Localize("IDS_LEVEL_DYNAMIC", {_unit->Level}) + "</size>";
  _name->SetText((isMarked ? "<sprite=Swap> " : "") + (species ? Localize(species->LocalizedKeyName) : "") +
                 (_isSmall ? "" : level));
}

void HealthBar::UseSpeedSign(Engine::Text& sign) {
  GetWorld().Destroy(_speedText->Owner());
  _speedText = sign;
}

void HealthBar::SetVisible(bool isVisible) {
  if (isVisible != IsVisible()) EventDelegate::FireHealthBarVisibilityChangedEvent(isVisible, _unit);
  _look->Alpha = isVisible ? 1 : 0;
  _look->BlocksRaycasts = isVisible;
}

// Where many stand side by side, each bar says less in larger letters, and names whom it is about at the moment.
void HealthBar::ChooseSize() {
  _isSmall = MatchController::Instance().Settings.IsTeamMode() && !_unit->IsBoss;
  _name->FontSize = _isSmall ? 46 : NAME_SIZE;
  _hpText->FontSize = _isSmall ? 40 : HP_SIZE;
  _effects->FontSize = _isSmall ? 40 : EFFECTS_SIZE;
  const float height = _isSmall ? TRACK_HEIGHT + 12 : TRACK_HEIGHT;
  RectOf(*_effects).SetSize({_isSmall ? SMALL_WIDTH : WIDTH, 44});
  for (Engine::SceneObject* const part : {&_track->Owner(), &_hpText->Owner()})
    RectOf(*part).SetSize({_isSmall ? SMALL_WIDTH : WIDTH, height});
  RectOf(*_rarity).SetSize({RectOf(*_track).Width() + RIM, height + RIM});
  RectOf(*_boosts).SetAnchoredPosition({RectOf(*_track).Width() / 2, 20});
  for (size_t i = 0; i < _segments.size(); i++) {
    const float share = float(i + 1) / TINY_CREATURE_COUNT - 0.5f;
    RectOf(*_segments[i]).SetAnchoredPosition({RectOf(*_track).Width() * share, 20});
  }
  RectOf(*_name).SetAnchoredPosition({0, _isSmall ? 72.0f : 62.0f});
  // A boss has his bar at the top of the screen, below the marks of his rounds.
  RectOf(*_resistanceBanner).SetAnchoredPosition({0, _unit->IsBoss ? -80.0f : 104.0f});
}

void HealthBar::FitPlate() {
  const bool isMeant = MatchController::Instance().SelectedUnitId == _unit->Id ||
                       _targetFrame->Owner().IsActiveSelf() || !_speedText->GetText().empty();
  _name->Owner().SetActive(!_isSmall || isMeant);
  const float top = !_speedText->GetText().empty() ? 118 : !_isSmall ? 86 : isMeant ? 100 : 54;
  const float bottom = _effects->GetText().empty() ? -10 : -52;
  const float width = _isSmall && !isMeant ? SMALL_WIDTH : WIDTH;
  PutPart(_ground->Owner(), {0, (top + bottom) / 2}, {width + 24, top - bottom});
}

void HealthBar::OnHealthChanged(int32_t) { HidePreview(); }

void HealthBar::OnFrame() {
  if (!_unit) return;
  const float target = HealthShare(), seconds = GetWorld().Clock.Delta();
  _shownRatio += std::clamp(target - _shownRatio, -SPEED * seconds, SPEED * seconds);
  _formerRatio = std::max(_formerRatio - SPEED_OF_LOSS * seconds, _shownRatio);
  SetRatio(*_strip, _shownRatio);
  SetRatio(*_loss, _formerRatio);
  const float pulse = std::sin(6 * static_cast<float>(GetWorld().Clock.Time()));
  _strip->SetAlpha(target < IN_DANGER ? 0.75f + 0.25f * pulse : 1);
  ShowBleeding();
  _hpText->SetText(_previewText.empty() ? std::to_string(ShownHp()) : _previewText);
  ShowEffects();
  FitPlate();
}

// --- Effects

void HealthBar::ShowEffects() {
  size_t state = 17;
  for (const auto& effect : _unit->GetEffects<BattleEffectDuration>()) {
    if (!_effectsToCome.contains(effect->EffectId))
      state = state * 31 + size_t(effect->EffectId) * 101 + size_t(effect->Duration) + 1;
  }
  if (state == std::exchange(_effectsState, state)) return;
  _effects->SetText(TextOfEffects(!_isSmall));
  if (!_isSmall && _effects->PreferredSize().X > WIDTH) _effects->SetText(TextOfEffects(false));
}

std::string HealthBar::TextOfEffects(bool withNames) const {
  std::string text;
  size_t count = 0;
  auto present = _unit->Effects;
  std::erase_if(present, [this](const auto& effect) { return _effectsToCome.contains(effect->EffectId); });
  for (const auto& effect : GetShownEffects(present)) {
    if (effect->IsPassive || ++count > MOST_EFFECTS) continue;
    if (!text.empty()) text += "  ";
    text += (effect->IsDebuff() ? HARM_TAG : HELP_TAG) +
            (withNames ? Localize(effect->GetLocId()) + " " : SymbolOf(*effect)) +
            std::to_string(effect->Duration) + "</color>";
  }
  return count > MOST_EFFECTS ? text + "  +" + std::to_string(count - MOST_EFFECTS) : text;
}

void HealthBar::ShowBleeding() {
  float damage = 0;
  for (const auto& wound : _unit->GetEffects<BattleEffectDamageOverTime>())
    damage += float(wound->DamagePerTick);
  _bleeding->Owner().SetActive(_isWounded && damage > 0 && _shownRatio > 0);
  SetPart(*_bleeding, _shownRatio - damage / float(MaxHp()), _shownRatio);
  _bleeding->SetAlpha(0.65f + 0.3f * std::sin(4 * static_cast<float>(GetWorld().Clock.Time())));
}

void HealthBar::ShowSpeed(SpeedBarTrigger trigger) {
  switch (trigger) {
    case SpeedBarTrigger::FasterIn:
    case SpeedBarTrigger::FasterIdle:
    case SpeedBarTrigger::FasterIdleIn:
    case SpeedBarTrigger::SpeedTransferIncrease:
      return _speedText->SetText(Localize("IDS_FASTER"));
    case SpeedBarTrigger::PriorityIn:
      return _speedText->SetText(Localize("IDS_PRIORITY"));
    case SpeedBarTrigger::SpeedTieIn:
    case SpeedBarTrigger::SpeedTieIdle:
      return _speedText->SetText(Localize("IDS_SPEED_TIE"));
    default:
      return _speedText->SetText("");
  }
}

// --- What the held ability would do

void HealthBar::ShowPreview(const Engine::Ref<Zal::Unit>& attacker, int32_t abilityIndex) {
  if (!_unit || !attacker) return;
  const auto& previews = MatchController::Instance().AbilityPreviewPerTargetUnitId;
  const auto mine = previews.find(_unit->Id);
  if (mine == previews.end()) return;
  const auto found = mine->second.find(AbilityPreview::GetAbilityMatchId(attacker->Id, abilityIndex));
  if (found == mine->second.end()) return;
  ShowTarget(*found->second);
  const int32_t damage = found->second->GetDamageDone(_unit->Id),
                heal = found->second->GetHealDone(_unit->Id);
  if (damage < 1 && heal < 1) return;
  const int32_t after = damage > 0 ? std::max(ShownHp() - damage, 0) : std::min(ShownHp() + heal, MaxHp());
  _previewText = std::to_string(ShownHp()) + " > " + std::to_string(after);
  SetRatio(*_previewStrip, float(after) / float(MaxHp()));
  // What would be lost stays visible behind what would be left.
  _previewStrip->Owner().SetSiblingIndex(damage > 0 ? 2 : 1);
  _previewStrip->Owner().SetActive(true);
}

void HealthBar::ShowTarget(const AbilityPreview& preview) {
  const auto isAmong = [this](const std::vector<int32_t>& units) {
    return Engine::Contains(units, _unit->Id);
  };
  const bool isHarmed = isAmong(preview.NegativeAffectedUnitIds);
  const bool isMarked = _isSmall || _unit->IsBoss;  // where there are others
  if (!isMarked || (!isHarmed && !isAmong(preview.PositiveAffectedUnitIds))) return;
  MakeSurface(*_targetFrame, isHarmed ? HARMED : HELPED);
  _targetFrame->Owner().SetActive(true);
}

void HealthBar::HidePreview() {
  _targetFrame->Owner().SetActive(false);
  _previewText.clear();
  _previewStrip->Owner().SetActive(false);
}

}  // namespace Zal
