/*
 * Turns the progress map that the server sends into amounts, fractions and texts. GetCurrentAmount
 * is the virtual step beneath the others, so a kind that overrides it changes the fraction and the
 * developers' text too.
 */
#include "data/records/features/requirement_data.h"

#include "core/util/localize.h"
#include "net/protocol/game_server_map.h"

namespace Zal {

using OrvexNet::GameServerMap;

int64_t RequirementData::GetCurrentAmount(const GameServerMap& progress) const {
  return progress.Get<int64_t>(AchievementV2RequirementParameters::REQUIREMENT_AMOUNT);
}

int64_t RequirementData::GetCurrentAmountDebug(const GameServerMap& progress) const {
  return progress.Get<int64_t>(AchievementV2RequirementParameters::DEBUG_PROGRESS);
}

float RequirementData::GetCurrentProgressPercentage(const GameServerMap& progress) const {
  // Both are made float before dividing; whole numbers would give 0 until the target is reached. 3
  // of 4 gives 0.75, not 75.
  return static_cast<float>(GetCurrentAmount(progress)) / static_cast<float>(GetTargetAmount());
}

float RequirementData::GetCurrentProgressPercentageDebug(const GameServerMap& progress) const {
  return static_cast<float>(GetCurrentAmountDebug(progress)) / static_cast<float>(GetTargetAmount());
}

std::string RequirementData::GetProgressStringRepresentation(const GameServerMap& progress) const {
  return Orvex::Format(GetKind().ProgressFormat, GetCurrentAmount(progress));
}

std::string IProgressable::DescribeRequirement(const std::string& descriptionKey) const {
  const Ptr<RequirementData> requirement = GetRequirement();
  // Without a requirement the text is still localised, only with no values for its places.
  return requirement ? Localize(descriptionKey, requirement->GetDynamicSubstrings())
                     : Localize(descriptionKey);
}

}  // namespace Zal
