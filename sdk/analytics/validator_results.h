// What a validator of events answers about one of them, as it travels. It is asked with "POST /event/validate", the event
// as its body, and the number of its schema in the content type, "x-kestova-avro/1213".
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/fields/fields.h"

namespace Kestova::Analytics {

struct ValidatorResult {
  void Describe(Engine::Fields& fields);
  std::string Severity;  // "Error", "Warn", "Info" or "Debug"
  std::string Message;
  std::string ValidatorBundle, ValidatorName;
  std::vector<std::string> Keys;  // the fields that it concerns
};
struct ValidatorResults {
  static constexpr const char* PATH = "/event/validate";

  void Describe(Engine::Fields& fields);
  int32_t Total = 0, Infos = 0, Errors = 0, Warns = 0;
  std::vector<ValidatorResult> Results;
};

}  // namespace Kestova::Analytics
