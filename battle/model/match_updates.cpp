/*
 * Turns match updates into events. For each kind, Describe() binds short wire keys to its fields
 * and then hands over to the base class, so that the shared fields are covered too. Execute()
 * copies the same fields into a new parameter bag under typed keys and passes it to EventDelegate.
 * The fields therefore have to be filled before Execute() runs, and a new field needs a line in
 * both methods to reach the listeners.
 */
#include "battle/model/match_updates.h"

#include "battle/model/phase_action_parameters.h"
#include "battle/model/speed_value_cause.h"
#include "core/params/parameters.h"
#include "events/match_events.h"

namespace Zal {

namespace Keys = MatchUpdateParameters;

void MatchUpdate_MatchCreated::Describe(Fields& fields) {
  fields("ct", CreationTime);
  fields("fl", FrameLength);
  fields("mid", MatchId);
  MatchUpdate::Describe(fields);
}

void MatchUpdate_MatchCreated::Execute() {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(Keys::CREATION_TIME, CreationTime);
  parameters->addParam(Keys::FRAME_LENGTH, FrameLength);
  parameters->addParam(Keys::MATCH_ID, MatchId);
  EventDelegate::OnMatchCreated(parameters);
}

void MatchUpdate_MatchStarted::Describe(Fields& fields) {
  fields("st", StartTime);
  MatchUpdate::Describe(fields);
}

void MatchUpdate_MatchStarted::Execute() {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(Keys::START_TIME, StartTime);
  EventDelegate::OnMatchStarted(parameters);
}

void MatchUpdate_PlayerConnected::Describe(Fields& fields) {
  fields("id", ConnectedAccountId);
  fields("ppn", PlayerProfileName);
  fields("ppu", PlayerProfilePicUrl);
  fields("pgi", PlayerIconId);
  fields("title", PlayerTitle);
  fields("gldid", PlayerGuildId);
  fields("pga", PlayerGuildAlias);
  fields("pgii", PlayerGuildIconId);
  MatchUpdate::Describe(fields);
}

void MatchUpdate_PlayerConnected::Execute() {
  // The bag is built for the account that connected, which is a field of this update, and not with
  // BuildBasicParameters() as for the updates of the match itself.
  const Ptr<Parameters> parameters = BuildParametersOf(ConnectedAccountId);
  parameters->addParam(Keys::PROFILE_NAME, PlayerProfileName);
  parameters->addParam(Keys::PROFILE_PICTURE_URL, PlayerProfilePicUrl);
  parameters->addParam(Keys::GAMER_ICON, PlayerIconId);
  parameters->addParam(Keys::TITLE, PlayerTitle);
  parameters->addParam(Keys::GUILD_ID, PlayerGuildId);
  parameters->addParam(Keys::GUILD_ALIAS, PlayerGuildAlias);
  parameters->addParam(Keys::GUILD_ICON_ID, PlayerGuildIconId);
  EventDelegate::OnPlayerConnected(parameters);
}

void MatchUpdate_PlayerDisconnected::Describe(Fields& fields) {
  fields("id", DisconnectedAccountId);
  MatchUpdate::Describe(fields);
}

void MatchUpdate_PlayerDisconnected::Execute() {
  const Ptr<Parameters> parameters = BuildParametersOf(DisconnectedAccountId);
  EventDelegate::OnPlayerDisconnected(parameters);
}

void MatchUpdate_PlayerReady::Describe(Fields& fields) {
  fields("id", AccountIdReady);
  MatchUpdate::Describe(fields);
}

void MatchUpdate_PlayerReady::Execute() {
  const Ptr<Parameters> parameters = BuildParametersOf(AccountIdReady);
  EventDelegate::OnPlayerReady(parameters);
}

// Lists the acting seat but no target seat, because ToPlayerSeatId() takes the target from the
// inherited AccountId.
void MatchUpdate_PlayerChoseAction::Describe(Fields& fields) {
  fields("from", FromPlayerSeatId);
  fields("ab_id", AbilityId);
  fields("a", Action);
  fields("svcl", SpeedUnits);
  MatchUpdate::Describe(fields);
}

void MatchUpdate_PlayerChoseAction::Execute() {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(Keys::FROM, FromPlayerSeatId);
  parameters->addParam(Keys::TO, ToPlayerSeatId());
  // This key and SPEED_UNITS come from the phase actions' set, so a listener reads the ability and
  // the speeds here with the same keys as in PhaseAction events.
  parameters->addParam(PhaseActionParameters::ABILITY_ID, AbilityId);
  parameters->addParam(Keys::ACTION, Action);
  parameters->addParam(PhaseActionParameters::SPEED_UNITS, SpeedUnits);
  EventDelegate::FirePlayerChoseAction(parameters);
}

}  // namespace Zal
