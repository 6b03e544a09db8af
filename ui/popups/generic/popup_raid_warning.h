// Warns a player who is about to fight a raid alone, and offers to invite friends first.
#pragma once
#include "ui/popups/popup.h"

namespace Zal {

class PopupRaidWarning : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupRaidWarning";
  static constexpr Key<std::string> TITLE_KEY = "Title", MESSAGE_KEY = "Message";
  static constexpr Key<std::string> INVITE_TEXT_KEY = "InvitesButtonText";  // a localisation key
  static constexpr Key<Callback<>> INVITE_ACTION_KEY = "InvitesButtonAction",
                                   FIGHT_ACTION_KEY = "FightButtonAction";
  static constexpr Key<Callback<>> ESCAPE_ACTION_KEY = "EscapeAction";  // the player chose neither

  void Describe(Fields& fields) override;
  void ClosePopup() override;

 private:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnChosen(const Ref<Button>& button, Action action);

  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Button> _inviteButton;
  Ref<Button> _fightButton;
  Ref<Button> _closeButton;
  Action _escapeAction;
};

}  // namespace Zal
