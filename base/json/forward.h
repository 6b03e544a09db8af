// The classes of this folder, for headers that only refer to them.
#pragma once

namespace Orvex {

class JsonValue;

}  // namespace Orvex
