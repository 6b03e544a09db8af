#include "base/support/telemetry/attributes.h"

#include <algorithm>

namespace Orvex {

const AttributeKey& SpanAttributes::InstrumentationLibrary() {
  static const AttributeKey KEY("instrumentation_library", "SpanAttributes");
  return KEY;
}

AttributeCollection::Entry* AttributeCollection::Find(const AttributeKey& key) {
  const auto entry =
      std::find_if(_entries.begin(), _entries.end(), [&](const Entry& known) { return known.first == key; });
  return entry == _entries.end() ? nullptr : &*entry;
}

std::optional<AttributeValue> AttributeCollection::TryGet(const AttributeKey& key) const {
  const std::lock_guard lock(_lock);
  const Entry* entry = const_cast<AttributeCollection*>(this)->Find(key);
  return entry ? std::optional(entry->second) : std::nullopt;
}

void AttributeCollection::Set(const AttributeKey& key, AttributeValue value) {
  const std::lock_guard lock(_lock);
  if (Entry* entry = Find(key)) {
    entry->second = std::move(value);
  } else {
    _entries.emplace_back(key, std::move(value));
  }
}

bool AttributeCollection::TryAdd(const AttributeKey& key, AttributeValue value) {
  const std::lock_guard lock(_lock);
  if (Find(key)) return false;
  _entries.emplace_back(key, std::move(value));
  return true;
}

bool AttributeCollection::TryUpdate(const AttributeKey& key, AttributeValue newValue,
                                    const AttributeValue& comparisonValue) {
  const std::lock_guard lock(_lock);
  Entry* entry = Find(key);
  if (!entry || entry->second != comparisonValue) return false;
  entry->second = std::move(newValue);
  return true;
}

int32_t AttributeCollection::Count() const {
  const std::lock_guard lock(_lock);
  return static_cast<int32_t>(_entries.size());
}

std::vector<AttributeCollection::Entry> AttributeCollection::NewestFirst() const {
  const std::lock_guard lock(_lock);
  return {_entries.rbegin(), _entries.rend()};
}

}  // namespace Orvex
