// The base of the popups that tell about a battle on a map before the player picks his team: what it takes to win, what must
// not happen, and what a victory brings. A kind of battle derives its own, names further parts in Describe, says in Sections
// where they stand, fills them in UpdateVisual, and defines it with DefinePopup. It closes by itself once a battle loads.
#pragma once
#include "data/records/resources/reward_data.h"
#include "engine/interface/canvas_group.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupMissionObjective : public Popup {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  // "Defeat 3 creatures", "Lose fewer than 3 creatures".
  static std::string DescribeWinCount(int32_t count);
  static std::string DescribeLoseCount(int32_t count);

 protected:
  using RewardItems = std::vector<Ptr<IRewardItem>>;
  static constexpr float WIDTH = 820;  // of its parts

  // The parts between the title and the buttons, from the top down. Lists of their own need a layout group.
  virtual std::vector<Engine::SceneObject*> Sections() const;

  void OnEnabled() override;
  // To be called when there is something new to show.
  virtual void UpdateVisual();
  // The same for the button, or what stands in its place.
  void ShowAction();

  // --- What it says. An empty text is left out.
  virtual std::string GetTitle() const = 0;
  virtual std::string GetWinCondition() const = 0;
  virtual std::string GetLoseCondition() const = 0;
  virtual RewardItems GetRewards() const = 0;
  virtual bool AreRewardsCollected() const = 0;
  // Why the player can't begin; empty when he can. It stands where the button would be.
  virtual std::string GetObstacle() const = 0;
  virtual std::string GetActionLabel() const;
  virtual void OnOpenTeamSelection() = 0;

 private:
  void ShowRewards();

  Ref<Text> _title, _winCondition, _loseCondition, _rewardTitle, _obstacle;
  Ref<Engine::SceneObject> _rewards;
  Ref<Button> _actionButton, _closeButton;
};

}  // namespace Zal
