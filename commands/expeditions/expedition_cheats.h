// By these, developers shorten their expeditions, and take them for the first time again. Other servers refuse them.
#pragma once
#include "commands/expeditions/expedition_drone_save.h"
#include "commands/framework/messages.h"

namespace Zal {

class CheatAccelerateEd_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<ExpeditionDroneRecord> Record;
};
class CheatAccelerateEd_Request : public SfcRequestFor<CheatAccelerateEd_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureID;
  int64_t AccelerateInMin = 0;
};

// The player's first trip is before him again.
class CheatResetHasDoneEdTraining_Response : public Command_Response_Results {};
class CheatResetHasDoneEdTraining_Request : public SfcRequestFor<CheatResetHasDoneEdTraining_Response> {};

// No trip has been without a bonus yet.
class CheatResetSessionWithoutMercyCount_Response : public Command_Response_Results {};
class CheatResetSessionWithoutMercyCount_Request
    : public SfcRequestFor<CheatResetSessionWithoutMercyCount_Response> {};

}  // namespace Zal
