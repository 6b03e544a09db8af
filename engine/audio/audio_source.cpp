#include "engine/audio/audio_source.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/mixer.h"
#include "engine/scene/world.h"

namespace Engine {

void AudioSource::Describe(Fields& fields) {
  fields("_clip", Clip);
  fields("_group", Group);
  fields("_volume", Volume);
  fields("_pitch", Pitch);
  fields("_pan", StereoPan);
  fields("_loop", Loops);
  fields("_mute", IsMuted);
  fields("_playOnAwake", PlaysOnEnable);
  fields("_spatialBlend", SpatialBlend);
  fields("_spread", Spread);
  fields("_minDistance", MinDistance);
  fields("_maxDistance", MaxDistance);
}

void AudioSource::Play() {
  _delay = 0;
  if (!Clip) return;
  if (_time >= Clip->Length) _time = 0;
  _plays = true;
}

void AudioSource::PlayDelayed(float seconds) {
  Play();
  _delay = seconds;
}

void AudioSource::Pause() {
  _plays = false;
  Silence();
}

void AudioSource::Stop() {
  Pause();
  _time = _delay = 0;
}

void AudioSource::SetTime(float seconds) {
  Silence();
  _time = std::clamp(seconds, 0.0f, Clip ? Clip->Length : 0.0f);
}

void AudioSource::Silence() {
  if (_heard != 0) GetWorld().Get<Mixer>().Stop(std::exchange(_heard, 0));
}

void AudioSource::OnFrame() {
  if (!_plays) return;
  // Sound goes on in real time, also while the game runs slowly or stands still.
  float seconds = GetWorld().Clock.UnscaledDelta();
  const float waited = std::min(_delay, seconds);
  _delay -= waited;
  seconds -= waited;
  if (!Clip) return Stop();
  if (_delay <= 0) _heard = GetWorld().Get<Mixer>().Hear(_heard, *this);
  _time += seconds * Pitch;
  if (_time >= 0 && _time < Clip->Length) return;
  if (Loops && Clip->Length > 0) {
    _time -= std::floor(_time / Clip->Length) * Clip->Length;
  } else {
    _heard = 0;  // the mixer plays it to its end
    Stop();
  }
}

}  // namespace Engine
