// The species that the player follows on the map, one in each slot. All answers bring the whole tracker, which is in
// PlayerSave before the event tells of it.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/map/geo_parameters.h"
#include "commands/player/type_amount.h"

namespace Zal {

struct CreatureTrackerSlot {
  void Describe(Fields& fields);
  int32_t LevelRequirement = 0;  // the player's
  bool IsOwned = false;
  std::string TrackedCreature;  // the species' GUID; empty for none
};

// PlayerSave::Instance().Get<CreatureTrackerSave>()
struct CreatureTrackerSave {
  void Describe(Fields& fields);
  std::vector<CreatureTrackerSlot> TrackerSlots;
};

class CreatureTracker_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<CreatureTrackerSave> Tracker;
};

// Ends with EventDelegate::CreatureTrackerSaveRetrieved.
class GetCreatureTrackerSave_Response : public CreatureTracker_Response {};
class GetCreatureTrackerSave_Request : public SfcRequestFor<GetCreatureTrackerSave_Response> {};

class GetCreatureTrackerSave_Dispatcher : public NetworkCommand<GetCreatureTrackerSave_Request> {
 public:
  explicit GetCreatureTrackerSave_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_CREATURE_TRACKER_SAVE) {}

 protected:
  void CommandCallBack(const Ptr<GetCreatureTrackerSave_Response>& response) override;
};

// Ends with EventDelegate::OnModifyCreatureTrackerSlots.
class ModifyCreatureTrackerSlots_Response : public CreatureTracker_Response {};
class ModifyCreatureTrackerSlots_Request : public SfcRequestFor<ModifyCreatureTrackerSlots_Response> {
 public:
  void Describe(Fields& fields) override;
  TrackedCreatures ModifiedSlots;
};

class ModifyCreatureTrackerSlots_Dispatcher : public NetworkCommand<ModifyCreatureTrackerSlots_Request> {
 public:
  explicit ModifyCreatureTrackerSlots_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::MODIFY_CREATURE_TRACKER_SLOTS) {}

 protected:
  // Without slots nothing is sent.
  Ptr<OrvexNet::SfcRequest> GetCommand() override;
  void Fill(ModifyCreatureTrackerSlots_Request& request) override;
  void CommandCallBack(const Ptr<ModifyCreatureTrackerSlots_Response>& response) override;
};

// Nothing else can be done until its end. A success raises EventDelegate::OnPurchaseCreatureTrackerSlot.
class PurchaseTrackerSlot_Response : public CreatureTracker_Response {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> NewResourcesValues;
};
class PurchaseTrackerSlot_Request : public SfcRequestFor<PurchaseTrackerSlot_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t SlotIndex = 0;
};

class PurchaseTrackerSlot_Dispatcher : public NetworkCommand<PurchaseTrackerSlot_Request> {
 public:
  explicit PurchaseTrackerSlot_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::PURCHASE_CREATURE_TRACKER_SLOT) {}

 protected:
  // Without a slot nothing is sent.
  Ptr<OrvexNet::SfcRequest> GetCommand() override;
  bool ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) override;
  void Fill(PurchaseTrackerSlot_Request& request) override;
  void CommandCallBack(const Ptr<PurchaseTrackerSlot_Response>& response) override;
};

}  // namespace Zal
