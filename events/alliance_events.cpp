#include "events/alliance_events.h"

namespace Zal::EventDelegate {

constinit Event<GuildStatusChangedHandler> GuildStatusChanged;
constinit Event<GuildInformationChangedHandler> GuildInformationChanged;
constinit Event<GuildMissionListUpdatedHandler> GuildMissionListUpdatedEvent;

}  // namespace Zal::EventDelegate
