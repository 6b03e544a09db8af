#include "creatures/growth/up_sale.h"

#include "base/values/text.h"
#include "core/util/number_text.h"
#include "creatures/stats/aep_helper.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "session/player/resource_manager.h"

namespace Zal {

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

std::string TextOfCatalysts() {
  std::string shown;
  for (const auto& [symbol, type] : {std::pair("minor_catalyst", SorvelResourceType::Catalyst_Minor),
                                     std::pair("catalyst", SorvelResourceType::Catalyst),
                                     std::pair("major_catalyst", SorvelResourceType::Catalyst_Major)}) {
    const int64_t amount = ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(type));
    shown += Orvex::Format("{2}<sprite={0}> {1}", symbol, TextOfNumber(amount), shown.empty() ? "" : "  ");
  }
  return shown;
}

void OfferBoosts(AepTierData::AttributeType attribute, int64_t missing) {
  const int32_t type = AEPHelper::GetAepResource(attribute);
  const std::string_view name = attribute == AepTierData::AttributeType::Attack   ? AEPHelper::ATTACK
                                : attribute == AepTierData::AttributeType::Health ? AEPHelper::HEALTH
                                                                                  : AEPHelper::SPEED;
  int64_t size = 2;
  while (size < missing) size *= 2;
  DataManager& data = DataManager::Instance();
  UpSale::Offer(data.GetResource<ResourceTypeData>(type), missing,
                {TrackingContextType::Lab, TrackingSubContextType::UpsaleAep},
                data.GetStoreItemGUID(Orvex::Format("AEP_{0}_{1}", name, size)));
}

}  // namespace Zal
