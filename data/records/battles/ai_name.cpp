#include "data/records/battles/ai_name.h"

namespace Zal {

EnumerationNames NamesOf(AIName) {
  // The short ones are written. Live events may use the others.
  static constexpr Engine::EnumerationName NAMES[] = {
      {0, "to"},   {1, "lt"},           {2, "no"},     {3, "va"},      {4, "kv"},        {5, "pa"},
      {0, "Toto"}, {1, "Little_Timmy"}, {2, "Norman"}, {3, "Varkhan"}, {4, "Kel_Vorin"}, {5, "Paramecium"}};
  return NAMES;
}

EnumerationNames NamesOf(MatchmakingCalculation) {
  static constexpr auto NAMES = NumberedNames("troph", "aggro");
  return NAMES;
}

}  // namespace Zal
