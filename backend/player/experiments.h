// In which groups of experiments players are. Clients read them as a record that the server alone writes.
#pragma once
#include "backend/framework/account.h"
#include "net/protocol/game_server_map.h"

namespace Backend {

OrvexNet::GameServerMap ExperimentsOf(const Account& player);

}  // namespace Backend
