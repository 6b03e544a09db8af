// The map's sounds: its ambience, which follows the sun and the player's sound setting, and the short ones of what happens
// on it. Main thread only.
#pragma once
#include <map>
#include <string>

#include "content/audio/audio_event.h"
#include "engine/scene/component.h"
#include "engine/scene/routine.h"

namespace Zal {

class RadarSoundManager : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // A second call doesn't start a second ambience.
  void PlayRadarAmbience();
  // While the map is active and sounds are on, it begins anew after that.
  void StopRadarAmbience() { StopRadarAmbience(_fadeTime); }
  void StopRadarAmbience(float fadeDuration);

  static void PlayAudioEvent(const Engine::Ptr<AudioEvent>& sound);
  void PlaySpawnSfx() const { PlayAudioEvent(_spawnSfx); }
  void PlayOpenSupplyDropSfx() const { PlayAudioEvent(_supplyDropOpenSfx); }
  void PlaySupplyDropFirstItemSfx() const { PlayAudioEvent(_supplyDropFirstItemSfx); }
  void LaunchDroneSfx() const { PlayAudioEvent(_launchDroneSfx); }
  void PlayFlyDroneSfx() const { PlayAudioEvent(_sfxFlyDrone); }
  // Of a species that the player meets for the first time, by its rarity's DevName.
  void PlayNewDinoSound(const std::string& rarity) const;
  void PlaySpeedWarningAppearSfx() const { PlayAudioEvent(_sfxSpeedWarningAppear); }

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnSoundSettingChanged();
  Engine::Routine FollowSun();
  void OnSoundStopped(int32_t id);

  int32_t _currentAmbience = 0;
  int32_t _fading = 0;  // the one that was told to end
  float _fadeTime = 1;  // seconds
  bool _isDisabled = true;
  Engine::RoutineHandle _following;

  std::map<std::string, Engine::Ptr<AudioEvent>, std::less<>> _newDinoSfx;
  // Any of them may be none.
  Engine::Ptr<AudioEvent> _spawnSfx, _supplyDropOpenSfx, _supplyDropFirstItemSfx, _launchDroneSfx,
      _sfxFlyDrone, _sfxSpeedWarningAppear, _sfxMapAmbiance, _sfxMapNight;
};

}  // namespace Zal
