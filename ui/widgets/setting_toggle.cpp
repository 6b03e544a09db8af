#include "ui/widgets/setting_toggle.h"

#include "core/prefs/local_data_manager.h"
#include "events/settings_events.h"

namespace Zal {

void SettingToggle::Describe(Engine::Fields& fields) { fields("_toggle", _toggle, Engine::OnSameObject{}); }

void SettingToggle::OnEnabled() {
  Refresh();
  _listeners.Add(_toggle->Changed, [this](bool isOn) { Save(isOn); });
}

bool ToggleMetricSystem::Load() const {
  return LocalDataManager::Instance().LoadBoolEntry(METRIC_SYSTEM_ON, true);
}

void ToggleMetricSystem::Save(bool isOn) {
  LocalDataManager::Instance().SaveSingleEntry(METRIC_SYSTEM_ON, isOn);
  EventDelegate::OnToggleMetricSystem();
}

}  // namespace Zal
