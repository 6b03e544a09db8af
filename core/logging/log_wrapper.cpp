#include "core/logging/log_wrapper.h"

#include <array>

namespace Zal {

const LogLayer& LogWrapper::GetLogger(LogGroup group) {
  static const std::array<const LogLayer*, 5> LAYERS = {
      &LogHandler::GetLogger("ZAL.All"), &LogHandler::GetLogger("ZAL.Battle"),
      &LogHandler::GetLogger("ZAL.AR"), &LogHandler::GetLogger("ZAL.Data"),
      &LogHandler::GetLogger("ZAL.Tutorial")};
  const auto index = static_cast<size_t>(group);
  return *LAYERS[index < LAYERS.size() ? index : 0];
}

std::string LogWrapper::InterpolateFormat(std::string format,
                                          const std::vector<std::optional<std::string>>& arguments) {
  for (size_t i = 0; i < arguments.size(); i++) {
    if (arguments[i]) format = Orvex::Replace(format, "{" + std::to_string(i) + "}", *arguments[i]);
  }
  return format;
}

}  // namespace Zal
