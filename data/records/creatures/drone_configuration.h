// How the drone of the dart game flies: its settings, of which the player chooses one, its battery and
// bounds, and the first drones of the tutorial, which never run out of darts or battery.
#pragma once
#include "data/records/record.h"

namespace Zal {

// Up to one distance from the creature the battery is full; from there it falls evenly until the drone can no
// longer be launched.
struct GeolocBattery : Record {
  float MaxDistanceForFullAmount = 0;  // in metres
  float MaxDistanceToEnter = 0;
  int32_t MinimumPercentAmount = 0;  // left at the largest distance

  void Describe(Fields& fields) override;
};

struct DroneConfiguration : Record {
  Ptr<GeolocBattery> BatteryData;
  // Beyond it, and with the creature out of view, the drone is dragged back. In units of the drone's scene.
  int32_t OuterBoundaryRadius = 0;
  int32_t BackToDinoDraggingSpeed = 0;

  void Describe(Fields& fields) override;
};

struct DroneConfigSetting : Record {
  std::string DroneSettingLocId = "ID_DRONE_SETTING_NORMAL";
  float MaxSpeed = 300;
  float MaxSpeedUnit = 1000;  // the drag that it takes to reach the highest speed
  float Acceleration = 2000;
  float Deceleration = 2000;
  float DragDistance = 2;  // a touch that moves less is no drag
  Vector2 MovementRadius{460, 480};
  Vector3 FloatingSpeed{0.75f, 0.95f, 1.75f};  // turbulence
  Vector3 FloatingAmplitude{0.015f, 0.015f, 0.015f};
  float FocusFov = 23.5f;       // the field of view when the camera has zoomed in on the creature
  float FocusDistance = 36.9f;  // at which it starts to
  float CameraSwingXMass = 2000;
  float CameraSwingXDrag = 10;
  float CameraSwingXAngularDrag = 10;
  float CameraSwingZMass = 2000;
  float CameraSwingZDrag = 10;
  float CameraSwingZAngularDrag = 10;
  float DartSpeed = 500;
  float AimDotScale = 1;

  void Describe(Fields& fields) override;
};

struct UnlimitedDroneConfig : Record {
  int32_t DnaCap = 0;
  std::vector<DataLink<RarityStaticData>> AllowedRarity;

  void Describe(Fields& fields) override;
};

struct DroneConfigMode : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_DRONE_CONFIG";

  int32_t SettingIndex = 0;                                    // for players who haven't chosen one
  std::vector<UnlimitedDroneConfig> UnlimitedDroneConfigList;  // one for each drone of the tutorial, in order

  void Describe(Fields& fields) override;
};
using DroneConfigModeWrapper = AuthoredObjectWrapper<DroneConfigMode>;

struct DroneConfigurationManager : Record {
  static constexpr std::string_view CONFIG_KEY = "DRONE_CFG";
  static constexpr int32_t DEFAULT_DNA_CAP = 50;

  Ptr<DroneConfiguration> DefaultDroneConfiguration;
  Ptr<DroneConfiguration> VipDroneConfiguration;
  // The preference that keeps the player's choice. Another key makes everybody start anew.
  std::string DroneSettingSaveKey = "DRONE_SETTING_INDEX_TEST";
  std::vector<DroneConfigSetting> DroneSettings;

  // The rules of the player's tutorial, or none.
  Ptr<DroneConfigMode> GetDroneConfig() const;

  int32_t GetDefaultSettingIndex() const;
  // Stored with the first call, so that a later default doesn't change the player's controls.
  int32_t GetCurrentSettingIndex() const;
  void SaveSettingIndex(int32_t index) const;
  // None when there are no settings.
  const DroneConfigSetting* GetCurrentSetting() const;
  // These choose the one after or before, around the ends.
  const DroneConfigSetting* NextSetting() const { return ChooseSetting(1); }
  const DroneConfigSetting* PreviousSetting() const { return ChooseSetting(-1); }

  int32_t GetUnlimitedDroneCount() const;
  bool IsInUnlimitedDrone() const;
  int32_t GetUnlimitedDroneDnaCap() const;
  bool IsCreatureAllowedForUnlimitedDrone(const Ptr<RarityStaticData>& creatureRarity) const;

  // Whether the last finished drone was one of the tutorial's. One answer for the whole game.
  static void SetIsLastDroneUnlimited(bool isUnlimited) { _isLastDroneUnlimited = isUnlimited; }
  static bool GetIsLastDroneUnlimited() { return _isLastDroneUnlimited; }

  void Describe(Fields& fields) override;

 private:
  const DroneConfigSetting* ChooseSetting(int32_t step) const;
  // The rules of the drone that the player flies next, or none.
  const UnlimitedDroneConfig* GetUnlimitedDrone(const Ptr<DroneConfigMode>& mode) const;

  static inline bool _isLastDroneUnlimited = false;
};
using DroneConfigurationManagerWrapper = AuthoredObjectWrapper<DroneConfigurationManager>;

}  // namespace Zal
