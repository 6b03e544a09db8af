#pragma once
#include <cstdint>

namespace Zal {

class DinoPointController;
class DroneEndEventParameters;
class DroneStartEventParameters;
class ExpeditionDroneRecord;
class MapObjectLocation;
struct MapObjectOpenEventParameters;
struct OrvLatLng;
class PheromoneSave;
class PvEMapObjectController;
class SanctuaryDinoObject;
class SanctuaryDinoPointController;
class SanctuaryObject;
enum class BattleProgressSound : int32_t;
enum class CreatureTrackerTab : int32_t;
enum class DroneScore : int32_t;
enum class LocationPermissionState : int32_t;
enum class MapObjectType : int32_t;
enum class PvEFocusPopupSound : int32_t;

}  // namespace Zal
