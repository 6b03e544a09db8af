// A reward names something that the game gives. The server decides what a player receives; the client reads
// from these records what a reward may contain, how much of it at most, and how to show it.
#pragma once
#include <functional>
#include <memory>
#include <utility>

#include "base/values/dictionary.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/visit.h"
#include "data/records/record.h"
#include "data/records/resources/icon_source.h"
#include "data/records/resources/quantity.h"

namespace Zal {

struct RewardItemValue;

// What an entry of a reward list answers, in authored data and in live events alike.
struct IRewardItem {
  virtual ~IRewardItem() = default;
  virtual Ptr<IQuantity> GetQuantity() const = 0;
  virtual Ptr<RewardData> GetReward() const = 0;
};

// The kind of cell in which a screen previews a reward.
enum class RewardPreviewCell { None, Currency, Dna, Scent, Collectible, BattlePassXp, Incubator, RewardList };

struct RewardData : Record, IIconAssetIdPath, std::enable_shared_from_this<RewardData> {
  static constexpr std::string_view DATABASE_KEY = "DB_REWARDS";
  using ResourceAmounts = std::vector<std::pair<Ptr<ResourceTypeData>, int32_t>>;
  using RewardsByGuid = Orvex::Dictionary<std::string, Ptr<RewardData>>;

  std::string DevName;

  // The rewards below this one, by GUID, but for what incubators hold.
  virtual RewardsByGuid GetRewardsDict() { return {}; }
  // What a player sees before and after the grant: the single things, each with its amount.
  virtual std::vector<RewardItemValue> GetRewardPreview();
  // The most that one grant can bring at the player's level, without the items that incubators give only with
  // luck. Lists, draws and supply drops answer nothing. A resource may come up more than once.
  virtual ResourceAmounts GetMaxResource() { return {}; }
  virtual RewardPreviewCell GetPreviewCell() const { return RewardPreviewCell::None; }
  virtual bool IsValid() const { return true; }
  // How many player levels make a difference. A list leaves out the amounts of its own entries.
  virtual int32_t MaximumLevel() const { return 0; }
  // The player has all that the reward brings, or the last skin in it. Screens then show its alternate form (see
  // RewardItemValue), and the store doesn't offer it.
  bool ContainsAllOwnedCollectibles() const;

  void Describe(Fields& fields) override;

 protected:
  RewardData() = default;
  // Adds a reward and all below it. Of a GUID that comes up again the first one stays.
  static void AddWithAllBelow(RewardsByGuid& rewards, const DataLink<RewardData>& link);
};

// Passes a question on to a reward that another one holds. The answer is empty when there is none, and when it
// holds itself.
template <class Question>
auto AskHeld(const Ptr<RewardData>& reward, Question question) {
  using Answer = std::invoke_result_t<Question, RewardData&>;
  if (!reward) return Answer();
  const Visit visit(*reward);
  if (!visit.IsRepeated()) return std::invoke(question, *reward);
  LogWrapper::LogError("The reward " + reward->DevName + " contains itself.");
  return Answer();
}

// An entry of a reward list in authored data.
struct RewardItem : Record, IRewardItem {
  Ptr<Zal::Quantity> Quantity;
  DataLink<RewardData> Reward;

  Ptr<IQuantity> GetQuantity() const override { return Quantity; }
  Ptr<RewardData> GetReward() const override { return Reward.Get(); }
  Ptr<RewardItem> Clone() const;

  void Describe(Fields& fields) override;
};

// An entry of a preview: the reward itself in place of a link.
struct RewardItemValue : IRewardItem {
  Ptr<Zal::Quantity> Quantity;
  Ptr<RewardData> Reward;

  RewardItemValue(Ptr<Zal::Quantity> quantity, Ptr<RewardData> reward)
      : Quantity(std::move(quantity)), Reward(std::move(reward)) {}
  Ptr<IQuantity> GetQuantity() const override { return Quantity; }
  Ptr<RewardData> GetReward() const override { return Reward; }

  // The entry with a creature skin replaced by what its record gives to players who own the skin. Within a list, the
  // first such skin is replaced, within an incubator the first that is guaranteed and the first that isn't, in a copy.
  static RewardItemValue GetAlternateRewardData(const RewardItemValue& item);
};

// A reward that holds others, and shows itself by the icons of the first one.
struct CompositeReward : RewardData {
  virtual Ptr<RewardData> GetFirstReward() const = 0;

  std::optional<AssetIdentifier> GetRewardIconAssetId() const override;
  std::optional<AssetIdentifier> GetNoBackgroundIconAssetId() const override;
  std::string GetRewardIconCdnPath() const override;
  std::string GetNoBackgroundIconCdnPath() const override;

 protected:
  static Ptr<RewardData> FirstInPreview(const Ptr<RewardData>& reward);
};

// A reward for each player level.
struct RewardByLevel : CompositeReward {
  std::vector<DataLink<RewardData>>
      LevelTable;  // from level 1 on; the first one stands in for levels beyond the end

  // The one for the player's level (reward_level.h); none when the table is empty.
  Ptr<RewardData> GetRewardData() const;
  Ptr<RewardData> GetFirstReward() const override { return FirstInPreview(GetRewardData()); }

  RewardsByGuid GetRewardsDict() override;
  std::vector<RewardItemValue> GetRewardPreview() override;
  ResourceAmounts GetMaxResource() override;
  int32_t MaximumLevel() const override { return static_cast<int32_t>(LevelTable.size()); }

  void Describe(Fields& fields) override;
};

}  // namespace Zal
