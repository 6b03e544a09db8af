#include "ui/widgets/setting_toggle.h"

#include "content/audio/global_music_player.h"
#include "core/prefs/local_data_manager.h"
#include "events/settings_events.h"

namespace Zal {

void SettingToggle::Describe(Engine::Fields& fields) { fields("_toggle", _toggle, Engine::OnSameObject{}); }

void SettingToggle::OnEnabled() {
  Refresh();
  // A switch that goes on sounds like every other one. Without sounds, nothing is heard.
  _listeners.Add(_toggle->Changed, [this](bool isOn) {
    Save(isOn);
    if (!isOn) AudioManager::Instance().PlayGenericUiTapSound();
  });
}

bool ToggleMetricSystem::Load() const {
  return LocalDataManager::Instance().LoadBoolEntry(METRIC_SYSTEM_ON, true);
}

void ToggleMetricSystem::Save(bool isOn) {
  LocalDataManager::Instance().SaveSingleEntry(METRIC_SYSTEM_ON, isOn);
  EventDelegate::OnToggleMetricSystem();
}

void ToggleSoundSetting::OnEnabled() {
  SettingToggle::OnEnabled();
  _listeners.Add(EventDelegate::SoundSettingChanged, [this] { Refresh(); });
}
bool ToggleSoundSetting::Load() const { return AudioManager::Instance().IsSoundSettingOn(); }
// The tap itself fell when there were no sounds yet.
void ToggleSoundSetting::Save(bool isOn) {
  AudioManager::Instance().SetSoundSettingOn(isOn);
  if (isOn) AudioManager::Instance().PlayGenericUiTapSound();
}

void ToggleMusicSetting::OnEnabled() {
  SettingToggle::OnEnabled();
  _listeners.Add(EventDelegate::MusicSettingChanged, [this] { Refresh(); });
}
bool ToggleMusicSetting::Load() const { return GlobalMusicPlayer::Instance().IsMusicSettingOn(); }
void ToggleMusicSetting::Save(bool isOn) { GlobalMusicPlayer::Instance().SetMusicSettingOn(isOn); }

}  // namespace Zal
