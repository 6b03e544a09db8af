// The sounds that every screen makes: of a tap, of a choice that can't be made now, of points that go up.
// AudioManager plays them.
#pragma once
#include "content/audio/audio_event.h"
#include "core/singleton/singleton.h"

namespace Zal {

// A sound that code makes, for screens that no sound is authored for. Of one that is kept, two play at a time, however fast
// the player taps.
Engine::Ptr<AudioEvent> MakeScreenSound(const std::string& clip);

class GlobalSoundHandler : public Singleton<GlobalSoundHandler> {
 public:
  Engine::Ptr<AudioEvent> OnClickAudioEvent, UnavailableChoiceAudioEvent, PointIncreaseAudioEvent;

 private:
  void OnInitialize() override;
};

}  // namespace Zal
