// A skin: another look for a species, with its own card and models.
#pragma once
#include "data/records/resources/collectible_type_data.h"

namespace Zal {

struct CreatureSkinData : CollectibleTypeData {
  std::string LocalizedName = "IDS_PLACEHOLDER";
  ImageLink SkinCard;
  std::string UnlockLocalization = "IDS_PLACEHOLDER";  // tells players without the skin how to get it
  TemplateLink BattleTemplate;
  TemplateLink LabTemplate;
  TemplateLink SancTemplate;

  CreatureSkinData();
  static std::string_view GetCollectibleType() { return CollectibleParameters::CollectibleTypeSkin; }

  std::string GetTrackingCollectibleType() const override { return "Skin"; }
  std::optional<AssetIdentifier> GetRewardIconAssetId() const override { return SkinCard.GetNoWarning(); }
  std::optional<AssetIdentifier> GetNoBackgroundIconAssetId() const override {
    return SkinCard.GetNoWarning();
  }

  void Describe(Fields& fields) override;
};
using CreatureSkinDataWrapper = AuthoredObjectWrapper<CreatureSkinData>;

}  // namespace Zal
