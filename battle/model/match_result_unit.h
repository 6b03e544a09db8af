// What became of one creature in a match.
#pragma once
#include "battle/model/record.h"
#include "battle/model/unit_state.h"

namespace Zal {

class MatchResultUnit : public Engine::Object {
 public:
  void Describe(Fields& fields) override;

  UnitState State = UnitState::UNKNOWN;
  int64_t OwnerSeatId = 0;
  int64_t OwnerAccountId = 0;
  int32_t Level = 0;
  int32_t Hp = 0;
  std::string CreatureId;
  int32_t CreatureUniqueId = 0;
  bool LevelBeenClamped = false;
  int64_t NbTakedowns = 0;
  int64_t TotalDamage = 0;  // ten million times the points, like the next
  int64_t TotalHealing = 0;
  int64_t SwapInTriggered = 0;
  int64_t OnEscapeTriggered = 0;
  int64_t SwitchCount = 0;
  int64_t LastAliveTurn = 0;
  int64_t UnitPositionIndexBattleEnd = 0;
  int64_t ReturnToHandBySelf = 0;
  int64_t ReturnToHandByOther = 0;
};

}  // namespace Zal
