// What a creature has left of its health between the battles of a tour or of a trial isle. A new one is
// healthy.
#pragma once
#include "data/framework/record.h"

namespace Zal {

struct CreatureHpState : Engine::Object {
  bool IsDead = false;
  int32_t MissingHp = 0;
  int32_t NumberOfRestoresUsed = 0;

  bool IsHealthy() const { return !IsDead && MissingHp == 0; }

  void Describe(Fields& fields) override;
};

}  // namespace Zal
