// Popups of the login calendar about rewards that the player has no room for: one asks what shall become of such a
// reward, the other tells what was kept back.
#pragma once
#include "core/params/callback.h"
#include "features/rewards/overflow/reward_overflow_item.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupLoginCalendarRewardOverflowSpecific : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupLoginCalendarRewardOverflowSpecific";
  static constexpr const char* BLOCKER_ID = "PopupLoginCalendarRewardOverflowSpecific active";
  static constexpr Key<RewardOverflowModel::Models> OVERFLOW_MODELS = "om";
  static constexpr Key<Callback<>> COLLECT_ANYWAY = "ca";

  // Shows the first of them. Who wants to collect it later says so by EventDelegate::LoginCalendarCollectLaterEvent.
  static void OpenPopup(const RewardOverflowModel::Models& overflowModels, Callback<> collectAnyway);

  void Describe(Fields& fields) override;

 private:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;
  void OnDisabled() override;

  Ref<Text> _title;
  Ref<Text> _message;
  Ref<RewardOverflowItemView> _reward;
  Ref<Engine::SceneObject> _incubatorDetails;
  Ref<Button> _collectAnywayButton;
  Ref<Button> _laterButton;
  Ref<Button> _closeButton;
};

class PopupLoginCalendarRewardOverflowSummary : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupLoginCalendarRewardOverflowSummary";
  static constexpr const char* BLOCKER_ID = "PopupLoginCalendarRewardOverflowSummary active";
  static constexpr Key<RewardOverflowModel::Models> OVERFLOW_MODELS = "om";

  static void OpenPopup(const RewardOverflowModel::Models& overflowModels);

  void Describe(Fields& fields) override;

 private:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;
  void OnDisabled() override;

  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Engine::SceneObject> _rewards;
  Ref<Button> _closeButton;
};

}  // namespace Zal
