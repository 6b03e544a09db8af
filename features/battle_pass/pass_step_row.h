// A step of the battle pass, with its free reward and its paid one, which can be collected here.
#pragma once
#include "commands/battle_pass/battle_pass_save.h"
#include "features/battle_pass/step_shortcuts.h"
#include "features/rewards/lists/collectable_reward.h"
#include "fx/interface/light_rays.h"

namespace Zal {

// Says over both columns of rewards whose they are.
class PassHeading : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  Engine::Ref<Engine::Text> _freeText, _paidText;
};

// Puts a button on the way between the steps, which brings the player to the next one.
void PutAmongSteps(const Engine::Component& button, Engine::SceneObject& steps);
// Without a next step it is gone.
void PutBefore(const Engine::SceneObject* nextStep, const Engine::Component& button);

// What passes show of each step: its number, and what it brings on both tracks. Whoever has a pass fills it.
class TwoTrackRow : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  Engine::Ref<CollectableReward>& RewardOf(PassTrack track) {
    return track == PassTrack::Free ? _freeReward : _paidReward;
  }
  void ShowNumber(const std::string& text, bool isReached);
  // The best rewards are to be seen from afar, until the player has them.
  void Highlight(PassTrack track, bool isPrecious) {
    (track == PassTrack::Free ? _freeLight : _paidLight)->Owner().SetActive(isPrecious);
  }

 private:
  Engine::Ref<Engine::GradientImage> _line, _node;  // the way from step to step
  Engine::Ref<LightRays> _freeLight, _paidLight;
  Engine::Ref<Engine::Text> _stepText;
  Engine::Ref<CollectableReward> _freeReward, _paidReward;
};

class PassStepRow : public TwoTrackRow {
 public:
  static StepInterest InterestOf(const BattlePassEvent& season, const BattlePassSave& save, int32_t step);
  // What is precious about a step: first what the paid track brings.
  static Ptr<RewardData> TreasureOf(const BattlePassEvent& season, int32_t step);

  // Its rewards are there with the first Refresh, which knows how far the player is.
  void Show(int32_t step);
  void Refresh(const BattlePassEvent& season, const BattlePassSave& save);

 private:
  void ShowReward(const BattlePassEvent& season, const BattlePassSave& save, PassTrack track);

  int32_t _step = 0;
  std::optional<int32_t> _level;  // by which the rewards are shown
};

}  // namespace Zal
