/*
 * Sets an audio source up from authored data and starts it. A single clip's volume, pitch, pan and
 * place are worked out again at each UpdateSource, so the source follows the event for as long as
 * it plays. A random choice of clip, pitch and pan is made once, in Play, and stays until the next
 * Play, because that event keeps the UpdateSource that does nothing.
 */
#include "content/audio/audio_event.h"

#include <numeric>

#include "engine/scene/world.h"

namespace Zal {

using Engine::AudioSource;

void AudioEvent::UpdateSource(AudioSource&, bool) const {}

// --- One clip

void SimpleAudioEvent::Play(AudioSource& source, float startTime) {
  source.Clip = Clip;
  source.Group = OutputMixer;
  source.Loops = Loop;
  source.SetTime(startTime);
  if (StartDelay > 0) {
    source.PlayDelayed(StartDelay);
  } else {
    source.Play();
  }
  UpdateSource(source, false);
}

void SimpleAudioEvent::UpdateSource(AudioSource& source, bool isFading) const {
  Place(source);
  if (!source.IsPlaying()) return;
  if (!isFading) source.Volume = EnvelopeAt(source.Time()) * Volume;
  source.Pitch = Pitch;
  source.StereoPan = Pan;
}

void SimpleAudioEvent::Place(AudioSource& source) const {
  source.Owner().SetPosition(IsSpacial ? AudioSourcePosition : Vector3());
  source.SpatialBlend = IsSpacial ? SpatialBlend : 0;
  source.Spread = IsSpacial ? Spread : 0;
  source.MinDistance = IsSpacial ? MinDistanceAttenuate : 1;
  source.MaxDistance = IsSpacial ? MaxDistanceAttenuate : 500;
}

// Share of the volume at this time of the clip. With 10 seconds, 2 to fade in and 4 to fade out,
// 0.5 gives 0.25, 5 gives 1 and 8 gives 0.5. Where the two overlap, the fade in wins.
float SimpleAudioEvent::EnvelopeAt(float time) const {
  if (time < FadeInTime) return Engine::Clamp01(time / FadeInTime);
  const float left = Clip->Length - time;
  return left < FadeOutTime ? Engine::Clamp01(left / FadeOutTime) : 1;
}

std::string SimpleAudioEvent::ToString() const {
  return std::string(Loop ? "[L] " : "[-] ") + (Clip ? Clip->Name : "") + "\n";
}

// --- One of several clips

void RandomizedAudioEvent::Play(AudioSource& source, float) {
  if (Clips.empty()) return;
  Engine::Random& random = source.GetWorld().Random;
  source.Volume = Volume;
  source.Pitch = random.Range(Pitch.minValue, Pitch.maxValue);
  source.StereoPan = random.Range(Pan.minValue, Pan.maxValue);
  source.Group = OutputMixer;
  source.Clip = Clips[NextClip()];
  source.Play();
}

size_t RandomizedAudioEvent::NextClip() {
  if (ClipPlayMode == PlayMode::Sequence) return _next++ % Clips.size();
  Engine::Random& random = Engine::World::Current().Random;
  if (ClipPlayMode == PlayMode::Random) return random.Range(0, static_cast<int32_t>(Clips.size()));
  // A new round begins when all indices are drawn, or when the number of clips has changed, since
  // an index kept from a longer list could lie past the end.
  if (_availableIndices.empty() || _lastSize != Clips.size()) {
    _lastSize = Clips.size();
    _availableIndices.resize(Clips.size());
    std::iota(_availableIndices.begin(), _availableIndices.end(), 0);
  }
  const auto chosen =
      _availableIndices.begin() + random.Range(0, static_cast<int32_t>(_availableIndices.size()));
  const size_t clip = *chosen;
  _availableIndices.erase(chosen);
  return clip;
}

std::string RandomizedAudioEvent::ToString() const {
  return "[Once] " + (Clips.empty() || !Clips.front() ? "" : Clips.front()->Name) + "\n";
}

}  // namespace Zal
