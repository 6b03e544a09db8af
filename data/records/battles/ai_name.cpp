#include "data/records/battles/ai_name.h"

namespace Zal {

EnumerationNames NamesOf(AIName) {
  static constexpr auto NAMES = NumberedNames("to", "lt", "no", "va", "kv", "pa");
  return NAMES;
}

EnumerationNames NamesOf(MatchmakingCalculation) {
  static constexpr auto NAMES = NumberedNames("troph", "aggro");
  return NAMES;
}

}  // namespace Zal
