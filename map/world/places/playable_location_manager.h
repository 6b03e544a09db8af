// Keeps the map around the player filled. It asks for the places around him now and then, has a cell for each large part
// of the map, and tells the cells what changes. There while there is a map. Main thread only.
#pragma once
#include <deque>

#include "core/singleton/component_singleton.h"
#include "map/world/places/partner_places.h"
#include "map/world/places/playable_location_provider.h"
#include "map/world/places/radar_cell_interface.h"

namespace Zal {

class PlayableLocationManager : public ComponentSingleton<PlayableLocationManager> {
 public:
  using Cells = Orvex::Dictionary<uint64_t, Engine::Ptr<IRadarCell>>;

  // Of a large cell, or none.
  Engine::Ptr<IRadarCell> GetRadarCell(uint64_t cellId) const;
  const Cells& GetRadarCells() const { return _longRangeCellCollection; }
  // The places of partners, which the cells take into account.
  const PartnerPlaces& Partners() const { return _partners; }

  // Adds the types of places nearby that are on the list, each with the prefix.
  std::vector<std::string> ExtendWithNeighborhoodPoint(std::vector<std::string> locationTypes,
                                                       const std::string& prefix, double distanceToCompareTo,
                                                       const std::vector<std::string>& whiteList,
                                                       const OrvLatLng& position) const;

  // Where places come from; tests put in their own.
  std::function<Engine::Task<std::optional<PlacesOfCells>>(OrvLatLng position)> Request =
      &PlayableLocationProvider::RequestPlayableLocationsAround;

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFirstFrame() override;
  void OnFrame() override;
  void OnShutDown() override;

  // --- Once
  static Engine::Routine Prepare(PlayableLocationManager* self);

  // --- Now and then
  void UpdatePlayableLocations(float seconds);
  void UpdateGeoStorage(float seconds);
  void UpdateCurrentLongRangeCell(float seconds);
  static Engine::Routine FillNearCells(PlayableLocationManager* self, std::vector<uint64_t> near);
  static Engine::Routine GetPlayableLocations(PlayableLocationManager* self);
  static Engine::Routine CreateLongRangeCell(PlayableLocationManager* self, PlacesOfCells places);
  static Engine::Routine GetPlayableLocationStorageAround(PlayableLocationManager* self);
  bool AddCell(uint64_t cellId, const IRadarCell::LocationMap& places);
  void DropCellsBut(const std::vector<uint64_t>& seen);
  void CreateStorageObject(const std::vector<OrvexNet::Geoloc::StorageEntry>& storages);

  // --- All cells: one in each frame in which the player sees the map
  using CellWork = std::function<void(IRadarCell&)>;
  void ForEachCell(const CellWork& work);
  void TellNextCell();
  void OnSubscriptionStatusCheckDone(bool isSubscribed);

  Cells _longRangeCellCollection;
  std::deque<std::pair<uint64_t, CellWork>> _cellWork;  // by the cells' ids
  PartnerPlaces _partners;
  bool _isMapCreated = false, _isPrepared = false;
  bool _usesMapbox = PlayableLocationProvider::UseMapbox();
  bool _canSeekGeoStorage = false;  // there are cells
  float _playableLocationsRefreshTime = 0, _geoStorageRefreshTime = 0, _checkCurrentCellRefreshTime = 0;
  Engine::RoutineHandle _preparation, _request, _build, _storageRequest, _nearCells;
  bool _vipStatus = false;
};

}  // namespace Zal
