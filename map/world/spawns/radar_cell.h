// Decides what stands on the map inside one cell of the ground: creatures, raids, and objects such as supply drops. It
// follows from the places there, the authored data and the day, so that all players see the same; but new ones don't see
// everything yet, and subscribers may get other objects. Large cells hold what is seen from afar, and small ones within
// them the creatures near the player. Main thread only.
#pragma once
#include "map/world/places/radar_cell_interface.h"
#include "map/world/spawns/dino_point_controller.h"

namespace Zal {

class RadarCell : public IRadarCell {
 public:
  // By their points' ids.
  using Places = LocationMap;

  // A new cell, filled from its places.
  static Ptr<RadarCell> Create(const Places& places, uint64_t cellId);
  RadarCell(uint64_t cellId, Places places);

  uint64_t GetId() const { return _s2CellId; }
  const Places& CellPointCollection() const override { return _places; }
  int32_t PlayableLocationCount() const { return static_cast<int32_t>(_places.size()); }

  // Sanctuaries stay when a cell is filled anew.
  void ClearAndReloadCell() override;
  // Takes away everything that the cell has made.
  void ClearCell() override;
  // The small cells within, while the player is near; nothing for a small cell.
  void CreateShortRangeCell() override;
  void ClearShortRangeCell() override;
  // What stands on places depends on it.
  void VipStatusChanged() override { ClearAndReloadCell(); }
  void PointOfInterestEventStarted(const Ptr<IPointOfInterestEvent>& event) override;
  void PointOfInterestEventEnd(const Ptr<IPointOfInterestEvent>& event) override;
  void SetStorage(const std::vector<OrvexNet::Geoloc::StorageEntry>& storages) override;

  // --- For features of objects, which put more creatures and objects on the cell's places
  DinoPointController& CreateDino(DinoPointPlan plan);
  void CreateMapObject(const Ptr<IMapObjectConfig>& config, const std::string& prefixId,
                       const Ptr<PlayableLocationWrapper>& place, const std::string& eventId,
                       const std::string& configId);
  int32_t GetNbRelatedMapObject(const std::string& eventId, const std::string& configId) const;
  bool HasObjectAt(const std::string& placeId) const;
  bool HasRelatedMapObjects(const std::string& eventId) const { return _objectPlaces.Contains(eventId); }

  using DinoPoints = std::vector<Engine::Ref<DinoPointController>>;
  const DinoPoints& GetDinoPoints() const { return _dinoPoints; }

  // What the town has in a cell, as its own source of places tells.
  static Places PlacesInTown(uint64_t cellId);
  // Where supply drops stand in the cell around a place while no live event changes them. Known before there is a map.
  static std::vector<OrvLatLng> SupplyDropsOfTown(const OrvLatLng& place);

  // How many of the places have creatures near the player, and how many have some that are seen from afar.
  struct Counts {
    int32_t Short = 0, Long = 0;
  };
  static Counts GetPlayableLocationCountPerRange(const CellProminenceData& prominence, int32_t count);

 private:
  using PlaceList = std::vector<Ptr<PlayableLocationWrapper>>;

  bool IsLongRange() const;
  void RefreshCell();
  static PlaceList SortPlaces(const Places& unsorted, uint64_t cellId);
  // The shops of partners in this cell, or around it.
  PlaceList FindPartners() const;
  // Something large stands there.
  bool IsTaken(const PlayableLocationWrapper& place) const;
  std::vector<Engine::Vector3> FindObjectsAround(const PlayableLocationWrapper& place) const;
  static void LeaveRoomFor(const PlaceList& partners, PlaceList& places);
  void HandToSmallCells(PlaceList& places, size_t kept);
  void AddMapObjects(const PlaceList& partners, const PlaceList& places, int32_t most);
  void AddCreatures(const PlaceList& places, int32_t most);
  // Each takes its place out of the list.
  void AddRaids(PlaceList& places, int32_t most);
  void AddRaid(const DataLink<RaidData>& link, PlaceList& places, Orvex::SeededRandom& random);
  static bool AreRaidsRevealed();
  bool TryCreateMapObject(const Ptr<PlayableLocationWrapper>& place);
  DinoPointPlan PlanFor(const Ptr<PlayableLocationWrapper>& place, SpawnSource source) const;
  void ClearPlaces();
  void ClearDinos();
  void ClearMapObject();

  uint64_t _s2CellId;
  Places _places;
  std::set<uint64_t> _sanctuaryPoints;
  Engine::WeakPtr<RadarCell> _self;
  Orvex::Dictionary<uint64_t, Places> _shortRangePoints;  // by the ids of the small cells
  Orvex::Dictionary<uint64_t, Ptr<RadarCell>> _shortRangeCells;

  DinoPoints _dinoPoints;
  std::vector<Engine::Ref<Engine::SceneObject>> _mapObjects;
  Ptr<ICellSanctuaries> _sanctuaries;  // none until it is known what players left
  int32_t _filling = 0;                // counts how often the objects were cleared
  // The places that objects have taken, by event and configuration. They count while the objects still load.
  Orvex::Dictionary<std::string, Orvex::Dictionary<std::string, std::vector<std::string>>> _objectPlaces;
};

}  // namespace Zal
