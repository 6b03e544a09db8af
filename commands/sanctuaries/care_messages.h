// Caring for a creature in a sanctuary: it takes an item, and brings DNA of the creature's species and points for the
// sanctuary.
#pragma once
#include "commands/framework/messages.h"
#include "commands/player/player_status.h"

namespace Zal {

class TakeCareCreature_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  int32_t CaringResourceId = 0;
};
class TakeCareCreature_Request : public MomentaryRequest<TakeCareCreature_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string Lat, Lng, PointId;
  int64_t OwnerAccountId = 0;
  std::string CreatureGuid;
  int32_t CaringResourceId = 0;
  int64_t Amount = 0;
  bool IsLocalAcces = false;
};

// What care has brought.
class TakeCareCreatureResult_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureGuid;
  int32_t CaringResourceId = 0;
  int64_t Amount = 0;
  std::vector<Ptr<OrvexNet::GameServerMap>> PlayerRewards;
  int64_t SanctuaryPoints = 0;  // that were gained
  int64_t SanctuaryLevel = 0;
  bool HasCareActionsLeft = false;
  std::optional<SanctuaryCreatureNeeds> ProvidedCaringNeeds;
};

}  // namespace Zal
