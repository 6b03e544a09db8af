// Fusing several times at once: the numbers that the player can choose from, and one tier of the result.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct MultiFusionConfiguration : Record {
  static constexpr std::string_view CONFIG_KEY = "MULTIFUSION_CONFIG";

  std::vector<int32_t> BatchingOptions;  // one for each choice on the screen, in order

  void Describe(Fields& fields) override;
};
using MultiFusionConfigWrapper = AuthoredObjectWrapper<MultiFusionConfiguration>;

// What the server answers; not part of the data.
struct MultiFusionTierData {
  int64_t Tier = -1;
  int64_t DnaAmount = 0;

  MultiFusionTierData(int64_t tier, int64_t amount) : Tier(tier), DnaAmount(amount) {}
  bool IsValid() const { return Tier >= 0 && DnaAmount > 0; }
};

}  // namespace Zal
