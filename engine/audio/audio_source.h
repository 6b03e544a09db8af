// Plays a sound: its time advances with the frames, as long as its clip is, whether or not anything can be
// heard. The mixer (engine/audio/mixer.h) makes it heard.
#pragma once
#include <string>

#include "engine/core/ptr.h"
#include "engine/scene/component.h"

namespace Engine {

struct Sound;

class AudioClip : public Object {
 public:
  AudioClip() = default;
  AudioClip(std::string name, float seconds) : Name(std::move(name)), Length(seconds) {}
  std::string Name;
  float Length = 0;  // seconds
  // What was recorded. Without it, the sound is made from the clip's name.
  Ptr<Sound> Recording;
};

// A channel of the mixer, with a volume of its own.
class AudioGroup : public Object {
 public:
  std::string Name;
  float Volume = 1;
};

class AudioSource : public Component {
 public:
  void Describe(Fields& fields) override;

  Ptr<AudioClip> Clip;
  Ptr<AudioGroup> Group;
  float Volume = 1;
  float Pitch = 1;      // also its speed; a negative one plays backwards
  float StereoPan = 0;  // -1 left to 1 right
  bool Loops = false;
  bool IsMuted = false;
  bool PlaysOnEnable = false;
  // How much its place in the world counts: from 0, not at all, to 1. Up to the first distance it is at its
  // loudest, and beyond the second it gets no quieter.
  float SpatialBlend = 0;
  float Spread = 0;  // degrees between its channels
  float MinDistance = 1, MaxDistance = 500;

  // Plays from the present time on; from the beginning when it has ended.
  void Play();
  void PlayDelayed(float seconds);
  void Pause();
  void Stop();
  bool IsPlaying() const { return _plays; }
  float Time() const { return _time; }
  void SetTime(float seconds);

 protected:
  void OnEnabled() override {
    if (PlaysOnEnable) Play();
  }
  void OnFrame() override;
  void OnDisabled() override { Stop(); }

 private:
  void Silence();

  bool _plays = false;
  uint32_t _heard = 0;  // its number in the mixer
  float _time = 0;
  float _delay = 0;
};

}  // namespace Engine
