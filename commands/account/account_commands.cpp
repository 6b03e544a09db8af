/*
 * Ties the account requests to their command ids and fixes the short keys under which their fields
 * travel. Each message's Describe names its own fields and then hands over to its base class,
 * which adds the common ones; PlayerTitleInfo has no base and is complete by itself.
 */
#include "commands/account/account_commands.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetAccountInfo_Request> GET_ACCOUNT_INFO(CommandIds::GET_ACCOUNT_DETAILS);
const SfcCommand<GetPlayerTitle_Request> GET_PLAYER_TITLE(CommandIds::GET_PLAYER_TITLE);
const SfcCommand<SetPlayerTitle_Request> SET_PLAYER_TITLE(CommandIds::SET_PLAYER_TITLE);
// The only request here that derives from CriticalRequest, and so the only one that is given a
// critical level.
const SfcCommand<FacebookConnect_Request> FACEBOOK_CONNECT(CommandIds::FACEBOOK_CONNECT,
                                                           {.Critical = CriticalLevel::Low});

}  // namespace

void GetAccountInfo_Response::Describe(Fields& fields) {
  // The list is optional, so an answer may come without it.
  fields("acc", AccountDetails, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetAccountInfo_Request::Describe(Fields& fields) {
  fields("acc", AccountIds);
  SfcRequestFor::Describe(fields);
}

void PlayerTitleInfo::Describe(Fields& fields) {
  fields("id", AccountId);
  fields("title", Title);
}

void GetPlayerTitle_Response::Describe(Fields& fields) {
  fields("titlel", Profiles, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetPlayerTitle_Request::Describe(Fields& fields) {
  fields("acc", AccountIds);
  SfcRequestFor::Describe(fields);
}

void SetPlayerTitle_Response::Describe(Fields& fields) {
  fields("playst", PlayerStatus, Optional{});
  Command_Response_Results::Describe(fields);
}

void SetPlayerTitle_Request::Describe(Fields& fields) {
  fields("title", Title);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
