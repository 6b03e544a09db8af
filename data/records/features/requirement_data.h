// What a mission, an achievement or a step of the growth guide asks of the player. The server counts the
// progress; the client words the requirement and knows its target. Each kind is a record of its own, below
// data/records/achievements/.
#pragma once
#include "base/values/text.h"
#include "data/records/record.h"
#include "net/protocol/forward.h"

namespace Zal {

struct AchievementV2RequirementParameters {
  // In the progress that the server sends: what it counted, and another count for developers, which our server leaves out.
  static constexpr std::string_view REQUIREMENT_AMOUNT = "rqam";
  static constexpr std::string_view DEBUG_PROGRESS = "dbgrqam";
};

// What all requirements of one kind have in common.
struct RequirementKind {
  std::string_view Trigger;  // see requirement_triggers.h
  std::string_view ProgressFormat = "Current Amount: {0}";
  std::string_view SecondTrigger;  // mostly none
};

struct RequirementData : Record {
  // Most kinds read the server's count; the others ask the running game.
  virtual int64_t GetCurrentAmount(const OrvexNet::GameServerMap& progress) const;
  int64_t GetCurrentAmountDebug(const OrvexNet::GameServerMap& progress) const;
  virtual int64_t GetTargetAmount() const = 0;
  // 1 when all is done, and more when more was done. A target of 0, which valid records don't have, makes it
  // infinite or no number.
  float GetCurrentProgressPercentage(const OrvexNet::GameServerMap& progress) const;
  float GetCurrentProgressPercentageDebug(const OrvexNet::GameServerMap& progress) const;

  // The values for the places in a description, in the player's language; often none.
  virtual std::vector<Orvex::FormatArgument> GetDynamicSubstrings() const { return {}; }
  // The achievements' screen leaves out what isn't counted any more.
  virtual bool IsAchievementDeprecated() const { return false; }

  virtual RequirementKind GetKind() const { return {}; }
  // For developers, in English.
  std::string GetProgressStringRepresentation(const OrvexNet::GameServerMap& progress) const;

 protected:
  RequirementData() = default;
};

// A record towards which the player makes progress.
struct IProgressable : Record {
  virtual Ptr<RequirementData> GetRequirement() const = 0;

 protected:
  IProgressable() = default;
  // The text with the requirement's values in it (see core/util/localize.h).
  std::string DescribeRequirement(const std::string& descriptionKey) const;
};

}  // namespace Zal
