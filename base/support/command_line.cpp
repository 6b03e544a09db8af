#include "base/support/command_line.h"

#include <fstream>

namespace Orvex {

CommandLine::CommandLine(const std::vector<std::string>& arguments) {
  std::optional<std::string> name;
  for (const std::string& argument : arguments) {
    if (argument.starts_with('-')) {
      name = argument.substr(1);
      _arguments[*name] = std::nullopt;
    } else if (name) {
      _arguments[*name] = argument;
      name.reset();
    }
  }
}

const CommandLine& CommandLine::Global() {
  static const CommandLine GLOBAL = [] {
    std::ifstream file("/proc/self/cmdline", std::ios::binary);
    std::vector<std::string> arguments;
    for (std::string argument; std::getline(file, argument, '\0');) arguments.push_back(argument);
    return CommandLine(arguments);
  }();
  return GLOBAL;
}

std::optional<std::string> CommandLine::GetArgumentOrDefault(const std::string& name,
                                                             std::optional<std::string> whenMissing) const {
  const std::optional<std::string>* value = _arguments.Find(name);
  return value ? *value : whenMissing;
}

}  // namespace Orvex
