#include "sdk/collections/dictionary_accumulator.h"

#include "sdk/logging/logger_manager.h"

namespace Kestova {

void LogFailedProvider(std::exception_ptr failure) {
  static const Logger& log = LoggerManager::GetLogger("Kestova.CommonSdk.Collections.DictionaryAccumulator");
  log.Error("Problem executing provider", failure);
}

}  // namespace Kestova
