#include "map/commands/map_object_interface_manager.h"

#include "map/commands/challenges.h"
#include "map/commands/supply_drops.h"

namespace Zal {

MapObjectInterfaceManager::MapObjectInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<GetSupplyDrop_Dispatcher>();
  AddCommand<BuyEnterChallenge_Dispatcher>();
  AddCommand<BuyContinueChallenge_Dispatcher>();
}

}  // namespace Zal
