#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/social/notification_provider.h"
#include "core/setup/definitions.h"
#include "events/notification_events.h"
#include "platform/messages/push_messages.h"
#include "platform/messages/push_topics.h"

namespace Zal {

namespace {

void TakeOver(const SocialNotification& told) {
  EventDelegate::FireMessageReceivedFromFCM(told);
  const NotificationProvider& provider = NotificationProvider::Instance();
  if (!told.HasWaited) provider.OnMessageReceived(told.Data);
  if (told.Notice.IsThere()) provider.Rang.Raise(told);
}

}  // namespace

const Setup PUSH_MESSAGES([](Engine::World& world) {
  DefinePush<SocialNotification>(world, &TakeOver);
  DefineManager<PushMessages>(world);
  DefineManager<PushTopics>(world);
});

}  // namespace Zal
