#include "features/settings/popup_settings.h"

#include "base/values/text.h"
#include "core/device/vibration_manager.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "events/settings_events.h"
#include "features/help/popup_help.h"
#include "features/settings/power_saving_manager.h"
#include "fx/effects/blood_manager.h"
#include "map/world/gps/gps_less_manager.h"
#include "net/runtime/build_information.h"
#include "platform/accounts/popup_account.h"
#include "platform/consent/legislation_util.h"
#include "session/framework/orvex_net_wrapper.h"
#include "store/subscription/popup_vip_subscription.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace {

void OfferMembership() {
  const PurchaseOrigin here{TrackingContextType::Misc, TrackingSubContextType::Settings};
  PopupVipSubscription::Open({.Context = TrackingContextType::PlayerProfile,
                              .WhenDeclined = here,
                              .WhenTaken = here,
                              .WhenMember = {{GameContext::Settings, GameSubcontext::Settings}}});
}

}  // namespace

bool TogglePowerSaver::Load() const { return PowerSavingManager::Instance().PowerSaveEnabled(); }

void TogglePowerSaver::Save(bool isOn) {
  if (!isOn) return PowerSavingManager::Instance().SetPowerSaveEnabled(false);
  const Engine::Ref<TogglePowerSaver> self(*this);
  const auto answer = [self](bool isWanted) {
    if (isWanted) PowerSavingManager::Instance().SetPowerSaveEnabled(true);
    if (self) self->Refresh();
  };
  PopupConfirmation::Ask({.Title = "loc:IDS_POWER_SAVING_TITLE",
                          .Message = "loc:IDS_POWER_SAVING_DESC",
                          .Confirm = Always([answer] { answer(true); }),
                          .Deny = Always([answer] { answer(false); })});
}

bool ToggleBlood::Load() const {
  return BloodManager::IsValid() && BloodManager::Instance().LocalSettingsBloodActive();
}
void ToggleBlood::Save(bool isOn) {
  BloodManager::Instance().SetLocalSettingsBloodActive(isOn);
  EventDelegate::OnToggleBlood();
}

bool ToggleVibration::Load() const {
  return VibrationManager::IsValid() && VibrationManager::Instance().LocalSettingsVibrationActive();
}
void ToggleVibration::Save(bool isOn) { VibrationManager::Instance().SetLocalSettingsVibrationActive(isOn); }

bool ToggleOwnLocation::Load() const { return !GpsLessManager::IsGpsLessModeActive(); }

// He sees at once what has become of the map.
void ToggleOwnLocation::Save(bool isOn) {
  GpsLessManager::Instance().SetGpsLessModeOverride(!isOn);
  EventDelegate::FireTrackGpsSwitch(GpsLessManager::IsGpsLessModeActive());
  PopupManager::Instance().Close(PopupSettings::POPUP_ID);
  EventDelegate::OnClosePlayerInfo();
  ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::MAP_INDEX, "");
}

bool ToggleTeenChat::Load() const { return LegislationUtil::AgeGate::TeenChatState() > 0; }
void ToggleTeenChat::Save(bool isOn) { LegislationUtil::AgeGate::SetTeenChatState(isOn ? 1 : -1); }

void PopupSettings::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_sound", _sound);
  fields("_music", _music);
  fields("_metricSystem", _metricSystem);
  fields("_blood", _blood);
  fields("_vibration", _vibration);
  fields("_powerSaving", _powerSaving);
  fields("_ownLocation", _ownLocation);
  fields("_teenChat", _teenChat);
  fields("_droneSetting", _droneSetting);
  fields("_helpshiftPrivacySetting", _helpshiftPrivacySetting);
  fields("_advertisingPrivacySetting", _advertisingPrivacySetting);
  fields("_accountButton", _accountButton);
  fields("_membershipButton", _membershipButton);
  fields("_achievementsButton", _achievementsButton);
  fields("_supportMenuButton", _supportMenuButton);
  fields("_version", _version);
  fields("_closeButton", _closeButton);
}

void PopupSettings::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_SETTINGS"));
  const auto label = [](const Engine::Component& toggle, const char* key) {
    SetLabel(toggle, Localize(key));
  };
  label(*_sound, "IDS_SETTINGS_SOUND");
  label(*_music, "IDS_SETTINGS_MUSIC");
  label(*_metricSystem, "IDS_SETTINGS_METRIC");
  label(*_blood, "IDS_SETTINGS_BLOOD");
  label(*_vibration, "IDS_SETTINGS_VIBRATION");
  label(*_powerSaving, "IDS_SETTINGS_POWER_SAVING");
  label(*_ownLocation, "IDS_SETTINGS_LOCATION");
  label(*_teenChat, "IDS_SETTINGS_CHAT");
  label(*_helpshiftPrivacySetting, "IDS_SETTINGS_SUPPORT_PRIVACY");
  label(*_advertisingPrivacySetting, "IDS_SETTINGS_ADVERTISING");
  CloseOnClick(_closeButton);
  AddWays();
  const bool isChild = RunningGame::Current().IsChild();
  const bool isOnline = OrvexNetWrapper::IsUsable();
  _blood->Owner().SetActive(BloodManager::IsValid() && BloodManager::Instance().OnlineSettingsBloodActive());
  _vibration->Owner().SetActive(VibrationManager::IsValid());
  _ownLocation->Owner().SetActive(GpsLessManager::IsValid() && GpsLessManager::AreGpsPermissionsGranted() &&
                                  !isChild);
  _teenChat->Owner().SetActive(LegislationUtil::AgeGate::CanUserSee(PermissionName::Chat) ==
                               PermissionValue::Conditional);
  const bool hasChoices = !isChild && PrivacySettings::IsValid();
  _helpshiftPrivacySetting->Owner().SetActive(hasChoices);
  // Whoever forbids that his data are sold has nothing to choose here.
  const auto showAdvertising = [this, hasChoices] {
    using enum PermissionName;
    const bool isOpen =
        LegislationUtil::AgeGate::CanUserSee(BehavioralMarketingAdvertising) == PermissionValue::Permitted;
    _advertisingPrivacySetting->Owner().SetActive(hasChoices && isOpen);
  };
  showAdvertising();
  _listeners.Add(EventDelegate::PrivacySettingUpdated, showAdvertising);
  _version->SetText(
      isOnline
          ? Localize("IDS_VERSION", {OrvexNetWrapper::GetService<OrvexNet::BuildInformation>()->GameVersion})
          : "");
}

void PopupSettings::AddWays() {
  const auto add = [this](const Ref<Button>& button, const char* text, const auto& action) {
    SetLabel(*button, Localize(text));
    _listeners.Add(button->Clicked, action);
  };
  add(_accountButton, "IDS_ACCOUNT", [] { PopupManager::Instance().Show(PopupAccount::POPUP_ID); });
  add(_supportMenuButton, "IDS_HELP_MENU", [] { PopupManager::Instance().Show(PopupHelp::POPUP_ID); });
  add(_membershipButton, "IDS_SETTINGS_MEMBERSHIP", &OfferMembership);
  add(_achievementsButton, "IDS_ACHIEVEMENTS", [this] {
    ClosePopup();
    EventDelegate::FireOpenPlayerProfile(PlayerInfoTab::Achievements);
  });
}

}  // namespace Zal
