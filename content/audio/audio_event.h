// Says how a sound is played: authored data that screens refer to and hand to the AudioManager.
#pragma once
#include "data/records/record.h"
#include "engine/audio/audio_source.h"

namespace Zal {

// Sounds that share a limit and make room for each other.
struct AudioGroup : Record {
  int32_t MaxSimultaneousSounds = -1;  // of the whole group; no limit below 1
};

struct AudioEvent : Record {
  float Volume = 1;
  Ptr<AudioGroup> Group;               // may be none
  int32_t Priority = 0;                // a higher one is more important
  int32_t MaxSimultaneousSounds = -1;  // of this one; no limit below 1

  // Sets the source up for this sound, and starts it some seconds into the clip.
  virtual void Play(Engine::AudioSource& source, float startTime) = 0;
  // Called every frame while the source is this sound's. While a fade runs, the volume is the fade's.
  virtual void UpdateSource(Engine::AudioSource& source, bool isFading) const;
  // A line for lists of sounds.
  virtual std::string ToString() const = 0;
};

// One clip.
struct SimpleAudioEvent : AudioEvent {
  Ptr<Engine::AudioClip> Clip;
  float Pitch = 1;
  float Pan = 0;                          // -1 left to 1 right
  float FadeInTime = 0, FadeOutTime = 0;  // seconds at both ends of the clip
  float StartDelay = 0;
  bool Loop = false;
  Ptr<Engine::AudioGroup> OutputMixer;
  // Heard from a place in the world.
  bool IsSpacial = false;
  Vector3 AudioSourcePosition;
  float SpatialBlend = 0, Spread = 0;
  float MinDistanceAttenuate = 1, MaxDistanceAttenuate = 500;

  void Play(Engine::AudioSource& source, float startTime) override;
  void UpdateSource(Engine::AudioSource& source, bool isFading) const override;
  std::string ToString() const override;

 private:
  void Place(Engine::AudioSource& source) const;
  float EnvelopeAt(float time) const;
};

struct RangedFloat {
  float minValue = 0, maxValue = 0;
};

// One of its clips each time, a little higher or lower. It always begins at the clip's start.
struct RandomizedAudioEvent : AudioEvent {
  enum class PlayMode {
    Sequence,
    RandomOrder,  // each clip once before any comes again
    Random
  };
  PlayMode ClipPlayMode = PlayMode::Random;
  std::vector<Ptr<Engine::AudioClip>> Clips;
  RangedFloat Pitch{1, 1}, Pan;
  Ptr<Engine::AudioGroup> OutputMixer;

  void Play(Engine::AudioSource& source, float startTime) override;
  std::string ToString() const override;

 private:
  size_t NextClip();

  size_t _next = 0;
  size_t _lastSize = 0;
  std::vector<size_t> _availableIndices;
};

}  // namespace Zal
