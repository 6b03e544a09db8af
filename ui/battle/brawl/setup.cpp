#include "core/setup/setup.h"

#include "ui/battle/brawl/popup_brawl_crest_conversion.h"
#include "ui/battle/brawl/popup_brawl_crest_info.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup BRAWL_POPUPS([](Engine::World& world) {
  DefinePopup<PopupBrawlCrestConversion>(world);
  DefinePopup<PopupBrawlCrestInfoController>(world);
});

}  // namespace Zal
