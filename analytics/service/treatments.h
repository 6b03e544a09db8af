// In which experiments the player takes part, as analysts know them.
#pragma once
#include <map>
#include <optional>
#include <string>

#include "commands/session/experiment_keys.h"
#include "net/protocol/game_server_map.h"

namespace Zal {

// "map_colours" and "b_v2" for the group B of the second version. Names differ by more than their case: of two such, the
// first counts.
std::map<std::string, std::optional<std::string>> TreatmentsOf(const OrvexNet::GameServerMap& experiments);

}  // namespace Zal
