#include "features/augmented_reality/interface/ar_scanning.h"

#include "content/audio/audio_manager.h"
#include "content/audio/play_level_music.h"
#include "core/util/localize.h"
#include "engine/interface/interface_input.h"
#include "features/sanctuaries/interface/view_parts.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr Engine::Colour SEARCHES = Engine::Hex(0x10202C, 0.72f), FOUND = Engine::Hex(0x2E8F5E, 0.9f);

// With a finger that didn't mean the interface.
bool HasTapped(Engine::World& world) {
  for (const Engine::Touch& touch : Engine::Touches::Of(world).All()) {
    if (touch.Phase == Engine::TouchPhase::Ended &&
        !Engine::InterfaceInput::Of(world).ObjectAt(touch.Position))
      return true;
  }
  return false;
}

}  // namespace

void ARScanning::Describe(Engine::Fields& fields) {
  fields("_statusBanner", _statusBanner);
  fields("_statusText", _statusText);
  fields("_scanImage", _scanImage);
  fields("TextDurationDelay", TextDurationDelay);
  fields("LightingMissingThreshold", LightingMissingThreshold);
}

void ARScanning::ArrangeTemplate() {
  PutAt(_statusBanner->Owner(), {0.5f, 1}, {0, -330}, {920, 150});
  PutAt(_statusText->Owner(), {0.5f, 1}, {0, -330}, {860, 130});
  PutAt(_scanImage->Owner(), {0.5f, 0.5f}, {0, 0}, {10, 10});
  StyleLabel(*_statusText, 44, Engine::TextAlignment::Centre);
  _statusText->Wraps = true;
  MakeSurface(*_statusBanner, SEARCHES);
}

ARScanning::State ARScanning::Judge() const {
  const GameSceneManager& scene = GameSceneManager::Instance();
  switch (scene.TrackingState()) {
    case GameSceneManager::ArFrameTrackingState::Initializing:
      return State::Initializing;
    case GameSceneManager::ArFrameTrackingState::Invalid:
      return State::Invalid;
    default:
      return scene.Lighting().AmbientIntensity() < LightingMissingThreshold ? State::MissingLighting
                                                                            : State::Valid;
  }
}

void ARScanning::OnEnabled() {
  _hasTapped = _isReady = false;
  _sound = AudioManager::Instance().PlayAudioEvent(MakeMusic("Sfx_Scanning"));
}

void ARScanning::OnDisabled() {
  if (AudioManager::IsIdValid(_sound)) AudioManager::Release(_sound);
}

// In a dark room he may try.
void ARScanning::OnFrame() {
  const State state = Judge();
  const double now = GetWorld().Clock.UnscaledTime();
  if (state != _state) _since = now;
  _state = state;
  Show(state == State::Valid && now - _since <= TextDurationDelay ? State::Initializing : state);
  const bool isTouched = Engine::Touches::Of(GetWorld()).Count() > 0;
  _isReady |= !isTouched;
  _hasTapped |= _isReady && state >= State::MissingLighting && HasTapped(GetWorld());
  if (!_hasTapped || isTouched) return;
  _hasTapped = false;
  GameSceneManager::Instance().SelectPoint();
}

void ARScanning::Show(State state) {
  constexpr const char* TEXTS[] = {"IDS_AR_INITIALIZING", "IDS_AR_NO_SCAN", "IDS_AR_TOO_DARK",
                                   "IDS_AR_TAP_TO_SPAWN"};
  _statusText->SetText(Localize(TEXTS[int(state)]));
  _statusBanner->Colour = state == State::Valid ? FOUND : SEARCHES;
}

}  // namespace Zal
