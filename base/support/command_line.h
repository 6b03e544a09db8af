// Launch arguments as names with values: "-name value". A name may stand without a value; what follows no
// name is ignored; of a repeated name the last one counts.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/values/dictionary.h"

namespace Orvex {

class CommandLine {
 public:
  explicit CommandLine(const std::vector<std::string>& arguments);

  // The arguments of this process.
  static const CommandLine& Global();

  // The value given for a name; none when the name stands alone; the default when it wasn't given.
  std::optional<std::string> GetArgumentOrDefault(
      const std::string& name, std::optional<std::string> whenMissing = std::nullopt) const;

  auto begin() const { return _arguments.begin(); }
  auto end() const { return _arguments.end(); }

 private:
  Dictionary<std::string, std::optional<std::string>> _arguments;
};

}  // namespace Orvex
