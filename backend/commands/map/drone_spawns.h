// Whether a creature is where a client says that it met it: something must bring it there, be it the kind of the place, a
// scent, or a live event. Who draws the creature is the client.
#pragma once
#include <optional>
#include <string>

#include "backend/framework/account.h"
#include "commands/map/drone_messages.h"

namespace Backend {

// Its record, if it can be met on the map at all; otherwise none.
Engine::Ptr<Zal::CreatureStaticData> FindOnMap(const std::string& species);

// Until when its place is empty once the player has caught it, in seconds since 1970; none for a creature that isn't there.
std::optional<int64_t> FindSpawn(Account& player, const Zal::DroneStart_Request& creature);

}  // namespace Backend
