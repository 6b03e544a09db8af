#include "data/records/events/tour_events.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "data/records/resources/single_rewards.h"

namespace Zal {

EnumerationNames NamesOf(TourBattleEvent::ReplayReviveSetting) {
  static constexpr auto NAMES = NumberedNames("replay", "revive");
  return NAMES;
}

void TourEvent::Describe(Fields& fields) {
  fields("theme", ThemeLoc);
  fields("banner", BannerImageCdnPath);
}

void TourBattleDataObject::Describe(Fields& fields) {
  fields("creature", EnemyTeam);
  fields("isprb", IsSinglePlayerRaidBoss);
  fields("wincon", WinCondition);
  fields("losecon", LoseCondition);
}

void MissionNodeRewardObject::Describe(Fields& fields) {
  fields("reward", RewardData);
  fields("shInWi", ShowInWidget);
}

void OpponentScalingObject::Describe(Fields& fields) {
  fields("atkaep", AttackAeps);
  fields("hpaep", HealthAeps);
  fields("spdaep", SpeedAeps);
  fields("milvl", MilestoneLevel);
  fields("prlvl", PrestigeLevel);
  fields("scale", ScaleRelative);
  fields("levelset", CreatureLevelSet);
  fields("leveloffset", CreatureLevelOffset);
}

void TourBattleNodeObject::Describe(Fields& fields) {
  fields("battle", BattleData);
  fields("reward", RewardObject);
  fields("scaling", ScalingObject);
}

void TourBattleEvent::Describe(Fields& fields) {
  fields("title", TitleLoc);
  fields("desc", DescriptionLoc);
  fields("battle_data", BattleNodeList);
  fields("creature_pool", PlayerCreaturePool);
  fields("csc", NbOfCreaturesUsedInScalingCalculation);
  fields("replay_cost", ReplayCost);
  fields("reprev", ReplayRevive);
}

bool MissionNodeRewardObject::GetShowInWidget() const {
  if (!ShowInWidget) return false;
  const auto reward = RewardData.GetNoWarning();
  if (reward && reward->IsValid()) return true;
  LogWrapper::LogError("MissionNodeRewardObject.GetShowInWidget will return false because RewarData " +
                       (reward ? reward->DevName + " is not valid" : "is null"));
  return false;
}

bool MissionNodeRewardObject::WillShowBattlePassXp() const {
  const auto reward = ShowInWidget ? RewardData.GetNoWarning() : nullptr;
  if (!reward) return false;
  const auto preview = reward->GetRewardPreview();
  return !preview.empty() && preview.front().Reward.As<RewardBattlePassXpData>();
}

int32_t OpponentScalingObject::GetOpponentCreatureLevel(int32_t scalingLevel) const {
  const int32_t level = ScaleRelative ? scalingLevel + CreatureLevelOffset : CreatureLevelSet;
  const auto config = GetConfiguration<CreatureMaxLevelConfig>();
  return std::max(1, config ? std::min(level, config->CreatureMaxLevel) : level);
}

bool TourBattleNodeObject::AnyRewardShownInWidget() const {
  return std::ranges::any_of(RewardObject,
                             [](const auto& reward) { return reward && reward->GetShowInWidget(); });
}

void TourBattleEvent::Initialize() {
  int32_t index = 0;
  for (const Ptr<TourBattleNodeObject>& node : BattleNodeList) {
    if (node) node->NodeIndex = index;
    index++;
  }
}

}  // namespace Zal
