// What players have left on the map around a player.
#include "backend/player/sanctuaries.h"

#include "backend/framework/area.h"
#include "backend/framework/service_table.h"
#include "base/json/json_mapper.h"
#include "map/geo/geoloc_utils.h"
#include "net/services/geolocation.h"

namespace Backend {

using namespace OrvexNet::Geoloc;

namespace {

StorageEntry ToEntry(Zal::SanctuaryObject& sanctuary) {
  // This is called for its effect alone, and before WriteObject below: the content would otherwise
  // still list those who have left.
  sanctuary.GetDinoList();  // forgets who has left
  StorageItemEntry item;
  item.itemKey = PlayableLocationConst::SANCTUARY_PREFIX_KEY + sanctuary.PointId();
  item.version = sanctuary.SanctuaryPoints;
  // Seconds become milliseconds: 90 turns into 90,000.
  item.expirationTimeMillis = sanctuary.GetDeactivationTime() * 1000;
  item.content = Orvex::JsonMapper().WriteObject(sanctuary);
  return {.latitude = sanctuary.Where().Lat, .longitude = sanctuary.Where().Lng, .items = {item}};
}

void TellStorageAround(Account& player, const PlayableLocationStorageAroundBody& body,
                       PlayableLocationStorageAroundResponse& answer) {
  const uint64_t own = Zal::GeolocUtils::LongRangeCellId(body.latitude, body.longitude);
  std::vector<uint64_t> cells =
      Zal::GeolocUtils::GetCellNeighborsId(Zal::GeolocUtils::LongRangeCellLevel(), own);
  // The player's own cell joins its neighbours, so that what stands right beside him is looked at
  // too.
  cells.push_back(own);
  for (const uint64_t cell : cells) {
    // A cell that has no record gives null and is passed over.
    const SanctuariesOfCell* const known = SanctuariesOfCell::Find(player.World, cell);
    if (!known) continue;
    for (const auto& sanctuary : known->All) {
      // Inactive sanctuaries are left out of the answer but stay in the cell. The list is const,
      // yet ToEntry may change a sanctuary, as the list holds pointers.
      if (sanctuary->IsActive()) answer.storages.push_back(ToEntry(*sanctuary));
    }
  }
}

}  // namespace

const Area SANCTUARY_STORAGE([](ServiceTable& services) {
  services.Add<PlayableLocationStorageAround>(&TellStorageAround);
});

}  // namespace Backend
