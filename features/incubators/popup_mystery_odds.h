// Tells what a mystery may be: all things of a list, or the one that is drawn, with its chance.
#pragma once
#include "data/records/resources/quantity.h"
#include "data/records/resources/reward_data.h"
#include "ui/popups/popup.h"

namespace Zal {

struct RewardList;
struct RewardListWeight;

class PopupMysteryOdds : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupMysteryOddsXRay";
  static constexpr Key<Ptr<RewardData>> MYSTERY_REWARD = "mystery_reward";
  static constexpr Key<bool> SHOW_AMOUNT = "show_amount_on_card";
  static constexpr Key<bool> SHOW_POSSIBILITY_ON_CARD = "show_possibility_on_card";
  // How often it is drawn, which is what every card says
  static constexpr Key<Ptr<Quantity>> WEIGHT_LIST_PARENT_QUANTITY = "weight_list_parent_quantity";

  static void OpenPopup(const Ptr<RewardData>& mystery, const Ptr<Quantity>& amount);

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void ShowAll(const RewardList& list, const Parameters& parameters);
  void ShowDraw(const RewardListWeight& list, const Parameters& parameters);

  Ref<Text> _title;
  Ref<Text> _variance;  // how many different things it brings
  Ref<Text> _description;
  Ref<Engine::SceneObject> _cards;
  Ref<Button> _closeButton;
};

}  // namespace Zal
