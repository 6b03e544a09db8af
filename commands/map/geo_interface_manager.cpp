#include "commands/map/geo_interface_manager.h"

#include "commands/map/creature_tracker.h"

namespace Zal {

GeoInterfaceManager::GeoInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  // --- The drone

  // --- Supply drops

  // --- Scents and daily limits

  // --- Challenges

  // --- Expeditions

  // --- The creature tracker
  AddCommand<GetCreatureTrackerSave_Dispatcher>();
  AddCommand<ModifyCreatureTrackerSlots_Dispatcher>();
  AddCommand<PurchaseTrackerSlot_Dispatcher>();
}

}  // namespace Zal
