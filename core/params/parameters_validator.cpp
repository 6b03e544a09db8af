#include "core/params/parameters_validator.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"

namespace Zal {

namespace {

bool HasNames(const std::vector<ParameterKey>& keys, const std::string& caller) {
  LogWrapper::LogAssert(!keys.empty(), caller + "requested validation of an empty Parameters list");
  return !keys.empty();
}

}  // namespace

bool ParametersValidator::WarnIfGivenParamMissing(const Parameters& parameters, const ParameterKey& key,
                                                  const std::string& caller) {
  if (parameters.hasParam(key)) return true;
  LogWrapper::LogError(caller + " parameter error : Missing parameter : " + std::string(key.Name));
  return false;
}

bool ParametersValidator::WarnIfAnyParamsMissing(const Parameters& parameters,
                                                 const std::vector<ParameterKey>& keys,
                                                 const std::string& caller) {
  bool hasAll = HasNames(keys, caller);
  for (const ParameterKey& key : keys) hasAll &= WarnIfGivenParamMissing(parameters, key, caller);
  return hasAll;
}

bool ParametersValidator::WarnIfMissingMutuallyExclusiveParams(const Parameters& parameters,
                                                               const std::vector<ParameterKey>& keys,
                                                               const std::string& caller) {
  if (!HasNames(keys, caller)) return false;
  const auto present =
      std::ranges::count_if(keys, [&](const ParameterKey& key) { return parameters.hasParam(key); });
  if (present == 1) return true;
  std::vector<std::string> names;
  for (const ParameterKey& key : keys) names.emplace_back(key.Name);
  LogWrapper::LogError(
      caller +
      (present == 0 ? " parameter error : Parameters had none amongst mutually exclusive necessary params : "
                    : " parameter error : Parameters had multiple amongst mutually exclusive params : ") +
      Orvex::Join(names, ","));
  return false;
}

}  // namespace Zal
