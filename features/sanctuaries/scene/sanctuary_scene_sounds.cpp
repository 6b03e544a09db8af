#include "features/sanctuaries/scene/sanctuary_scene_sounds.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "content/audio/play_level_music.h"
#include "events/sanctuary_events.h"

namespace Zal {

namespace {

constexpr float VOLUME = 1, VOLUME_DURING_SWITCH = 0.4f;
constexpr float FADE_IN = 2;  // seconds

}  // namespace

void SanctuarySceneSounds::OnCreated() {
  for (const char* clip : {"Sfx_Sanctuary_Ambiance", "Sfx_Sanctuary_Waterfall"}) {
    const auto sound = MakeMusic(clip);
    const int32_t id = AudioManager::Instance().PlayAudioEvent(sound);
    if (AudioManager::IsIdValid(id)) AudioManager::Instance().Play(id, FADE_IN);
    _loops.push_back({sound, id});
  }
  _listeners.Add(EventDelegate::InEnclosureViewEvent, [this] { _isInEnclosure = true; });
  _listeners.Add(EventDelegate::InCaringViewEvent, [this](const auto&) { _isInEnclosure = false; });
  _listeners.Add(EventDelegate::CameraSwitchEvent, this, &SanctuarySceneSounds::OnCameraSwitch);
  _listeners.Add(EventDelegate::CreatureAddedEvent, [this] {
    if (_isInEnclosure)
      AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Sanctuary_Creature_Added"));
  });
}

void SanctuarySceneSounds::OnDestroyed() {
  for (const Loop& loop : _loops) {
    if (AudioManager::IsIdValid(loop.Id)) AudioManager::Release(loop.Id);
  }
}

void SanctuarySceneSounds::OnCameraSwitch() {
  const auto setVolume = [loops = _loops](float volume) {
    for (const Loop& loop : loops) loop.Sound->Volume = volume;
  };
  const int32_t id = AudioManager::Instance().PlayAudioEventOneOff(
      MakeScreenSound("Sfx_Sanctuary_Camera_Switch"), [setVolume] { setVolume(VOLUME); });
  if (AudioManager::IsIdValid(id)) setVolume(VOLUME_DURING_SWITCH);
}

}  // namespace Zal
