// Knows what the player can do with his expedition drones, and when they are back. The server decides; this is for the
// screens. Main thread only.
#pragma once
#include <limits>

#include "commands/expeditions/expedition_drone_save.h"
#include "commands/expeditions/expedition_rules.h"
#include "core/singleton/component_singleton.h"
#include "ui/shell/input_block.h"

namespace Zal {

enum class Unlockable;

class ExpeditionDroneManager : public ComponentSingleton<ExpeditionDroneManager> {
 public:
  using Record = ExpeditionDroneSave::Record;
  static constexpr int64_t NO_DRONE = std::numeric_limits<int64_t>::max();

  static ExpeditionDroneSave& Save();
  // The player has yet to take his first trip, and has the creature to which it leads.
  static bool IsTraining();
  // As the player would take it now.
  static ExpeditionTrip TripTo(const std::string& species, int64_t darts);
  // What a drone of a live event may bring besides, and how likely that is in percent; none for any other one.
  struct Bonus {
    Ptr<RewardIncubatorV2Data> Reward;
    int32_t WinningRate = 0;
  };
  static Bonus BonusOf(const ExpeditionTrip& trip);
  static Bonus BonusOf(const ExpeditionDroneRecord& drone);
  // What the running event brings for the trip; empty without one.
  static std::string GetExpeditionDroneLiveopBannerText(const ExpeditionTrip& trip);
  // The unlockable is open, and the server hasn't switched it off.
  static bool IsExpeditionDroneUnlockedAndEnabled();

  // --- Slots
  // To players who have the paid pass of the running season.
  static bool AreBattlePassSlotsOpen();
  bool HasAvailableSlot() const;

  // Nothing can be used until the server says that a drone was sent or collected, or that it wasn't.
  void BlockUntilAnswered() { _wait = InputBlock("Expedition drone being sent or collected"); }

  // --- Drones that are out. Without one, NO_DRONE.
  static int64_t CalculateDroneReturnLeftTimeInSec(const std::string& species);
  static bool IsExpeditionDroneReadyToCollect(const std::string& species) {
    return CalculateDroneReturnLeftTimeInSec(species) < 1;
  }
  static int64_t GetTimeLeftForSoonestToReturnDrone(Record& drone);
  static bool HasExpeditionDroneReadyToCollect();

  // --- Texts and amounts
  // As many as the creature's rarity allows and the player has; on the first trip, what the data say.
  static int64_t GetMaxPossibleDartToSpend(const std::string& species);
  static std::string GetExpeditionDroneTimerText(int64_t seconds);

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnUnlock(Unlockable unlockable);
  static void CheckAndShowNewCta();
  static void TellOfEvent();

  InputBlock _wait;
};

}  // namespace Zal
