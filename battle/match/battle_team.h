// Who plays, as the board knows them: a player for each seat of the match, with the creature that he has on the
// board and his points.
#pragma once
#include <vector>

#include "battle/forward.h"
#include "core/forward.h"
#include "engine/core/listeners.h"
#include "engine/core/object.h"
#include "engine/core/ptr.h"
#include "engine/scene/ref.h"

namespace Zal {

using Engine::Ptr;

// Follows the battle from its making to its end.
class BattlePlayer : public Engine::Object {
 public:
  BattlePlayer(int64_t accountId, int64_t playerSeatId);

  const int64_t AccountId;
  int64_t PlayerSeatId;  // players of a team may change places
  int32_t Points = 0;
  // On the board, or fallen there on the player's side of a raid or brawl; 0 for none.
  int32_t SpawnedUnitId = 0;

 private:
  void OnPointsGiven(const Parameters& given);
  void OnUnitRemoved(const Engine::Ref<Unit>& unit);
  void OnSpecialAbility(int32_t unitId) const;

  Engine::Listeners _listeners;
};

class BattleTeam : public Engine::Object {
 public:
  std::vector<Ptr<BattlePlayer>> Players;
  int32_t GetPoints() const;
};

}  // namespace Zal
