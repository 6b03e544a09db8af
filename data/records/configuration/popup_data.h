// The popups whose templates come in content bundles.
#pragma once
#include "data/framework/content.h"
#include "data/records/record.h"

namespace Zal {

struct PopupData : Record {
  std::string Id;  // by which code opens the popup
  TemplateLink PopupTemplate;

  void Describe(Fields& fields) override;
};
using PopupDataWrapper = AuthoredObjectWrapper<PopupData>;

struct PopupList : Record {
  std::vector<DataLink<PopupData>> PopupAssets;

  // The first one with this id, or none.
  Ptr<PopupData> FindPopupData(const std::string& popupId) const;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
