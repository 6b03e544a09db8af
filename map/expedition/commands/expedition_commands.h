// What the player does with his expedition drones. Each answer that changes them brings the whole save, which is in
// PlayerSave before the event tells of it.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/framework/interface_manager.h"
#include "commands/player/type_amount.h"
#include "map/expedition/commands/expedition_drone_save.h"

namespace Zal {

struct ExpeditionDroneInputCommandParameters {
  static constexpr const char* CREATURE_ID = "cid";          // std::string, the species' GUID
  static constexpr const char* DARTS_SPENT = "darts";        // int64_t
  static constexpr const char* EVENT_ID = "evid";            // std::string, the live event's tracking id
  static constexpr const char* IS_TRAINING = "itr";          // bool
  static constexpr const char* IS_BATTLE_PASS_SLOT = "ibp";  // bool
  static constexpr const char* SLOT_INDEX = "si";            // int64_t
  static constexpr const char* SPEED_UP_TAPJOY = "sut";      // bool: an advertisement was watched for it
  static constexpr const char* SPEED_UP_CURRENCY = "suc";    // bool: the player pays to have it now
  static constexpr const char* ACCELERATE_IN_MIN = "aim";    // int64_t, for developers
};

class ExpeditionDroneSave_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<ExpeditionDroneSave> Save;
};

// Ends with EventDelegate::ExpeditionDroneSaveRetrievedEvent.
class GetExpeditionDroneSave_Response : public ExpeditionDroneSave_Response {};
class GetExpeditionDroneSave_Request : public SfcRequestFor<GetExpeditionDroneSave_Response> {};

class GetExpeditionDroneSave_Dispatcher : public NetworkCommand<GetExpeditionDroneSave_Request> {
 public:
  explicit GetExpeditionDroneSave_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_EXPEDITION_DRONE_SAVE) {}

 protected:
  void CommandCallBack(const Ptr<GetExpeditionDroneSave_Response>& response) override;
};

// Ends with EventDelegate::ExpeditionDroneSentEvent.
class SendExpeditionDrone_Response : public ExpeditionDroneSave_Response {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
  std::vector<TypeAmount> ModifiedResources;
};
class SendExpeditionDrone_Request : public SfcRequestFor<SendExpeditionDrone_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureID;
  int64_t DartSpent = 0;
  std::string EventId;
  bool IsTraining = false;
  bool IsVipSession = false;  // what the client knows; the server decides
  bool IsBattlePassSlot = false;
  int64_t SlotIndex = 0;
  int64_t OperationUID = 0;
};

class SendExpeditionDrone_Dispatcher : public NetworkCommand<SendExpeditionDrone_Request> {
 public:
  explicit SendExpeditionDrone_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SEND_EXPEDITION_DRONE) {}

 protected:
  void Fill(SendExpeditionDrone_Request& request) override;
  void CommandCallBack(const Ptr<SendExpeditionDrone_Response>& response) override;
};

// Ends with EventDelegate::ExpeditionDroneCollectedEvent. A success shows what the drone brought.
class CollectExpeditionDrone_Response : public ExpeditionDroneSave_Response {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
  std::vector<Ptr<OrvexNet::GameServerMap>> Rewards;
  std::vector<TypeAmount> ModifiedResources;
  std::vector<Ptr<Creature>> Creatures;  // that the player met by it
  std::string MissedRewardId;
};
class CollectExpeditionDrone_Request : public SfcRequestFor<CollectExpeditionDrone_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureID;
  bool SpeedupTapjoy = false;
  bool SpeedupCurrency = false;
};

class CollectExpeditionDrone_Dispatcher : public NetworkCommand<CollectExpeditionDrone_Request> {
 public:
  explicit CollectExpeditionDrone_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::COLLECT_EXPEDITION_DRONE) {}

 protected:
  void Fill(CollectExpeditionDrone_Request& request) override;
  void CommandCallBack(const Ptr<CollectExpeditionDrone_Response>& response) override;
};

// Nothing else can be done until its end. A success raises EventDelegate::PurchaseExpeditionDroneSlot.
class PurchaseExpeditionDroneSlot_Response : public ExpeditionDroneSave_Response {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> NewResourcesValues;
};
class PurchaseExpeditionDroneSlot_Request : public SfcRequestFor<PurchaseExpeditionDroneSlot_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t SlotIndex = 0;
};

class PurchaseExpeditionDroneSlot_Dispatcher : public NetworkCommand<PurchaseExpeditionDroneSlot_Request> {
 public:
  explicit PurchaseExpeditionDroneSlot_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::PURCHASE_ED_SLOT) {}

 protected:
  // Without a slot nothing is sent.
  Ptr<OrvexNet::SfcRequest> GetCommand() override;
  bool ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) override;
  void Fill(PurchaseExpeditionDroneSlot_Request& request) override;
  void CommandCallBack(const Ptr<PurchaseExpeditionDroneSlot_Response>& response) override;
};

// The player knows what expeditions are.
class SetHasSeenEdInfo_Response : public Command_Response_Results {};
class SetHasSeenEdInfo_Request : public SfcRequestFor<SetHasSeenEdInfo_Response> {};

class SetHasSeenEdInfo_Dispatcher : public NetworkCommand<SetHasSeenEdInfo_Request> {
 public:
  explicit SetHasSeenEdInfo_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_HAS_SEEN_ED_INFO) {}

 protected:
  void CommandCallBack(const Ptr<SetHasSeenEdInfo_Response>& response) override;
};

// What the server counts for a live event, after it has begun or ended. A success raises
// EventDelegate::EventInExpeditionDroneSaveUpdatedEvent.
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

class UpdateEventsInEdSave_Dispatcher : public NetworkCommand<UpdateEventsInEdSave_Request> {
 public:
  explicit UpdateEventsInEdSave_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::UPDATE_ED_EVENT) {}

 protected:
  void Fill(UpdateEventsInEdSave_Request& request) override;
  void CommandCallBack(const Ptr<UpdateEventsInEdSave_Response>& response) override;
};

class ExpeditionInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit ExpeditionInterfaceManager(const CommandServices& services);
};

}  // namespace Zal
