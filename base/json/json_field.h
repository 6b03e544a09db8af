// Lets a type have a field that takes any JSON, and hands it on as it is.
#pragma once
#include "base/json/json_value.h"
#include "engine/fields/type_of.h"

template <>
struct Engine::ValueTypeFor<Orvex::JsonValue> {
  static constexpr PlainValueType<Orvex::JsonValue, ValueKind::Other> TYPE{};
};
