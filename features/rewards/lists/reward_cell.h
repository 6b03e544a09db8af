// A reward in a list of several: its picture and how much it is. Incubators and scents have a button that tells
// what is in them, as a tap on the picture does where it means nothing else. Collectibles say whether the player has them.
// AddRewardCells makes them from records of any kind:
//
//   AddRewardCells(*_rewards, bracket.Rewards);      // a Ref<SceneObject> among the fields of a screen
#pragma once
#include "commands/rewards/reward.h"
#include "data/records/resources/reward_data.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"
#include "features/rewards/lists/reward_preview.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

// Of skins and titles; empty for what its picture tells.
std::string NameOf(const CollectibleTypeData& collectible);

class RewardCell : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const Engine::Ptr<RewardData>& reward, int64_t amount, IconStyle style = IconStyle::Card);
  void Show(const ResourceTypeData& resource, int64_t amount);
  void Show(const CollectibleTypeData& collectible);
  // As the server has granted it.
  void Show(const Reward& reward);
  // What has no record, such as several things of a kind.
  void Show(const AssetIdentifier& picture, int64_t amount);
  // What was new is his from now on.
  void SayTaken();
  // He would have got it, but for what is said in place of the amount.
  void ShowHeldBack(const std::string& why);
  // Below the amount; nothing for an empty one.
  void AddLine(const std::string& text);
  void SetPreviewEnabled(bool isEnabled);
  void SetPlace(RewardPlace place) { _place = place; }
  // For a cell that is shown smaller than it is made: answers how much higher its amount has become.
  float KeepLegible(float scale);

 private:
  void OnEnabled() override;
  void OpenPreview() { RewardPreview::Open({_reward}, {}, _place); }
  void ShowAmount(int64_t amount);
  void ShowRaised(int64_t amount);
  void SayWhetherOwned(const CollectibleTypeData& collectible, bool isOwned);

  Engine::Ref<RewardPreviewLoader> _picture;
  Engine::Ref<Engine::Text> _amount;
  Engine::Ref<Engine::Button> _infoButton;
  Engine::Ptr<RewardData> _reward;  // none when the cell shows something else
  RewardPlace _place;
  Engine::Listeners _pictureTaps;
};

struct RewardCellOptions {
  IconStyle Style = IconStyle::Card;
  bool HasPreview = true;
  // Also shown when no battle pass can be advanced.
  bool ShowsBattlePassXp = false;
  // The player has got it before: it is shown as it was then. Otherwise he sees what he gets in place of what he has.
  bool IsPast = false;
  RewardPlace Place;
};

using RewardCells = std::vector<Engine::Ref<RewardCell>>;
// One for each single thing that a player would get. Nothing is shown for what has no amount or no picture.
RewardCells AddRewardCells(Engine::SceneObject& parent, const IRewardItem& item,
                           const RewardCellOptions& options = {});
inline RewardCells AddRewardCells(Engine::SceneObject& parent, const Engine::Ptr<IRewardItem>& item,
                                  const RewardCellOptions& options = {}) {
  return item ? AddRewardCells(parent, *item, options) : RewardCells();
}
template <class Item>
RewardCells AddRewardCells(Engine::SceneObject& parent, const std::vector<Item>& items,
                           const RewardCellOptions& options = {}) {
  RewardCells all;
  for (const Item& item : items) {
    const RewardCells cells = AddRewardCells(parent, item, options);
    all.insert(all.end(), cells.begin(), cells.end());
  }
  return all;
}

void FitRewardRow(Engine::SceneObject& row, size_t count, Engine::Vector2 room);
// The same side by side, as large as the room allows. What was there before goes.
template <class Items>
void ShowRewardRow(Engine::SceneObject& parent, const Items& items, Engine::Vector2 room,
                   const RewardCellOptions& options = {}) {
  for (Engine::SceneObject* const former : parent.Children()) former->GetWorld().Destroy(*former);
  FitRewardRow(parent, AddRewardCells(parent, items, options).size(), room);
}

}  // namespace Zal
