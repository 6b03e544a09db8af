/*
 * Ties the battle cheats to their command ids and names the keys of their fields. Most of the
 * requests described here build on LoopRequest, but Cheat_SetDeck_Request builds on SfcRequestFor.
 * Fields of the requests are mostly plain, those of the answers Optional.
 */
#include "commands/battle/cheat_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<Cheat_EndMatch_Request> END_MATCH(CommandIds::CHEAT_END_MATCH);
const SfcCommand<Cheat_CombatMultiplier_Request> MULTIPLIER(CommandIds::CHEAT_COMBAT_MUL);
const SfcCommand<Cheat_SetAbilities_Request> SET_ABILITIES(CommandIds::CHEAT_SET_ABILITY);
const SfcCommand<Cheat_SpeedTie_Request> SPEED_TIE(CommandIds::CHEAT_SPEED_TIE);
const SfcCommand<Cheat_GetDeck_Request> GET_DECK(CommandIds::CHEAT_GET_DECK);
const SfcCommand<Cheat_SetDeck_Request> SET_DECK(CommandIds::CHEAT_SET_DECK);

}  // namespace

void Cheat_EndMatch_Request::Describe(Fields& fields) {
  // The only request field here that is marked Optional.
  fields("cemc", EndMatchCondition, Optional{});
  LoopRequest::Describe(fields);
}

void Cheat_CombatMultiplier_Request::Describe(Fields& fields) {
  fields("mul", IdMultiplierList);
  LoopRequest::Describe(fields);
}

void Cheat_SetAbilities_Response::Describe(Fields& fields) {
  fields("iap", InvalidAbilityPlayers, Optional{});
  Command_Response_Results::Describe(fields);
}

void Cheat_SetAbilities_Request::Describe(Fields& fields) {
  // The choices and the override of their length are separate fields under separate keys, and
  // neither is Optional.
  fields("cpac", CheatPlayersActionChoice);
  fields("olac", CheatOverrideLengthActionChoice);
  LoopRequest::Describe(fields);
}

void Cheat_SpeedTie_Request::Describe(Fields& fields) {
  fields("stmode", IdSpeedTieMode);
  LoopRequest::Describe(fields);
}

void Cheat_GetDeck_Response::Describe(Fields& fields) {
  // Has the same key as in Cheat_SetDeck_Request, so decks are named alike when they are read and
  // when they are set. Change both together.
  fields("allteamcheatdeck", CheatDecks, Optional{});
  Command_Response_Results::Describe(fields);
}

void Cheat_SetDeck_Request::Describe(Fields& fields) {
  fields("allteamcheatdeck", CheatDecks);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
