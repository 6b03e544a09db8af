// The schema types that every backend of the platform knows, and three small ones that it uses everywhere.
#pragma once
#include "base/schema/serializer.h"

namespace Orvex {

struct SorvelVoid {
  bool operator==(const SorvelVoid&) const = default;
};

// Who changed something, and when.
struct SorvelChange {
  bool operator==(const SorvelChange&) const = default;
  std::string ToText() const { return Username + "@" + std::to_string(Time); }

  std::string Username;
  int64_t Time = 0;  // Unix time in milliseconds
};

struct SorvelKind {
  bool operator==(const SorvelKind&) const = default;

  std::string Value;
  std::string Id;
};

std::vector<Serializer> BuiltInSchemas();

}  // namespace Orvex
