#include "creatures/sheet/popup_stat_bar_graph_info.h"

#include "core/util/localize.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupStatBarGraphInfo::OpenPopup() {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupParameters::OVERRIDE_SORTING_LAYER, std::string("Popup"));
  PopupManager::Instance().Show(std::string(POPUP_ID), parameters);
}

void PopupStatBarGraphInfo::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_closeButton", _closeButton);
}

void PopupStatBarGraphInfo::SetPopupParameters(const Parameters&) {
  _title->SetText(Localize("IDS_STAT_BARS"));
  _message->SetText(Localize("IDS_STAT_BARS_DESC"));
  CloseOnClick(_closeButton);
}

}  // namespace Zal
