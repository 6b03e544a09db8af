// One creature of the sanctuary, which the player looks after: who it is, how long it stays, and what he can do for it.
#pragma once
#include "commands/account/account_commands.h"
#include "commands/rewards/reward.h"
#include "engine/scene/template.h"
#include "features/sanctuaries/interface/reward_caring_short_controller.h"
#include "features/sanctuaries/interface/sanctuary_caring_button_controller.h"
#include "features/sanctuaries/interface/sanctuary_reward_dna_bar_controller.h"
#include "features/sanctuaries/scene/sanctuary_dino_point_controller.h"
#include "features/sanctuaries/widgets/sanctuary_level_controller.h"
#include "ui/widgets/timer.h"

namespace Zal {

class SanctuaryCarringViewController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // The points that care brings fly there.
  Engine::Ref<SanctuaryLevelController> SanctuaryLevel;
  void SetDinoPoint(const Engine::Ref<SanctuaryDinoPointController>& point);
  // What the player has of the species.
  void RefreshYourCreature();

 private:
  void OnEnabled() override;
  void OnFrame() override;

  // By the name under which players know him.
  Engine::Task<> ShowOwner(int64_t account);
  void ShowTitle(const std::vector<PlayerTitleInfo>& known);
  void ShowButtons();
  void OnCarringButtonClicked(CaringType kind);
  void OnCareSucceeded(int32_t resourceId);
  void OnCareReward(int32_t resourceId, const std::vector<Ptr<Reward>>& rewards, int64_t points,
                    bool hasActionsLeft);
  // From the button that has brought it. None for one that isn't there.
  Engine::Ref<RewardCaringShortController> FlyUp(const std::string& text, int32_t resourceId, float height,
                                                 const Engine::Component& target, std::function<void()> end);
  void FillDnaBar(int64_t gained) const;
  void WarnThatNothingIsLeft();
  void OnCreatureLeft();

  Engine::Ref<Engine::GradientImage> _ground;
  Engine::Ref<Engine::Text> _creatureName, _levelText, _owner, _ownerTitle, _yourCreatureText;
  Engine::Ref<PreviewImageLoader> _ownerIcon;
  Engine::Ref<Timer> _creatureResetTimer;
  Engine::Ref<SanctuaryRewardDnaBarController> _yourCreatureBar;
  Engine::Ref<Engine::Button> _levelUpButton;
  std::vector<Engine::Ref<SanctuaryCaringButtonController>> _caringButtons;
  Engine::Template<RewardCaringShortController> _shortReward;

  Engine::Ref<SanctuaryDinoPointController> _dinoPoint;
  // From one act of care to the next.
  NetworkTimer _cooldown;
  int64_t _buttonCooldownTimerDuration = 3;  // seconds
  bool _isWaiting = false;
};

}  // namespace Zal
