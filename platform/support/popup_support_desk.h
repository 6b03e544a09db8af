// The player's conversation with the support desk.
#pragma once
#include "commands/support/support_messages.h"
#include "engine/interface/input_field.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupSupportDesk : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupSupportDesk";
  // What the player may want to send first, and what it is about; may be empty.
  static constexpr Key<std::string> TEXT = "text", TOPIC = "topic";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Engine::Routine Load();
  Engine::Routine Follow();
  Engine::Routine Send(std::string text, std::string answer);
  const WriteToSupport_Request& RequestFor(const std::string& text, const std::string& answer);
  void Show(const SupportConversation_Response& conversation);
  Engine::Routine ShowNewest();

  Ref<Text> _title, _conversation;
  std::vector<Ref<Button>> _answerButtons;
  Ref<Engine::InputField> _messageInput;
  Ref<Button> _sendButton, _closeButton;
  std::vector<std::string> _answers;
  int64_t _latest = 0;  // when the last message came
  std::string _topic;
  // What he wrote last, until the desk has answered it.
  std::optional<WriteToSupport_Request> _unanswered;
};

}  // namespace Zal
