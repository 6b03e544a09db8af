#include "content/audio/audio_manager.h"

#include "content/audio/audio_event.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::AudioSource;

void SimpleAudioEvent::Play(AudioSource& source) const {
  source.Clip = Clip;
  source.Volume = Volume;
  source.Pitch = Pitch;
  source.StereoPan = Pan;
  source.Loops = Loop;
  source.Play();
}

int32_t AudioManager::PlayAudioEventOneOff(const Engine::Ptr<AudioEvent>& sound) {
  if (!sound) return 0;
  Playing& playing = FreeSource();
  playing.Id = ++_lastId;
  sound->Play(*playing.Source);
  return playing.Id;
}

void AudioManager::Stop(int32_t uniqueId) {
  for (const Playing& playing : _sources) {
    if (playing.Id == uniqueId && playing.Source) playing.Source->Stop();
  }
}

AudioManager::Playing& AudioManager::FreeSource() {
  for (Playing& playing : _sources) {
    if (playing.Source && !playing.Source->IsPlaying()) return playing;
  }
  Engine::World& world = Engine::World::Current();
  Engine::SceneObject& object = world.AddObject("Sound");
  world.Scenes.KeepAcrossScenes(object);
  return _sources.emplace_back(Playing{0, object.Add<AudioSource>()});
}

}  // namespace Zal
