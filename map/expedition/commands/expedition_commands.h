// What the player does with his expedition drones. Each answer that changes them brings the whole save, which is in
// PlayerSave before the event tells of it.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/expeditions/expedition_drone_save.h"
#include "commands/expeditions/expedition_messages.h"
#include "commands/framework/interface_manager.h"
#include "commands/player/type_amount.h"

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

class GetExpeditionDroneSave_Dispatcher : public NetworkCommand<GetExpeditionDroneSave_Request> {
 public:
  explicit GetExpeditionDroneSave_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_EXPEDITION_DRONE_SAVE) {}

 protected:
  void CommandCallBack(const Ptr<GetExpeditionDroneSave_Response>& response) override;
};

class SendExpeditionDrone_Dispatcher : public NetworkCommand<SendExpeditionDrone_Request> {
 public:
  explicit SendExpeditionDrone_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SEND_EXPEDITION_DRONE) {}

 protected:
  void Fill(SendExpeditionDrone_Request& request) override;
  void CommandCallBack(const Ptr<SendExpeditionDrone_Response>& response) override;
};

class CollectExpeditionDrone_Dispatcher : public NetworkCommand<CollectExpeditionDrone_Request> {
 public:
  explicit CollectExpeditionDrone_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::COLLECT_EXPEDITION_DRONE) {}

 protected:
  void Fill(CollectExpeditionDrone_Request& request) override;
  void CommandCallBack(const Ptr<CollectExpeditionDrone_Response>& response) override;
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

class SetHasSeenEdInfo_Dispatcher : public NetworkCommand<SetHasSeenEdInfo_Request> {
 public:
  explicit SetHasSeenEdInfo_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_HAS_SEEN_ED_INFO) {}

 protected:
  void CommandCallBack(const Ptr<SetHasSeenEdInfo_Response>& response) override;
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
