#include "commands/map/drone_cheats.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<Cheat_SetDroneHighScore_Request> SET_HIGH_SCORE(CommandIds::CHEAT_DRONE_HIGH_SCORE);

}  // namespace

void Cheat_SetDroneHighScore_Response::Describe(Fields& fields) {
  fields("cid", CreatureId);
  fields("drhsc", DroneHighScore);
  Command_Response_Results::Describe(fields);
}
void Cheat_SetDroneHighScore_Request::Describe(Fields& fields) {
  fields("cid", CreatureId);
  fields("drhsc", DroneHighScore);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
