// Offers to do something, or to leave it. It can be used whatever else takes the player's attention when its
// caller wants that.
#pragma once
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupOkCancel : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupOkCancel";
  // What callers pass. Texts are shown as they are.
  static constexpr std::string_view TITLE_KEY = "Title", MESSAGE_KEY = "Message",
                                    OK_TEXT_KEY = "OkButtonText";
  static constexpr std::string_view OK_ACTION_KEY = "OkButtonAction",
                                    CANCEL_ACTION_KEY = "CancelButtonAction";
  // What the player would leave uncollected
  static constexpr std::string_view INCUBATOR_FULL_KEY = "IsIncubatorFull",
                                    DAILY_REWARD_FULL_KEY = "IsDailyRewardFull";
  static constexpr std::string_view FORCE_INTERACTABLE_KEY = "IsForceInteractable";

  // Asks whether the player wants to leave the game.
  static void OfferToQuit();

  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;

 private:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnFrame() override;

  Ref<Engine::CanvasGroup> _canvasGroup;
  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Engine::Image> _incubatorIcon;
  Ref<Engine::Image> _dailyRewardIcon;
  Ref<Button> _okButton;
  Ref<Button> _cancelButton;
  bool _isAlwaysInteractable = false;
};

}  // namespace Zal
