// Members of an alliance ask each other for resources and give them. These records say what may be asked for,
// how much of it, how often, and what the giver gets.
#pragma once
#include "data/records/record.h"
#include "data/records/social/gifting_time_window.h"

namespace Zal {

struct SocialGifReward : Record {
  int32_t RewardAmount = 0;  // for each unit given
  DataLink<ResourceTypeData> Resource;
  DataLink<ResourceLimitPerLevel> RewardLimit;

  void Describe(Fields& fields) override;
};

// The rule for one kind of gift.
struct SocialGifting : Record {
  Ptr<Quantity> AmountToRequest;
  Ptr<Quantity> AmountToDonatePerClick;
  Ptr<GiftAllowedObject> AllowedObject;
  Ptr<SocialGifReward> GiftReward = New<SocialGifReward>();

  // Resources are given by the backend's ids, here and below.
  bool IsResourceValidForGiftConfig(int64_t resourceId) const;

  void Describe(Fields& fields) override;
};
using SocialGiftingWrapper = AuthoredObjectWrapper<SocialGifting>;

enum class SocialGiftType { DailyGift, WeeklyGift, Invalid };
EnumerationNames NamesOf(SocialGiftType);

// Rules that are in force at the same time. All lengths of time are in minutes.
struct GiftingConfig : Record {
  std::vector<DataLink<SocialGifting>> DefaulGifts;
  int32_t MaxGiftRequestInDuration = 0;  // in a day or a week
  int32_t GiftRequestDurationInMin = 0;
  int32_t GiftRequestCoolDownInMin = 0;  // for who asked
  int32_t MaxDonationCap = 0;            // how often one member can give to a request
  bool EnablePushNotification = false;
  int32_t PushNotificationTime = 0;  // the hour, on the day when the window opens

  virtual SocialGiftType GetGiftTypeForConfig() const = 0;
  virtual bool PassGiftTimeWindowCheck() const = 0;
  // The first rule that covers the resource, or none.
  Ptr<SocialGifting> GetDefaultGiftConfigForResource(int64_t resourceId) const;
  bool IndividualConfigContainsResourceId(int64_t resourceId) const;

  void Describe(Fields& fields) override;
};

struct DailyGiftingConfig : GiftingConfig {
  SocialGiftType GetGiftTypeForConfig() const override { return SocialGiftType::DailyGift; }
  bool PassGiftTimeWindowCheck() const override { return true; }
};

struct WeeklyGiftingConfig : GiftingConfig {
  Ptr<GiftingTimeWindow> WeeklyGiftingTimeWindow;

  SocialGiftType GetGiftTypeForConfig() const override { return SocialGiftType::WeeklyGift; }
  bool PassGiftTimeWindowCheck() const override;

  void Describe(Fields& fields) override;
};

struct SocialGiftingConfig : Record {
  float SecondsBeforeFetchingGiftList = 60;
  float SecondsBeforeUpdatingingGuildChatWidget = 5;
  std::vector<Ptr<GiftingConfig>> SocialGiftingConfigList;

  // The first rule that covers the resource, its configuration, and that one's kind.
  Ptr<SocialGifting> GetDefaultGiftConfigForResource(int64_t resourceId) const;
  Ptr<GiftingConfig> GetIndividualGiftingConfig(int64_t resourceId) const;
  SocialGiftType GetGiftRequestTypeForResouce(int64_t resourceId) const;
  Ptr<GiftingConfig> GetGiftingConfigByType(SocialGiftType type) const;
  bool IsResourceLegalToShow(int64_t resourceId) const;
  // Only the DNA of creatures that the player has.
  static bool IsResourceLegalToRequestOrDonate(const Ptr<ResourceTypeData>& resource);

  void Describe(Fields& fields) override;
};
using SocialGiftingConfigWrapper = AuthoredObjectWrapper<SocialGiftingConfig>;

}  // namespace Zal
