// By this, developers change how well they have played with the drone. Other servers refuse it.
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

class Cheat_SetDroneHighScore_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
  int64_t DroneHighScore = 0;
};
class Cheat_SetDroneHighScore_Request : public SfcRequestFor<Cheat_SetDroneHighScore_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;  // a species
  int64_t DroneHighScore = 0;
};

}  // namespace Zal
