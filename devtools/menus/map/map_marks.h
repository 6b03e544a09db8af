// What developers see over the things on the map, as long as they have switched it on in their menu.
#pragma once
#include "data/records/forward.h"
#include "map/world/render/range_circles.h"

namespace Zal {

// world.Get<MapOverlays>(), until the game ends
struct MapOverlays {
  bool HasSpawnPoints = false;        // where creatures show up, and which one is there
  bool HasPlayableLocations = false;  // the places of the town, with their types
  bool HasOdds = false;               // what lives at each spawn point
  bool HasShortRange = false;         // how far the creatures around the player are
};

class MapMarks : public Engine::Component {
 private:
  struct Mark {
    Engine::Vector3 Place;
    std::string Text;
  };

  void OnCreated() override;
  void OnFrame() override;
  void OnLateFrame() override;

  void Refresh();
  void AddCreatures(const MapOverlays& overlays, std::vector<Mark>& marks) const;
  static void AddPlaces(std::vector<Mark>& marks);
  void Show(const std::vector<Mark>& marks);

  std::vector<Engine::Ref<RangeLabel>> _labels;
  float _sinceRefresh = 0;
};

}  // namespace Zal
