/*
 * Lends a fixed pool of sources to sounds. A start first checks the limits, then takes a free
 * handle or evicts one of the same group, and plays on it. The caller gets a number made of the
 * handle's index and a counter; the static methods find the handle by it, and a number from an
 * earlier use finds nothing. A routine updates the handles in use every frame, and callbacks that
 * run there may release them.
 */
#include "content/audio/audio_manager.h"

#include <algorithm>

#include "content/audio/global_sound_handler.h"
#include "core/logging/log_wrapper.h"
#include "core/prefs/local_data_manager.h"
#include "engine/scene/world.h"
#include "events/settings_events.h"

namespace Zal {

using Engine::AudioSource;
using Engine::Ptr;

namespace {

constexpr float MUTING_TIME = 1;

}  // namespace

// --- The sources

void AudioManager::OnInitialize() {
  _isSoundSettingOn = LocalDataManager::Instance().LoadBoolEntry(SOUND_IS_ON, true);
  Engine::World& world = Engine::World::Current();
  Engine::SceneObject& root = world.AddObject("_AudioManager");
  world.Scenes.KeepAcrossScenes(root);
  for (uint16_t i = 0; i < POOL_SIZE; i++) {
    AudioSource& source = root.AddChild("AudioManagerSource" + std::to_string(i)).Add<AudioSource>();
    // The index must equal the place in _handles, because Find reads it back from the number. The
    // vector doesn't grow after this loop, so pointers to handles stay valid, also those that wait
    // in a fade's callback.
    _handles.push_back({.Player = AudioEventPlayer(source), .Index = i});
  }
  _updating = world.Routines.Start(UpdateForEver());
}

Engine::Routine AudioManager::UpdateForEver() {
  for (;;) {
    co_await Engine::NextFrame();
    for (AudioEventHandle& handle : _handles) {
      // Asked only when the loop gets here, as the callback of an earlier handle may have released
      // this one.
      if (handle.IsInUse) Update(handle);
    }
  }
}

// A callback that fails costs neither the other sounds nor the next frame.
void AudioManager::Update(AudioEventHandle& handle) try {
  handle.Player.Update();
  // The end of a fade may have released the handle within the line above.
  if (!handle.IsInUse || handle.Player.Source().IsPlaying()) return;
  // It may release the handle.
  if (const Callback done = handle.OnDonePlaying) done();
} catch (...) {
  LogWrapper::LogException();
}

// The handle comes back already marked as in use but still without an event. The caller must play
// on it at once, because the limits and the eviction read the event of each handle in use.
AudioManager::AudioEventHandle* AudioManager::FindFree() {
  const auto free = std::ranges::find(_handles, false, &AudioEventHandle::IsInUse);
  if (free == _handles.end()) return nullptr;
  // Without 0, which would give the first source the number that means no sound.
  if (++_handleCount == 0) _handleCount = 1;
  // A new counter for each use makes old numbers fail. Counter 3 on index 2 gives 3 * 65536 + 2 =
  // 196610.
  free->Counter = _handleCount;
  free->IsInUse = true;
  return &*free;
}

// Evicts only within the sound's own group, where sounds without a group count as one. Of equal
// priorities the first handle goes: with 2, 1, 1 playing, a new sound of priority 1 takes the
// second handle, and one of priority 0 gets none.
AudioManager::AudioEventHandle* AudioManager::GetOrEvictHandle(const AudioEvent& sound) {
  if (AudioEventHandle* free = FindFree()) return free;
  AudioEventHandle* least = nullptr;
  for (AudioEventHandle& handle : _handles) {
    const AudioEvent& playing = *handle.Player.Event();
    if (playing.Group != sound.Group) continue;
    if (!least || playing.Priority < least->Player.Event()->Priority) least = &handle;
  }
  if (!least || sound.Priority < least->Player.Event()->Priority) return nullptr;
  ReleaseHandle(*least);
  return FindFree();
}

// A fade that still runs is dropped here too, and its callback isn't called.
void AudioManager::ReleaseHandle(AudioEventHandle& handle) {
  handle.Player.Reset();
  handle.OnDonePlaying = nullptr;
  handle.IsInUse = false;
}

// --- Starting sounds

bool AudioManager::CheckPlayLimit(const AudioEvent& sound) const {
  // Sameness is that of the event object, not of its clip. Stopped sounds count as long as they
  // hold a handle. The check comes before any eviction, so a full group refuses even a more
  // important sound.
  const auto count = [this](auto matches) {
    return std::ranges::count_if(_handles, [&matches](const AudioEventHandle& handle) {
      return handle.IsInUse && matches(*handle.Player.Event());
    });
  };
  const auto isSame = [&sound](const AudioEvent& other) { return &other == &sound; };
  const auto isOfGroup = [&sound](const AudioEvent& other) { return other.Group == sound.Group; };
  const auto isBelow = [&count](int32_t limit, auto matches) { return limit < 1 || count(matches) < limit; };
  return isBelow(sound.MaxSimultaneousSounds, isSame) &&
         (!sound.Group || isBelow(sound.Group->MaxSimultaneousSounds, isOfGroup));
}

AudioManager::AudioEventHandle* AudioManager::Start(const Ptr<AudioEvent>& sound, float startPoint) {
  if (!sound || !CheckPlayLimit(*sound)) return nullptr;
  AudioEventHandle* handle = GetOrEvictHandle(*sound);
  if (handle) handle->Player.Play(sound, startPoint);
  return handle;
}

int32_t AudioManager::PlayAudioEventOneOff(const Ptr<AudioEvent>& sound, Callback onDonePlaying) {
  AudioEventHandle* handle = _isSoundSettingOn ? Start(sound, 0) : nullptr;
  if (!handle) return 0;
  const int32_t id = handle->UniqueId();
  // Holds the number and not the handle: should the source belong to another sound by then, Find
  // returns nothing and that sound keeps it.
  handle->OnDonePlaying = [id, callback = std::move(onDonePlaying)] {
    // Released first, so that a callback that fails doesn't cost the source.
    if (AudioEventHandle* ended = Find(id)) ReleaseHandle(*ended);
    if (callback) callback();
  };
  return id;
}

int32_t AudioManager::PlayAudioEvent(const Ptr<AudioEvent>& sound, Kind kind, Callback onDonePlaying,
                                     float startPoint) {
  AudioEventHandle* handle = kind == Kind::Music || _isSoundSettingOn ? Start(sound, startPoint) : nullptr;
  if (!handle) return 0;
  handle->OnDonePlaying = std::move(onDonePlaying);
  return handle->UniqueId();
}

int32_t AudioManager::CrossFade(const Ptr<AudioEvent>& sound, int32_t fadeOutId, float duration, Kind kind) {
  if (!sound) return LogWrapper::LogWarning("AudioManager.CrossFade called with null event."), 0;
  const AudioEventHandle* old = Find(fadeOutId);
  if (old && old->Player.Event() == sound) {
    LogWrapper::LogWarning("Trying to crossfade the same instance of AudioEvent with itself. ");
    return 0;
  }
  // Started while the old sound still holds its handle, so both count towards the limits. If this
  // fails, the old sound fades out all the same and the result is 0.
  const int32_t id = PlayAudioEvent(sound, kind);
  if (id == 0) {
    LogWrapper::LogWarning("AudioManager.CrossFade could not reserve audio source.");
  } else {
    Play(id, duration);
  }
  // The new sound may have taken the old one's source.
  old = Find(fadeOutId);
  // A source that is silent already has nothing to fade and is released at once.
  if (old && old->Player.Source().IsPlaying() && duration > 0) {
    Stop(fadeOutId, duration, [](int32_t faded) { Release(faded); });
  } else if (old) {
    Release(fadeOutId);
  }
  return id;
}

void AudioManager::Play(int32_t uniqueId, float fadeInTime) {
  AudioEventHandle* handle = Find(uniqueId, "AudioManager.Play could not find specified id.");
  if (!handle) return;
  if (fadeInTime > 0) {
    handle->Player.FadeIn(fadeInTime);
  } else {
    handle->Player.Source().Play();
  }
}

// --- By number

AudioManager::AudioEventHandle* AudioManager::Find(int32_t uniqueId) {
  // Undoes UniqueId: the low 16 bits are the index, so 196610 leads to handle 2. The whole number
  // is then compared, which fails if the counter has moved on.
  const uint32_t index = static_cast<uint32_t>(uniqueId) & 0xFFFF;
  if (!IsValid() || uniqueId == 0 || index >= POOL_SIZE) return nullptr;
  AudioEventHandle& handle = Instance()._handles[index];
  return handle.IsInUse && handle.UniqueId() == uniqueId ? &handle : nullptr;
}

AudioManager::AudioEventHandle* AudioManager::Find(int32_t uniqueId, const std::string& complaint) {
  AudioEventHandle* handle = Find(uniqueId);
  if (!handle && IsValid()) LogWrapper::LogWarning(complaint);
  return handle;
}

bool AudioManager::IsIdValid(int32_t uniqueId) { return Find(uniqueId) != nullptr; }

void AudioManager::Stop(int32_t uniqueId, float fadeOutTime, AudioIdCallback callback) {
  AudioEventHandle* handle =
      Find(uniqueId, "AudioManager.Stop could not find specified id = ." + std::to_string(uniqueId));
  if (!handle) return;
  // Only stops the source. A tracked sound keeps its handle; a one-off is released by its
  // OnDonePlaying at the next update. The handle pointer can't reach a later sound, since
  // releasing the handle or playing on it drops the fade together with this callback.
  const auto stop = [handle, uniqueId, callback = std::move(callback)] {
    handle->Player.Source().Stop();
    if (callback) callback(uniqueId);
  };
  if (fadeOutTime > 0) {
    handle->Player.FadeOut(fadeOutTime, stop);
  } else {
    stop();
  }
}

void AudioManager::Release(int32_t uniqueId) {
  // Also logs the warning when the number is unknown.
  Stop(uniqueId);
  if (AudioEventHandle* handle = Find(uniqueId)) ReleaseHandle(*handle);
}

void AudioManager::AdjustAudioPitch(int32_t uniqueId, float newPitch) {
  if (AudioEventHandle* handle = Find(uniqueId)) {
    handle->Player.Source().Pitch = newPitch;
  } else if (IsValid()) {
    LogWrapper::Log("AudioManager.AdjustAudioPitch could not find specified id: " + std::to_string(uniqueId));
  }
}

void AudioManager::MuteAudio(int32_t uniqueId, Fading fading) {
  AudioEventHandle* handle = Find(uniqueId, "AudioManager.MuteAudio could not find specified id.");
  if (!handle) return;
  AudioSource& source = handle->Player.Source();
  if (fading == Fading::AtOnce) return source.Stop();
  handle->Player.FadeOut(MUTING_TIME, [&source] { source.Stop(); });
}

void AudioManager::UnmuteAudio(int32_t uniqueId) {
  AudioEventHandle* handle = Find(uniqueId, "AudioManager.MuteAudio could not find specified id.");
  if (!handle) return;
  // Play must come first: it drops a muting fade that still runs, and would drop the new one as
  // well.
  handle->Player.Play(handle->Player.Event(), 0);
  handle->Player.FadeIn(MUTING_TIME);
}

// --- The rest

void AudioManager::SetSoundSettingOn(bool isOn) {
  if (_isSoundSettingOn == isOn) return;
  // Set and saved before the event, so that listeners read the new value.
  _isSoundSettingOn = isOn;
  LocalDataManager::Instance().SaveSingleEntry(SOUND_IS_ON, isOn);
  EventDelegate::FireSoundSettingChanged();
}

void AudioManager::PlayGenericUiTapSound() {
  PlayAudioEventOneOff(GlobalSoundHandler::Instance().OnClickAudioEvent);
}
void AudioManager::PlayUnavailableChoiceSound() {
  PlayAudioEventOneOff(GlobalSoundHandler::Instance().UnavailableChoiceAudioEvent);
}
void AudioManager::PlayPointIncreaseSound() {
  PlayAudioEventOneOff(GlobalSoundHandler::Instance().PointIncreaseAudioEvent);
}

std::string AudioManager::ListActiveSources() const {
  std::string list;
  int used = 0;
  for (const AudioEventHandle& handle : _handles) {
    if (!handle.IsInUse) continue;
    used++;
    list +=
        (handle.Player.Source().IsPlaying() ? "[Playing]" : "[Stopped]") + handle.Player.Event()->ToString();
  }
  return Orvex::Format("Sources in use: {0} of {1}\n", used, POOL_SIZE) + list;
}

}  // namespace Zal
