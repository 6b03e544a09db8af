// What a mission, an achievement or a step of the growth guide asks of the player. The server counts the
// progress; the client words the requirement and knows its target. Each kind is a record of its own.
#pragma once
#include "base/values/text.h"
#include "data/records/record.h"

namespace Zal {

struct RequirementData : Record {
  virtual int64_t GetTargetAmount() const = 0;
  // The values for the places in a description, in the player's language; often none.
  virtual std::vector<Orvex::FormatArgument> GetDynamicSubstrings() const { return {}; }

 protected:
  RequirementData() = default;
};

// A record towards which the player makes progress.
struct IProgressable : Record {
  virtual Ptr<RequirementData> GetRequirement() const = 0;

 protected:
  IProgressable() = default;
  // The text with the requirement's values in it. A text that has places for other values reads "Error: " and
  // what is wrong with it.
  std::string DescribeRequirement(const std::string& descriptionKey) const;
};

}  // namespace Zal
