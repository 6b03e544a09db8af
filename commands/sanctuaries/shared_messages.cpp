/*
 * Names the fields of the shared sanctuaries and ties one request and two pushed messages to their
 * ids. The request's own response adds no fields: the list comes in
 * UpdateSharedSanctuaries_Response, whose list object holds the sanctuaries.
 */
#include "commands/sanctuaries/shared_messages.h"

#include "base/values/numbers.h"
#include "commands/framework/command_ids.h"
#include "map/geo/geoloc_utils.h"

namespace Zal {

namespace {

const SfcCommand<GetSharedSanctuaryList_Request> GET_LIST(CommandIds::GET_SHARED_SANCTUARY_LIST);
const SfcServerMessage<UpdateSharedSanctuaries_Response> UPDATE(CommandIds::UPDATE_SANCTUARY_LIST);
const SfcServerMessage<SanctuaryIsShared_Response> IS_SHARED(CommandIds::SANCTUARY_IS_SHARED);

}  // namespace

void GuildSharedSanctuary::Describe(Fields& fields) {
  fields("sid", StorageId, Optional{});
  fields("lat", Latitude, Optional{});
  fields("lng", Longitude, Optional{});
  fields("tse", TimestampEndSharing, Optional{});
  fields("aids", AccountIdSharer, Optional{});
}

// Both texts must parse. With Latitude "48.5" and an empty Longitude the result is an empty
// string, so a caller must not take it for an id.
std::string GuildSharedSanctuary::PointId() const {
  const auto latitude = Orvex::ParseReal(Latitude), longitude = Orvex::ParseReal(Longitude);
  return latitude && longitude ? std::to_string(GeolocUtils::PointId(*latitude, *longitude)) : "";
}

void GuildSharedSanctuaryList::Describe(Fields& fields) { fields("sanc", Sanctuaries, Optional{}); }

void UpdateSharedSanctuaries_Response::Describe(Fields& fields) {
  fields("ssl", Sanctuaries, Optional{});
  fields("ngt", NextGenerationTime, Optional{});
  CommandEventsResults::Describe(fields);
}

}  // namespace Zal
