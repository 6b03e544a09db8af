#include "social/chat/chat_message_row.h"

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "social/chat/chat_controller.h"
#include "social/chat/chat_texts.h"
#include "social/known_names.h"
#include "social/presence/presence_controller.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::Hex;
using Engine::TextAlignment;

namespace {

constexpr float BUBBLE_WIDTH = 760, NOTICE_WIDTH = 860, PADDING = 24, HEAD = 40, TIME_WIDTH = 240;
constexpr Engine::Colour OWN = Hex(0x2F6E4F), OTHERS = Hex(0x34557D), BLOCKED = Hex(0x8A3A3A),
                         MUTED = Hex(0x2A3B52), NOTICE = Hex(0x1B304D);

Engine::Colour ColourOf(OrvexNet::ChatMessage::Kind notice) {
  using enum OrvexNet::ChatMessage::Kind;
  const bool isGood = notice == Joined || notice == NewLeader || notice == Promoted;
  return isGood ? Hex(0x8CFFA0) : Hex(0xFFB4A6);
}

}  // namespace

void ChatMessageRow::Describe(Engine::Fields& fields) {
  fields("_bubble", _bubble);
  fields("_sender", _sender);
  fields("_time", _time);
  fields("_content", _content);
}

void ChatMessageRow::ArrangeTemplate() {
  Engine::RectOf(GatherParts(*this)).Stretch();
  StyleLabel(*_sender, 28, TextAlignment::Left);
  StyleLabel(*_time, 24, TextAlignment::Right);
  _time->IsBold = false;
  _time->Colour = Hex(0xC6D8EE);
  StyleLabel(*_content, 34, TextAlignment::TopLeft);
  _content->IsBold = false;
  _content->Wraps = true;
}

float ChatMessageRow::Show(const Engine::Ptr<OrvexNet::ChatMessage>& message) {
  _message = message;
  _bubble->Owner().Parent()->LocalScale = {1, 1, 1};
  return message->Type == OrvexNet::ChatMessage::Kind::Text ? ShowText() : ShowNotice();
}

float ChatMessageRow::ShowNotice() {
  const std::string text = GetNoticeText(*_message);
  if (text.empty()) return 0;
  _content->HasTags = true;
  _content->Alignment = TextAlignment::Top;
  _content->Colour = ColourOf(_message->Type);
  MakeSurface(*_bubble, NOTICE);
  return Place("", text, (WIDTH - NOTICE_WIDTH) / 2, NOTICE_WIDTH);
}

float ChatMessageRow::ShowText() {
  const ChatController& chat = ChatController::Instance();
  const bool isOwn = _message->Account == RunningGame::Current().AccountId();
  const bool isBlocked = chat.IsBlocked(*_message), isMuted = !isOwn && chat.IsPlayerMuted(_message->Account);
  // What players write has no tags.
  _content->HasTags = false;
  _content->Alignment = TextAlignment::TopLeft;
  _content->Colour = {};
  MakeSurface(*_bubble, isBlocked ? BLOCKED : isMuted ? MUTED : isOwn ? OWN : OTHERS);
  const std::string name = isOwn ? Localize("IDS_YOU") : KnownNames::Instance().Of(_message->Account);
  std::string text = isMuted ? Localize("IDS_CHAT_MUTED")
                             : BreakWideWords(_message->Text, *_content, BUBBLE_WIDTH - 2 * PADDING);
  if (isBlocked) text += "\n— " + Localize("IDS_GUIDELINES_REJECT_CHAT_BANNER");
  _time->SetText(isBlocked ? Localize("IDS_NOT_SENT") : GetElapsedTimeText(_message->Posted));
  const PresenceStatus presence = PresenceController::Instance().GetStatus(_message->Account);
  const bool isThere = !isOwn && presence != PresenceStatus::Offline;
  return Place((name.empty() ? "…" : name) + (isThere ? "  " + DescribePresence(presence) : ""), text,
               isOwn ? WIDTH - BUBBLE_WIDTH : 0, BUBBLE_WIDTH);
}

// The head stands only over what somebody says.
float ChatMessageRow::Place(const std::string& head, const std::string& text, float left, float width) {
  const float inner = width - 2 * PADDING, top = head.empty() ? PADDING / 2 : PADDING / 2 + HEAD;
  _sender->SetText(head);
  _sender->Owner().SetActive(!head.empty());
  _time->Owner().SetActive(!head.empty());
  _content->SetText(text);
  const float height = _content->PreferredSize(inner).Y + 4;
  PlaceFromTop(*_sender, left + PADDING, PADDING / 2, {inner - TIME_WIDTH, HEAD});
  PlaceFromTop(*_time, left + width - PADDING - TIME_WIDTH, PADDING / 2, {TIME_WIDTH, HEAD});
  PlaceFromTop(*_content, left + PADDING, top, {inner, height});
  const float whole = top + height + PADDING / 2;
  PlaceFromTop(*_bubble, left, 0, {width, whole});
  _bubble->IsRaycastTarget = true;
  return whole;
}

void ChatMessageRow::OnPointerClick(const Engine::PointerEvent&) {
  const bool isOthers = _message->Type == OrvexNet::ChatMessage::Kind::Text &&
                        _message->Account != RunningGame::Current().AccountId();
  if (isOthers && Tapped) Tapped(_message);
}

}  // namespace Zal
