/*
 * Ties the request for another skin to its command id, and names the keys of both messages.
 */
#include "commands/roster/change_creature_skin.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<ChangeCreatureSkin_Request> CHANGE_CREATURE_SKIN(CommandIds::CHANGE_CREATURE_SKIN);
}  // namespace

void ChangeCreatureSkin_Response::Describe(Fields& fields) {
  // Neither id is Optional, as the answer must tell which creature wears what.
  fields("cid", CreatureId);
  fields("sid", SkinId);
  Command_Response_Results::Describe(fields);
}

void ChangeCreatureSkin_Request::Describe(Fields& fields) {
  fields("cid", CreatureUID);
  fields("sid", SkinUID);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
