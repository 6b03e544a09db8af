#include "core/params/parameters_validator.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"

namespace Zal {

namespace {

bool HasNames(const std::vector<std::string>& names, const std::string& caller) {
  LogWrapper::LogAssert(!names.empty(), caller + "requested validation of an empty Parameters list");
  return !names.empty();
}

}  // namespace

bool ParametersValidator::WarnIfGivenParamMissing(const Parameters& parameters, const std::string& paramKey,
                                                  const std::string& caller) {
  if (parameters.hasParam(paramKey)) return true;
  LogWrapper::LogError(caller + " parameter error : Missing parameter : " + paramKey);
  return false;
}

bool ParametersValidator::WarnIfAnyParamsMissing(const Parameters& parameters,
                                                 const std::vector<std::string>& listOfParams,
                                                 const std::string& caller) {
  bool hasAll = HasNames(listOfParams, caller);
  for (const std::string& name : listOfParams) hasAll &= WarnIfGivenParamMissing(parameters, name, caller);
  return hasAll;
}

bool ParametersValidator::WarnIfMissingMutuallyExclusiveParams(const Parameters& parameters,
                                                               const std::vector<std::string>& listOfParams,
                                                               const std::string& caller) {
  if (!HasNames(listOfParams, caller)) return false;
  const auto present = std::count_if(listOfParams.begin(), listOfParams.end(),
                                     [&](const std::string& name) { return parameters.hasParam(name); });
  if (present == 1) return true;
  LogWrapper::LogError(
      caller +
      (present == 0 ? " parameter error : Parameters had none amongst mutually exclusive necessary params : "
                    : " parameter error : Parameters had multiple amongst mutually exclusive params : ") +
      Orvex::Join(listOfParams, ","));
  return false;
}

}  // namespace Zal
