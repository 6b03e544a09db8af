#include "core/util/localize.h"

#include "base/localisation/localization_manager.h"

namespace Zal {

std::string Localize(std::string_view key) {
  const auto manager = Orvex::LocalizationManager::GetInstance();
  return manager ? manager->GetLocalizedValue(key) : std::string(key);
}

}  // namespace Zal
