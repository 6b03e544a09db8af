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

LogWrapper::Argument::Argument(const Orvex::FormatArgument& value) : Text(value.Text()) {}

std::string LogWrapper::InterpolateFormat(std::string format, std::initializer_list<Argument> arguments) {
  int place = 0;
  for (const Argument& argument : arguments) {
    const std::string name = "{" + std::to_string(place++) + "}";
    if (argument.Text) format = Orvex::Replace(format, name, *argument.Text);
  }
  return format;
}

}  // namespace Zal
