// Checks that a bag holds the entries which its receiver needs, and logs what is missing.
#pragma once
#include <string>
#include <vector>

#include "core/params/parameters.h"

namespace Zal {

class ParametersValidator {
 public:
  // True when the key is there.
  static bool WarnIfGivenParamMissing(const Parameters& parameters, const ParameterKey& key,
                                      const std::string& caller);
  // True when all keys are there. Each missing one is logged; an empty list is a mistake, too.
  static bool WarnIfAnyParamsMissing(const Parameters& parameters, const std::vector<ParameterKey>& keys,
                                     const std::string& caller);
  // True when exactly one of the keys is there.
  static bool WarnIfMissingMutuallyExclusiveParams(const Parameters& parameters,
                                                   const std::vector<ParameterKey>& keys,
                                                   const std::string& caller);
};

}  // namespace Zal
