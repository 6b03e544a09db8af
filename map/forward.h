#pragma once
#include <cstdint>

namespace Zal {

class DinoPointController;
class DroneEndEventParameters;
class DroneStartEventParameters;
class ExpeditionDroneRecord;
class MapObjectLocation;
class PheromoneSave;
class PvEMapObjectController;
class SanctuaryDinoObject;
class SanctuaryDinoPointController;
class SanctuaryObject;
enum class BattleProgressSound : int32_t;      // BattleProgressPanel::Audio
enum class CreatureTrackerTab : int32_t;       // CreatureTrackerEdToggleController::Tab
enum class DroneScore : int32_t;               // DroneGameController::DroneScore
enum class LocationPermissionState : int32_t;  // LocationPermissionManager::PermissionState
enum class MapObjectType : int32_t;            // PlayableLocationManager::MapObjectType
enum class PvEFocusPopupSound : int32_t;       // PvEFocusPopupSoundManager::Sound

}  // namespace Zal
