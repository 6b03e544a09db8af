#include "creatures/sheet/parts/popup_stat_bar_graph_info.h"

#include "core/util/localize.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupStatBarGraphInfo::OpenPopup() {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupInfo::TITLE_KEY, Localize("IDS_STAT_BARS"));
  parameters->addParam(PopupInfo::MESSAGE_KEY, Localize("IDS_STAT_BARS_DESC"));
  parameters->addParam(PopupParameters::OVERRIDE_SORTING_LAYER, "Popup");
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

}  // namespace Zal
