#include "data/records/configuration/popup_data.h"

namespace Zal {

void PopupData::Describe(Fields& fields) {
  fields("i", Id);
  fields("ppp", PopupTemplate);
}

void PopupList::Describe(Fields& fields) { fields("popupAssets", PopupAssets); }

Ptr<PopupData> PopupList::FindPopupData(const std::string& popupId) const {
  for (const DataLink<PopupData>& link : PopupAssets) {
    const Ptr<PopupData> popup = link.GetNoWarning();
    if (popup && popup->Id == popupId) return popup;
  }
  return nullptr;
}

}  // namespace Zal
