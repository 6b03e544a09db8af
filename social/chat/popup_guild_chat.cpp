#include "social/chat/popup_guild_chat.h"

#include <algorithm>

#include "analytics/hub/analytics_utilities.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/device/device.h"
#include "engine/interface/interface_input.h"
#include "engine/scene/world.h"
#include "events/chat_events.h"
#include "events/friend_events.h"
#include "events/player_events.h"
#include "platform/consent/legislation_util.h"
#include "social/alliance/guild_provider.h"
#include "social/chat/chat_controller.h"
#include "social/chat/popup_chat_member.h"
#include "social/gifts/popup_guild_gifts.h"
#include "ui/popups/generic/popup_permissions.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/popup_head.h"
#include "ui/widgets/scrolled_list.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;

namespace {

constexpr float MARGIN = 44, GAP = 16, WIDTH = ChatMessageRow::WIDTH;
// Distances from the screen's lower edge.
constexpr float FOOT = 36, INPUT_HEIGHT = 104, LIST = FOOT + INPUT_HEIGHT + 2 * GAP;
constexpr float SEND_WIDTH = 300, GIFT_WIDTH = 190, RULES_HEIGHT = 160;
// How far the list must be pulled past its upper end.
constexpr float SCROLL_TOP_EPSILON = 0.075f;
constexpr float REFRESH_INTERVAL = 30;

}  // namespace

// With the device's keyboard, "done" sends as well.
void ChatInput::OnFrame() {
  const auto entry = GetWorld().Get<Engine::Device>().Keyboard.Entry();
  const bool isDone = IsFocused() && entry && entry->Status == Engine::KeyboardStatus::Done;
  InputField::OnFrame();
  if (isDone) Submitted.Raise();
}

// --- Opening

bool PopupGuildChat::IsThere() {
  return GuildProvider::Instance().HasGuild() && ChatController::IsValid() &&
         !ChatController::Instance().IsDisabled();
}

void PopupGuildChat::Open() {
  if (!IsThere()) return ToasterNotificationCenter::Instance().Post("IDS_ERROR_CHAT_DISABLED_TOAST");
  const auto open = [] { PopupManager::Instance().Show(POPUP_ID); };
  if (!ChatController::MustAsk()) return open();
  const auto question = New<Parameters>();
  question->addParam(PopupPermissions::TitleId, Localize("IDS_CHAT"));
  question->addParam(PopupPermissions::BodyId, Localize("IDS_CHAT_BODY"));
  question->addParam(PopupPermissions::OkId, Localize("IDS_CHAT_ALLOW"));
  question->addParam(PopupPermissions::CancelId, Localize("IDS_CHAT_REFUSE"));
  PopupManager::Instance().Show(PopupPermissions::POPUP_ID, question, [open](Engine::SceneObject& popup) {
    popup.Get<PopupPermissions>()->OnAnswerEvent.Add([open](bool isYes) {
      LegislationUtil::AgeGate::SetTeenChatState(isYes ? 1 : -1);
      if (isYes) open();
    });
  });
}

void PopupGuildChat::Describe(Fields& fields) {
  fields("_background", _background);
  fields("_title", _title);
  fields("_connectivityText", _connectivityText);
  fields("_scrollRect", _scrollRect);
  fields("_scrollBottom", _scrollBottom);
  fields("_messageInput", _messageInput);
  fields("_rules", _rules);
  fields("_guideline", _guideline);
  fields("_acceptButton", _acceptButton);
  fields("_sendButton", _sendButton);
  fields("_giftButton", _giftButton);
  fields("_giftBadge", _giftBadge);
  fields("_closeButton", _closeButton);
}

void PopupGuildChat::ArrangeTemplate() {
  PlaceHead(*_title, *_closeButton, GIFT_WIDTH);
  PlaceFromTop(*_giftButton, MARGIN, HEAD_TOP, {GIFT_WIDTH, HEAD_BUTTON});
  _giftBadge->PutOn(*_giftButton, {CallToActionId::ClaimableGuildDonation, CallToActionId::GuildDonation,
                                   CallToActionId::WeeklyDnaRequest});
  PlaceFromTop(*_connectivityText, MARGIN, HEAD_BOTTOM, {WIDTH, 50});
  StyleLabel(*_connectivityText, 30, Engine::TextAlignment::Centre);
  Engine::RectTransform& list = Engine::RectOf(*_scrollRect);
  list.Stretch();
  list.SetOffsetMin({MARGIN, LIST});
  list.SetOffsetMax({-MARGIN, -HEAD_BOTTOM - 50 - GAP});
  _scrollRect->ScrollsHorizontally = false;
  Engine::SceneObject& overList = Owner().AddChild("OverList");
  Engine::RectOf(overList).Stretch();
  _scrollBottom->Owner().SetParent(&overList, Engine::KeepPlace::Local);
  PlacePart(*_scrollBottom, {540 - 200, LIST + GAP, 400, 72});
  PlacePart(*_messageInput, {MARGIN, FOOT, WIDTH - SEND_WIDTH - GAP, INPUT_HEIGHT});
  PlacePart(*_sendButton, {MARGIN + WIDTH - SEND_WIDTH, FOOT, SEND_WIDTH, INPUT_HEIGHT});
  PlacePart(*_rules, {MARGIN, LIST, WIDTH, RULES_HEIGHT});
  MakeSurface(*_rules, Engine::Hex(0x3F76B5));
  for (Engine::SceneObject* const part : {&_guideline->Owner(), &_acceptButton->Owner()})
    part->SetParent(&_rules->Owner(), Engine::KeepPlace::Local);
  PlacePart(*_guideline, {30, 0, WIDTH - SEND_WIDTH - 60, RULES_HEIGHT});
  PlacePart(*_acceptButton, {WIDTH - SEND_WIDTH, 28, SEND_WIDTH - 30, INPUT_HEIGHT});
  StyleLabel(*_guideline, 34, Engine::TextAlignment::Left);
  _guideline->Wraps = true;
  _messageInput->CharacterLimit = ChatController::MAXIMUM_MESSAGE_SIZE;
}

void PopupGuildChat::OnCreated() { _container = BeginAtTop(*_scrollRect); }

void PopupGuildChat::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_CHAT"));
  _hasNew = false;
  _messageInput->Placeholder->Owner().Get<Text>()->SetText(Localize("IDS_CHAT_WRITE_HINT"));
  CloseOnClick(_closeButton);
  SetLabel(*_giftButton, Localize("IDS_GIFT_BUTTON"));
  _listeners.Add(_giftButton->Clicked, &PopupGuildGifts::Open);
  _listeners.Add(_acceptButton->Clicked, this, &PopupGuildChat::AcceptGuideline);
  _listeners.Add(_sendButton->Clicked, [this] { Start(Send()); });
  _listeners.Add(_messageInput->Submitted, [this] { Start(Send()); });
  _listeners.Add(_scrollBottom->Clicked, this, &PopupGuildChat::ScrollToNewest);
  const auto refresh = [this](const auto&...) { _untilRefresh = 0; };
  _listeners.Add(EventDelegate::ReadChatMessage, [this](const auto&) {
    _untilRefresh = 0;
    _hasNew = true;
  });
  _listeners.Add(EventDelegate::ChatPageLoaded, refresh);
  _listeners.Add(EventDelegate::ChatPageLoaded, this, &PopupGuildChat::ForgetUnsent);
  _listeners.Add(EventDelegate::ChatMissingInfoFetched, refresh);
  _listeners.Add(EventDelegate::ConnectedToChatServer, refresh);
  _listeners.Add(EventDelegate::DisconnectedFromChatServer, refresh);
  _listeners.Add(EventDelegate::MutePlayer, refresh);
  _listeners.Add(EventDelegate::UnMutePlayer, refresh);
  _listeners.Add(EventDelegate::PresenceStatusChanged, refresh);
  _isAtEnd = true;
  _untilRefresh = 0;
  ShowRules();
  if (ChatController::Instance().IsGuidelineAccepted()) Start(BeginToWrite());
  EventDelegate::FireOpenGuildChatEvent();
}

// The popup takes input only once it is open.
Engine::Routine PopupGuildChat::BeginToWrite() {
  const auto isOpen = [this] { return _messageInput->IsInteractable(); };
  co_await Engine::NextFrame();
  co_await Engine::Until(isOpen);
  _messageInput->Focus();
}

void PopupGuildChat::OnDisabled() {
  if (ChatController::IsValid()) ChatController::Instance().MarkSeen();
  EventDelegate::OnStartCollectExp({});  // what gifts have brought meanwhile
}

// --- What is said

void PopupGuildChat::OnFrame() {
  // A short list can't be pulled.
  const bool isShort = _scrollRect->Content->Height() <= _scrollRect->Viewport().Height();
  _isAtEnd = isShort || _scrollRect->VerticalPosition() < 0.01f;
  if ((isShort && _rows.Count() > 0) || _scrollRect->VerticalPosition() > 1 + SCROLL_TOP_EPSILON) LoadOlder();
  _hasNew &= !_isAtEnd;
  _scrollBottom->Owner().SetActive(!_isAtEnd);
  if (!_isAtEnd) SetLabel(*_scrollBottom, Localize(_hasNew ? "IDS_NEW" : "IDS_CHAT_TO_END"));
  _untilRefresh -= GetWorld().Clock.UnscaledDelta();
  if (_untilRefresh > 0) return;
  _untilRefresh = REFRESH_INTERVAL;
  ShowMessages();
}

// What the player reads stays where it is, whatever comes above or below it.
void PopupGuildChat::ShowMessages() {
  // He was removed from the alliance, or it has ended.
  if (!IsThere()) return ClosePopup();
  ChatController& chat = ChatController::Instance();
  Engine::RectTransform& content = *_scrollRect->Content;
  const float scrolled = content.AnchoredPosition().Y;
  Orvex::Guid read;
  float readAt = 0, top = 0, movement = 0;
  for (size_t i = 0; i < _rows.Count() && read.IsEmpty(); i++) {
    const float place = -Engine::RectOf(_rows[i]).AnchoredPosition().Y;
    if (_rows[i].Message() && place >= scrolled) {
      read = _rows[i].Message()->Id;
      readAt = place;
    }
  }
  _rows.Show(chat.Messages(), [&](ChatMessageRow& row, const Ptr<OrvexNet::ChatMessage>& message) {
    const float height = row.Show(message);
    PlaceFromTop(row, 0, top, {ChatMessageRow::WIDTH, height});
    row.Owner().SetActive(height > 0);
    if (height > 0 && chat.IsUnseen(*message)) row.Arrive();
    if (message->Id == read) movement = top - readAt;
    if (height > 0) top += height + GAP;
    row.Tapped = [](const Ptr<OrvexNet::ChatMessage>& tapped) { PopupChatMember::Open(*tapped); };
  });
  content.SetSizeDelta({0, top});
  if (_isAtEnd) {
    _scrollRect->SetVerticalPosition(0);
  } else {
    content.SetAnchoredY(scrolled + movement);
  }
  chat.MarkSeen();
  const bool isThere = chat.IsConnectedToChannel();
  _connectivityText->SetText(isThere ? "" : Localize("IDS_CONNECTING_TO_CHAT_SERVER"));
  ShowRules();
}

void PopupGuildChat::ScrollToNewest() {
  _scrollRect->StopMovement();
  _scrollRect->SetVerticalPosition(0);
}

void PopupGuildChat::LoadOlder() {
  ChatController& chat = ChatController::Instance();
  if (!chat.HasNextPageToLoad()) return;
  _connectivityText->SetText(Localize("IDS_CHAT_LOADING_OLDER"));
  chat.LoadNextPage();
}

// --- What the player says

void PopupGuildChat::ShowRules() {
  const bool isAccepted = ChatController::Instance().IsGuidelineAccepted();
  _messageInput->SetInteractable(isAccepted);
  _sendButton->SetInteractable(isAccepted);
  _rules->Owner().SetActive(!isAccepted);
  Engine::RectOf(*_scrollRect).SetOffsetMin({MARGIN, isAccepted ? LIST : LIST + RULES_HEIGHT + GAP});
  _guideline->SetText(Localize("IDS_CHAT_GUIDELINE"));
  SetLabel(*_acceptButton, Localize("IDS_CHAT_ACCEPT_GUIDELINE"));
  SetLabel(*_sendButton, Localize("IDS_LOBBY_CHAT_SEND"));
}

void PopupGuildChat::AcceptGuideline() {
  EventDelegate::OnAcceptChatGuideline();
  ShowRules();
  _messageInput->Focus();
}

namespace {

// By the player himself, as far as the chat is known here.
int64_t TimesSaid(const std::string& text) {
  const int64_t own = RunningGame::Current().AccountId();
  return std::ranges::count_if(ChatController::Instance().Messages(), [&](const auto& message) {
    return message->Account == own && message->Text == text;
  });
}

}  // namespace

// The message may have arrived, although its answer was lost with the line.
void PopupGuildChat::ForgetUnsent() {
  if (_unsent.empty() || TimesSaid(_unsent) <= _timesSaid) return;
  if (_messageInput->GetText() == _unsent) _messageInput->SetText("");
  _unsent.clear();
}

Engine::Routine PopupGuildChat::Send() {
  const std::string text = _messageInput->GetText();
  const int64_t timesSaid = TimesSaid(text);
  _messageInput->SetTextSilently("");
  ScrollToNewest();
  _isAtEnd = true;
  const bool isSaid = co_await ChatController::Instance().Say(text);
  if (isSaid) AnalyticsUtilities::AddUserProperty(&TrackingConfiguration::NbMessageSent, 1);
  // He has it back to try again.
  if (isSaid || !_messageInput->GetText().empty()) co_return;
  _messageInput->SetText(text);
  _unsent = text;
  _timesSaid = timesSaid;
  ForgetUnsent();
}

}  // namespace Zal
