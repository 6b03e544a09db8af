// A colour as the server sends it: its parts "r", "g", "b" and "a" as whole numbers, ten million for a full one.
#pragma once
#include "data/framework/data_constants.h"
#include "engine/core/error.h"
#include "engine/math/vector.h"
#include "net/protocol/game_server_map.h"

namespace Zal {

// Throws when a part is missing or is no number.
inline Engine::Colour CreateColorFromGameServerMap(const OrvexNet::GameServerMap& colour) {
  const auto part = [&colour](std::string_view key) {
    int64_t number = 0;
    if (!colour.TryGetValue(key, number)) throw Engine::ArgumentError("A colour lacks " + std::string(key));
    return DataConstants::FromLong(number);
  };
  return {part("r"), part("g"), part("b"), part("a")};
}

}  // namespace Zal
