// An amount for each player level, as live events carry it.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/record.h"

namespace Zal {

struct PlayerLevelQuantityObject : Orvex::GlimraObject {
  std::vector<int32_t> PlayerLevelQuantityList;  // from level 1 on

  // No amount is below 0.
  bool IsValid(const std::string& errorPrefix) const;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
