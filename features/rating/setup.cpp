#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/rating/popup_rate_this_app.h"
#include "features/rating/rate_this_app_manager.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup RATING([](Engine::World& world) {
  DefineManager<RateThisAppManager>(world);
  DefinePopup<PopupRateThisApp>(world);
});

}  // namespace Zal
