// Mixes what the world's sources play into one stereo stream. Sources say in each frame how they sound; all of that is
// the main thread's. Mix belongs to one other thread, the loudspeaker's, and neither waits for the other.
//
// Until somebody listens, no samples are made. world.Get<Mixer>() gives the world's one.
#pragma once
#include <atomic>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/audio/handover.h"
#include "engine/audio/synthesiser.h"
#include "engine/core/listeners.h"
#include "engine/core/ptr.h"
#include "engine/scene/forward.h"
#include "engine/tasks/task.h"

namespace Engine {

class AudioSource;

class Mixer {
 public:
  explicit Mixer(World& world) : _world(world) {}

  // From now on, at the end of each frame.
  void Listen();
  // How the source sounds now. Answers the sound's number, which the source gives again in the next frame; 0 begins a
  // new sound. What isn't told any more plays to its end, for which it has a second.
  uint32_t Hear(uint32_t id, const AudioSource& source);
  void Stop(uint32_t id);
  // The sound of this name; none while it's being made in the background. What nobody has asked for in a while is
  // forgotten.
  Ptr<Sound> Find(const std::string& name);

  // Left and right samples in turn, Sound::RATE of each a second, from -1 to 1.
  void Mix(std::span<float> stereo);

  // --- What the player hears, for films
  // From now on, until it is stopped. Answers false when nobody listens: then there is nothing to record.
  bool StartRecording();
  void StopRecording() { _isRecorded = false; }
  // Adds what was heard since the last call, which belongs to one thread at a time. After more than a second, the rest
  // is lost.
  void TakeRecorded(std::vector<float>& stereo);

 private:
  struct Voice {
    uint32_t Id = 0;
    Ptr<Engine::Sound> Sound;
    float Start = 0;  // seconds
    float Speed = 1;
    float Left = 0, Right = 0;
    bool Loops = false;
    double HeardAt = 0;  // in real time of the world
  };
  struct MadeSound {
    Task<Ptr<Sound>> Sound;
    double AskedForAt;  // in real time of the world
  };
  struct Voices {
    std::vector<Voice> Playing;
    bool IsAudible = true;
  };
  // A voice on the loudspeaker's thread.
  struct Track {
    Mixer::Voice Voice;
    double Place;       // in samples
    float Left, Right;  // as loud as it was last
    bool IsWanted = true;
  };
  void MixVoices(std::span<float> stereo);
  void Record(std::span<const float> stereo);
  void GiveVoices();
  void FollowVoices(const Voices& voices);
  static void Add(Track& track, std::span<float> stereo);
  void Limit(std::span<float> stereo);

  World& _world;
  bool _isHeard = false;
  Listeners _listeners;
  std::unordered_map<std::string, MadeSound> _sounds;
  std::vector<Voice> _voices;
  uint32_t _lastId = 0;

  Handover<Voices> _handover;

  std::vector<Track> _tracks;
  bool _isSilent = false;
  float _gain = 1;

  // A ring of samples: the loudspeaker's thread adds some, whoever records takes them.
  static constexpr size_t RECORDED = 1 << 16;
  std::vector<float> _recorded;
  std::atomic<size_t> _recordedEnd = 0, _takenEnd = 0;
  std::atomic<bool> _isRecorded = false;
};

}  // namespace Engine
