#include "core/setup/setup.h"

#include "features/narrative/popup_campaign_dialog.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup NARRATIVE([](Engine::World& world) { DefinePopup<PopupCampaignDialog>(world); });

}  // namespace Zal
