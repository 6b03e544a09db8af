// How the stats are shown that players know: their names, their symbols, and their values as texts.
#pragma once
#include <span>
#include <string>

#include "data/records/creatures/creature_interface.h"
#include "data/records/forward.h"

namespace Zal {

struct StatLook {
  EAttributeType Stat;
  const char *Name, *Icon;  // the key of the name
  bool IsPercentage;
  float (*Max)(const CreatureMaxLevelConfig& config);  // the end of the scale for all creatures

  // In the order in which they are listed.
  static std::span<const StatLook> All();
  static const StatLook& Of(EAttributeType stat);

  // Without the sign of a percentage.
  int32_t NumberOf(float value) const;
  std::string TextOf(int32_t number) const;
  std::string TextOf(float value) const { return TextOf(NumberOf(value)); }
};

}  // namespace Zal
