/*
 * The events for notifications, push messages and links stand here at namespace scope. Each is
 * constinit, so its starting state is set before any dynamic initializer runs and doesn't depend
 * on the order of source files.
 */
#include "events/notification_events.h"

namespace Zal::EventDelegate {

constinit Event<UserNotificationUpdatedHandler> UserNotificationUpdated;

constinit Event<OnTokenReceivedFromFCMHandler> OnTokenReceivedFromFCM;
constinit Event<OnMessageReceivedFromFCMHandler> OnMessageReceivedFromFCM;
constinit Event<TopicsFetchedHandler> TopicsFetched;

constinit Event<OnShortShareableLinkCreatedHandler> OnShortShareableLinkCreated;
constinit Event<OnDynamicLinkReceivedHandler> OnDynamicLinkReceived;
constinit Event<OnProcessDynamicLinksHandler> ProcessDynamicLinks;

}  // namespace Zal::EventDelegate
