// A patch that is shaped like the object that it changes. Below each name stands what is new there, or a patch of its
// own where that is shorter. "=name" replaces an object instead of patching it, "-" lists the names that go. In patches
// of lists the names are places, "+" has what is appended, and "-" says how many stay.
#pragma once
#include "base/json/json_value.h"

namespace Kestova {

struct OverlayUtils {
  static Orvex::JsonValue::Object ConstructOverlay(const Orvex::JsonValue::Object& from,
                                                   const Orvex::JsonValue::Object& to);
  // Throws DataError for a place that a list doesn't have.
  static Orvex::JsonValue Apply(Orvex::JsonValue value, const Orvex::JsonValue::Object& overlay);
};

}  // namespace Kestova
