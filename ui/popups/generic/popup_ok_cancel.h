// Offers to do something, or to leave it. It can be used whatever else takes the player's attention when its
// caller wants that.
#pragma once
#include "engine/interface/image.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupOkCancel : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupOkCancel";
  // What callers pass. Texts are shown as they are.
  static constexpr Key<std::string> TITLE_KEY = "Title", MESSAGE_KEY = "Message",
                                    OK_TEXT_KEY = "OkButtonText";
  static constexpr Key<Callback<>> OK_ACTION_KEY = "OkButtonAction", CANCEL_ACTION_KEY = "CancelButtonAction";
  // What the player would leave uncollected
  static constexpr Key<bool> INCUBATOR_FULL_KEY = "IsIncubatorFull",
                             DAILY_REWARD_FULL_KEY = "IsDailyRewardFull";
  static constexpr Key<bool> FORCE_INTERACTABLE_KEY = "IsForceInteractable";
  // Without it, somebody else isn't spoken of.
  static constexpr Key<Callback<>> OTHER_PLAYER_ACTION_KEY = "OtherPlayerAction";

  // Asks whether the player wants to leave the game, or the device to somebody else.
  static void OfferToQuit();

  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;

 private:
  void SetPopupParameters(const Parameters& parameters) override;

  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Engine::Image> _incubatorIcon;
  Ref<Engine::Image> _dailyRewardIcon;
  Ref<Button> _okButton;
  Ref<Button> _cancelButton;
  Ref<Button> _otherPlayerButton;
};

}  // namespace Zal
