#include "data/records/creatures/drone_configuration.h"

#include <algorithm>

#include "core/prefs/local_data_manager.h"
#include "data/framework/running_game.h"

namespace Zal {

void GeolocBattery::Describe(Fields& fields) {
  fields("mxFul", MaxDistanceForFullAmount);
  fields("mxdrn", MaxDistanceToEnter);
  fields("mnpr", MinimumPercentAmount);
}

void DroneConfiguration::Describe(Fields& fields) {
  fields("btd", BatteryData);
  fields("obr", OuterBoundaryRadius);
  fields("btdds", BackToDinoDraggingSpeed);
}

void DroneConfigSetting::Describe(Fields& fields) {
  fields("dcn", DroneSettingLocId);
  fields("dcv1", MaxSpeed);
  fields("dcv2", MaxSpeedUnit);
  fields("dcv3", Acceleration);
  fields("dcv4", Deceleration);
  fields("dcv5", DragDistance);
  fields("dcv6", MovementRadius);
  fields("dcv7", FloatingSpeed);
  fields("dcv8", FloatingAmplitude);
  fields("dcv9", FocusFov);
  fields("dcv10", FocusDistance);
  fields("dcv11", CameraSwingXMass);
  fields("dcv14", CameraSwingXDrag);
  fields("dcv15", CameraSwingXAngularDrag);
  fields("dcv12", CameraSwingZMass);
  fields("dcv16", CameraSwingZDrag);
  fields("dcv17", CameraSwingZAngularDrag);
  fields("dcv13", DartSpeed);
  fields("dcv18", AimDotScale);
}

void UnlimitedDroneConfig::Describe(Fields& fields) {
  fields("udc", DnaCap);
  fields("udr", AllowedRarity);
}

void DroneConfigMode::Describe(Fields& fields) {
  fields("drfi", SettingIndex);
  fields("drup", UnlimitedDroneConfigList);
}

void DroneConfigurationManager::Describe(Fields& fields) {
  fields("ddc", DefaultDroneConfiguration);
  fields("ddv", VipDroneConfiguration);
  fields("drsk", DroneSettingSaveKey);
  fields("drs", DroneSettings);
}

Ptr<DroneConfigMode> DroneConfigurationManager::GetDroneConfig() const {
  return DataLink<DroneConfigMode>(RunningGame::Current().DroneModeGuid()).GetNoWarning();
}

// Settings

int32_t DroneConfigurationManager::GetDefaultSettingIndex() const {
  const Ptr<DroneConfigMode> mode = GetDroneConfig();
  return mode ? mode->SettingIndex : 0;
}

int32_t DroneConfigurationManager::GetCurrentSettingIndex() const {
  const int32_t index =
      LocalDataManager::Instance().LoadIntEntry(DroneSettingSaveKey, GetDefaultSettingIndex());
  SaveSettingIndex(index);
  return index;
}

void DroneConfigurationManager::SaveSettingIndex(int32_t index) const {
  LocalDataManager::Instance().SaveSingleEntry(DroneSettingSaveKey, index);
}

const DroneConfigSetting* DroneConfigurationManager::GetCurrentSetting() const { return ChooseSetting(0); }

const DroneConfigSetting* DroneConfigurationManager::ChooseSetting(int32_t step) const {
  if (DroneSettings.empty()) return nullptr;
  // A stored choice may be older than a shorter list.
  const auto last = static_cast<int32_t>(DroneSettings.size()) - 1;
  const int32_t current = std::clamp(GetCurrentSettingIndex(), 0, last);
  int32_t index = current + step;
  if (index > last) index = 0;
  if (index < 0) index = last;
  if (step != 0) SaveSettingIndex(index);
  return &DroneSettings[static_cast<size_t>(index)];
}

// The tutorial's drones

int32_t DroneConfigurationManager::GetUnlimitedDroneCount() const {
  const Ptr<DroneConfigMode> mode = GetDroneConfig();
  return mode ? static_cast<int32_t>(mode->UnlimitedDroneConfigList.size()) : 0;
}

bool DroneConfigurationManager::IsInUnlimitedDrone() const {
  const RunningGame& game = RunningGame::Current();
  return !game.IsTutorialComplete() && game.FinishedDroneGames() < GetUnlimitedDroneCount();
}

const UnlimitedDroneConfig* DroneConfigurationManager::GetUnlimitedDrone(
    const Ptr<DroneConfigMode>& mode) const {
  const auto finished = static_cast<size_t>(RunningGame::Current().FinishedDroneGames());
  if (!mode || finished >= mode->UnlimitedDroneConfigList.size()) return nullptr;
  return &mode->UnlimitedDroneConfigList[finished];
}

int32_t DroneConfigurationManager::GetUnlimitedDroneDnaCap() const {
  const Ptr<DroneConfigMode> mode = GetDroneConfig();
  const auto* const drone = GetUnlimitedDrone(mode);
  return drone ? drone->DnaCap : DEFAULT_DNA_CAP;
}

bool DroneConfigurationManager::IsCreatureAllowedForUnlimitedDrone(
    const Ptr<RarityStaticData>& creatureRarity) const {
  const Ptr<DroneConfigMode> mode = GetDroneConfig();
  const auto* const drone = GetUnlimitedDrone(mode);
  return !drone || std::ranges::any_of(drone->AllowedRarity, [&creatureRarity](const auto& link) {
    const Ptr<RarityStaticData> rarity = link.GetNoWarning();
    return rarity && rarity == creatureRarity;
  });
}

}  // namespace Zal
