// How a sanctuary is, and leaving a creature there. The answers only say that the server has heard; it pushes what came
// of it.
#pragma once
#include "commands/framework/messages.h"
#include "commands/sanctuaries/sanctuary_failure_codes.h"
#include "commands/sanctuaries/sanctuary_object.h"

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
class SanctuaryRequestStorage_Request : public MomentaryRequest<SanctuaryRequestStorage_Response> {
 public:
  void Describe(Fields& fields) override;
  SanctuaryPlace Place;
};

class SanctuaryRequestBatchStorage_Response : public Command_Response_Results {};
class SanctuaryRequestBatchStorage_Request : public MomentaryRequest<SanctuaryRequestBatchStorage_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string StorageIds;  // joined with ","
};

class SanctuaryAddDino_Response : public SanctuaryAction_Response {};
class SanctuaryAddDino_Request : public OperationRequest<SanctuaryAddDino_Response> {
 public:
  void Describe(Fields& fields) override;
  SanctuaryPlace Place;
  std::string CreatureId;
  int64_t CreatureLevel = 0;
  int64_t EnclosureIndex = 0;
  bool IsLocalAcces = false;
};

// The sanctuary as it is now, after whatever the player did.
class SanctuaryStorageReceived_Response : public CommandEventsResults, public ISanctuaryFailureInfo {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::SanctuaryObject> SanctuaryObject;
  Ptr<SanctuaryDinoObject> AddedDino;
};

class SanctuaryBatchStorageReceived_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  std::optional<std::vector<Ptr<SanctuaryObject>>> SanctuaryObjectList;
};

}  // namespace Zal
