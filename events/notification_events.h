// Push messages, and links that open the game.
#pragma once
#include "engine/core/object.h"
#include "events/event.h"
#include "platform/forward.h"

namespace Zal::EventDelegate {

// --- Whether the player wants notifications
using UserNotificationUpdatedHandler = Handler<bool>;
inline constinit Event<UserNotificationUpdatedHandler> UserNotificationUpdated;
inline void FireUserNotificationUpdated(bool accepted) { UserNotificationUpdated.Raise(accepted); }

// --- Messages, as the messaging service hands them over
using OnTokenReceivedFromFCMHandler = Handler<const Ptr<Engine::Object>&, const Ptr<PushTokenArgs>&>;
inline constinit Event<OnTokenReceivedFromFCMHandler> OnTokenReceivedFromFCM;
inline void FireTokenReceivedFromFCM(const Ptr<Engine::Object>& sender, const Ptr<PushTokenArgs>& token) {
  OnTokenReceivedFromFCM.Raise(sender, token);
}

using OnMessageReceivedFromFCMHandler = Handler<const Ptr<Engine::Object>&, const Ptr<PushMessageArgs>&>;
inline constinit Event<OnMessageReceivedFromFCMHandler> OnMessageReceivedFromFCM;
inline void FireMessageReceivedFromFCM(const Ptr<Engine::Object>& sender,
                                       const Ptr<PushMessageArgs>& message) {
  OnMessageReceivedFromFCM.Raise(sender, message);
}

using TopicsFetchedHandler = Handler<const std::vector<std::string>&>;
inline constinit Event<TopicsFetchedHandler> TopicsFetched;
inline void OnTopicsFetched(const std::vector<std::string>& topics) { TopicsFetched.Raise(topics); }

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
