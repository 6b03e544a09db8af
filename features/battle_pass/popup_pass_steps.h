// Sells the next steps of the battle pass: how many, what they bring, and for how much.
#pragma once
#include "data/records/events/battle_pass_event.h"
#include "ui/popups/popup.h"
#include "ui/widgets/price_button.h"

namespace Zal {

class PopupPassSteps : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupBattlePassStepUnlock";

  static void Open();

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;
  void Choose(int32_t amount);
  void ShowRewards();
  void ShowPrice();
  Engine::Routine Buy();

  Ref<Text> _title, _description;
  Ref<Engine::SceneObject> _rewards;
  Ref<Button> _minusButton, _plusButton;
  Ref<PriceButton> _buyButton;
  Ref<Button> _closeButton;
  Ptr<BattlePassEvent> _season;
  int32_t _amount = 1;
};

}  // namespace Zal
