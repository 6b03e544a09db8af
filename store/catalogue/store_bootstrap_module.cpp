#include "store/catalogue/store_bootstrap_module.h"

#include <set>

#include "analytics/hub/properties.h"
#include "commands/framework/ask.h"
#include "commands/store/store_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/store/store_config.h"
#include "session/start_up/user_bootstrap.h"

namespace Zal {

void StoreBootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE11");
  _owner.LogBootstrapStepsEvent("bootstrap_store_start", NOT_AVAILABLE);
  CheckLimits();
  const auto asked = Ask(GetStoreItemsList_Request());
  After(asked, [this](const Ptr<GetStoreItemsList_Response>& answer) {
    if (!HasSucceeded(answer)) Logger.LogError("Retrieving Store Items request failed");
    Done();
  });
}

void StoreBootstrapModule::CheckLimits() const {
  std::set<std::string> seen;
  for (const auto& limit : DataManager::Instance().Data.StoreItemsPurchaseLimit.Records()) {
    for (const DataLink<StoreItemData>& item : limit->StoreItems)
      if (!seen.insert(item.Guid).second)
        Logger.LogError("StoreItemsPurchaseLimit: Found duplicate item " + item.Guid);
  }
}

}  // namespace Zal
