#include "core/setup/setup.h"

#include "engine/scene/template.h"
#include "features/sanctuaries/map/sanctuary_focus_view_popup.h"
#include "features/sanctuaries/map/sanctuary_locator.h"

namespace Zal {

const Setup SANCTUARIES_ON_MAP([](Engine::World& world) {
  auto& templates = world.Get<Engine::Templates>();
  templates.Define<SanctuaryController>(SanctuaryController::TEMPLATE);
  templates.Define<SanctuaryFocusController>(SanctuaryFocusController::TEMPLATE);
  DefineFocusPopup<SanctuaryFocusViewPopup>(world);
  world.Get<RadarCellMaker>().FindSanctuaries = &SanctuaryLocator::FindPoints;
  world.Get<RadarCellMaker>().SanctuariesAround = &SanctuaryLocator::FindAround;
  world.Get<RadarCellMaker>().MakeSanctuaries = [](const Ptr<IRadarCell>& cell, uint64_t cellId) {
    return Engine::New<CellSanctuaries>(cell.As<RadarCell>(), cellId);
  };
});

}  // namespace Zal
