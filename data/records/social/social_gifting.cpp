/*
 * Finds the gift rule for a resource and tells whether it may be asked for. SocialGiftingConfig
 * goes through its daily and weekly configurations in order, each of these through its linked
 * rules, and each rule asks its AllowedObject. The first match wins at both levels, so the order
 * in the data matters where rules overlap. Opening times play no part in this search: callers
 * check them with PassGiftTimeWindowCheck().
 */
#include "data/records/social/social_gifting.h"

#include "data/framework/running_game.h"
#include "data/records/resources/quantity.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/social/gift_allowed_object.h"

namespace Zal {

EnumerationNames NamesOf(SocialGiftType) {
  static constexpr auto NAMES = NumberedNames("DailyGift", "WeeklyGift", "Invalid");
  return NAMES;
}

void SocialGifReward::Describe(Fields& fields) {
  fields("gra", RewardAmount);
  fields("grr", Resource);
  fields("grrl", RewardLimit);
}

void SocialGifting::Describe(Fields& fields) {
  fields("sda", AmountToRequest);
  fields("atd", AmountToDonatePerClick);
  fields("sao", AllowedObject);
  fields("sgr", GiftReward);
}

void GiftingConfig::Describe(Fields& fields) {
  fields("sgde", DefaulGifts);
  fields("sgmpc", MaxGiftRequestInDuration);
  fields("sgrd", GiftRequestDurationInMin);
  fields("sgcs", GiftRequestCoolDownInMin);
  fields("sgdc", MaxDonationCap);
  fields("pn", EnablePushNotification);
  fields("pnt", PushNotificationTime);
}

// Adds the window to the fields that all configurations share. Without the call to the base, the
// weekly one would lose its rules and limits.
void WeeklyGiftingConfig::Describe(Fields& fields) {
  fields("wrtw", WeeklyGiftingTimeWindow);
  GiftingConfig::Describe(fields);
}

void SocialGiftingConfig::Describe(Fields& fields) {
  fields("sbfgl", SecondsBeforeFetchingGiftList);
  fields("sbrgcw", SecondsBeforeUpdatingingGuildChatWidget);
  fields("sgicfl", SocialGiftingConfigList);
}

// A rule without an AllowedObject covers nothing.
bool SocialGifting::IsResourceValidForGiftConfig(int64_t resourceId) const {
  return AllowedObject && AllowedObject->IsResourceAllowed(resourceId);
}

Ptr<SocialGifting> GiftingConfig::GetDefaultGiftConfigForResource(int64_t resourceId) const {
  for (const DataLink<SocialGifting>& link : DefaulGifts) {
    // Links that lead to no rule are passed over, so the search goes on with the next.
    Ptr<SocialGifting> rule = link.GetNoWarning();
    if (rule && rule->IsResourceValidForGiftConfig(resourceId)) return rule;
  }
  return nullptr;
}

bool GiftingConfig::IndividualConfigContainsResourceId(int64_t resourceId) const {
  return bool(GetDefaultGiftConfigForResource(resourceId));
}

// Without a window, weekly gifts are closed at all times, whereas daily ones are always open.
bool WeeklyGiftingConfig::PassGiftTimeWindowCheck() const {
  return WeeklyGiftingTimeWindow && WeeklyGiftingTimeWindow->PassWeeklyGiftTimeWindowCheck();
}

Ptr<GiftingConfig> SocialGiftingConfig::GetIndividualGiftingConfig(int64_t resourceId) const {
  for (const Ptr<GiftingConfig>& config : SocialGiftingConfigList) {
    if (config && config->IndividualConfigContainsResourceId(resourceId)) return config;
  }
  return nullptr;
}

// Searches the chosen configuration a second time, now for the rule itself. Later configurations
// aren't asked, even if they cover the resource too.
Ptr<SocialGifting> SocialGiftingConfig::GetDefaultGiftConfigForResource(int64_t resourceId) const {
  const Ptr<GiftingConfig> config = GetIndividualGiftingConfig(resourceId);
  return config ? config->GetDefaultGiftConfigForResource(resourceId) : nullptr;
}

// Invalid means that no configuration covers the resource.
SocialGiftType SocialGiftingConfig::GetGiftRequestTypeForResouce(int64_t resourceId) const {
  const Ptr<GiftingConfig> config = GetIndividualGiftingConfig(resourceId);
  return config ? config->GetGiftTypeForConfig() : SocialGiftType::Invalid;
}

Ptr<GiftingConfig> SocialGiftingConfig::GetGiftingConfigByType(SocialGiftType type) const {
  for (const Ptr<GiftingConfig>& config : SocialGiftingConfigList) {
    if (config && config->GetGiftTypeForConfig() == type) return config;
  }
  return nullptr;
}

// Only asks whether some rule covers the resource, not whether its window is open or the player
// has the creature.
bool SocialGiftingConfig::IsResourceLegalToShow(int64_t resourceId) const {
  return bool(GetIndividualGiftingConfig(resourceId));
}

// Looks at the player's creatures alone and at no rule, so it doesn't replace
// IsResourceLegalToShow().
bool SocialGiftingConfig::IsResourceLegalToRequestOrDonate(const Ptr<ResourceTypeData>& resource) {
  const auto dna = resource.As<CreatureDNAResource>();
  return dna && RunningGame::Current().OwnsCreature(dna->CreatureData.Guid);
}

}  // namespace Zal
