// What analytics hear of the player's missions: which he gets, which he has done, and which he has given back.
#pragma once
#include "commands/missions/mission_v2_save.h"

namespace Zal {

struct MissionReports {
  // Done is a mission whose aim is reached, whenever the player takes its reward.
  enum class Moment { Begun, Done, Replaced };
  // The save has the mission: of a period, or without one of a live event.
  static void Tell(MissionV2Save& save, const std::string& period, const std::string& mission, Moment moment);
  // The player has had another one in its place, for nothing.
  static void TellFreeChoice(MissionV2Save& save, const std::string& period, const std::string& mission);
};

}  // namespace Zal
