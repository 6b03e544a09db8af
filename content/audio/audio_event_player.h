// One sound on one source, with its fades.
#pragma once
#include <functional>

#include "content/audio/audio_event.h"
#include "engine/scene/ref.h"

namespace Zal {

class AudioEventPlayer {
 public:
  using DoneFadingDelegate = std::function<void()>;

  explicit AudioEventPlayer(Engine::AudioSource& source) : _source(source) {}

  Engine::AudioSource& Source() const { return *_source; }
  const Engine::Ptr<AudioEvent>& Event() const { return _event; }

  void Play(Engine::Ptr<AudioEvent> event, float startTime);
  // Silence, and a source as good as new but for its place in the world.
  void Reset();

  // A new fade takes the place of the one that runs. The callback hears of the end, if the fade gets there.
  void FadeOut(float duration, DoneFadingDelegate callback = nullptr);
  // Starts a source that doesn't play.
  void FadeIn(float duration, DoneFadingDelegate callback = nullptr);

  // Once a frame.
  void Update();

 private:
  struct Fade {
    float From = 0, To = 0;
    float Length = 0, Passed = 0;  // in seconds
    DoneFadingDelegate Done;
  };
  void UpdateFade();

  Engine::Ref<Engine::AudioSource> _source;
  Engine::Ptr<AudioEvent> _event;
  std::optional<Fade> _fade;
};

}  // namespace Zal
