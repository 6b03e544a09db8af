// Shows at once all that the player has got for his missions. What is shown is his when he closes it.
#pragma once
#include "features/rewards/reward_collect_controller.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupCollectMissionV2AllRewards : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCollectMissionV2AllRewards";
  static constexpr Key<std::shared_ptr<RewardCollection>> COLLECTION = "collection";

  static void OpenPopup(RewardCollection collection);

  void Describe(Fields& fields) override;

 private:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnClose(const RewardCollection& collection);

  Ref<Text> _title;
  Ref<Text> _description;
  Ref<Engine::SceneObject> _rewards;
  Ref<Button> _closeButton;
};

}  // namespace Zal
