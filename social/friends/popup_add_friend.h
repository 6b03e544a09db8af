// The ways to new friends: by their names, by a link that the player gives away, and from an outside network.
#pragma once
#include "engine/interface/input_field.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupAddFriend : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupAddByName";

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;
  void ShowOwnName();
  void OnTyped();
  Engine::Routine AskByName();
  Engine::Routine CopyLink();
  Engine::Routine Import();

  Ref<Text> _title, _ownName;
  Ref<Engine::InputField> _nameInput;
  Ref<Text> _message;
  Ref<Button> _addButton, _linkButton, _importButton, _closeButton;
};

}  // namespace Zal
