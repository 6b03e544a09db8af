#include "commands/gifts/gift_rules.h"

#include <algorithm>

#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/quantity.h"
#include "data/records/resources/resource_limit_per_level.h"
#include "data/records/resources/resource_type_data.h"

namespace Zal {

namespace {

// None where nothing can be given.
Ptr<SocialGifting> RuleOf(int64_t resourceId) {
  const auto config = GetConfiguration<SocialGiftingConfig>();
  return config ? config->GetDefaultGiftConfigForResource(resourceId) : nullptr;
}
Ptr<GiftingConfig> ConfigOf(int64_t resourceId) {
  const auto config = GetConfiguration<SocialGiftingConfig>();
  return config ? config->GetIndividualGiftingConfig(resourceId) : nullptr;
}

bool MayGiveOrAsk(int64_t resourceId) {
  const auto resource = DataManager::Instance().GetResource<ResourceTypeData>(int32_t(resourceId));
  return resource && SocialGiftingConfig::IsResourceLegalToRequestOrDonate(resource);
}

}  // namespace

bool GiftRules::IsExpired(const Gift& gift) { return RunningGame::Current().ServerTime() >= gift.Ends; }

SocialGiftType GiftRules::TypeOf(int64_t resourceId) {
  const Ptr<GiftingConfig> config = ConfigOf(resourceId);
  return config ? config->GetGiftTypeForConfig() : SocialGiftType::Invalid;
}

int64_t GiftRules::DonationAmountOf(const Gift& gift) {
  const Ptr<SocialGifting> rule = RuleOf(gift.ResourceType);
  const int64_t perClick =
      rule && rule->AmountToDonatePerClick ? rule->AmountToDonatePerClick->GetValue(0) : 0;
  return std::min(std::max<int64_t>(gift.Requested - gift.Donated, 0), std::max<int64_t>(perClick, 1));
}

TypeAmount GiftRules::RewardFor(const Gift& gift) {
  TypeAmount reward;
  const Ptr<SocialGifting> rule = RuleOf(gift.ResourceType);
  const auto resource = rule && rule->GiftReward ? rule->GiftReward->Resource.GetNoWarning() : nullptr;
  if (!resource) return reward;
  reward.ResourceType = resource->TypeId;
  reward.ResourceAmount = DonationAmountOf(gift) * rule->GiftReward->RewardAmount;
  return reward;
}

std::optional<int64_t> GiftRules::RewardLimitOf(const Gift& gift) {
  const Ptr<SocialGifting> rule = RuleOf(gift.ResourceType);
  const auto limits = rule && rule->GiftReward ? rule->GiftReward->RewardLimit.GetNoWarning() : nullptr;
  const int64_t limit = limits ? limits->GetLimit(int32_t(RewardFor(gift).ResourceType)) : -1;
  return limit < 0 ? std::nullopt : std::optional(limit);
}

DonationStatus GiftRules::CanDonate(const Gift& gift, const DonationSave& save) {
  if (IsExpired(gift)) return DonationStatus::Expired;
  if (IsCompleted(gift)) return DonationStatus::Completed;
  const Ptr<GiftingConfig> config = ConfigOf(gift.ResourceType);
  if (!config || !MayGiveOrAsk(gift.ResourceType)) return DonationStatus::ResourceInvalid;
  if (RunningGame::Current().ResourceAmount(int32_t(gift.ResourceType)) < DonationAmountOf(gift))
    return DonationStatus::NotEnoughResource;
  const SocialGiftType type = config->GetGiftTypeForConfig();
  const TypeAmount reward = RewardFor(gift);
  const int64_t accumulated = save.InfoOf(type)->GetGiftRewardsAccumulated(reward.ResourceType);
  const auto limit = RewardLimitOf(gift);
  if (limit && accumulated + reward.ResourceAmount >= *limit)
    return type == SocialGiftType::WeeklyGift ? DonationStatus::WeeklyDonationRewardLimitReached
                                              : DonationStatus::DonationRewardLimitReached;
  return save.GetNumberTimeDonated(gift.Id) < config->MaxDonationCap ? DonationStatus::Ok
                                                                     : DonationStatus::CantMakeMoreDonation;
}

RequestStatus GiftRules::CanRequest(int64_t resourceId, const DonationSave& save) {
  const Ptr<GiftingConfig> config = ConfigOf(resourceId);
  if (!config || !MayGiveOrAsk(resourceId)) return RequestStatus::ResourceInvalid;
  if (RunningGame::Current().ServerTime() < save.GiftDailyInfo.NextRequestTime)
    return RequestStatus::Cooldown;
  if (!config->PassGiftTimeWindowCheck()) return RequestStatus::NotInTimeFrame;
  const SocialGiftType type = config->GetGiftTypeForConfig();
  if (save.InfoOf(type)->GiftsRequested < config->MaxGiftRequestInDuration) return RequestStatus::Ok;
  return type == SocialGiftType::WeeklyGift ? RequestStatus::WeeklyLimit : RequestStatus::DailyLimit;
}

}  // namespace Zal
