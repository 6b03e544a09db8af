#include "ui/battle/banners/ability_banner.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "battle/model/ability_result.h"
#include "battle/model/banner_action.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/util/localize.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/battles/reactive_passive_static_data.h"
#include "engine/scene/world.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/match_events.h"
#include "ui/battle/parts/ability_colours.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/tooltips/unit_abilities_provider.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr Vector2 SIZE{700, 136};
constexpr float SECONDS_SHOWN = 2.4f, SECONDS_TO_FADE = 0.3f;

// Of what a creature does without having been told to.
void PlayUnasked() { AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Passive_Appear")); }

// What lets a creature act without having been told to; empty for what it was told.
std::string_view ReasonOf(int32_t abilityIndex) {
  if (abilityIndex == AbilityIndexes::COUNTER_ATTACK) return "IDS_EFFECT_COUNTERATTACK";
  if (abilityIndex == AbilityIndexes::SWAP_IN) return "IDS_GLOSSARY_SWAP_IN";
  if (abilityIndex == AbilityIndexes::ON_OPPONENT_ESCAPE) return "IDS_ON_OPPONENT_ESCAPE";
  return abilityIndex < 0 ? ReactivePassiveStaticData::REACITVE_PASSIVE_NAME_LOC : "";
}

}  // namespace

void AbilityBanner::Describe(Engine::Fields& fields) {
  fields("_group", _group, Engine::OnSameObject{});
  fields("_face", _face, Engine::OnSameObject{});
  fields("_side", _side);
  fields("_icon", _icon);
  fields("_creature", _creature);
  fields("_ability", _ability);
}

void AbilityBanner::ArrangeTemplate() {
  PutPart(Owner(), {}, SIZE);
  PlaceSurface(*_side, {0, 5 - SIZE.Y / 2}, {SIZE.X, 10}, ALLY);
  PutPart(_icon->Owner(), {-SIZE.X / 2 + 70, 0}, {AbilityIconApplier::SIDE, AbilityIconApplier::SIDE});
  PlaceLabel(*_creature, {60, 32}, {SIZE.X - 150, 44}, 30);
  PlaceLabel(*_ability, {60, -20}, {SIZE.X - 150, 64}, 46);
  _group->Alpha = 0;
  _group->BlocksRaycasts = false;
}

void AbilityBanner::OnEnabled() {
  using namespace EventDelegate;
  _listeners.Add(ShowActiveBannerEvent, [this](int64_t seat, BannerAction kind, int32_t id) {
    if (kind == BannerAction::Ability) ShowAbility(seat, id, "");
  });
  _listeners.Add(ShowPassiveBanner, [this](int64_t seat, int32_t id, const std::string& reactivePassive) {
    ShowAbility(seat, id, reactivePassive);
    PlayUnasked();
  });
  _listeners.Add(ShowRevengeBanner, this, &AbilityBanner::ShowRevenge);
  // It stands where the player chooses then.
  _listeners.Add(MatchPhaseActionChoiceEnter, this, &AbilityBanner::Vanish);
  _listeners.Add(MatchPhaseReplacementChoiceEnter, this, &AbilityBanner::Vanish);
  _listeners.Add(IntendedWaitEndEvent, [this](const Ptr<AbilityResult>& result) {
    if (result->AbilityResultStatus == AbilityResult::DEAD) ShowDeath(result->Attacker->UnitId);
  });
}

void AbilityBanner::Vanish() {
  _secondsLeft = 0;
  _group->Alpha = 0;
}

void AbilityBanner::OnFrame() {
  _secondsLeft = std::max(_secondsLeft - GetWorld().Clock.Delta(), 0.0f);
  _group->Alpha = std::min(_secondsLeft / SECONDS_TO_FADE, 1.0f);
}

void AbilityBanner::ShowIcon(const Unit& unit, int32_t abilityIndex, const std::string& reactivePassiveGuid) {
  const UnitAbilities abilities = unit.Abilities();
  const auto reactive = abilities.GetReactivePassiveData(reactivePassiveGuid);
  const auto item = reactive ? reactive->Ability : abilities.GetAbilityItem(abilityIndex);
  _icon->Owner().SetActive(bool(item));
  if (!item) return;
  AbilityModel model = MakeIconModel(unit, item, reactive);
  model.IsPrestige = reactive && abilities.IsFromPrestige(reactivePassiveGuid);
  model.IsSwapIn = abilityIndex == AbilityIndexes::SWAP_IN;
  model.IsCounterAttack = abilityIndex == AbilityIndexes::COUNTER_ATTACK;
  model.IsOnEscape = abilityIndex == AbilityIndexes::ON_OPPONENT_ESCAPE;
  _icon->SetIcon(model);
  _icon->SetAvailable();
  ShowThreshold(*_icon, unit, item);
}

void AbilityBanner::ShowAbility(int64_t playerSeatId, int32_t abilityIndex,
                                const std::string& reactivePassiveGuid) {
  const MatchController& match = MatchController::Instance();
  const Engine::Ref<Unit> unit = match.GetUnitOnBoardForPlayerSeatId(playerSeatId);
  if (!unit || !unit->CreatureData()) return;
  const auto ability =
      unit->Abilities().GetNormalOrReactivePassiveAbilityStaticData(abilityIndex, reactivePassiveGuid);
  if (!ability) return;
  const std::string_view reason = ReasonOf(abilityIndex);
  _creature->SetText(Localize(unit->CreatureData()->LocalizedKeyName) +
                     (reason.empty() ? "" : ": " + Localize(reason)));
  _ability->SetText(Localize(ability->Name));
  ShowIcon(*unit, abilityIndex, reactivePassiveGuid);
  Appear(match.IsSeatInMyTeam(playerSeatId),
         reason.empty() ? std::nullopt : std::optional(ability->TypeAbility));
}

void AbilityBanner::Appear(bool isAlly, std::optional<TypeAbility> unasked) {
  const Colour side = isAlly ? ALLY : OPPONENT;
  MakeSurface(*_face, (unasked ? ColourOf(*unasked) : side).WithAlpha(0.85f));
  MakeSurface(*_side, side);
  const float besideIcon = _icon->Owner().IsActiveSelf() ? 60 : 0;
  for (const auto& text : {_creature, _ability}) RectOf(*text).SetAnchoredX(besideIcon);
  _secondsLeft = SECONDS_SHOWN;
}

void AbilityBanner::ShowDeath(int32_t unitId) {
  const MatchController& match = MatchController::Instance();
  const Engine::Ref<Unit> unit = match.GetUnit(unitId);
  if (!unit || !unit->CreatureData()) return;
  _icon->Owner().SetActive(false);
  _creature->SetText(Localize(unit->CreatureData()->LocalizedKeyName));
  _ability->SetText(Localize("IDS_BATTLE_FELL_BEFORE"));
  Appear(match.IsUnitInMyTeam(unitId));
}

void AbilityBanner::ShowRevenge(int64_t playerSeatId, int32_t abilityIndex) {
  const MatchController& match = MatchController::Instance();
  const Engine::Ref<Unit> unit = match.GetUnitOnBoardForPlayerSeatId(playerSeatId);
  if (!unit || !match.IsOnRevenge(playerSeatId) || !unit->Abilities().IsAbilityRevenge(abilityIndex)) return;
  ShowAbility(playerSeatId, abilityIndex, "");
  _creature->SetText(Localize(unit->CreatureData()->LocalizedKeyName) + ": " +
                     Localize("IDS_EFFECT_REVENGE"));
  Appear(match.IsSeatInMyTeam(playerSeatId), TypeAbility::Attack);
  PlayUnasked();
}

}  // namespace Zal
