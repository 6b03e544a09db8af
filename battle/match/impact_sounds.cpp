#include "battle/match/impact_sounds.h"

#include "battle/match/match_controller.h"
#include "battle/model/ability_result.h"
#include "battle/model/battle_effect.h"
#include "battle/model/result_parameters.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/params/parameters.h"
#include "engine/core/contains.h"
#include "events/battle_effect_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"

namespace Zal {

namespace {

namespace Keys = ResultParameters;

constexpr float DEEPER = 0.75f;  // by a fourth, which stays within the scale of all sounds

std::string SoundOfHit(const Parameters& hit) {
  const auto special = hit.getParam(Keys::SPECIAL_EFFECTS);
  if (Engine::Contains(special, "bl")) return "Deflected";
  return hit.getParam(Keys::IS_CRITICAL) ? "Critical" : "Hit";
}

std::string SoundOf(const BattleEffect& effect) {
  using enum EffectKind;
  if (effect.IsResisted || effect.Is(InstantResisted) || effect.Is(FailedToApply) || effect.Is(FailToDebuff))
    return "Deflected";
  if (effect.Is(HealingOverTime)) return "Heal";
  if (effect.Is(Shield) || effect.Is(Dodge) || effect.Is(Invisible)) return "Shield";
  return effect.IsDebuff() || !effect.IsPositive() ? "Weaken" : "Strengthen";
}

}  // namespace

Ptr<SimpleAudioEvent> AtPlaceOf(const Unit& unit, const SimpleAudioEvent& sound) {
  constexpr float SIDE = 0.7f, NEAR = 60;  // a share, and metres
  const auto own = Engine::New<SimpleAudioEvent>(sound);
  own->IsSpacial = true;
  own->AudioSourcePosition = unit.Owner().Position();
  own->SpatialBlend = SIDE;
  own->MinDistanceAttenuate = NEAR;
  return own;
}

void ImpactSounds::OnEnabled() {
  _unit = Owner().Get<Unit>();
  using namespace EventDelegate;
  const auto isMine = [this](int32_t unitId) { return _unit && _unit->Id == unitId; };
  _listeners.Add(PushVfx, [=, this](const Ptr<Parameters>& result) {
    if (isMine(result->getParam(Keys::TARGETED_UNIT_ID)))
      _announced[result->getParam(Keys::VFX_KEY)] = result;
  });
  _listeners.Add(PlayAbilityVFX, [this](int32_t key) {
    if (const auto result = _announced.extract(key)) OnHappens(*result.mapped());
  });
  _listeners.Add(OnAbilityExecutionEnd, [this](int32_t, bool, bool) { _announced.clear(); });
  // Of what goes on from turn to turn.
  _listeners.Add(GenerateDamageText, [=, this](int32_t, int32_t unitId, bool, bool) {
    if (isMine(unitId)) Play("Bleeding");
  });
  _listeners.Add(GenerateHealingText, [=, this](int32_t, int32_t unitId) {
    if (isMine(unitId)) Play("Heal");
  });
}

void ImpactSounds::OnDisabled() { _announced.clear(); }

void ImpactSounds::OnHappens(const Parameters& result) {
  if (const auto effect = result.getParam(Keys::BATTLE_EFFECT)) return Play(SoundOf(*effect));
  const bool isHeal = result.getParam(Keys::RESULT_TYPE) == Result::HEAL;
  Play(isHeal ? "Heal" : SoundOfHit(result));
}

void ImpactSounds::Play(const std::string& name) {
  const double now = GetWorld().Clock.UnscaledTime();
  if (!_unit || (_last == name && _lastTime == now)) return;
  _last = name;
  _lastTime = now;
  const auto sound = AtPlaceOf(*_unit, *MakeScreenSound("Sfx_Battle_" + name).As<SimpleAudioEvent>());
  if (!MatchController::Instance().IsUnitInMyTeam(_unit->Id)) sound->Pitch = DEEPER;
  AudioManager::Instance().PlayAudioEventOneOff(sound);
}

}  // namespace Zal
