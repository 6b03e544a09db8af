// What the player can do about somebody who has said something in the chat.
#pragma once
#include "engine/interface/input_field.h"
#include "net/services/chat_client.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupChatMember : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupChatMember";
  static constexpr Key<Engine::Ptr<OrvexNet::ChatMessage>> MESSAGE_KEY = "ChatReportingContextKey";

  static void Open(const OrvexNet::ChatMessage& message);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void OnDisabled() override;
  void ShowReasons();
  Engine::Routine Report(std::string reason);

  Ref<Text> _title, _message;
  Ref<Button> _profileButton, _friendButton, _muteButton, _reportButton;
  Ref<Engine::InputField> _ownWords;  // with a report
  std::vector<Ref<Button>> _reasons;
  Ref<Button> _closeButton;
  Engine::Ptr<OrvexNet::ChatMessage> _said;
};

}  // namespace Zal
