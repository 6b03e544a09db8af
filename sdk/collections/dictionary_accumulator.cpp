/*
 * Logs what goes wrong while an accumulator gathers or validates. It carries on after each of
 * these calls, so for a failed provider or validator the log entry is all that tells of it.
 */
#include "sdk/collections/dictionary_accumulator.h"

#include "sdk/logging/logger_manager.h"

namespace Kestova {

namespace {

const Logger& Log() {
  // Looked up at the first message and kept from then on.
  static const Logger& log = LoggerManager::GetLogger("Kestova.CommonSdk.Collections.DictionaryAccumulator");
  return log;
}

}  // namespace

void AccumulatorLog::TellOfFailedProvider(std::exception_ptr failure) {
  Log().Error("Problem executing provider", failure);
}
void AccumulatorLog::TellOfFailedValidator(std::exception_ptr failure) {
  Log().Error("Validation failed", failure);
}
void AccumulatorLog::TellOfRepeatedKey(const std::string& key) {
  Log().Error("Multiple DictionaryAccumulatorProviders returned key `" + key + "`!");
}

}  // namespace Kestova
