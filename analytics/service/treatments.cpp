#include "analytics/service/treatments.h"

#include "base/values/text.h"

namespace Zal {

std::map<std::string, std::optional<std::string>> TreatmentsOf(const OrvexNet::GameServerMap& experiments) {
  std::map<std::string, std::optional<std::string>> treatments;
  for (const auto& [name, experiment] : experiments) {
    const auto facts = experiment.IsNull() ? Engine::New<OrvexNet::GameServerMap>() : experiment.ToMap();
    const auto group = facts->Get<std::string>(Experiments::GROUP);
    const auto version = facts->Get<std::string>(Experiments::VERSION);
    treatments.try_emplace(Orvex::ToLower(name), Orvex::ToLower(group + "_v" + version));
  }
  return treatments;
}

}  // namespace Zal
