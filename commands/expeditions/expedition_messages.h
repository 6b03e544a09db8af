// What the player does with his expedition drones, as it travels. Each answer that changes them brings the whole save.
#pragma once
#include "commands/expeditions/expedition_drone_save.h"
#include "commands/framework/messages.h"
#include "commands/rewards/reward_answer.h"

namespace Zal {

class ExpeditionDroneSave_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<ExpeditionDroneSave> Save;
};

class GetExpeditionDroneSave_Response : public ExpeditionDroneSave_Response {};
class GetExpeditionDroneSave_Request : public SfcRequestFor<GetExpeditionDroneSave_Response> {};

class SendExpeditionDrone_Response : public ExpeditionDroneSave_Response {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
  std::vector<TypeAmount> ModifiedResources;
};
class SendExpeditionDrone_Request : public OperationRequest<SendExpeditionDrone_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureID;
  int64_t DartSpent = 0;
  std::string EventId;
  bool IsTraining = false;
  bool IsVipSession = false;  // what the client knows; the server decides
  bool IsBattlePassSlot = false;
  int64_t SlotIndex = 0;
};

// A success shows what the drone brought.
class CollectExpeditionDrone_Response : public ExpeditionDroneSave_Response, public RewardAnswer {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
};
class CollectExpeditionDrone_Request : public OperationRequest<CollectExpeditionDrone_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureID;
  bool SpeedupTapjoy = false;
  bool SpeedupCurrency = false;
};

// Nothing else can be done until its end.
class PurchaseExpeditionDroneSlot_Response : public ExpeditionDroneSave_Response {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> NewResourcesValues;
};
class PurchaseExpeditionDroneSlot_Request : public OperationRequest<PurchaseExpeditionDroneSlot_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t SlotIndex = 0;
};

// The player knows what expeditions are.
class SetHasSeenEdInfo_Response : public Command_Response_Results {};
class SetHasSeenEdInfo_Request : public SfcRequestFor<SetHasSeenEdInfo_Response> {};

// What the server counts for a live event, after it has begun or ended.
class UpdateEventsInEdSave_Response : public Command_Response_Results {
 public:
  using Counts = std::unordered_map<std::string, int64_t>;  // by event
  void Describe(Fields& fields) override;
  std::optional<Counts> SessionWithoutMercyReward, RolledMercyRewardThreshold;
};
class UpdateEventsInEdSave_Request : public SfcRequestFor<UpdateEventsInEdSave_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string EventId;
};

}  // namespace Zal
