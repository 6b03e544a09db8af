#include "session/player/resource_manager.h"

#include "commands/creatures/lab_input_command_parameters.h"
#include "commands/framework/command_ids.h"
#include "core/params/parameters.h"
#include "events/command_events.h"
#include "events/player_events.h"
#include "session/player/player_save.h"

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
  PlayerSave::Instance().UpdateDna(currencies);
  EventDelegate::OnCurrenciesChanged(changed);
}

void ResourceManager::SendChanges(const std::vector<TypeAmount>& increases,
                                  const std::vector<TypeAmount>& decreases) {
  if (increases.empty() && decreases.empty()) return;
  using Keys = LabInputCommandParameters;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam<std::string>(Keys::TRANSFORMATION_TYPE, "type");
  parameters->addParam(Keys::DECREASED_RESOURCE_TYPE, decreases);
  parameters->addParam(Keys::INCREASED_RESOURCE_TYPE, increases);
  EventDelegate::OnExecuteCommand(CommandIds::RESOURCE_TRANSFORMATION, parameters);
}

}  // namespace Zal
