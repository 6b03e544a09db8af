// A place on the board: it belongs to a seat of the match, and holds the creature that the seat has there. Where several
// creatures fight on each side, the place turns its creature towards what happens, and back.
#pragma once
#include "battle/match/unit.h"

namespace Zal {

class BattleSlot : public Engine::Component {
 public:
  int64_t PlayerSeatId = -1;  // -1 for none
  bool IsFrontSlot = false;
  bool IsBossSlot = false;  // what stands here is the boss of a raid

  // The creature that was put here last, also after it has left.
  const Ref<Zal::Unit>& Unit() const { return _unit; }
  void SpawnCreature(const Ref<Zal::Unit>& unit);
  // False when the creature isn't here.
  bool RemoveCreature(const Ref<Zal::Unit>& unit);
  // What the creature stands on, which turns with it.
  SceneObject& Place() const { return *_place; }

 private:
  void OnCreated() override;
  void OnEnabled() override;

  // --- Turning. First the direction is chosen, then the creature turns there.
  void Face(const Ref<Zal::Unit>& other);
  void FaceOtherSide();
  void FaceOpponents();
  void FaceAction(const AbilityResult& result);
  void Turn();

  Ref<SceneObject> _place;
  Ref<Zal::Unit> _unit;
  Engine::Quaternion _ahead, _target;
  Engine::RoutineHandle _turning;
};

}  // namespace Zal
