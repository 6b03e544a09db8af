// The kinds of resource. Some show themselves with the icons and texts of the record that they stand for.
#pragma once
#include "data/records/resources/resource_type_data.h"

namespace Zal {

struct CurrencyResourceData : ResourceTypeData {
  ImageLink Icon;
  ImageLink IconVip;
  ImageLink IconNoBackground;
  Colour Color{1, 1, 1, 1};
  int32_t FontSpriteIndex = 0;  // the currency's glyph in the font of currency icons

  std::optional<AssetIdentifier> GetRewardIconAssetId() const override { return Icon.GetNoWarning(); }
  std::optional<AssetIdentifier> GetNoBackgroundIconAssetId() const override {
    return IconNoBackground.GetNoWarning();
  }
  int32_t GetFontSpriteIndex() const override { return FontSpriteIndex; }
  Colour GetPopupBuyColor() const override { return Color; }

  void Describe(Fields& fields) override;
};

// The DNA of one species. Its limits are those of the species' rarity.
struct CreatureDNAResource : ResourceTypeData {
  DataLink<CreatureStaticData> CreatureData;

  Ptr<CreatureStaticData> Creature() const { return CreatureData.GetOrDefault(); }
  std::optional<AssetIdentifier> GetRewardIconAssetId() const override;
  std::optional<AssetIdentifier> GetNoBackgroundIconAssetId() const override {
    return GetRewardIconAssetId();
  }
  // The most that the player may hold after a grant, but never less than now.
  int64_t GetLimitAmount(bool isPurchase) const;

  void Describe(Fields& fields) override;

 protected:
  Ptr<Zal::Limits> GetLimits() const override;
};

// DNA that serves for any species of a rarity.
struct GenericDNAResourceData : ResourceTypeData {
  DataLink<RarityStaticData> RarityData;
  int32_t ExpirationDaysInMail = 7;
  ImageLink Icon;
  ImageLink IconNoBackground;

  Ptr<RarityStaticData> Rarity() const { return RarityData.GetOrDefault(); }
  std::optional<AssetIdentifier> GetRewardIconAssetId() const override { return Icon.GetNoWarning(); }
  std::optional<AssetIdentifier> GetNoBackgroundIconAssetId() const override {
    return IconNoBackground.GetNoWarning();
  }
  // Some of a purchase for real money wouldn't fit.
  static bool HasOverflowResource(const ResourceTypeData& resource, int64_t quantity);

  void Describe(Fields& fields) override;
};

enum class IoTTicketTypeEnum { Normal, Hard, Universal };

// A ticket for the trial isles.
struct IOTTicketResource : ResourceTypeData {
  IoTTicketTypeEnum TicketType = IoTTicketTypeEnum::Normal;
  int32_t ExpirationDaysInMail = 7;
  ImageLink Icon;
  ImageLink IconNoBackground;

  std::optional<AssetIdentifier> GetRewardIconAssetId() const override { return Icon.GetNoWarning(); }
  std::optional<AssetIdentifier> GetNoBackgroundIconAssetId() const override {
    return IconNoBackground.GetNoWarning();
  }

  void Describe(Fields& fields) override;
};

// Points that boost one attribute of a creature.
struct AEPResourceData : ResourceTypeData {
  DataLink<AEPStaticData> AEPData;

  std::string GetRewardIconCdnPath() const override;
  std::string GetNoBackgroundIconCdnPath() const override;
  std::string GetResourceLocalizeKeyName() const override;

  void Describe(Fields& fields) override;
};

// Takes the boosts of one attribute back. It is called like the boost.
struct AEPResetTokenResourceData : ResourceTypeData {
  DataLink<AEPResetTokenStaticData> AEPResetTokenData;
  DataLink<AEPResourceData> AssociatedAEPResourceData;

  std::string GetRewardIconCdnPath() const override;
  std::string GetNoBackgroundIconCdnPath() const override;
  std::string GetResourceLocalizeKeyName() const override;
  // In days.
  int32_t GetExpirationTimeInMail() const;

  void Describe(Fields& fields) override;
};

// What creatures in a sanctuary are cared for with.
struct CaringResourceData : ResourceTypeData {
  DataLink<CaringStaticData> CaringData;
  Colour Color{0, 74, 122, 1};  // brighter than any light: it shows as cyan

  std::string GetRewardIconCdnPath() const override;
  std::string GetNoBackgroundIconCdnPath() const override;
  std::string GetResourceLocalizeKeyName() const override;
  Colour GetPopupBuyColor() const override { return Color; }

  void Describe(Fields& fields) override;
};

struct PheromoneResourceData : ResourceTypeData {
  DataLink<Zal::PheromoneData> PheromoneData;

  std::string GetRewardIconCdnPath() const override;
  std::string GetNoBackgroundIconCdnPath() const override;
  std::string GetResourceLocalizeKeyName() const override;
  Colour GetPopupBuyColor() const override { return {1, 1, 1, 1}; }

  void Describe(Fields& fields) override;
};

// Icons that stand for a whole class of resources.
struct GenericResourceTypeData : Record {
  static constexpr std::string_view CONFIG_KEY = "GENERIC_RESOURCE_TYPE";

  ImageLink HardCashGenericIcon;
  ImageLink SoftCashGenericIcon;
  ImageLink AepGenericIcon;
  ImageLink CaringGenericIcon;
  ImageLink ScentGenericIcon;
  ImageLink AEPResetTokenGenericIcon;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
