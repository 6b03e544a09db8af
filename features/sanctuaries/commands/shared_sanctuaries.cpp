#include "features/sanctuaries/commands/shared_sanctuaries.h"

#include "base/values/numbers.h"
#include "core/logging/log_wrapper.h"
#include "events/sanctuary_events.h"
#include "map/geo/geoloc_utils.h"

namespace Zal {

void GetSharedSanctuaryList_Dispatcher::CommandCallBack(
    const Ptr<GetSharedSanctuaryList_Response>& response) {
  if (HasSucceeded(response)) LogWrapper::Log("The command " + CommandId + " is OK");
}

void UpdateSharedSanctuaries_Dispatcher::CommandCallBack(const Ptr<UpdateSharedSanctuaries_Response>& event) {
  EventDelegate::FireUpdateSharedSanctuaries(event->Sanctuaries ? event->Sanctuaries
                                                                : New<GuildSharedSanctuaryList>());
}

void SanctuaryIsShared_Dispatcher::CommandCallBack(const Ptr<SanctuaryIsShared_Response>&) {
  EventDelegate::FireSanctuaryIsShared();
}

}  // namespace Zal
