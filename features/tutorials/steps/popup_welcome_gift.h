// The gift that new players get in the tutorial. It stays until they have taken it.
#pragma once
#include "data/records/resources/reward_data.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupWelcomeGift : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupWelcomeGift";
  static constexpr Key<Ptr<RewardData>> REWARD = "reward";
  static constexpr Key<std::string> REWARD_ID = "rid";  // its GUID

  void Describe(Fields& fields) override;

  // The server has given it.
  Engine::Event<> Taken;

 private:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  Engine::Routine Take();

  Ref<Text> _title, _description;
  Ref<Engine::SceneObject> _rewards;
  Ref<Button> _claimButton;
  std::string _rewardGuid;
  int64_t _operationUid = 0;  // the same for each try
};

}  // namespace Zal
