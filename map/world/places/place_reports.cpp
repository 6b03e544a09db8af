#include "map/world/places/place_reports.h"

#include "data/framework/assets_manager.h"
#include "data/records/map/radar_setting.h"
#include "engine/scene/world.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/radar_manager.h"

namespace Zal {

using OrvexNet::Geoloc::PlaceUses;
using OrvexNet::Geoloc::PlaceUsesBody;

namespace {
constexpr double SECONDS_TOGETHER = 30;
}

void PlaceReports::ReportPresentedPlace(MapObjectType type, const std::string& placeId) {
  const auto settings = GetConfiguration<RadarSetting>();
  if (!IsValid() || placeId.empty() || !settings || !settings->AllowReportingPresentedPlace) return;
  if (Instance()._presented.insert(placeId).second) Instance().Add(type, placeId, false);
}

void PlaceReports::ReportInteractedPlace(MapObjectType type, const std::string& placeId) {
  const auto settings = GetConfiguration<RadarSetting>();
  if (!IsValid() || placeId.empty() || !settings || !settings->AllowReportingInteractedPlace) return;
  Instance().Add(type, placeId, true);
}

double PlaceReports::KilometresToPlayer(const OrvLatLng& place) {
  return GeolocUtils::DistanceInMeter(RadarManager::Instance().GetCurrentPlayerLatLng(), place) / 1000;
}

void PlaceReports::Add(MapObjectType type, const std::string& placeId, bool isUsed) {
  if (_uses.empty()) _sendAt = GetWorld().Clock.UnscaledTime() + SECONDS_TOGETHER;
  _uses.push_back({placeId, static_cast<int32_t>(type), isUsed});
}

void PlaceReports::OnFrame() {
  if (!_uses.empty() && GetWorld().Clock.UnscaledTime() >= _sendAt) Send();
}

void PlaceReports::Send() {
  const auto request = Engine::New<PlaceUses>();
  const size_t count = std::min(_uses.size(), PlaceUsesBody::MOST);
  request->Body->uses.assign(_uses.begin(), _uses.begin() + ptrdiff_t(count));
  _uses.erase(_uses.begin(), _uses.begin() + ptrdiff_t(count));
  request->Send().Forget();
}

}  // namespace Zal
