// All events that can be reported, by the number of their schema.
#pragma once
#include <cstdint>
#include <string>

namespace Kestova::Analytics {

// None when no event has this number.
const std::string* FindAvroSchema(int32_t schemaId);

}  // namespace Kestova::Analytics
