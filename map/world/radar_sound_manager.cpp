#include "map/world/radar_sound_manager.h"

#include "base/values/text.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "content/audio/play_level_music.h"
#include "core/logging/log_wrapper.h"
#include "data/records/battles/day_night_arena.h"
#include "events/settings_events.h"

namespace Zal {

void RadarSoundManager::Describe(Engine::Fields& fields) {
  fields("_fadeTime", _fadeTime);
  fields("_spawnSfx", _spawnSfx);
  fields("_supplyDropOpenSfx", _supplyDropOpenSfx);
  fields("_supplyDropFirstItemSfx", _supplyDropFirstItemSfx);
  fields("_launchDroneSfx", _launchDroneSfx);
  fields("_sfxFlyDrone", _sfxFlyDrone);
  fields("_sfxSpeedWarningAppear", _sfxSpeedWarningAppear);
  fields("_sfxMapAmbiance", _sfxMapAmbiance);
  fields("_sfxMapNight", _sfxMapNight);
}

void RadarSoundManager::ArrangeTemplate() {
  _spawnSfx = MakeScreenSound("Sfx_Creature_Appear");
  _supplyDropOpenSfx = MakeScreenSound("Sfx_SupplyDrop_Open");
  _supplyDropFirstItemSfx = MakeScreenSound("Sfx_SupplyDrop_Item");
  _launchDroneSfx = MakeScreenSound("Sfx_Drone_Launch");
  _sfxFlyDrone = MakeScreenSound("Sfx_Whoosh");
  _sfxSpeedWarningAppear = MakeScreenSound("Sfx_Speed_Warning");
  _sfxMapAmbiance = MakeMusic("Sfx_Map_Ambience");
  _sfxMapNight = MakeMusic("Sfx_Map_Night_Ambience");
}

void RadarSoundManager::OnEnabled() {
  for (const char* const rarity : {"common", "rare", "epic", "legendary", "unique", "apex", "omega"})
    _newDinoSfx[rarity] = MakeScreenSound("Sfx_New" + std::string(rarity));
  _listeners.Add(EventDelegate::SoundSettingChanged, [this] { OnSoundSettingChanged(); });
  _isDisabled = false;
  PlayRadarAmbience();
  _following = Start(FollowSun());
}

// When birds fall silent, or wake up, the other ambience follows.
Engine::Routine RadarSoundManager::FollowSun() {
  for (bool isDay = DayNightArena::IsDay();;) {
    co_await Engine::UnscaledSeconds(10);
    if (std::exchange(isDay, DayNightArena::IsDay()) != isDay) StopRadarAmbience();
    PlayRadarAmbience();  // another sound may have taken its source
  }
}

void RadarSoundManager::OnDisabled() {
  _following.Stop();
  _isDisabled = true;
  StopRadarAmbience();
}

void RadarSoundManager::OnSoundSettingChanged() {
  if (AudioManager::Instance().IsSoundSettingOn()) {
    PlayRadarAmbience();
  } else {
    StopRadarAmbience();
  }
}

void RadarSoundManager::PlayRadarAmbience() {
  AudioManager& audio = AudioManager::Instance();
  if (!audio.IsSoundSettingOn() || AudioManager::IsIdValid(_currentAmbience)) return;
  _currentAmbience = audio.PlayAudioEvent(DayNightArena::IsDay() ? _sfxMapAmbiance : _sfxMapNight,
                                          AudioManager::Kind::Music);
  if (AudioManager::IsIdValid(_currentAmbience)) audio.Play(_currentAmbience, _fadeTime);
}

void RadarSoundManager::StopRadarAmbience(float fadeDuration) {
  if (!AudioManager::IsIdValid(_currentAmbience) || _fading == _currentAmbience) return;
  _fading = _currentAmbience;
  AudioManager::Stop(_currentAmbience, fadeDuration, [self = Engine::Ref(*this)](int32_t id) {
    if (self) return self->OnSoundStopped(id);
    AudioManager::Release(id);
  });
}

void RadarSoundManager::OnSoundStopped(int32_t id) {
  AudioManager::Release(id);
  if (!_isDisabled) PlayRadarAmbience();
}

void RadarSoundManager::PlayNewDinoSound(const std::string& rarity) const {
  const auto sound = _newDinoSfx.find(Orvex::ToLower(rarity));
  if (sound == _newDinoSfx.end())
    return LogWrapper::LogError("Couldn't find an AudioEvent for a new " + rarity);
  PlayAudioEvent(sound->second);
}

void RadarSoundManager::PlayAudioEvent(const Engine::Ptr<AudioEvent>& sound) {
  AudioManager::Instance().PlayAudioEventOneOff(sound);
}

}  // namespace Zal
