#include "ui/widgets/controls/toggle_state.h"

#include "analytics/hub/analytics_utilities.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/drone_configuration.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"

namespace Zal {

// --- On, off and not now

void ToggleState::Describe(Engine::Fields& fields) {
  ToggleVisual::Describe(fields);
  fields("_toggleDisableColor", _toggleDisableColor);
}

void ToggleState::SetState(bool isOn) {
  if (isOn == IsOn()) return;
  SetInteractable(true);
  ToggleVisual::SetState(isOn);
}

void ToggleState::SetInteractable(bool isInteractable) {
  if (isInteractable == _isInteractable) return;
  _isInteractable = isInteractable;
  if (isInteractable) {
    if (_greyed) _greyed->Colour = _defaultInteractableColor;
    return;
  }
  const Engine::Ref<Engine::SceneObject>& shown = IsOn() ? _on : _off;
  _greyed = shown ? shown->Get<Engine::Graphic>() : FindSibling<Engine::Graphic>();
  if (!_greyed) return;
  _defaultInteractableColor = _greyed->Colour;
  _greyed->Colour = _toggleDisableColor;
}

// --- Labels

void ToggleButtonTextUpdater::Describe(Engine::Fields& fields) {
  fields("_buttonText", _buttonText);
  fields("_inactiveText", InactiveText);
  fields("_activeText", ActiveText);
}

void ToggleButtonTextUpdater::OnEnabled() {
  Subscribe(_listeners);
  Toggle(CheckIfActiveOnEnable());
}

void ToggleButtonTextUpdater::Toggle(bool isActive) {
  _buttonText->SetText(Localize(isActive ? ActiveText : InactiveText));
}

// --- The drone

void DroneSettingToggle::Describe(Engine::Fields& fields) {
  fields("_button", _button, Engine::OnSameObject{});
  fields("SettingText", _settingText);
}

// Its text looks like that of other buttons.
void DroneSettingToggle::ArrangeTemplate() {
  _settingText->Alignment = Engine::TextAlignment::Centre;
  _settingText->FontSize = 40;
  _settingText->IsBold = true;
  _settingText->Rect().Stretch();
}

namespace {

void Show(Engine::Text& text, const DroneConfigSetting* setting) {
  if (setting) text.SetText(Localize("IDS_SETTINGS_DRONE") + ": " + Localize(setting->DroneSettingLocId));
}

}  // namespace

void DroneSettingToggle::OnEnabled() {
  _listeners.Add(_button->Clicked, this, &DroneSettingToggle::OnChangeSetting);
  Show(*_settingText, DataManager::Instance().Data.DroneConfigurationManager->GetCurrentSetting());
}

void DroneSettingToggle::OnChangeSetting() {
  const DroneConfigSetting* const chosen =
      DataManager::Instance().Data.DroneConfigurationManager->NextSetting();
  if (!chosen) return;
  Show(*_settingText, chosen);
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::DroneSetting, chosen->DroneSettingLocId);
}

}  // namespace Zal
