// Push messages, and links that open the game.
#pragma once
#include "commands/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- Whether the player wants notifications
using UserNotificationUpdatedHandler = Handler<bool>;
inline constinit Event<UserNotificationUpdatedHandler> UserNotificationUpdated;
inline void FireUserNotificationUpdated(bool accepted) { UserNotificationUpdated.Raise(accepted); }

// --- The device's push service: the token by which it is reached, and the topics that it is to follow
using OnTokenReceivedFromFCMHandler = Handler<const std::string&>;
inline constinit Event<OnTokenReceivedFromFCMHandler> OnTokenReceivedFromFCM;
inline void FireTokenReceivedFromFCM(const std::string& token) { OnTokenReceivedFromFCM.Raise(token); }

using TopicsFetchedHandler = Handler<const std::vector<std::string>&>;
inline constinit Event<TopicsFetchedHandler> TopicsFetched;
inline void OnTopicsFetched(const std::vector<std::string>& topics) { TopicsFetched.Raise(topics); }

using OnMessageReceivedFromFCMHandler = Handler<const SocialNotification&>;
inline constinit Event<OnMessageReceivedFromFCMHandler> OnMessageReceivedFromFCM;
inline void FireMessageReceivedFromFCM(const SocialNotification& message) {
  OnMessageReceivedFromFCM.Raise(message);
}

// --- Links to share, and those that come back
using OnShortShareableLinkCreatedHandler = Handler<const std::string&>;
inline constinit Event<OnShortShareableLinkCreatedHandler> OnShortShareableLinkCreated;
inline void FireShortShareableLinkCreated(const std::string& shortLink) {
  OnShortShareableLinkCreated.Raise(shortLink);
}

using OnDynamicLinkReceivedHandler = Handler<const std::string&>;
inline constinit Event<OnDynamicLinkReceivedHandler> OnDynamicLinkReceived;
inline void FireDynamicLinkReceived(const std::string& link) { OnDynamicLinkReceived.Raise(link); }

using OnProcessDynamicLinksHandler = Handler<>;
inline constinit Event<OnProcessDynamicLinksHandler> ProcessDynamicLinks;
inline void FireProcessDynamicLinks() { ProcessDynamicLinks.Raise(); }

}  // namespace Zal::EventDelegate
