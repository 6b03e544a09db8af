#include "data/records/features/requirement_data.h"

#include "core/util/localize.h"

namespace Zal {

std::string IProgressable::DescribeRequirement(const std::string& descriptionKey) const {
  const std::string text = Localize(descriptionKey);
  const Ptr<RequirementData> requirement = GetRequirement();
  if (!requirement) return text;
  const std::vector<Orvex::FormatArgument> values = requirement->GetDynamicSubstrings();
  if (values.empty()) return text;
  try {
    return Orvex::Format(text, values);
  } catch (const Engine::FormatError& error) {
    return std::string("Error: ") + error.what();
  }
}

}  // namespace Zal
