// What has changed between two objects, as a list that can be sent: [path] deletes, [path, value] sets, and
// [path + "<<", value] appends to a list.
#pragma once
#include "base/json/json_value.h"

namespace Kestova {

Orvex::JsonValue::Array GetDelta(const Orvex::JsonValue& from, const Orvex::JsonValue& to);

// Throws DataError for what is no delta.
Orvex::JsonValue ApplyDelta(Orvex::JsonValue value, const Orvex::JsonValue::Array& delta);

bool IsDelta(const Orvex::JsonValue& value);
// The paths that a delta touches, in its order; the names within an object; nothing for any other list. Throws DataError
// for anything else.
std::vector<std::string> GetKeys(const Orvex::JsonValue& value);

}  // namespace Kestova
