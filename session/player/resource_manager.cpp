#include "session/player/resource_manager.h"

#include "events/player_events.h"

namespace Zal {

int64_t ResourceManager::GetCurrencyAmount(int32_t currencyType) const {
  const auto place = _resources.find(currencyType);
  return place == _resources.end() ? 0 : place->second;
}

void ResourceManager::SetCurrencies(const std::vector<TypeAmount>& currencies) {
  std::vector<int32_t> changed;
  for (const TypeAmount& total : currencies) {
    changed.push_back(static_cast<int32_t>(total.ResourceType));
    _resources[changed.back()] = total.ResourceAmount;
  }
  EventDelegate::OnCurrenciesChanged(changed);
}

}  // namespace Zal
