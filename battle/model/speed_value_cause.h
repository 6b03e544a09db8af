// How fast a creature is in this turn, and why: what has changed its speed, or lets it act first or last all the same.
#pragma once
#include "battle/model/record.h"

namespace Zal {

class SpeedValueCause : public Engine::Object {
 public:
  enum class SpeedCauseEnum { ActFirst, BuffSpeed, Regular, DebuffSpeed, ActLast };
  static constexpr std::string_view ACT_FIRST = "af";
  static constexpr std::string_view BUFF_SPEED = "sb";
  static constexpr std::string_view REGULAR = "r";
  static constexpr std::string_view DEBUFF_SPEED = "sd";
  static constexpr std::string_view ACT_LAST = "al";

  void Describe(Fields& fields) override;

  int32_t UnitId = 0;
  int32_t SpeedValue = 0;
  std::string SpeedCauseString;
  int64_t SpeedAction = 0;  // its rank: the higher one acts earlier

  // Regular for a text that isn't known.
  SpeedCauseEnum GetSpeedCause() const;
};

}  // namespace Zal
