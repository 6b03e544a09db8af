// Sells the next steps of the battle pass: how many, what they bring, and for how much.
#pragma once
#include "data/records/events/battle_pass_event.h"
#include "engine/interface/scroll_view.h"
#include "ui/popups/popup.h"
#include "ui/widgets/button_simple_states.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupPassSteps : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupBattlePassStepUnlock";

  static void Open();

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void Choose(int32_t amount);
  void ShowRewards();
  Engine::Routine GoToLatestReward();
  void ShowPrice();
  Engine::Routine Buy();

  Ref<Text> _title, _description;
  Ref<Timer> _timerText;
  Ref<Engine::ScrollView> _rewards;
  Ref<Engine::SceneObject> _rewardRow;  // within it
  Engine::RoutineHandle _going;
  Ref<Button> _minusButton;
  Ref<ButtonSimpleStates> _plusButton;
  Ref<PriceButton> _buyButton;
  Ref<Button> _closeButton;
  Ptr<BattlePassEvent> _season;
  int32_t _amount = 1;
};

}  // namespace Zal
