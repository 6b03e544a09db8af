// Starts and ends the work of scents on the map: asks before one takes another's place, and offers the same one again
// when it is over. Main thread only.
#pragma once
#include "commands/map/pheromones.h"
#include "core/params/callback.h"
#include "core/singleton/component_singleton.h"
#include "data/records/map/pheromone_data.h"
#include "ui/popups/popup.h"

namespace Zal {

class ConsumableIcon;
class PheromoneController;
struct InventoryItem;

class PheromoneManager : public ComponentSingleton<PheromoneManager> {
 public:
  // Uses the player's scent, or asks first when another one works.
  void TryToActivatePheromone(const Ptr<InventoryItem>& item);
  // On the map's interface, for the scent that works.
  void SetMapPheromoneIcon(ConsumableIcon& icon);

  // What a scent does, with what the player can do with it. Who closes that without using it goes back, but not from the
  // one that works.
  void ShowPheromoneDescPopup(const Ptr<InventoryItem>& item, Callback<> back = nullptr);
  void ShowActivePheromone();
  // Of the scent that works, in seconds; 0 without one.
  static int32_t GetRemainingTime();

  // --- For the controller
  void OnScentEnded();
  void UpdatePheromoneData(const PheromoneSave& group);

 private:
  void OnCreated() override;

  void StartActive();
  void StopWork();
  void Use(const Ptr<InventoryItem>& item);
  void OnConsumed(const Ptr<PheromoneSave>& consumed);
  Engine::Routine OfferAgain(Ptr<InventoryItem> item);

  Engine::Ref<PheromoneController> _controller;
  Engine::Ref<ConsumableIcon> _consumableIcon;
};

}  // namespace Zal
