#include "data/records/creatures/creature_hp_state.h"

namespace Zal {

void CreatureHpState::Describe(Fields& fields) {
  fields("id", IsDead);
  fields("mhp", MissingHp);
  fields("nru", NumberOfRestoresUsed);
}

}  // namespace Zal
