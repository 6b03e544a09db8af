// Lets those play who may not or don't want to tell where they are: the map opens at a fixed place of their
// continent, which the server remembers. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"
#include "data/records/settings/gps_less_data.h"
#include "engine/interface/text.h"
#include "map/geo/orv_lat_lng.h"

namespace Zal {

class GpsLessManager : public ComponentSingleton<GpsLessManager> {
 public:
  static bool IsGpsLessModeActive();
  static bool AreGpsPermissionsGranted();

  // Where the map opens; none without any such place.
  Engine::Ptr<GpsLessLocationData> GetLocationData();
  // The same, a little beside it, near supply drops: where, the device remembers. Nothing without a place.
  std::optional<OrvLatLng> GetStart();
  // Explains the mode to those who enter it.
  void OnMapCreated();

  // Forces the mode on, or no longer does.
  void SetGpsLessModeOverride(bool active);
  // The same, at a place of the player's choice, which the server keeps.
  void GoTo(const std::string& locationGuid);
  // The player gets another place the next time.
  bool ForceNewLocation = false;
  // Until the scents have seen it.
  bool PheromoneSpawnPositionChanged = false;

  // --- What those see who tap something far away, whom walking doesn't help
  void OnFocusBannerClicked();
  void ShowGpsIncentivePopup(bool fromOutOfRange);
  void OnShowGpsIncentivePopup() { ShowGpsIncentivePopup(false); }
  // Each may be none. Only one is shown.
  struct FarBanners {
    Engine::Ref<Engine::SceneObject> Usual, GpsLessUnderAge, GpsLess;
  };
  static void SetFarBannerActive(bool active, const FarBanners& banners);
  // Changes them in this mode only. Children can't switch GPS on.
  static void SetFarBannerTextAndButton(const Engine::Ref<Engine::Text>& text,
                                        const Engine::Ref<Engine::SceneObject>& gpsLessButton);

 private:
  Engine::Ptr<GpsLessLocationData> PickByContinent();
  OrvLatLng ChooseStart(const GpsLessLocationData& location);
  Engine::Routine TellOfMode();
  static void RememberAsKnown(bool isKnown);
  void SaveLocation(const std::string& guid);

  Engine::RoutineHandle _telling;
  bool _isSaving = false;
  bool _gpsLessModeOverride = false;
};

}  // namespace Zal
