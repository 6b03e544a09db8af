#include "battle/match/battle_sfx_controller.h"

#include <algorithm>

#include "battle/match/impact_sounds.h"
#include "battle/match/match_controller.h"
#include "content/audio/audio_manager.h"
#include "content/bundles/asset_bundle_manager.h"
#include "data/records/creatures/family_static_data.h"
#include "events/battle_animation_events.h"
#include "events/battle_playback_events.h"

namespace Zal {

namespace {

using Sound = SoundLink CreatureSounds::*;

struct StateSound {
  std::string_view State;
  Sound Usual;
  bool IsOneOff = false;
  // What the state's number makes of it.
  int32_t Number = -1;
  Sound Other = nullptr;
};

constexpr int32_t BREAK_IDLE = 2, COMES_WITH_ABILITY = 1;
constexpr StateSound STATES[] = {
    {"IdleState", &CreatureSounds::BattleIdle, false, BREAK_IDLE, &CreatureSounds::BattleBreakIdle},
    {"HitReactLeftState", &CreatureSounds::BattleHitReactLeft},
    {"HitReactRightState", &CreatureSounds::BattleHitReactRight},
    {"SpawnState", &CreatureSounds::BattleSwitchIn},
    {"MinionSpawnState", &CreatureSounds::BattleMinionSpawn},
    {"PlayerSpawnState", &CreatureSounds::BattlePlayerSpawn},
    {"SwapInState", &CreatureSounds::BattleSwitchIn, false, COMES_WITH_ABILITY,
     &CreatureSounds::BattleSIAbilitySwitch},
    {"StunState", &CreatureSounds::BattleStunReact},
    {"DeathState", &CreatureSounds::BattleDeath},
    {"DeathSlowMoState", &CreatureSounds::BattleRaidDeath},
    {"VictoryState", &CreatureSounds::BattleVictory},
    {"VictoryIdleState", &CreatureSounds::BattleVictoryIdle},
    {"VictorySlowMoState", &CreatureSounds::BattleRaidVictory},
    {"VictorySlowMoIdleState", &CreatureSounds::BattleRaidVictoryIdle},
    {"DeathStateIdle", &CreatureSounds::BattleDeathIdle, true},
    {"DeathSlowMoIdleState", &CreatureSounds::BattleRaidDeathIdle},
    {"NextRoundState", &CreatureSounds::BattleRaidNextRound},
    {"TinyDeathState", &CreatureSounds::BattleDeath, true},
    {"ReinforcementState", &CreatureSounds::BattleReinforcementAbility, true},
};

// What is heard of an ability besides its creature's voice.
struct Blow {
  std::string_view Ability, Sound;
};
constexpr Blow BLOWS[] = {
    {"Basic", "Strike"}, {"Phys", "Slam"}, {"Cast", "Cast"}, {"Aoe", "Sweep"}, {"Swap", "Swoop"}};

}  // namespace

void BattleSfxController::OnEnabled() {
  _unit = Owner().Get<Unit>();
  using namespace EventDelegate;
  const auto isMine = [this](int32_t unitId) { return _unit && _unit->Id == unitId; };
  _listeners.Add(PlayCreatureSfx,
                 [=, this](int32_t unitId, const std::string& state, int32_t number, int32_t body) {
                   if (isMine(unitId)) OnState(state, number, body);
                 });
  _listeners.Add(PlayCreatureAbilitySfx,
                 [=, this](int32_t unitId, const std::string& type, int32_t alternative, int32_t body) {
                   if (isMine(unitId)) OnAbility(type, alternative, body);
                 });
  _listeners.Add(StopCreatureSfx, [=, this](int32_t unitId, const std::string&, int32_t body) {
    if (isMine(unitId) && body == 0) StopCurrent();
  });
  _listeners.Add(AddUnitOnTheBoard, [this](const Ref<Unit>& unit, bool, bool) {
    if (unit == _unit) _isOnTheBoard = true;
  });
  _listeners.Add(RemoveUnitFromBoardCompletedEvent, [this](const Ref<Unit>& unit) {
    if (unit == _unit) OnLeft();
  });
}

// In raids, the player's creatures stay where they fall.
void BattleSfxController::OnLeft() {
  const MatchController& match = MatchController::Instance();
  if (_unit && match.Settings.IsBossMode() && match.IsUnitInMyTeam(_unit->Id)) return;
  _isOnTheBoard = false;
  StopCurrent();
}

void BattleSfxController::OnState(const std::string& state, int32_t number, int32_t body) {
  const auto entry = std::ranges::find(STATES, state, &StateSound::State);
  const bool isSilent = entry == std::end(STATES) || (state == "IdleState" && !_isOnTheBoard);
  if (isSilent) return Play(nullptr, Kind::Current, body);
  const Sound sound = entry->Other && number == entry->Number ? entry->Other : entry->Usual;
  Play([sound](const CreatureSounds& sounds) -> const SoundLink& { return sounds.*sound; },
       entry->IsOneOff ? Kind::OneOff : Kind::Current, body);
}

void BattleSfxController::OnAbility(const std::string& type, int32_t alternative, int32_t body) {
  const auto blow = std::ranges::find(BLOWS, type, &Blow::Ability);
  const auto impacts = Owner().Get<ImpactSounds>();
  if (body == 0 && blow != std::end(BLOWS) && impacts) impacts->Play(std::string(blow->Sound));
  if (type == "Reinforce") return Play(&CreatureSounds::BattleReinforcementAbility, Kind::OneOff, body);
  Slot slot;
  if (type.empty() || type == "Basic") slot = &CreatureSounds::BattleBasicAbility;
  if (type == "Swap") slot = &CreatureSounds::BattleSwapAbility;
  if (type == "Cast")
    slot = [alternative](const CreatureSounds& sounds) -> const SoundLink& {
      return sounds.GetBattleSpecialCast(alternative);
    };
  if (type == "Phys")
    slot = [alternative](const CreatureSounds& sounds) -> const SoundLink& {
      return sounds.GetBattleSpecialPhysical(alternative);
    };
  if (type == "Aoe")
    slot = [alternative](const CreatureSounds& sounds) -> const SoundLink& {
      return sounds.GetBattleSpecialAoe(alternative);
    };
  Play(slot, Kind::Current, body);
}

// --- Sounds

// Of a group of tiny creatures, the first body has the present sound.
void BattleSfxController::Play(const Slot& slot, Kind kind, int32_t body) {
  if (kind == Kind::Current) {
    if (body != 0) return;
    StopCurrent();
  }
  const auto species = _unit ? _unit->CreatureData() : nullptr;
  if (!slot || !species) return;
  const auto own = species->SfxData.GetNoWarning();
  const auto family = species->FamilyData.GetNoWarning();
  const auto familySounds = family ? family->SfxData.GetNoWarning() : nullptr;
  auto asset = own ? slot(*own).GetNoWarning() : std::nullopt;
  if (!asset && familySounds) asset = InVoiceOf(*species, slot(*familySounds)).GetNoWarning();
  if (!asset) return;
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<AudioEvent>(
      Ref(*this), *asset, [this, kind](const Engine::Asset& sound, const std::string&) {
        if (const auto loaded = sound.As<AudioEvent>()) Start(loaded, kind);
      });
}

// Voices make room for music and for what happens. No murmur is exactly like the one before.
Ptr<AudioEvent> BattleSfxController::FromItsPlace(const Ptr<AudioEvent>& sound, Kind kind) const {
  constexpr float HIGHER_OR_LOWER = 0.05f;
  const auto simple = sound.As<SimpleAudioEvent>();
  if (!simple) return sound;
  const auto own = AtPlaceOf(*_unit, *simple);
  own->Loop = simple->Loop && kind != Kind::OneOff;
  own->Priority = simple->Priority - 1;
  own->Pitch *= GetWorld().Random.Range(1 - HIGHER_OR_LOWER, 1 + HIGHER_OR_LOWER);
  return own;
}

void BattleSfxController::Start(const Ptr<AudioEvent>& original, Kind kind) {
  if (!_unit) return;
  const Ptr<AudioEvent> sound = FromItsPlace(original, kind);
  AudioManager& audio = AudioManager::Instance();
  if (kind == Kind::OneOff)
    return EventDelegate::CreatureSfxPlaying(_unit->Id, audio.PlayAudioEventOneOff(sound));
  StopCurrent();
  _audioEventId = audio.PlayAudioEvent(sound);
  EventDelegate::CreatureSfxPlaying(_unit->Id, _audioEventId);
}

void BattleSfxController::StopCurrent() {
  constexpr float FADE = 0.15f;  // seconds
  const int32_t playing = std::exchange(_audioEventId, 0);
  if (playing == 0) return;
  if (AudioManager::IsIdValid(playing)) AudioManager::Stop(playing, FADE, &AudioManager::Release);
  if (_unit) EventDelegate::CreatureSfxStopped(_unit->Id, playing);
}

}  // namespace Zal
