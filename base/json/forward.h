// The classes of this folder, for headers that only refer to them.
#pragma once

namespace Orvex {

class JsonMapper;
class JsonValue;

}  // namespace Orvex
