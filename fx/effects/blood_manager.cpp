#include "fx/effects/blood_manager.h"

#include "battle/model/ability_result.h"
#include "core/prefs/local_data_manager.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/settings/game_settings_configuration.h"
#include "engine/core/contains.h"
#include "events/start_up_events.h"

namespace Zal {

void BloodManager::OnCreated() {
  _listeners.Add(EventDelegate::DataInitializedEvent, this, &BloodManager::ReadSettings);
}

// What the server changes later counts from the next start on.
void BloodManager::ReadSettings() {
  _listeners.Clear();
  const auto settings = DataManager::Instance().Data.GameSettingsConfiguration.Get();
  _onlineSettingsBloodActive = !settings || settings->BloodActive;
}

bool BloodManager::IsBloodDisabledForUnit(std::string_view creatureId) {
  return Engine::Contains(BLOOD_EXCEPTION_CREATURES, creatureId);
}

bool BloodManager::ShouldShowBloodForCrit(const HitResult& hit) const {
  return IsBloodEnabled() && (DebugCritBloodCamOverride || hit.IsHeavy()) &&
         !IsBloodDisabledForUnit(hit.AffectedUnitBeforeAbility->CreatureId);
}

namespace {

// Grown-ups share the device's. What they want says nothing of a child, also in the same game.
std::string PreferenceKey() {
  const RunningGame& game = RunningGame::Current();
  const std::string key = BloodManager::BLOOD_ENABLED_STR;
  return game.IsChild() ? key + "." + std::to_string(game.AccountId()) : key;
}

}  // namespace

bool BloodManager::LocalSettingsBloodActive() const {
  return LocalDataManager::Instance().LoadBoolEntry(PreferenceKey(), !RunningGame::Current().IsChild());
}

void BloodManager::SetLocalSettingsBloodActive(bool isActive) {
  LocalDataManager::Instance().SaveSingleEntry(PreferenceKey(), isActive);
}

}  // namespace Zal
