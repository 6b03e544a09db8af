/*
 * Makes the client listen for social notifications that the server pushes. SOCIAL_MESSAGES defines
 * the manager's commands for a world, the manager adds the dispatcher, and the dispatcher passes
 * each event to the one NotificationProvider.
 */
#include "core/setup/setup.h"

#include "commands/framework/interface_manager.h"
#include "commands/framework/network_command.h"
#include "commands/social/notification_provider.h"

namespace Zal {

namespace {

class SocialNotification_Dispatcher : public PushedCommand<SocialNotification> {
 public:
  explicit SocialNotification_Dispatcher(const CommandServices& services)
      : PushedCommand(services, SocialNotification::ID) {}

 protected:
  void CommandCallBack(const Ptr<SocialNotification>& event) override {
    const NotificationProvider& provider = NotificationProvider::Instance();
    // An event that has waited skips this step but can still ring below.
    if (!event->HasWaited) provider.OnMessageReceived(event->Data);
    // Comes after OnMessageReceived, so whoever listens to Rang finds the data already handed
    // over.
    if (event->Notice.IsThere()) provider.Rang.Raise(*event);
  }
};

class SocialNotificationInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit SocialNotificationInterfaceManager(const CommandServices& services)
      : AbstractInterfaceManager(services) {
    AddCommand<SocialNotification_Dispatcher>();
  }
};

}  // namespace

const Setup SOCIAL_MESSAGES([](Engine::World& world) {
  DefineCommands<SocialNotificationInterfaceManager>(world);
});

}  // namespace Zal
