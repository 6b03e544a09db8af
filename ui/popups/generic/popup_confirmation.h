// Asks before something that can't be undone:
//
//   PopupConfirmation::Ask({.Title = "loc:IDS_EXIT_LOBBY_TITLE", .Message = "loc:IDS_LOBBY_QUIT_DESC", .Confirm = {this, [this] { Quit(); }}});
#pragma once
#include "core/params/callback.h"
#include "engine/interface/toggle.h"
#include "ui/popups/popup.h"
#include "ui/popups/popup_extension.h"

namespace Zal {

class PopupConfirmation : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupConfirmation";
  // One button, or two.
  enum class Mode : int32_t { Confirm, YesNo };

  // Texts may name others, as in "loc:IDS_GIFT".
  struct Question {
    std::string Title, Message;
    Callback<> Confirm;
    Callback<> Deny = nullptr;  // also with the back button, unless that has an action of its own
    Callback<> Back = nullptr;
    std::string ConfirmText = "", DenyText = "";  // else yes and no, or OK alone
    Mode Buttons = Mode::YesNo;
    PopupTag Tag = PopupTag::None;
    // An entry of the local data: it holds false once the player doesn't want to be asked again, and has then confirmed.
    std::string DontAskAgainKey = "";
    bool IsAlwaysUsable = false;  // whatever else takes the player's attention
    bool MustBeRead = false;      // its confirmation waits a moment (let_read.h)
  };
  static void Ask(const Question& question);

  // The same as parameters.
  static constexpr Key<Mode> MODE_KEY = "PopupMode";
  static constexpr Key<std::string> TITLE_KEY = "TitleText", MESSAGE_KEY = "MessageText";
  static constexpr Key<std::string> CONFIRM_TEXT_KEY = "ConfirmText", DENY_TEXT_KEY = "DenyText";
  static constexpr Key<Callback<>> CONFIRM_ACTION_KEY = "ConfirmCallback", DENY_ACTION_KEY = "DenyCallback",
                                   BACK_ACTION_KEY = "BackCallback";
  static constexpr Key<std::string> DONT_ASK_AGAIN_KEY = "ShowPopupLocalDataKey";
  static constexpr Key<bool> FORCE_INTERACTABLE_KEY = "IsForceInteractable";
  static constexpr Key<bool> MUST_BE_READ_KEY = "MustBeRead";

  void Describe(Fields& fields) override;

 private:
  void SetPopupParameters(const Parameters& parameters) override;

  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Engine::Toggle> _dontAskAgain;
  Ref<Button> _confirmButton;
  Ref<Button> _denyButton;
  Ref<Button> _closeButton;
  std::string _localDataKey;
};

}  // namespace Zal
