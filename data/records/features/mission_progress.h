// How far the player is with one mission, as the server tells it: with those of a day, of live events and of the growth
// guide. Achievements are like missions. The mission's requirement knows what the counted amounts mean.
#pragma once
#include "data/records/record.h"
#include "net/protocol/game_server_map.h"

namespace Zal {

class MissionProgress : public Engine::Object {
 public:
  enum class RewardState : int32_t { Invalid, InProgress, ReadyToCollect, Complete };
  using State = RewardState;

  void Describe(Fields& fields);

  State GetState() const;
  void SetState(State state);
  bool Is(State state) const { return GetState() == state; }

  OrvexNet::GameServerMap Progress;
  std::string StateCode = "inv";
};

}  // namespace Zal
