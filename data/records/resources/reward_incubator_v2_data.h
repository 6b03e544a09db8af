// An incubator: a total of DNA by player level, spread over creatures, and other rewards. The server decides
// what a player finds in one; this record tells what may be found.
#pragma once
#include "data/records/resources/incubator_items.h"
#include "data/records/resources/reward_data.h"

namespace Zal {

// What a player can count on, sorted by kind.
struct IncubatorRewardPreview {
  std::vector<RewardItemValue> SpecificDinoDNA;
  Orvex::Dictionary<Ptr<RarityStaticData>, int32_t> DNAByRarity;
  int32_t TotalDNA = 0;
  std::vector<RewardItemValue> Currencies;
  std::vector<RewardItemValue> Aeps;
  std::vector<RewardItemValue> CaringRessources;
  std::vector<RewardItemValue> Pheromones;
  std::vector<RewardItemValue> Collectibles;
  std::vector<RewardItemValue> AEPResetTokens;
  std::vector<RewardItemValue> GenericDnaList;
  std::vector<RewardItemValue> IOTTicketList;
};

struct RewardIncubatorV2Data : RewardData {
  std::string LocalizedName = "IDS_MEDIUM_CONTAINER";
  DataLink<ByPlayerLevel> TotalQuantity;  // of DNA
  std::vector<CurrencyItemProbability> CurrencyProbability;
  std::vector<ByLevelCurrencyItem> CurrencyGuaranteed;
  std::vector<ByLevelGeneratorItem> RarityList;
  Ptr<GeneratorItemBase> CommonList;  // takes what the rarities leave of the total
  ImageLink Image;
  std::string ImageName;  // a path on the content network, like OutlineImageName
  TemplateLink Model;
  TemplateLink CustomVisual;
  Colour BackgroundImageColor{1, 0, 0, 1};
  Colour OutlineColor{1, 0, 0, 1};
  ImageLink OutlineImage;
  std::string OutlineImageName;

  // A level below 1 is the player's current one.
  IncubatorRewardPreview GetIncubatorRewardPreview(int32_t rewardLevel) const;
  // Whether some item links to a reward of exactly this class. Creatures' DNA is linked as a RewardListWeight.
  bool UsesRewardType(const std::type_info& rewardClass) const;

  ResourceAmounts GetMaxResource() override;
  RewardPreviewCell GetPreviewCell() const override { return RewardPreviewCell::Incubator; }
  std::optional<AssetIdentifier> GetRewardIconAssetId() const override { return Image.GetNoWarning(); }
  std::optional<AssetIdentifier> GetNoBackgroundIconAssetId() const override { return Image.GetNoWarning(); }
  std::string GetRewardIconCdnPath() const override { return ImageName; }
  std::string GetNoBackgroundIconCdnPath() const override { return ImageName; }
  // Reports the first guaranteed reward that isn't valid.
  bool IsValid() const override;
  int32_t MaximumLevel() const override;

  void Describe(Fields& fields) override;
};
using RewardIncubatorV2DataWrapper = AuthoredObjectWrapper<RewardIncubatorV2Data>;

}  // namespace Zal
