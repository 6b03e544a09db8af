#include "ui/popups/generic/up_sale.h"

#include <algorithm>

#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/scene/template.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/toaster.h"

namespace Zal {

void UpSale::Offer(const Ptr<ResourceTypeData>& resource, int64_t missing, const UpSaleOrigin& origin,
                   const std::string& itemGuid) {
  PopupManager& popups = PopupManager::Instance();
  if (!popups.GetWorld().Get<Engine::Templates>().IsDefined(POPUP_ID)) {
    const std::string name = resource ? Localize(resource->GetResourceLocalizeKeyName()) : "";
    return ToasterNotificationCenter::Instance().PostLocalizedText(
        name.empty() ? Localize("IDS_NOT_ENOUGH_RESOURCE")
                     : Localize("IDS_RESOURCE_MISSING", {name, TextOfNumber(missing)}));
  }
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(AMOUNT, static_cast<int32_t>(missing));
  parameters->addParam(RESOURCE, resource);
  parameters->addParam(ORIGIN, origin);
  if (!itemGuid.empty()) parameters->addParam(ITEM_GUID, itemGuid);
  popups.Show(POPUP_ID, parameters);
}

bool UpSale::CanPayOrOffer(const std::vector<Ptr<ResourceCost>>& costs, const UpSaleOrigin& origin) {
  std::vector<Ptr<ResourceCost>> missing = ResourceCost::MergeResourceCosts(costs);
  std::erase_if(missing, [](const Ptr<ResourceCost>& cost) { return cost->CanBuy(); });
  if (missing.empty()) return true;
  // Coins and gems can be bought anywhere.
  const auto bought = std::ranges::find_if(missing, [](const Ptr<ResourceCost>& cost) {
    const auto type = static_cast<SorvelResourceType>(cost->GetResourceTypeData()->TypeId);
    return type == SorvelResourceType::Softcash || type == SorvelResourceType::Hardcash;
  });
  const ResourceCost& told = **(bought == missing.end() ? missing.begin() : bought);
  Offer(told.GetResourceTypeData(), told.GetMissingAmount(), origin);
  return false;
}

}  // namespace Zal
