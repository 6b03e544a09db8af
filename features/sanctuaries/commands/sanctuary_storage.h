// How a sanctuary is, and leaving a creature there. The answers only say that the server has heard; it pushes what came
// of it, and until then SanctuaryManager asks for nothing else.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/sanctuaries/sanctuary_failure_codes.h"
#include "commands/sanctuaries/storage_messages.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"

namespace Zal {

class SanctuaryRequestStorage_Dispatcher : public NetworkCommand<SanctuaryRequestStorage_Request> {
 public:
  explicit SanctuaryRequestStorage_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SANCTUARY_REQUEST_STORAGE) {}

 protected:
  void Fill(SanctuaryRequestStorage_Request& request) override;
  void CommandCallBack(const Ptr<SanctuaryRequestStorage_Response>& response) override;
};

class SanctuaryRequestBatchStorage_Dispatcher : public NetworkCommand<SanctuaryRequestBatchStorage_Request> {
 public:
  explicit SanctuaryRequestBatchStorage_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SANCTUARY_REQUEST_BATCH_STORAGE) {}

 protected:
  void Fill(SanctuaryRequestBatchStorage_Request& request) override;
  void CommandCallBack(const Ptr<SanctuaryRequestBatchStorage_Response>& response) override;
};

class SanctuaryAddDino_Dispatcher : public NetworkCommand<SanctuaryAddDino_Request> {
 public:
  explicit SanctuaryAddDino_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SANCTUARY_ADD_DINO_SEND) {}

 protected:
  // Without a creature nothing is sent.
  Ptr<OrvexNet::SfcRequest> GetCommand() override;
  void Fill(SanctuaryAddDino_Request& request) override;
  void CommandCallBack(const Ptr<SanctuaryAddDino_Response>& response) override;
};

// Ends with EventDelegate::StorageReceivedEvent, and with SanctuaryAddedDinoEvent when he left a creature.
class SanctuaryStorageReceived_Dispatcher : public PushedCommand<SanctuaryStorageReceived_Response> {
 public:
  explicit SanctuaryStorageReceived_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::SANCTUARY_STORAGE_RECEIVED) {}

 protected:
  void CommandCallBack(const Ptr<SanctuaryStorageReceived_Response>& event) override;
};

// Ends with EventDelegate::BatchStorageReceivedEvent.
class SanctuaryBatchStorageReceived_Dispatcher
    : public PushedCommand<SanctuaryBatchStorageReceived_Response> {
 public:
  explicit SanctuaryBatchStorageReceived_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::SANCTUARY_BATCH_STORAGE_RECEIVED) {}

 protected:
  void CommandCallBack(const Ptr<SanctuaryBatchStorageReceived_Response>& event) override;
};

}  // namespace Zal
