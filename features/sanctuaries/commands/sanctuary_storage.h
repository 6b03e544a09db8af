// How a sanctuary is, and leaving a creature there. The answers only say that the server has heard; it pushes what came
// of it, and until then SanctuaryManager asks for nothing else.
#pragma once
#include "commands/framework/network_command.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "features/sanctuaries/records/sanctuary_failure_codes.h"

namespace Zal {

// An answer that can say why the server refused.
class SanctuaryAction_Response : public Command_Response_Results, public ISanctuaryFailureInfo {
 public:
  void Describe(Fields& fields) override;
};

// Coordinates travel as the sanctuary has them: they are its identity.
struct SanctuaryPlace {
  void Describe(Fields& fields);
  std::string Lat, Lng, PointId;
};

class SanctuaryRequestStorage_Response : public SanctuaryAction_Response {};
class SanctuaryRequestStorage_Request : public SfcRequestFor<SanctuaryRequestStorage_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t OperationUID = 0;
  SanctuaryPlace Place;
};
class SanctuaryRequestStorage_Dispatcher : public NetworkCommand<SanctuaryRequestStorage_Request> {
 public:
  explicit SanctuaryRequestStorage_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SANCTUARY_REQUEST_STORAGE) {}

 protected:
  void Fill(SanctuaryRequestStorage_Request& request) override;
  void CommandCallBack(const Ptr<SanctuaryRequestStorage_Response>& response) override;
};

class SanctuaryRequestBatchStorage_Response : public Command_Response_Results {};
class SanctuaryRequestBatchStorage_Request : public SfcRequestFor<SanctuaryRequestBatchStorage_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t OperationUID = 0;
  std::string StorageIds;  // joined with ","
};
class SanctuaryRequestBatchStorage_Dispatcher : public NetworkCommand<SanctuaryRequestBatchStorage_Request> {
 public:
  explicit SanctuaryRequestBatchStorage_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SANCTUARY_REQUEST_BATCH_STORAGE) {}

 protected:
  void Fill(SanctuaryRequestBatchStorage_Request& request) override;
  void CommandCallBack(const Ptr<SanctuaryRequestBatchStorage_Response>& response) override;
};

class SanctuaryAddDino_Response : public SanctuaryAction_Response {};
class SanctuaryAddDino_Request : public SfcRequestFor<SanctuaryAddDino_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t OperationUID = 0;
  SanctuaryPlace Place;
  std::string CreatureId;
  int64_t CreatureLevel = 0;
  int64_t EnclosureIndex = 0;
  bool IsLocalAcces = false;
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

// The sanctuary as it is now, after whatever the player did. Ends with EventDelegate::StorageReceivedEvent, and with
// SanctuaryAddedDinoEvent when he left a creature.
class SanctuaryStorageReceived_Response : public CommandEventsResults, public ISanctuaryFailureInfo {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::SanctuaryObject> SanctuaryObject;
  Ptr<SanctuaryDinoObject> AddedDino;
};
class SanctuaryStorageReceived_Dispatcher : public PushedCommand<SanctuaryStorageReceived_Response> {
 public:
  explicit SanctuaryStorageReceived_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::SANCTUARY_STORAGE_RECEIVED) {}

 protected:
  void CommandCallBack(const Ptr<SanctuaryStorageReceived_Response>& event) override;
};

// Ends with EventDelegate::BatchStorageReceivedEvent.
class SanctuaryBatchStorageReceived_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  std::optional<std::vector<Ptr<SanctuaryObject>>> SanctuaryObjectList;
};
class SanctuaryBatchStorageReceived_Dispatcher
    : public PushedCommand<SanctuaryBatchStorageReceived_Response> {
 public:
  explicit SanctuaryBatchStorageReceived_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::SANCTUARY_BATCH_STORAGE_RECEIVED) {}

 protected:
  void CommandCallBack(const Ptr<SanctuaryBatchStorageReceived_Response>& event) override;
};

}  // namespace Zal
