// How an operation ended that took its time, for whoever tells others of it.
#pragma once
#include <cstdint>

#include "base/json/json_value.h"

namespace Kestova {

struct AsyncOpResponse {
  const bool IsOk = false;
  const bool IsCached = false;
  // Of a cached result, in the unit of who tells it.
  const int32_t Age = 0;
  const Orvex::JsonValue::Object Result = {};
};

}  // namespace Kestova
