/*
 * Sends the player's choice of a skin and, once the server agrees, puts it on the creature in
 * PlayerSave and tells the listeners. The setup at the end joins the request to the handler of its
 * answer.
 */
#include "commands/roster/creature_marks.h"

#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "events/creature_sheet_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {
const SfcCommand<ChangeCreatureSkin_Request> CHANGE_CREATURE_SKIN(CommandIds::CHANGE_CREATURE_SKIN);
}  // namespace

void ChangeCreatureSkin_Response::Describe(Fields& fields) {
  fields("cid", CreatureId);
  fields("sid", SkinId);
  Command_Response_Results::Describe(fields);
}

void ChangeCreatureSkin_Request::Describe(Fields& fields) {
  fields("cid", CreatureUID);
  fields("sid", SkinUID);
  SfcRequestFor::Describe(fields);
}

namespace {

void TakeOver(const Ptr<ChangeCreatureSkin_Response>& response) {
  // Leaves before the response is read, so that a failed command changes no creature.
  if (!HasSucceeded(response)) return EventDelegate::FireShowErrorToaster("IDS_GENERIC_FAIL_ERROR");
  const Ptr<Creature> creature = PlayerSave::Instance().GetCreature(response->CreatureId);
  // A creature that PlayerSave doesn't hold has no look to change, and no data for the event.
  if (!creature) return;
  // Stored before the event, so that listeners who look at the creature find the new skin.
  creature->SkinId = response->SkinId;
  EventDelegate::FireSkinChange(creature->Data, response->SkinId);
}

}  // namespace

const Setup SKINS([](Engine::World& world) { DefineCommand<ChangeCreatureSkin_Request>(world, &TakeOver); });

}  // namespace Zal
