// What the records of this folder need. They travel by the fields that they describe: SfcSerializer writes
// them for the backend and reads them for the client.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "battle/forward.h"
#include "commands/forward.h"
#include "core/forward.h"
#include "engine/core/object.h"
#include "engine/core/ptr.h"
#include "engine/fields/fields.h"
#include "net/protocol/game_server_map.h"
#include "net/protocol/record_family.h"

namespace Zal {

using Engine::Fields;
using Engine::New;
using Engine::Optional;
using Engine::Ptr;
using OrvexNet::GameServerMap;

}  // namespace Zal
