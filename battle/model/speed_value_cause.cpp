#include "battle/model/speed_value_cause.h"

namespace Zal {

void SpeedValueCause::Describe(Fields& fields) {
  fields("id", UnitId);
  fields("sv", SpeedValue);
  fields("sc", SpeedCauseString);
  fields("sa", SpeedAction, Optional{});
}

SpeedValueCause::SpeedCauseEnum SpeedValueCause::GetSpeedCause() const {
  if (SpeedCauseString == ACT_FIRST) return SpeedCauseEnum::ActFirst;
  if (SpeedCauseString == BUFF_SPEED) return SpeedCauseEnum::BuffSpeed;
  if (SpeedCauseString == DEBUFF_SPEED) return SpeedCauseEnum::DebuffSpeed;
  if (SpeedCauseString == ACT_LAST) return SpeedCauseEnum::ActLast;
  return SpeedCauseEnum::Regular;
}

}  // namespace Zal
