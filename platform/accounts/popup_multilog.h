// Let the player decide what becomes of his progress when a login method that he links has another one. Opened by
// session/login/credential_listener.h, which waits for an answer: none of them can be left without one.
#pragma once
#include "commands/player/account_details.h"
#include "net/auth/login_tasks.h"
#include "ui/popups/popup.h"

namespace Zal {

// The method belongs to another account: shows both side by side.
class PopupMultilogSwitch : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupMultilogSwitch";
  static constexpr std::string_view CONFLICT = "conflict";  // Ptr<ConflictArgs>
  static constexpr std::string_view RESOLUTION =
      "resolution";  // ConflictResolution: how he gets the other one
  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Engine::Routine FetchDetails();
  void ShowSaves(const AccountDetails* local, const AccountDetails* remote);
  void Confirm();

  Ref<Text> _title, _message;
  Ref<Text> _localSave, _remoteSave;
  Ref<Button> _switchButton, _cancelButton;
  Engine::Ptr<OrvexNet::ConflictArgs> _conflict;
  OrvexNet::ConflictResolution _resolution = OrvexNet::ConflictResolution::Cancel;
  Engine::Ptr<AccountDetails> _details;
};

// The same question when there are more answers than taking the other one or not: only those are offered that are possible.
class PopupCredentialConflict : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCredentialConflict";
  static constexpr std::string_view CONFLICT = "conflictArgs";  // Ptr<ConflictArgs>
  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _title, _body;
  Ref<Button> _keepLocalButton, _keepRemoteButton, _switchAccountButton, _cancelButton;
};

// Before he leaves the present one.
class PopupMultilogConfirmation : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupMultilogConfirmation";
  static constexpr std::string_view DETAILS = "details";  // Ptr<AccountDetails>, or none; the rest as above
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
  static constexpr std::string_view COLLISION = "collision";  // Ptr<CollisionArgs>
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
