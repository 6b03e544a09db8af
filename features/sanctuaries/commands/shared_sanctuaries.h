// The sanctuaries that members of the player's alliance share with each other. The server pushes the list, asked or
// not.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/sanctuaries/shared_messages.h"

namespace Zal {

class GetSharedSanctuaryList_Dispatcher : public NetworkCommand<GetSharedSanctuaryList_Request> {
 public:
  explicit GetSharedSanctuaryList_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_SHARED_SANCTUARY_LIST) {}

 protected:
  void CommandCallBack(const Ptr<GetSharedSanctuaryList_Response>& response) override;
};

// Raises EventDelegate::UpdateSharedSanctuaryEvent, also when nothing is shared.
class UpdateSharedSanctuaries_Dispatcher : public PushedCommand<UpdateSharedSanctuaries_Response> {
 public:
  explicit UpdateSharedSanctuaries_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::UPDATE_SANCTUARY_LIST) {}

 protected:
  void CommandCallBack(const Ptr<UpdateSharedSanctuaries_Response>& event) override;
};

// Raises EventDelegate::SanctuaryIsSharedEvent.
class SanctuaryIsShared_Dispatcher : public PushedCommand<SanctuaryIsShared_Response> {
 public:
  explicit SanctuaryIsShared_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::SANCTUARY_IS_SHARED) {}

 protected:
  void CommandCallBack(const Ptr<SanctuaryIsShared_Response>& event) override;
};

}  // namespace Zal
