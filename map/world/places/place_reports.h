// Tells the service of the places which of them the player is shown, and which he uses, unless the radar settings forbid it.
// Several go together, a while after the first. There once, and in every scene.
#pragma once
#include <set>

#include "core/singleton/component_singleton.h"
#include "map/geo/orv_lat_lng.h"
#include "map/world/places/map_object_type.h"
#include "net/services/place_report.h"

namespace Zal {

class PlaceReports : public ComponentSingleton<PlaceReports> {
 public:
  // Of what is shown, the first time counts; of what is used, each.
  static void ReportPresentedPlace(MapObjectType type, const std::string& placeId);
  static void ReportInteractedPlace(MapObjectType type, const std::string& placeId);
  // What reports of a place say of the player.
  static double KilometresToPlayer(const OrvLatLng& place);

 private:
  void OnFrame() override;
  void Add(MapObjectType type, const std::string& placeId, bool isUsed);
  void Send();

  std::set<std::string> _presented;
  std::vector<OrvexNet::Geoloc::PlaceUse> _uses;  // not sent yet
  double _sendAt = 0;
};

}  // namespace Zal
