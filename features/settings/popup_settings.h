// What the player can set: sounds, music, units, how much power the game may take, and what is known of him. From here he
// also finds his account, his membership and help.
#pragma once
#include "platform/consent/privacy_settings.h"
#include "ui/popups/popup.h"
#include "ui/widgets/controls/toggle_state.h"
#include "ui/widgets/setting_toggle.h"

namespace Zal {

// Asks before it is switched on, since most things move less smoothly then.
class TogglePowerSaver : public SettingToggle {
 private:
  bool Load() const override;
  void Save(bool isOn) override;
};

// Whether battles show blood, where the game has any.
class ToggleBlood : public SettingToggle {
 private:
  bool Load() const override;
  void Save(bool isOn) override;
};

// Whether the device vibrates for what is near on the map.
class ToggleVibration : public SettingToggle {
 private:
  bool Load() const override;
  void Save(bool isOn) override;
};

// Whether the map follows him, or stays at a place of its own.
class ToggleOwnLocation : public SettingToggle {
 private:
  bool Load() const override;
  void Save(bool isOn) override;
};

// Whether a teen chats with his alliance. Others needn't decide that.
class ToggleTeenChat : public SettingToggle {
 private:
  bool Load() const override;
  void Save(bool isOn) override;
};

class PopupSettings : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupSettings";
  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;
  void AddWays();

  Ref<Text> _title;
  Ref<ToggleSoundSetting> _sound;
  Ref<ToggleMusicSetting> _music;
  Ref<ToggleMetricSystem> _metricSystem;
  Ref<ToggleBlood> _blood;
  Ref<ToggleVibration> _vibration;
  Ref<TogglePowerSaver> _powerSaving;
  Ref<ToggleOwnLocation> _ownLocation;
  Ref<ToggleTeenChat> _teenChat;
  Ref<DroneSettingToggle> _droneSetting;
  Ref<HelpshiftPrivacySettingButton> _helpshiftPrivacySetting;
  Ref<TapjoyPrivacySettingButton> _advertisingPrivacySetting;
  Ref<Button> _accountButton, _membershipButton, _achievementsButton, _supportMenuButton;
  Ref<Text> _version;
  Ref<Button> _closeButton;
};

}  // namespace Zal
