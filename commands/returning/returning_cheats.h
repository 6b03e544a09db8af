// By these, developers change the returner pass, and how long a day is for players who come back after a long time.
#pragma once
#include "commands/returning/returner_pass_messages.h"

namespace Zal {

// So much more of each, or less.
class Cheat_AdjustReturnerPassProgress_Response : public ReturnerPass_Response {};
class Cheat_AdjustReturnerPassProgress_Request
    : public SfcRequestFor<Cheat_AdjustReturnerPassProgress_Response> {
 public:
  void Describe(Fields& fields) override;
  int32_t StepValue = 0, PointsValue = 0;
};

class Cheat_ResetReturnerPass_Response : public ReturnerPass_Response {};
class Cheat_ResetReturnerPass_Request : public SfcRequestFor<Cheat_ResetReturnerPass_Response> {};

// Whether its paid track is his.
class Cheat_SetPaidPassState_Response : public ReturnerPass_Response {};
class Cheat_SetPaidPassState_Request : public SfcRequestFor<Cheat_SetPaidPassState_Response> {
 public:
  void Describe(Fields& fields) override;
  bool OwnsPass = false;
};

// How many milliseconds make a day, for everybody at the server.
class Cheat_GetWBTimeDivider_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  int64_t TimeDivider = 0;
};
class Cheat_GetWBTimeDivider_Request : public SfcRequestFor<Cheat_GetWBTimeDivider_Response> {};

class Cheat_SetWBTimeDivider_Response : public Command_Response_Results {};
class Cheat_SetWBTimeDivider_Request : public SfcRequestFor<Cheat_SetWBTimeDivider_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t TimeDivider = 0;
};

}  // namespace Zal
