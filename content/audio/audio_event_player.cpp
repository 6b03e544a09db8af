/*
 * Ties one event to one source and runs at most one fade on it. In each update the fade moves the
 * volume first; the event then adjusts the rest, and is told whether a fade still runs, so that
 * the two don't both set the volume.
 */
#include "content/audio/audio_event_player.h"

#include "engine/scene/world.h"

namespace Zal {

void AudioEventPlayer::Play(Engine::Ptr<AudioEvent> event, float startTime) {
  _fade.reset();
  _event = std::move(event);
  _event->Play(*_source, startTime);
}

void AudioEventPlayer::Reset() {
  _source->Stop();
  _source->Clip = nullptr;
  _source->Group = nullptr;
  _source->Volume = _source->Pitch = 1;
  _source->StereoPan = 0;
  _source->Loops = false;
  _fade.reset();
  _event = nullptr;
}

void AudioEventPlayer::FadeOut(float duration, DoneFadingDelegate callback) {
  _fade = Fade{_source->Volume, 0, duration, 0, std::move(callback)};
}

void AudioEventPlayer::FadeIn(float duration, DoneFadingDelegate callback) {
  if (!_source->IsPlaying()) _source->Play();
  _source->Volume = 0;
  _fade = Fade{0, _event->Volume, duration, 0, std::move(callback)};
}

void AudioEventPlayer::Update() {
  UpdateFade();
  // The fade's callback may have reset the player just now, which leaves no event.
  if (_event) _event->UpdateSource(*_source, _fade.has_value());
}

// What isn't heard, or has played to its end, has faded.
void AudioEventPlayer::UpdateFade() {
  if (!_fade) return;
  _fade->Passed += _source->GetWorld().Clock.UnscaledDelta();
  const bool isHeard = _source->IsPlaying() && _fade->Length > 0;
  const float progress = isHeard ? Engine::Clamp01(_fade->Passed / _fade->Length) : 1;
  _source->Volume = Engine::Lerp(_fade->From, _fade->To, progress);
  if (progress < 1) return;
  // Taken out and cleared before the call, so that a fade begun by the callback isn't wiped
  // afterwards.
  const DoneFadingDelegate done = std::move(_fade->Done);
  _fade.reset();
  if (done) done();
}

}  // namespace Zal
