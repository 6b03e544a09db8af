// The board: an array of slots for each side, in which it places the creatures of the match. The player's own side comes
// first and stands in front of the camera, the opponents face it. How many slots there are depends on the game mode.
#pragma once
#include <span>

#include "battle/scene/battle_slot.h"

namespace Zal {

class BattleSlotSelector;

class ArenaController : public Engine::Component {
 public:
  using BattleSlotArray = std::vector<Ref<BattleSlot>>;

  // None without such a slot.
  Ref<BattleSlot> GetBattleSlot(int64_t playerSeatId) const;
  Ref<BattleSlot> GetSlotForUnit(const Unit& unit) const { return GetBattleSlot(unit.PlayerSeatId); }

 private:
  void OnCreated() override;
  void OnEnabled() override;

  void AddSide(bool isMine);
  void OnAssignPlayers(const std::vector<int64_t>& myTeam,
                       const std::vector<std::vector<int64_t>>& opponentTeams);
  // Against a boss, the player's side has its small creatures in front.
  void OnUnitsAdded(const std::vector<Ptr<UnitDescriptor>>& units);
  void OnUnitEnters(const Ref<Unit>& unit, bool isSwapping);
  // Who catches up with a battle doesn't wait until a creature has fallen: it may still lie in the next one's place.
  static void EndFallBefore(const Unit& next);
  void OnUnitLeft(const Ref<Unit>& unit);
  void OnSeatsSwapped(int64_t from, int64_t to);
  void TakeOut(const Ref<Unit>& unit);

  std::vector<BattleSlotArray> _battleSlotArrays;
  // They have left, but stay in their slots until somebody else comes.
  std::vector<Ref<Unit>> _pendingRemovalUnits;
  Ref<BattleSlotSelector> _selector;
};

}  // namespace Zal
