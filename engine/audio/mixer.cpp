#include "engine/audio/mixer.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/audio_source.h"
#include "engine/audio/sound_names.h"
#include "engine/rendering/camera.h"
#include "engine/scene/world.h"
#include "engine/tasks/background.h"

namespace Engine {

namespace {

// The loudspeaker may begin a sound later than the game, and end it later.
constexpr double LATE = 1;  // second
// Music takes megabytes, and is made anew in a moment.
constexpr double KEPT = 60;  // seconds
constexpr float LOUDEST = 0.9f;
constexpr float RECOVERY = 0.0001f;  // the share of the missing loudness that comes back with each sample

struct Gains {
  float Left, Right;
};

// The side that a sound comes from keeps its level.
Gains GainsOf(const AudioSource& source) {
  float level = source.IsMuted ? 0 : source.Volume * (source.Group ? source.Group->Volume : 1);
  float pan = source.StereoPan;
  const Ref<Camera> ear = source.SpatialBlend > 0 ? Camera::Main(source.GetWorld()) : nullptr;
  if (ear) {
    const Vector3 way = source.Owner().Position() - ear->Owner().Position();
    const float distance = std::clamp(way.Length(), source.MinDistance, source.MaxDistance);
    level *= Lerp(1, source.MinDistance / distance, source.SpatialBlend);
    pan += way.Normalised().Dot(ear->Owner().Right()) * source.SpatialBlend * (1 - source.Spread / 180);
  }
  return {level * std::clamp(1 - pan, 0.0f, 1.0f), level * std::clamp(1 + pan, 0.0f, 1.0f)};
}

}  // namespace

// --- Main thread

void Mixer::Listen() {
  if (std::exchange(_isHeard, true)) return;
  _listeners.Add(_world.During(FramePhase::FrameEnd), [this] { GiveVoices(); });
}

Ptr<Sound> Mixer::Find(const std::string& name) {
  const double now = _world.Clock.UnscaledTime();
  auto found = _sounds.find(name);
  if (found == _sounds.end()) {
    std::erase_if(_sounds, [now](const auto& known) { return now - known.second.AskedForAt > KEPT; });
    const auto sound = RunInBackground([name] { return New<Sound>(Synthesise(ScoreFor(name))); });
    sound.Forget();
    found = _sounds.emplace(name, MadeSound{sound, now}).first;
  }
  MadeSound& made = found->second;
  made.AskedForAt = now;
  return made.Sound.IsSuccessful() ? made.Sound.Result() : nullptr;
}

uint32_t Mixer::Hear(uint32_t id, const AudioSource& source) {
  if (!_isHeard) return 0;
  auto voice = std::ranges::find(_voices, id, &Voice::Id);
  if (voice == _voices.end()) {
    _voices.push_back({.Id = ++_lastId, .Start = source.Time()});
    voice = _voices.end() - 1;
  }
  const auto [left, right] = GainsOf(source);
  voice->Sound = source.Clip->Recording ? source.Clip->Recording : Find(source.Clip->Name);
  voice->Speed = source.Pitch;
  voice->Left = left;
  voice->Right = right;
  voice->Loops = source.Loops;
  voice->HeardAt = _world.Clock.UnscaledTime();
  return voice->Id;
}

void Mixer::Stop(uint32_t id) {
  std::erase_if(_voices, [id](const Voice& voice) { return voice.Id == id; });
}

void Mixer::GiveVoices() {
  const double now = _world.Clock.UnscaledTime();
  std::erase_if(_voices, [now](const Voice& voice) { return now - voice.HeardAt > LATE; });
  Voices& next = _handover.Next();
  next.Playing.clear();
  std::ranges::copy_if(_voices, std::back_inserter(next.Playing),
                       [](const Voice& voice) { return bool(voice.Sound); });
  next.IsAudible = _world.HasFocus() && !_world.IsPaused();
  _handover.Give();
}

bool Mixer::StartRecording() {
  if (!_isHeard) return false;
  _recorded.resize(RECORDED);
  _takenEnd = _recordedEnd.load();
  _isRecorded = true;
  return true;
}

void Mixer::TakeRecorded(std::vector<float>& stereo) {
  const size_t end = _recordedEnd;
  for (size_t i = _takenEnd; i < end; i++) stereo.push_back(_recorded[i % RECORDED]);
  _takenEnd = end;
}

// --- The loudspeaker's thread

void Mixer::Record(std::span<const float> stereo) {
  const size_t begin = _recordedEnd;
  if (begin + stereo.size() - _takenEnd > RECORDED) return;
  for (size_t i = 0; i < stereo.size(); i++) _recorded[(begin + i) % RECORDED] = stereo[i];
  _recordedEnd = begin + stereo.size();
}

void Mixer::Mix(std::span<float> stereo) {
  MixVoices(stereo);
  if (_isRecorded) Record(stereo);
}

void Mixer::MixVoices(std::span<float> stereo) {
  std::ranges::fill(stereo, 0.0f);
  const Voices& voices = _handover.Latest();
  // Sounds fade out within one call, and then wait where they are.
  const bool wasSilent = std::exchange(_isSilent, !voices.IsAudible);
  if (wasSilent && _isSilent) return;
  FollowVoices(voices);
  for (Track& track : _tracks) Add(track, stereo);
  std::erase_if(_tracks, [](const Track& track) { return !track.IsWanted; });
  Limit(stereo);
}

// What isn't there any more fades out, and so does everything while the player is elsewhere.
void Mixer::FollowVoices(const Voices& voices) {
  for (Track& track : _tracks) {
    track.Voice.Left = track.Voice.Right = 0;
    track.IsWanted = false;
  }
  for (const Voice& voice : voices.Playing) {
    const auto known =
        std::ranges::find(_tracks, voice.Id, [](const Track& track) { return track.Voice.Id; });
    // What begins in its middle fades in.
    const float gain = voice.Start > 0 ? 0 : 1;
    Track& track = known != _tracks.end()
                       ? *known
                       : _tracks.emplace_back(
                             Track{voice, voice.Start * Sound::RATE, voice.Left * gain, voice.Right * gain});
    track.Voice = voice;
    track.IsWanted = true;
    if (_isSilent) track.Voice.Left = track.Voice.Right = 0;
  }
}

void Mixer::Add(Track& track, std::span<float> stereo) {
  const Voice& voice = track.Voice;
  const std::vector<Sound::Sample>& samples = voice.Sound->Samples;
  const auto length = double(samples.size());
  const float left = track.Left, right = track.Right;
  track.Left = voice.Left;
  track.Right = voice.Right;
  for (size_t i = 0; i + 1 < stereo.size(); i += 2) {
    if (voice.Loops) track.Place -= std::floor(track.Place / length) * length;
    if (track.Place < 0 || track.Place >= length) return;
    const auto place = size_t(track.Place);
    const float part = float(track.Place - double(place)), way = float(i) / float(stereo.size());
    const Sound::Sample from = samples[place], to = samples[place + 1 < samples.size() ? place + 1 : 0];
    stereo[i] += Lerp(float(from.Left), float(to.Left), part) / Sound::FULL * Lerp(left, voice.Left, way);
    stereo[i + 1] +=
        Lerp(float(from.Right), float(to.Right), part) / Sound::FULL * Lerp(right, voice.Right, way);
    track.Place += voice.Speed;
  }
}

// Where all together are too loud, everything gets quieter at once, and comes back slowly.
void Mixer::Limit(std::span<float> stereo) {
  for (size_t i = 0; i + 1 < stereo.size(); i += 2) {
    const float peak = std::max(std::abs(stereo[i]), std::abs(stereo[i + 1]));
    _gain = std::min(_gain + (1 - _gain) * RECOVERY, LOUDEST / std::max(peak, LOUDEST));
    stereo[i] *= _gain;
    stereo[i + 1] *= _gain;
  }
}

}  // namespace Engine
