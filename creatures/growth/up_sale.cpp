#include "creatures/growth/up_sale.h"

#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/scene/template.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/toaster.h"

namespace Zal {

void UpSale::Offer(const Ptr<ResourceTypeData>& resource, int64_t missing) {
  PopupManager& popups = PopupManager::Instance();
  if (!popups.GetWorld().Get<Engine::Templates>().IsDefined(POPUP_ID)) {
    return ToasterNotificationCenter::Instance().Post("IDS_NOT_ENOUGH_RESOURCE");
  }
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam("amount", static_cast<int32_t>(missing));
  parameters->addParam("resource_mising", resource);
  popups.Show(POPUP_ID, parameters);
}

bool UpSale::CanPayOrOffer(const std::vector<Ptr<ResourceCost>>& costs) {
  bool canPay = true;
  for (const Ptr<ResourceCost>& cost : ResourceCost::MergeResourceCosts(costs)) {
    if (cost->CanBuy()) continue;
    canPay = false;
    const Ptr<ResourceTypeData> resource = cost->GetResourceTypeData();
    const auto type = static_cast<SorvelResourceType>(resource->TypeId);
    if (type != SorvelResourceType::Softcash && type != SorvelResourceType::Hardcash) continue;
    Offer(resource, cost->GetMissingAmount());
    break;
  }
  return canPay;
}

int32_t RankOfCatalyst(const ResourceTypeData& resource) {
  switch (SorvelResourceType(resource.TypeId)) {
    case SorvelResourceType::Catalyst_Major:
      return 3;
    case SorvelResourceType::Catalyst:
      return 2;
    case SorvelResourceType::Catalyst_Minor:
      return 1;
    default:
      return 0;
  }
}

}  // namespace Zal
