#include "commands/account/get_player_status.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetPlayerStatus_Request> GET_PLAYER_STATUS(CommandIds::GET_PLAYER_STATUS);

}  // namespace

void GetPlayerStatus_Response::Describe(Fields& fields) {
  fields("playst", PlayerStatus);
  fields("subend", MembershipEnd, Optional{});
  Command_Response_Results::Describe(fields);
}

}  // namespace Zal
