// Words from which names of computer opponents can be built. Not in use.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct AiNameGeneratorData : Record {
  std::vector<std::string> Adjectives;
  std::vector<std::string> Names;
  std::vector<std::string> BotNames;

  void Describe(Fields& fields) override;
};
using AiNameGeneratorDataWrapper = AuthoredObjectWrapper<AiNameGeneratorData>;

}  // namespace Zal
