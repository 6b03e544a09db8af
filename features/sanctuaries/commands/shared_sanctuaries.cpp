#include "features/sanctuaries/commands/shared_sanctuaries.h"

#include "base/values/numbers.h"
#include "core/logging/log_wrapper.h"
#include "events/sanctuary_events.h"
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

std::string GuildSharedSanctuary::PointId() const {
  const auto latitude = Orvex::ParseReal(Latitude), longitude = Orvex::ParseReal(Longitude);
  return latitude && longitude ? std::to_string(GeolocUtils::PointId(*latitude, *longitude)) : "";
}

void GuildSharedSanctuaryList::Describe(Fields& fields) { fields("sanc", Sanctuaries, Optional{}); }

void GetSharedSanctuaryList_Dispatcher::CommandCallBack(
    const Ptr<GetSharedSanctuaryList_Response>& response) {
  if (HasSucceeded(response)) LogWrapper::Log("The command " + CommandId + " is OK");
}

void UpdateSharedSanctuaries_Response::Describe(Fields& fields) {
  fields("ssl", Sanctuaries, Optional{});
  fields("ngt", NextGenerationTime, Optional{});
  CommandEventsResults::Describe(fields);
}

void UpdateSharedSanctuaries_Dispatcher::CommandCallBack(const Ptr<UpdateSharedSanctuaries_Response>& event) {
  EventDelegate::FireUpdateSharedSanctuaries(event->Sanctuaries ? event->Sanctuaries
                                                                : New<GuildSharedSanctuaryList>());
}

void SanctuaryIsShared_Dispatcher::CommandCallBack(const Ptr<SanctuaryIsShared_Response>&) {
  EventDelegate::FireSanctuaryIsShared();
}

}  // namespace Zal
