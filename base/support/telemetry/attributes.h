// What a span says of the work that it times: values by key, the newest first. Any thread.
#pragma once
#include <cstdint>
#include <mutex>
#include <optional>
#include <string>
#include <utility>
#include <variant>
#include <vector>

namespace Orvex {

// The kind names the family that declares the key; one made from a bare name has none.
struct AttributeKey {
  AttributeKey(std::string name, std::string kind = "") : Value(std::move(name)), Kind(std::move(kind)) {}
  AttributeKey(const char* name) : Value(name) {}
  bool operator==(const AttributeKey&) const = default;

  std::string Value;
  std::string Kind;
};

using AttributeValue = std::variant<bool, int32_t, int64_t, std::string>;

struct SpanAttributes {
  // The name and version of the tracer that made the span.
  static const AttributeKey& InstrumentationLibrary();
};

class AttributeCollection {
 public:
  using Entry = std::pair<AttributeKey, AttributeValue>;

  std::optional<AttributeValue> TryGet(const AttributeKey& key) const;
  // Replaces the value of an equal key.
  void Set(const AttributeKey& key, AttributeValue value);
  // Answers false when the key has a value already.
  bool TryAdd(const AttributeKey& key, AttributeValue value);
  // Answers false when the value isn't the one that the caller compared with.
  bool TryUpdate(const AttributeKey& key, AttributeValue newValue, const AttributeValue& comparisonValue);

  int32_t Count() const;
  std::vector<Entry> NewestFirst() const;

 private:
  Entry* Find(const AttributeKey& key);

  mutable std::mutex _lock;
  std::vector<Entry> _entries;
};

}  // namespace Orvex
