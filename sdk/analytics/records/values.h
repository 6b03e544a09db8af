// The kinds of values that records have beside the usual ones.
#pragma once
#include <cstdint>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "base/support/guid.h"
#include "engine/fields/fields.h"

namespace Kestova::Analytics {

using Bytes = std::vector<uint8_t>;

// Links one event to others. `Uuid()` has no value, which is another thing than sixteen zeros.
class Uuid {
 public:
  Uuid() = default;
  Uuid(const Orvex::Guid& guid) : _value(guid) {}
  static Uuid New() { return Orvex::Guid::NewGuid(); }

  bool HasValue() const { return _value.has_value(); }
  const Orvex::Guid& Value() const { return *_value; }
  // 32 upper-case digits; empty without a value.
  std::string ToText() const;
  bool operator==(const Uuid&) const = default;

 private:
  std::optional<Orvex::Guid> _value;
};

}  // namespace Kestova::Analytics

template <>
struct Engine::ValueTypeFor<Kestova::Analytics::Uuid> {
  static constexpr PlainValueType<Kestova::Analytics::Uuid, ValueKind::Other> TYPE{};
};
