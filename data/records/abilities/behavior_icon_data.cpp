#include "data/records/abilities/behavior_icon_data.h"

namespace Zal {

void BehaviorDestroyShieldIconData::Describe(Fields& fields) {
  fields("DestroyShieldIconRound", DestroyShieldIconRound);
  fields("DestroyShieldIconSquare", DestroyShieldIconSquare);
  fields("DestroyShieldIconSingle", DestroyShieldIconSingle);
}

void AbilityIconConcatenationConfig::Describe(Fields& fields) {
  fields("IconRankingConfig", IconRankingConfig);
}

}  // namespace Zal
