/*
 * Reads the save of the expedition drones and answers questions about its trips and slots. A trip
 * keeps its state as the server's text, which is turned into the enum at each question, so the two
 * can't drift apart. The searches by creature, state or kind of slot all run over the one list of
 * records and leave it as it is.
 */
#include "commands/expeditions/expedition_drone_save.h"

#include <algorithm>

#include "data/framework/assets_manager.h"
#include "data/records/map/expedition_drone_config.h"

namespace Zal {

using Engine::Optional;
using State = ExpeditionDroneRecord::ExpeditionDroneState;

namespace {

// In the order of the states
constexpr std::string_view STATES[] = {"iv", "ip", "rtc", "co"};

// Copies pointers, not trips, so what a caller changes in a selected record changes in the save as
// well. The order of the list is kept.
ExpeditionDroneSave::Records Select(const ExpeditionDroneSave::Records& records, const auto& isWanted) {
  ExpeditionDroneSave::Records selected;
  std::ranges::copy_if(records, std::back_inserter(selected), isWanted);
  return selected;
}

// None is null, not an error, so callers have to check the result.
ExpeditionDroneSave::Record FindFirst(const ExpeditionDroneSave::Records& records, const auto& isWanted) {
  const auto found = std::ranges::find_if(records, isWanted);
  return found == records.end() ? nullptr : *found;
}

}  // namespace

void ExpeditionDroneRecord::Describe(Engine::Fields& fields) {
  fields("cid", CreatureId, Optional{});
  fields("edst", ExpeditionDroneSentTime, Optional{});
  fields("ttr", TimeToReturn, Optional{});
  fields("darts", DartsSpent, Optional{});
  // The text is stored as it came. One that STATES doesn't have stays in the record until SetState
  // replaces it.
  fields("ds", _state, Optional{});
  fields("ivip", IsVIPSession, Optional{});
  fields("evid", EventId, Optional{});
  fields("ebrguid", EventBonusRewardGuid, Optional{});
  fields("ebrwr", EventWinningRate, Optional{});
  fields("ibp", IsBattlePassSlot, Optional{});
}

State ExpeditionDroneRecord::DroneState() const {
  // The position in STATES is the value of the enum: "rtc" is at 2, which is ReadyToCollect. A new
  // state must therefore take the same place in both. Unknown or empty text ends up as Invalid,
  // just as "iv" does.
  const auto* const state = std::ranges::find(STATES, _state);
  return state == std::end(STATES) ? State::Invalid : static_cast<State>(state - std::begin(STATES));
}

// The state is used as an index unchecked, so it must be one of the four in the enum.
void ExpeditionDroneRecord::SetState(State state) { _state = STATES[static_cast<size_t>(state)]; }

// Invalid and collected trips stay in the list but take up no slot.
bool ExpeditionDroneRecord::IsOut() const {
  return DroneState() == State::InProgress || DroneState() == State::ReadyToCollect;
}

bool ExpeditionDroneRecord::IsTrainingSession() const {
  const auto config = GetConfiguration<ExpeditionDroneConfig>();
  // Without the check for an empty GUID, a record that names no creature would match a
  // configuration that names none either. A trip to the same creature that cost darts is an
  // ordinary one.
  return config && DartsSpent == 0 && !CreatureId.empty() && CreatureId == config->TrainingCreature.Guid;
}

void ExpeditionDroneSlotStatus::Describe(Engine::Fields& fields) {
  fields("io", IsOwned, Optional{});
  fields("si", SlotIndex, Optional{});
}

void ExpeditionDroneSave::Describe(Engine::Fields& fields) {
  fields("edss", ExpeditionDroneSlotStatusList, Optional{});
  fields("edrs", ExpeditionDroneRecords, Optional{});
  fields("swmr", SessionWithoutMercyReward, Optional{});
  fields("rmrt", RolledMercyRewardThreshold, Optional{});
  fields("edtd", ExpeditionDroneTrainingDone, Optional{});
  fields("hsedip", HasSeenEDInfoPopup, Optional{});
}

// --- Drones

ExpeditionDroneSave::Record ExpeditionDroneSave::Find(const std::string& species, State state) const {
  return FindFirst(ExpeditionDroneRecords, [&](const Record& record) {
    // Both must match, because a creature may have several records, such as an old collected trip
    // beside one that is under way.
    return record->CreatureId == species && record->DroneState() == state;
  });
}

ExpeditionDroneSave::Records ExpeditionDroneSave::GetInProgressExpeditionDroneRecords() const {
  return Select(ExpeditionDroneRecords,
                [](const Record& record) { return record->DroneState() == State::InProgress; });
}

ExpeditionDroneSave::Records ExpeditionDroneSave::GetReadyToCollectExpeditionDroneRecords() const {
  return Select(ExpeditionDroneRecords,
                [](const Record& record) { return record->DroneState() == State::ReadyToCollect; });
}

ExpeditionDroneSave::Records ExpeditionDroneSave::GetDronesInSlots(bool isBattlePassSlot) const {
  return Select(ExpeditionDroneRecords, [=](const Record& record) {
    // The kind alone isn't enough: collected trips keep their mark for the battle pass slot, and
    // would seem to fill it for good.
    return record->IsBattlePassSlot == isBattlePassSlot && record->IsOut();
  });
}

// --- Slots

int32_t ExpeditionDroneSave::GetOwnedSlotsCount() const {
  // Counts just the slots in the list, which has none of the battle pass.
  return static_cast<int32_t>(
      std::ranges::count(ExpeditionDroneSlotStatusList, true, &ExpeditionDroneSlotStatus::IsOwned));
}

bool ExpeditionDroneSave::GetSlotOwned(int32_t slotIndex) const {
  const auto& slots = ExpeditionDroneSlotStatusList;
  // Looks for the slot's own index, not its position in the list, so the list may have gaps or any
  // order. If an index came twice, the first would decide.
  const auto slot = std::ranges::find(slots, slotIndex, &ExpeditionDroneSlotStatus::SlotIndex);
  return slot != slots.end() && slot->IsOwned;
}

}  // namespace Zal
