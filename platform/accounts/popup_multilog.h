// Let the player decide what becomes of his progress when a login method that he links has another one. The questions come
// from session/login/credential_listener.h, which waits for an answer: none can be left without one.
#pragma once
#include "commands/player/account_details.h"
#include "net/auth/login_tasks.h"
#include "ui/popups/popup.h"

namespace Zal {

// The method belongs to another account. The base of both questions that this leads to: names the two games, so that he knows
// which is which. He needn't wait for what the server says of them.
class TwoGamesPopup : public Popup {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void ShowGames(const Engine::Ptr<OrvexNet::ConflictArgs>& conflict);
  // Closes the popup, and asks once more before he leaves the present game.
  void Confirm(OrvexNet::ConflictResolution resolution);

 private:
  Engine::Routine FetchDetails();
  void ShowSaves(const AccountDetails* local, const AccountDetails* remote);

  Ref<Text> _title, _message;
  Ref<Text> _localSave, _remoteSave;
  Engine::Ptr<OrvexNet::ConflictArgs> _conflict;
  Engine::Ptr<AccountDetails> _details;
};

// Whether he takes the other one.
class PopupMultilogSwitch : public TwoGamesPopup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupMultilogSwitch";
  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Button> _switchButton, _cancelButton;
  OrvexNet::ConflictResolution _resolution = OrvexNet::ConflictResolution::Cancel;
};

// The same question when there are more answers than taking the other one or not: only those are offered that are possible.
class PopupCredentialConflict : public TwoGamesPopup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCredentialConflict";
  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Button> _keepLocalButton, _keepRemoteButton, _switchAccountButton, _cancelButton;
};

// Before he leaves the present one.
class PopupMultilogConfirmation : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupMultilogConfirmation";
  static constexpr Key<Engine::Ptr<AccountDetails>> DETAILS = "details";  // or none, with TwoGamesParameters
  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _title;
  Ref<Text> _saveDescription, _visitorWarning;
  Ref<Button> _confirmButton, _cancelButton;
};

// The account is linked with another one of the same kind.
class PopupMultilogCollision : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupMultilogCollision";
  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _title, _message;
  Ref<Button> _switchButton, _cancelButton;
};

class PopupAddCredentialError : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupAddCredentialError";
  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;

 private:
  Ref<Text> _title, _message;
  Ref<Button> _confirmButton;
};

}  // namespace Zal
