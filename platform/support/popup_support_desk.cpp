#include "platform/support/popup_support_desk.h"

#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/interface/dialog_body.h"
#include "engine/interface/layout_element.h"
#include "events/settings_events.h"
#include "platform/support/delete_account_controller.h"
#include "platform/support/support_desk.h"
#include "platform/support/support_facts.h"
#include "session/time/operation_uid_generator.h"
#include "ui/popups/let_read.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/toaster.h"

namespace Zal {

void PopupSupportDesk::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_conversation", _conversation);
  fields("_answerButtons", _answerButtons, Engine::Count{2});
  fields("_messageInput", _messageInput);
  fields("_sendButton", _sendButton);
  fields("_closeButton", _closeButton);
}

void PopupSupportDesk::ArrangeTemplate() {
  _messageInput->HasManyLines = true;
  _messageInput->Owner().Add<Engine::LayoutElement>().PreferredHeight = 300;
}

void PopupSupportDesk::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_SUPPORT_TITLE"));
  _conversation->SetText("");
  for (size_t i = 0; i < _answerButtons.size(); i++) {
    _answerButtons[i]->Owner().SetActive(false);
    _listeners.Add(_answerButtons[i]->Clicked,
                   [this, i] { Start(Send(Localize(_answers[i]), _answers[i])); });
  }
  _messageInput->CharacterLimit = 250;
  _messageInput->Placeholder->Owner().Get<Text>()->SetText(Localize("IDS_SUPPORT_HINT"));
  _listeners.Add(_messageInput->Changed,
                 [this](const std::string& text) { _sendButton->SetInteractable(!text.empty()); });
  _messageInput->SetText("");
  _sendButton->SetInteractable(false);
  SetLabel(*_sendButton, Localize("IDS_SUPPORT_SEND"));
  _listeners.Add(_sendButton->Clicked, [this] { Start(Send(_messageInput->GetText(), "")); });
  CloseOnClick(_closeButton);
  Start(Load());
  Start(Follow());
}

void PopupSupportDesk::OnDisabled() { EventDelegate::FireHelpShiftSessionEnded("helpshiftSessionEnded"); }

void PopupSupportDesk::SetPopupParameters(const Parameters& parameters) {
  _messageInput->SetText(parameters.getParam(TEXT));
  _topic = parameters.getParam(TOPIC);
}

Engine::Routine PopupSupportDesk::Load() {
  const InputBlock wait("Support being asked");
  GetSupportConversation_Request request;
  request.IsOpened = true;
  const auto conversation = co_await Ask(request);
  if (!HasSucceeded(conversation)) co_return;
  Show(*conversation);
  Start(ShowNewest());
}

// The clerk answers some questions only after a while.
Engine::Routine PopupSupportDesk::Follow() {
  constexpr float INTERVAL = 10;  // in seconds
  while (true) {
    co_await Engine::Seconds(INTERVAL);
    GetSupportConversation_Request request;
    request.IsRead = true;
    const auto conversation = co_await Ask(request);
    if (!HasSucceeded(conversation) || conversation->Messages.empty() ||
        conversation->Messages.back().Time <= _latest)
      continue;
    const auto body = Owner().GetBelow<Engine::DialogBody>();
    const bool isReadingOlder = body && body->ClipsContent && body->VerticalPosition() > 0.01f;
    Show(*conversation);
    if (!isReadingOlder) Start(ShowNewest());
  }
}

// It may have arrived, although its answer was lost with the line: then the same one goes again, and counts once.
const WriteToSupport_Request& PopupSupportDesk::RequestFor(const std::string& text,
                                                           const std::string& answer) {
  if (_unanswered && _unanswered->Text == text && _unanswered->Answer == answer) return *_unanswered;
  WriteToSupport_Request& request = _unanswered.emplace();
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  request.Text = text;
  request.Answer = answer;
  request.Topic = answer.empty() ? _topic : "";
  request.Facts = GatherSupportFacts();
  return request;
}

Engine::Routine PopupSupportDesk::Send(std::string text, std::string answer) {
  const InputBlock wait("Support being written to");
  const int64_t account = RunningGame::Current().AccountId();
  const auto conversation = co_await Ask(RequestFor(text, answer));
  if (conversation) _unanswered.reset();
  if (!HasSucceeded(conversation)) {
    // His last word may have deleted the game that he wrote from. Then another one is about to begin.
    if (RunningGame::Current().AccountId() == account)
      ToasterNotificationCenter::Instance().Post("IDS_SUPPORT_FAILED");
    co_return;
  }
  if (conversation->IsAccountDeleted) co_return DeleteAccountController::Instance().OnDeleted();
  _topic.clear();
  _messageInput->SetText("");
  Show(*conversation);
  Start(ShowNewest());
  EventDelegate::FireHelpShiftUserReply(text);
}

void PopupSupportDesk::Show(const SupportConversation_Response& conversation) {
  std::string lines = conversation.Messages.empty() ? Localize("IDS_SUPPORT_WELCOME") : "";
  for (const SupportMessage& message : conversation.Messages) {
    if (!lines.empty()) lines += "\n\n";
    lines += message.IsFromPlayer ? Localize("IDS_SUPPORT_YOU", {message.Text})
                                  : Localize("IDS_SUPPORT_DESK", {Localize(message.Text)});
  }
  if (!conversation.Messages.empty()) _latest = conversation.Messages.back().Time;
  _conversation->SetText(lines);
  _answers = conversation.Answers;
  for (size_t i = 0; i < _answerButtons.size(); i++) {
    _answerButtons[i]->Owner().SetActive(i < _answers.size());
    if (i >= _answers.size()) continue;
    SetLabel(*_answerButtons[i], Localize(_answers[i]));
    Start(LetReadFirst(_answerButtons[i]));  // it comes where he has just sent something
  }
  // Who has to choose doesn't write.
  _messageInput->Owner().SetActive(_answers.empty());
  _sendButton->Owner().SetActive(_answers.empty());
  SupportDesk::Instance().SetUnreadCount(conversation.UnreadCount);
}

// With what he can say to it, below a long conversation.
Engine::Routine PopupSupportDesk::ShowNewest() {
  co_await Engine::NextFrame();  // until it is laid out
  if (const auto body = Owner().GetBelow<Engine::DialogBody>()) body->SetVerticalPosition(0);
}

}  // namespace Zal
