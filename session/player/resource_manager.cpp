#include "session/player/resource_manager.h"

#include "commands/creatures/resource_transformation.h"
#include "commands/framework/ask.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/player_events.h"
#include "session/player/player_save.h"

namespace Zal {

int64_t ResourceManager::GetCurrencyAmount(int32_t currencyType) const {
  const auto place = _resources.find(currencyType);
  return place == _resources.end() ? 0 : place->second;
}

int64_t ResourceManager::CountDarts() const {
  return GetCurrencyAmount(int32_t(SorvelResourceType::Dart)) +
         GetCurrencyAmount(int32_t(SorvelResourceType::PremiumDart));
}

void ResourceManager::SetCurrencies(const std::vector<TypeAmount>& currencies) {
  std::vector<int32_t> changed;
  for (const TypeAmount& total : currencies) {
    changed.push_back(static_cast<int32_t>(total.ResourceType));
    _resources[changed.back()] = total.ResourceAmount;
  }
  PlayerSave::Instance().UpdateDna(currencies);
  EventDelegate::OnCurrenciesChanged(changed);
}

void ResourceManager::TakeOverPayment(const std::vector<TypeAmount>& totals) {
  if (totals.empty()) return;
  SetCurrencies(totals);
  EventDelegate::OnResourceTransformationDone();
}

void ResourceManager::SendChanges(const std::vector<TypeAmount>& increases,
                                  const std::vector<TypeAmount>& decreases) {
  if (increases.empty() && decreases.empty()) return;
  ResourceTransformation_Request request;
  request.DecreasedResources = decreases;
  request.IncreasedResources = increases;
  Ask(request).Forget();
}

}  // namespace Zal
