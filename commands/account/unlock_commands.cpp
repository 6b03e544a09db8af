#include "commands/account/unlock_commands.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetUnlockSave_Request> GET_UNLOCK_SAVE(CommandIds::GET_UNLOCK_SAVE);
const SfcCommand<SetUnlockable_Request> SET_UNLOCKABLE(CommandIds::SET_UNLOCKABLE,
                                                       {.Critical = CriticalLevel::Low});

}  // namespace

void GetUnlockSave_Response::Describe(Fields& fields) {
  fields(UNLOCK_SAVE, UnlockSave);
  Command_Response_Results::Describe(fields);
}

void SetUnlockable_Response::Describe(Fields& fields) {
  fields("ulid", UnlockableId, Optional{});
  fields(GetUnlockSave_Response::UNLOCK_SAVE, UnlockSave, Optional{});
  fields("playst", PlayerStatus, Optional{});
  Command_Response_Results::Describe(fields);
}

void SetUnlockable_Request::Describe(Fields& fields) {
  fields("ulid", UnlockableId);
  CriticalRequest::Describe(fields);
}

}  // namespace Zal
