// What most requirements are made of: an amount to reach, and a description that names it.
#pragma once
#include "data/records/achievements/requirement_triggers.h"
#include "data/records/features/requirement_data.h"

namespace Zal {

using Substrings = std::vector<Orvex::FormatArgument>;

// The values of a description, one after the other: numbers and texts, lists of texts, and what filters say.
// Missing filters add nothing.
template <class... Parts>
Substrings JoinSubstrings(const Parts&... parts) {
  Substrings all;
  const auto add = [&all](const auto& part) {
    if constexpr (requires { part->GetDynamicSubstrings(); }) {
      if (!part) return;
      for (const std::string& text : part->GetDynamicSubstrings()) all.emplace_back(text);
    } else if constexpr (std::is_same_v<decltype(part), const std::vector<std::string>&>) {
      all.insert(all.end(), part.begin(), part.end());
    } else {
      all.emplace_back(part);
    }
  };
  (add(parts), ...);
  return all;
}

// A number for a description that only names it when it is more than one.
std::vector<std::string> IfAboveOne(int64_t number);

struct CountedRequirement : RequirementData {
  int64_t TargetAmount = 1;

  int64_t GetTargetAmount() const override { return TargetAmount; }
  Substrings GetDynamicSubstrings() const override { return {Target()}; }

  void Describe(Fields& fields) override;

 protected:
  CountedRequirement() = default;
  std::string Target() const { return std::to_string(TargetAmount); }
};

// The same for kinds whose data always says how much.
struct AmountRequirement : CountedRequirement {
 protected:
  AmountRequirement() { TargetAmount = 0; }
};

struct OptionalRetroactiveRequirementData : AmountRequirement {
  bool IsRetroactive = false;  // what the player did before the goal began counts, too

  void Describe(Fields& fields) override;

 protected:
  OptionalRetroactiveRequirementData() = default;
};

}  // namespace Zal
