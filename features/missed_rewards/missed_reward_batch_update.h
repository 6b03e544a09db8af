// Brings the player's state up to date after he was granted something while he couldn't see it: asks for one save after the
// other, while nothing can be tapped. Then the screens that show his things hear of it. Main thread only.
#pragma once
#include <string>
#include <vector>

#include "commands/rewards/missed_rewards.h"
#include "engine/tasks/task.h"

namespace Zal {

class MissedRewardBatchUpdate {
 public:
  // What fails is logged and left out.
  static Engine::Task<> StartUpdate();
  // The same after he has seen them. For a battle pass among them, its button on the map shines before it ends.
  static Engine::Task<> StartUpdate(Engine::Ptr<MissedRewards> seen);

 private:
  // Of what a reward can change, all that the game keeps.
  static std::vector<std::string> GetCommandIds();
  static void OnDone();
  static Engine::Task<> LetPassShine();
};

}  // namespace Zal
