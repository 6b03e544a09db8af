// Points out the nearest shop of a partner, while a live event has something there that is far away: a marker stands some
// way from the player, in its direction. A tap tells where it is.
#pragma once
#include "commands/live_events/point_of_interest_event.h"
#include "engine/rendering/mesh_renderer.h"
#include "map/world/objects/map_object_controller_base.h"
#include "map/world/places/partner_places.h"

namespace Zal {

class MapObjectOutOfRangeController : public MapObjectControllerBase {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Setup(const Ptr<PartnerPlaces::PartnerEntry>& partner, const Ptr<IPointOfInterestEvent>& event);
  const Ptr<PartnerPlaces::PartnerEntry>& Partner() const { return _partnerEntry; }
  // To be called each frame: it goes with the player, and hides when the place itself is nearer.
  void Follow(Engine::Vector3 player);

 protected:
  bool isInteractive() const override;
  void Click() override;

 private:
  std::string Title() const;

  float _radius = 190;  // metres from the player: beyond, it would be lost in the haze
  Engine::Ref<Engine::MeshRenderer> _mainGo;
  Ptr<PartnerPlaces::PartnerEntry> _partnerEntry;
  Ptr<IPointOfInterestEvent> _partnerEvent;
  Engine::Vector3 _objectWorldPos;
};

// Has the markers of all running events. Part of the map.
class OutOfRangeMarkers : public Engine::Component {
 private:
  void OnCreated() override;
  void OnFrame() override;

  void FindPartners();
  void SetMarker(const Ptr<IPointOfInterestEvent>& event, const Ptr<PartnerPlaces::PartnerEntry>& partner);
  void Remove(const std::string& eventId);
  void Place(MapObjectOutOfRangeController& marker) const;

  std::unordered_map<std::string, Engine::Ref<MapObjectOutOfRangeController>> _markers;  // by event
  double _nextLook = 0;
};

}  // namespace Zal
