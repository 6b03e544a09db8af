/*
 * Names the fields of a validator's answer: ValidatorResults has the counts and the list, and each
 * element of that list is described by ValidatorResult in turn.
 */
#include "sdk/analytics/validator_results.h"

namespace Kestova::Analytics {

void ValidatorResult::Describe(Engine::Fields& fields) {
  fields("severity", Severity);
  fields("message", Message);
  fields("validatorBundle", ValidatorBundle);
  fields("validatorName", ValidatorName);
  fields("keys", Keys);
}

void ValidatorResults::Describe(Engine::Fields& fields) {
  fields("total", Total);
  fields("infos", Infos);
  fields("errors", Errors);
  fields("warns", Warns);
  fields("results", Results);
}

}  // namespace Kestova::Analytics
