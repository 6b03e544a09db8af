// The species that the player follows on the map, one in each slot. All answers bring the whole tracker, which is in
// PlayerSave before the event tells of it.
#pragma once
#include "commands/framework/choice_request.h"
#include "commands/player/type_amount.h"

namespace Zal {

// By the slot's place: the species' GUID, or an empty text for none. Slots that aren't there stay as they are.
using TrackedCreatures = std::unordered_map<int32_t, std::string>;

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

class GetCreatureTrackerSave_Response : public CreatureTracker_Response {};
class GetCreatureTrackerSave_Request : public SfcRequestFor<GetCreatureTrackerSave_Response> {};

// Ends with EventDelegate::OnModifyCreatureTrackerSlots.
class ModifyCreatureTrackerSlots_Response : public CreatureTracker_Response {};
class ModifyCreatureTrackerSlots_Request : public ChoiceRequest<ModifyCreatureTrackerSlots_Response> {
 public:
  void Describe(Fields& fields) override;
  TrackedCreatures ModifiedSlots;
};

// Nothing else can be done until its end. A success raises EventDelegate::OnPurchaseCreatureTrackerSlot.
class PurchaseTrackerSlot_Response : public CreatureTracker_Response {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> NewResourcesValues;
};
class PurchaseTrackerSlot_Request : public OperationRequest<PurchaseTrackerSlot_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t SlotIndex = 0;
};

}  // namespace Zal
