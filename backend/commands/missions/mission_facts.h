// What analytics hear of a player's missions.
#pragma once
#include "base/liveops/glimra_event.h"
#include "commands/missions/mission_v2_save.h"

namespace Backend {

struct MissionFacts {
  enum class Moment { Begun, Ended, Replaced };

  std::string Guid;
  Engine::Ptr<Zal::MissionV2Data> Data;                      // none for one that the game no longer has
  const Zal::MissionV2Progress* Progress = nullptr;          // none, too
  const Zal::MissionV2TimePeriodProgress* Period = nullptr;  // none for one of a live event
  int64_t PeriodHours = 0;
  Engine::Ptr<Orvex::GlimraEvent> Event;

  OrvexNet::GameServerMap At(Moment moment, int64_t now) const;
};

}  // namespace Backend
