// What a map of missions shows: the campaign and tours have a strategy each. The map makes one whenever it is built, and asks
// it for everything that differs between them. A folder joins with one line in its setup.cpp:
//
//   DefineNodeMap<TourMapSceneStrategy>(world, GameState::TourMap);
#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "commands/campaign/campaign_entity_state.h"
#include "data/records/forward.h"
#include "engine/core/object.h"
#include "engine/core/ptr.h"
#include "engine/scene/world.h"
#include "events/game_state.h"

namespace Zal {

// One mission of the map.
class MissionNodeStrategy : public Engine::Object {
 public:
  virtual ~MissionNodeStrategy() = default;

  // The player has tapped the node.
  virtual void StartMissionFlow() = 0;
  virtual CampaignEntityState GetState() const = 0;
  // The one that the player is to play now. There should be one on a map, unless all is done.
  virtual bool IsNext() const = 0;
  // Of the same mission at each difficulty that the player has reached. One alone is shown only once it is won.
  virtual std::vector<CampaignEntityState> GetDifficultyStates() const { return {}; }
  // Shown over the node, for players to look forward to; none for most.
  virtual Engine::Ptr<RewardData> GetWidgetReward() const { return nullptr; }
};

class NodeMapSceneStrategy : public Engine::Object {
 public:
  virtual ~NodeMapSceneStrategy() = default;

  // Without valid data, the land is empty.
  virtual bool DataIsValid() const = 0;
  virtual int32_t GetNodeCount() const = 0;
  virtual Engine::Ptr<MissionNodeStrategy> MakeNode(int32_t index) const = 0;
  virtual bool IsBossNode(int32_t /*index*/) const { return false; }
  // Negative when no node is closed.
  virtual int32_t GetFirstLockedNodeIndex() const = 0;
  virtual int32_t GetInitialScrollIndex() const = 0;
  // See NodeMapLand: the land's look, and with it the places of the nodes.
  virtual std::string GetSceneName() const = 0;

  // Of a battle that the player has just won: the node that is done now, and the one that opens. Both are the same when none
  // opens; past the last node, the player has reached the end, which is celebrated.
  struct Unlock {
    int32_t Start = -1, End = -1;
    bool IsThere() const { return Start >= 0; }
  };
  virtual Unlock GetUnlock() const = 0;

  // The map is there.
  virtual void PostInitializeScene() {}
  // Once for each map: the player has seen what GetUnlock says, and no rewards keep him any more. Now is the time for popups
  // about what he has won.
  virtual void OnUnlockShown() {}
};

struct NodeMaps {
  std::map<GameState, std::function<Engine::Ptr<NodeMapSceneStrategy>()>> ByState;
};
template <class Strategy>
void DefineNodeMap(Engine::World& world, GameState state) {
  world.Get<NodeMaps>().ByState[state] = [] { return Engine::New<Strategy>(); };
}

}  // namespace Zal
