#include "commands/returning/returning_cheats.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<Cheat_AdjustReturnerPassProgress_Request> ADJUST(
    CommandIds::CHEAT_ADJUST_RETURNER_PASS_PROGRESS);
const SfcCommand<Cheat_ResetReturnerPass_Request> RESET(CommandIds::CHEAT_RESET_RETURNER_PASS);
const SfcCommand<Cheat_SetPaidPassState_Request> SET_PAID(CommandIds::CHEAT_SET_PAID_PASS_STATE);
const SfcCommand<Cheat_GetWBTimeDivider_Request> GET_DAY(CommandIds::CHEAT_GET_WBTIMEDIVIDER);
const SfcCommand<Cheat_SetWBTimeDivider_Request> SET_DAY(CommandIds::CHEAT_SET_WBTIMEDIVIDER);

}  // namespace

void Cheat_AdjustReturnerPassProgress_Request::Describe(Fields& fields) {
  fields("cpsi", StepValue, Optional{});
  fields("cppi", PointsValue, Optional{});
  SfcRequestFor::Describe(fields);
}

void Cheat_SetPaidPassState_Request::Describe(Fields& fields) {
  fields("pop", OwnsPass);
  SfcRequestFor::Describe(fields);
}

void Cheat_GetWBTimeDivider_Response::Describe(Fields& fields) {
  fields("td", TimeDivider);
  Command_Response_Results::Describe(fields);
}

void Cheat_SetWBTimeDivider_Request::Describe(Fields& fields) {
  fields("td", TimeDivider);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
