// The chat of the player's alliance, over the whole screen. Before he writes for the first time, he agrees to its rules.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/input_field.h"
#include "engine/interface/scroll_view.h"
#include "social/chat/chat_message_row.h"
#include "ui/popups/popup.h"
#include "ui/widgets/badges/call_to_action_notification.h"
#include "ui/widgets/rows.h"

namespace Zal {

// The return key sends, and the player can write on.
class ChatInput : public Engine::InputField {
 public:
  Engine::Event<> Submitted;
  void OnSubmit() override { Submitted.Raise(); }

 private:
  void OnFrame() override;
};

class PopupGuildChat : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupGuildChat";

  // Asks a teen first whether he wants to chat.
  static void Open();
  // Whether the player has an alliance, and may chat there.
  static bool IsThere();

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void OnCreated() override;
  void OnFrame() override;
  void ShowMessages();
  void ShowRules();
  void ScrollToNewest();
  void LoadOlder();
  void AcceptGuideline();
  Engine::Routine BeginToWrite();
  Engine::Routine Send();
  void ForgetUnsent();

  Ref<Engine::Image> _background;
  Ref<Text> _title, _connectivityText;
  Ref<Engine::ScrollView> _scrollRect;
  Ref<Button> _scrollBottom;
  Ref<ChatInput> _messageInput;
  Ref<Engine::GradientImage> _rules;  // below the messages, until he agrees
  Ref<Text> _guideline;
  Ref<Button> _acceptButton, _sendButton;
  Ref<Button> _giftButton, _closeButton;
  Ref<CallToActionNotification> _giftBadge;

  Ref<Engine::SceneObject> _container;
  Rows<ChatMessageRow> _rows{_container};
  float _untilRefresh = 0;  // seconds
  bool _isAtEnd = true, _hasNew = false;
  // What he has back in the field since it wasn't sent, as far as is known, and how often he had said it before.
  std::string _unsent;
  int64_t _timesSaid = 0;
};

}  // namespace Zal
