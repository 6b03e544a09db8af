// The player's own creatures that are away in sanctuaries: which they are, and having them back.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/sanctuaries/sanctuary_object.h"
#include "commands/sanctuaries/save_messages.h"

namespace Zal {

// Ends with EventDelegate::SanctuarySaveRetrieved.
class GetSanctuarySave_Dispatcher : public NetworkCommand<GetSanctuarySave_Request> {
 public:
  explicit GetSanctuarySave_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SANCTUARY_GET_PLAYER_SAVE) {}

 protected:
  void CommandCallBack(const Ptr<GetSanctuarySave_Response>& response) override;
};

class SanctuaryCollectReturnedDinos_Dispatcher
    : public NetworkCommand<SanctuaryCollectReturnedDinos_Request> {
 public:
  explicit SanctuaryCollectReturnedDinos_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SANCTUARY_COLLECT_RETURNED_DINOS) {}

 protected:
  void Fill(SanctuaryCollectReturnedDinos_Request& request) override;
  void CommandCallBack(const Ptr<SanctuaryCollectReturnedDinos_Response>& response) override;
};

// Ends with EventDelegate::SanctuaryTutorialStateChanged.
class SetSanctuaryTutorialDone_Dispatcher : public NetworkCommand<SetSanctuaryTutorialDone_Request> {
 public:
  explicit SetSanctuaryTutorialDone_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SANCTUARY_TUTORIAL_DONE) {}

 protected:
  Ptr<OrvexNet::SfcRequest> GetCommand() override;
  void Fill(SetSanctuaryTutorialDone_Request& request) override;
  void CommandCallBack(const Ptr<SetSanctuaryTutorialDone_Response>& response) override;
};

}  // namespace Zal
