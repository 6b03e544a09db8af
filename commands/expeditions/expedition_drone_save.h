// The player's expedition drones as the server last told them. Answers replace the whole save, so ask for it each time:
//
//   PlayerSave::Instance().Get<ExpeditionDroneSave>().GetOngoingDroneForCreature(species)
#pragma once
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/fields/fields.h"

namespace Zal {

// One drone that was sent after a creature.
class ExpeditionDroneRecord : public Engine::Object {
 public:
  enum class ExpeditionDroneState : int32_t { Invalid, InProgress, ReadyToCollect, Collected };

  void Describe(Engine::Fields& fields) override;

  std::string CreatureId;               // the species' GUID
  int64_t ExpeditionDroneSentTime = 0;  // milliseconds since 1970
  int64_t TimeToReturn = 0;             // seconds that the whole trip takes
  int64_t DartsSpent = 0;
  bool IsVIPSession = false;  // the player was a member when he sent it
  // The live event during which it was sent; empty for none.
  std::string EventId;
  std::string EventBonusRewardGuid;
  int32_t EventWinningRate = 0;  // in percent
  bool IsBattlePassSlot = false;

  // Invalid for one that the client doesn't know.
  ExpeditionDroneState DroneState() const;
  void SetState(ExpeditionDroneState state);
  // Of a player's trips to one creature, no two begin at the same time.
  std::string TripId() const { return CreatureId + "_" + std::to_string(ExpeditionDroneSentTime); }
  // Whether it occupies a slot: it is away, or waits to be collected.
  bool IsOut() const;
  // Only the training's trip needs no darts.
  bool IsTrainingSession() const;
  // A countdown on the screen may end before the server says so.
  void SetOpenReady() { TimeToReturn = 0, SetState(ExpeditionDroneState::ReadyToCollect); }

 private:
  std::string _state;  // as the server calls it
};

struct ExpeditionDroneSlotStatus {
  void Describe(Engine::Fields& fields);
  bool IsOwned = false;
  int64_t SlotIndex = 0;
};

struct ExpeditionDroneSave {
  using Record = Engine::Ptr<ExpeditionDroneRecord>;
  using Records = std::vector<Record>;
  using State = ExpeditionDroneRecord::ExpeditionDroneState;

  void Describe(Engine::Fields& fields);

  // --- The first match, in the server's order, or none
  Record GetOngoingDroneForCreature(const std::string& species) const {
    return Find(species, State::InProgress);
  }
  Record GetReadyToCollectDroneForCreature(const std::string& species) const {
    return Find(species, State::ReadyToCollect);
  }

  Records GetInProgressExpeditionDroneRecords() const;
  Records GetReadyToCollectExpeditionDroneRecords() const;
  // Those that occupy slots of a kind.
  Records GetInProgressAndCollectableDronesNormalSlot() const { return GetDronesInSlots(false); }
  Records GetInProgressAndCollectableDronesBattlePassSlot() const { return GetDronesInSlots(true); }
  int32_t GetOwnedSlotsCount() const;
  // A slot that the server doesn't list isn't owned.
  bool GetSlotOwned(int32_t slotIndex) const;

  std::vector<ExpeditionDroneSlotStatus> ExpeditionDroneSlotStatusList;  // of the slots without a battle pass
  Records ExpeditionDroneRecords;                                        // those that were collected, too
  // By live event: how many trips have brought no bonus reward, and after how many one does in any case.
  std::unordered_map<std::string, int64_t> SessionWithoutMercyReward;
  std::unordered_map<std::string, int64_t> RolledMercyRewardThreshold;
  bool ExpeditionDroneTrainingDone = false;
  bool HasSeenEDInfoPopup = false;

 private:
  Record Find(const std::string& species, State state) const;
  Records GetDronesInSlots(bool isBattlePassSlot) const;
};

}  // namespace Zal
