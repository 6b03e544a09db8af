// The music of a scene: plays while the scene is there. A scene that names one derives a class and lists it among its
// screens:
//
//   class ArenaMusic : public PlayLevelMusic {
//     void ArrangeTemplate() override {
//       Music = MakeMusic("Music_Arena");
//       PlayOnAwake = true;
//     }
//   };
#pragma once
#include "content/audio/audio_event.h"
#include "engine/scene/routine.h"

namespace Zal {

// A track that code makes. It begins anew when it has ended, or ends.
enum class MusicEnd { Repeats, Ends };
Engine::Ptr<SimpleAudioEvent> MakeMusic(const std::string& clip, MusicEnd end = MusicEnd::Repeats);

class PlayLevelMusic : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  Engine::Ptr<SimpleAudioEvent> Music;
  // Otherwise somebody asks for it: EventDelegate::OnRequestToPlayLevelMusic().
  bool PlayOnAwake = false;
  float FadeTime = 1;  // seconds

  virtual void Play();
  void Stop();

 protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDestroyed() override { Stop(); }
};

// Plays again when it has been quiet for a while.
class PlayLevelMusicDelayedLoop : public PlayLevelMusic {
 public:
  void Describe(Engine::Fields& fields) override;
  void Play() override;

  float LoopDelay = 0;  // seconds between the track's end and its next beginning

 private:
  Engine::Routine PlayAgain();
  Engine::RoutineHandle _waiting;
};

// A sound that goes on behind a scene for as long as it's there, unless the player wants no sounds.
class PlayAmbience : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_ambianceAudio", Sound); }
  Engine::Ptr<SimpleAudioEvent> Sound;

 private:
  void OnFirstFrame() override;
  void OnDestroyed() override;

  int32_t _id = 0;
};

}  // namespace Zal
