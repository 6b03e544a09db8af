// The reward of a step: of a calendar, a pass, a guide. Shows what the step brings and how far the player is, and has
// him collect it:
//
//   step->Show(*day.Reward);                                    // a Ref<CollectableReward> among the fields of a screen
//   step->OnCollect([day] { return ClaimGift_Request(day); });  // what the server is asked for
//   step->SetState(isReached ? CollectableReward::RewardState::ReadyToCollect : CollectableReward::RewardState::Available);
//
// While the server answers, nothing can be used. After a refusal, or without an answer, he can try again. What the answer
// brings is shown by the command's TakeOver.
#pragma once
#include "commands/framework/ask.h"
#include "features/rewards/lists/reward_cell.h"
#include "ui/widgets/button_simple_states.h"

namespace Zal {

class CollectableReward : public Engine::Component, public Engine::ClickHandler {
 public:
  enum class RewardState : int32_t {
    None,
    Available,  // its step is still ahead
    ReadyToCollect,
    Collected,
    Disabled,
    Locked,  // closed to the player, however far he is
    Collecting
  };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // As wide as one reward, unless the template of the screen gives it more. What is shown smaller stays readable.
  void SetWidth(float width, float scale = 1);
  void Show(const IRewardItem& item, const RewardCellOptions& options = {});
  // One of it. Who has a collectible already sees what he gets in its place.
  void ShowWhatComes(const Ptr<RewardData>& reward, const RewardCellOptions& options = {});
  template <class MakeRequest>
  void OnCollect(MakeRequest make) {
    _ask = [make] { return AskServer(New<decltype(make())>(make())); };
  }
  // Something to tell him first, which then has him go on; none: he collects at once.
  std::function<void(std::function<void()> goOn)> Before;
  void SetState(RewardState state);
  // In a row that shows how far he is, there is no button before its time. A tap on the rewards then says what AheadText does.
  void HideButtonAhead() { _isSilentAhead = true; }
  // For a template whose card is frame enough.
  void HideFrames();
  // Elsewhere than below the rewards, which then stay in the middle: from there, in the screen's own measure.
  void PlaceButton(Engine::Vector2 middle, Engine::Vector2 size);
  RewardState GetState() const { return _state; }
  bool CanCollect() const { return _state == RewardState::ReadyToCollect; }
  bool WantsClick() const override {
    return _isSilentAhead && _state == RewardState::Available && !AheadText.empty();
  }
  void OnPointerClick(const Engine::PointerEvent&) override { ExplainState(); }

  // What he reads when he tries to collect it too early, or while it is closed to him; localisation keys, or empty.
  std::string AheadText, LockedText;
  Engine::Event<> Collected;
  Engine::Event<> Failed;  // was refused, or nobody knows: what the screen shows may be out of date

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void ExplainState();
  Engine::Routine Collect();

  Engine::Ref<Engine::SceneObject> _rewards;
  Engine::Ref<Engine::Text> _stateText;
  Engine::Ref<ButtonSimpleStates> _collectButton;
  RewardCells _cells;
  std::function<Engine::Task<Ptr<SfcResponse>>()> _ask;
  RewardState _state = RewardState::None;
  float _scale = 1;
  bool _isSilentAhead = false, _isFrameless = false, _isButtonApart = false;
};

}  // namespace Zal
