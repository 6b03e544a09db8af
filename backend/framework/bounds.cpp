/*
 * Measures a message by walking through all that is nested in it, and refuses requests that are
 * too large. Extent adds up the bytes and remembers the longest single list or map.
 */
#include "backend/framework/bounds.h"

namespace Backend {

using OrvexNet::GameServerMap;
using OrvexNet::SessionList;
using OrvexNet::SessionValue;

namespace {

// Exactly this much still passes: 1000 entries are accepted, 1001 are not. 256 << 10 is 262144
// bytes.
constexpr size_t MOST_ENTRIES = 1000, LARGEST = 256 << 10;

struct Extent {
  size_t Bytes = 0, LongestList = 0;

  void Add(const SessionValue& value) {
    // Each value has a base cost, so numbers count too: a list of 100 comes to 8 + 100 * 8 = 808
    // bytes.
    Bytes += sizeof(int64_t);
    if (const auto* const text = value.If<std::string>()) Bytes += text->size();
    if (const auto* const list = value.If<Engine::Ptr<SessionList>>(); list && *list) {
      LongestList = std::max(LongestList, (*list)->size());
      for (const SessionValue& each : **list) Add(each);
    }
    if (const auto* const map = value.If<Engine::Ptr<GameServerMap>>(); map && *map) Add(**map);
  }
  void Add(const GameServerMap& map) {
    LongestList = std::max(LongestList, map.size());
    for (const auto& [key, value] : map) {
      Bytes += key.size();
      Add(value);
    }
  }
};

}  // namespace

size_t SizeOf(const GameServerMap& message) {
  Extent extent;
  extent.Add(message);
  return extent.Bytes;
}

void CheckBounds(const GameServerMap& request) {
  Extent extent;
  extent.Add(request);
  if (extent.LongestList > MOST_ENTRIES || extent.Bytes > LARGEST)
    throw BadRequest("It holds more than anybody needs.");
}

}  // namespace Backend
