#include "data/records/creatures/ai_name_generator_data.h"

namespace Zal {

void AiNameGeneratorData::Describe(Fields& fields) {
  fields("adj", Adjectives);
  fields("nam", Names);
  fields("bot", BotNames);
}

}  // namespace Zal
