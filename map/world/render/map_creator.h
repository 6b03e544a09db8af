// Creates the map around the player, once it is known where that is, and loads what comes into sight while he
// walks.
#pragma once
#include "map/world/render/map_service_wrapper_google.h"
#include "map/world/render/map_texturer.h"

namespace Zal {

// What it takes to draw a map, wherever that lies.
class MapCreator : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_mapbox", _mapbox);
    fields("_google", _google);
    fields("_mapTexturer", _texturer);
  }

  bool IsMapCreated() const { return _isMapCreated; }
  // Nothing is left to draw within sight.
  bool IsComplete() const { return _isMapCreated && Map().IsComplete(); }
  // The one that belongs to the service from which the places come.
  TownMapWrapper& Wrapper() const;
  virtual void LoadMapWithPosition(Engine::Vector3 position);

 protected:
  void OnCreated() override;
  // Begins at the place, in the colours of the present time.
  void Begin(const OrvLatLng& origin);

  bool _isMapCreated = false;

 private:
  TownMap& Map() const { return Wrapper().Map(); }
  void Paint(const MapTexturer::Style& style);

  Engine::Ref<MapServiceWrapper> _mapbox;
  Engine::Ref<MapServiceWrapperGoogle> _google;
  bool _usesMapbox = true;
  Engine::Ref<MapTexturer> _texturer;
};

// Where the map lies while the tutorial is played: world.Get<MadeUpPlace>().
struct MadeUpPlace {
  std::optional<OrvLatLng> Origin;  // nothing: where the player is
  // Whether the player stays there, too, although his device may know where he is: until the tutorial has asked him.
  bool IsPlayerThere = false;
};

class MapCreatorRadar : public MapCreator {
 public:
  void LoadMapWithPosition(Engine::Vector3 position) override;

 private:
  void OnFirstFrame() override;
  void OnFrame() override;

  // Nothing happens until there is a place.
  void CreateMapWhenPossible();
  void CreateMap(OrvLatLng origin);
};

}  // namespace Zal
