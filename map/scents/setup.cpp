#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "map/scents/pheromone_manager.h"
#include "map/scents/popup_pheromone.h"
#include "map/scents/popup_pheromone_swap.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup SCENTS([](Engine::World& world) {
  DefineManager<PheromoneManager>(world);
  DefinePopup<PopupPheromone>(world);
  DefinePopup<PopupPheromoneSwap>(world);
});

}  // namespace Zal
