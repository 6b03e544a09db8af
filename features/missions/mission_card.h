// A mission as players read it: what it asks, how far they are, and what it brings, which they collect here. Cards of a kind
// of missions derive from it, and give its button something to do.
#pragma once
#include "data/records/features/mission_progress.h"
#include "data/records/features/mission_section_type.h"
#include "data/records/features/requirement_data.h"
#include "data/records/resources/reward_list.h"
#include "features/rewards/lists/collectable_reward.h"
#include "ui/widgets/timer.h"

namespace Zal {

class MissionCard : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Turns up like a card that has just been drawn.
  void TurnUp();

 protected:
  struct Mission {
    MissionSectionType Type;
    std::string Description;
    Ptr<RequirementData> Requirement;
    const MissionProgress& Progress;
    Ptr<RewardList> Rewards;
    size_t ExtraCount = 0;  // how many of them, the first ones, every mission of its kind brings
    RewardPlace Place;
  };
  void Show(const Mission& mission);
  // Without a label, there is nothing that it could do.
  void ShowButton(const std::string& label);

  void OnDisabled() override;
  // Who has something to collect here sees it at once.
  void OnFrame() override;

  Engine::Ref<Timer> _timer;  // seen only where the mission ends with a live event
  Engine::Ref<Engine::Button> _actionButton;
  Engine::Ref<CollectableReward> _reward;

 private:
  // The bar leaves room for the button.
  void PlaceProgress(float besideIt);
  void ShowRewards(const Mission& mission);

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<Engine::Text> _typeText, _descriptionText;
  Engine::Ref<Engine::Image> _progressBar;
  Engine::Ref<Engine::Text> _progressText;
  std::vector<std::pair<std::string, int32_t>> _shownRewards;
};

}  // namespace Zal
