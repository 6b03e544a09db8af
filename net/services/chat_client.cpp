#include "net/services/chat_client.h"

#include <algorithm>
#include <map>

#include "base/values/units_of_time.h"
#include "engine/core/log.h"
#include "net/runtime/language_information.h"

namespace OrvexNet {

using Engine::New;
using Engine::Ptr;
using Engine::Task;
using Orvex::TimeSpan;

namespace {

// A key is renewed this long before it ends, but never at once again.
const auto KEY_MARGIN = TimeSpan::FromMilliseconds(5 * Orvex::MS_PER_MINUTE),
           SHORTEST_PAUSE = TimeSpan::FromMilliseconds(Orvex::MS_PER_MINUTE),
           PAUSE_WITHOUT_ANSWER = TimeSpan::FromMilliseconds(5'000);
const auto PAGE_PATIENCE = TimeSpan::FromMilliseconds(15'000);

ChatMessage::Kind KindOf(const std::string& type) {
  using Kind = ChatMessage::Kind;
  static const std::map<std::string_view, Kind> KINDS = {{ChatNotice::BLOCKED, Kind::Blocked},
                                                         {ChatNotice::JOINED, Kind::Joined},
                                                         {ChatNotice::LEFT, Kind::Left},
                                                         {ChatNotice::REMOVED, Kind::Removed},
                                                         {ChatNotice::NEW_LEADER, Kind::NewLeader},
                                                         {ChatNotice::PROMOTED, Kind::Promoted},
                                                         {ChatNotice::DEMOTED, Kind::Demoted}};
  const auto known = std::ranges::find_if(
      KINDS, [&type](const auto& kind) { return Orvex::EqualsIgnoringCase(kind.first, type); });
  return known == KINDS.end() ? Kind::Unknown : known->second;
}

}  // namespace

// --- Messages

Ptr<ChatMessage> ChatMessage::Of(const ChatText& text) {
  const auto message = New<ChatMessage>();
  message->Id = text.Id;
  message->Posted = text.Posted;
  message->Account = text.Sender;
  message->Text = text.Text;
  return message;
}

Ptr<ChatMessage> ChatMessage::Of(const ChatNotice& notice) {
  const auto message = New<ChatMessage>();
  message->Id = notice.Id;
  message->Posted = notice.Posted;
  message->Type = KindOf(notice.Type);
  try {
    if (!notice.About) return message;
    notice.About->Read("sa", message->Account);
    notice.About->Read("sia", message->DoneBy);
    notice.About->Read("rid", message->Role);
    const auto blocked = Orvex::Guid::Parse(notice.About->Get<std::string>("i"));
    message->Blocked = blocked.value_or(Orvex::Guid());
  } catch (const Engine::Error&) {
    message->Type = Kind::Unknown;
  }
  return message;
}

// --- Coming and going

ChatClient::ChatClient(Ptr<SideClientServices> services, Ptr<LanguageInformation> language, KeySource getKey)
    : SideClient(std::move(services), {"CHAT", &NetworkInformation::Chat, ConnectivityTags::Chat}),
      _language(std::move(language)),
      _getKey(getKey) {
  ServerEvents& pushed = Protocol().Pushed();
  _listeners.Add(pushed.Of<UserMessageEvent>(), [this](const Ptr<UserMessageEvent>& event) {
    TakeMessage(event->Message.Room, ChatMessage::Of(event->Message));
  });
  _listeners.Add(pushed.Of<SystemMessageEvent>(), [this](const Ptr<SystemMessageEvent>& event) {
    TakeMessage(event->Notice.Room, ChatMessage::Of(event->Notice));
  });
  _listeners.Add(pushed.Of<MessageHistoryEvent>(),
                 [this](const Ptr<MessageHistoryEvent>& page) { TakePage(*page); });
}

void ChatClient::Enter() {
  if (std::exchange(_isMember, true)) return;
  _untilKey = {};
  Connect();
}

void ChatClient::Leave() {
  _isMember = false;
  _visit++;
  if (_room.Key.empty()) return;
  _room = {};
  TellRoom();
  EndWaitForPage(nullptr);
  Left.Raise();
}

void ChatClient::OnLost() {
  EndWaitForPage(nullptr);
  if (std::exchange(_room, {}).Key.empty()) return;
  Left.Raise();
}

void ChatClient::Tick(TimeSpan elapsed) {
  SideClient::Tick(elapsed);
  if (_awaited) {
    _patience = _patience - elapsed;
    if (_patience <= TimeSpan()) EndWaitForPage(nullptr);
  }
  if (!_isMember || !IsConnected() || _isFetching) return;
  _untilKey = _untilKey - elapsed;
  if (_untilKey > TimeSpan()) return;
  _isFetching = true;
  FetchKey(std::static_pointer_cast<ChatClient>(shared_from_this())).Forget();
}

Task<> ChatClient::FetchKey(std::shared_ptr<ChatClient> self) {
  const int32_t visit = self->_visit;
  const Ptr<GetGuildChatChannelResponse> answer = co_await self->_getKey();
  self->_isFetching = false;
  // He may have left meanwhile, also to come into another one, or have lost the connection.
  if (visit != self->_visit || !self->IsConnected()) co_return;
  self->_untilKey = answer ? SHORTEST_PAUSE : PAUSE_WITHOUT_ANSWER;
  if (answer && answer->Info) co_return self->TakeKey(*answer->Info);
  // Who is in no alliance needn't ask again.
  if (answer && answer->Failure) self->Leave();
  if (!self->IsThere()) self->Entered.Raise(false);
}

void ChatClient::TakeKey(const ChatRoomInfo& room) {
  const bool wasThere = IsThere();
  const Orvex::DateTime now =
      Services().Endpoint->Time->GetNetworkTime(Backend::Sorvel1).GetCurrentOrDefault();
  const TimeSpan left = TimeSpan::FromMilliseconds(room.Expiry - now.ToUnixMilliseconds());
  _untilKey = std::max(left - KEY_MARGIN, SHORTEST_PAUSE);
  _room = room;
  TellRoom();
  if (!wasThere) Entered.Raise(true);
}

void ChatClient::TellRoom() {
  const auto request = New<SubscribeToChannelRequest>();
  if (!_room.Key.empty()) request->Keys = {_room.Key};
  Send(request);
}

// --- What is said

void ChatClient::TakeMessage(const std::string& room, const Ptr<ChatMessage>& message) {
  if (Orvex::EqualsIgnoringCase(room, _room.Room)) Received.Raise(message);
}

Task<Ptr<ChatMessage>> ChatClient::Say(const std::string& text) {
  const auto request = New<PostMessageRequest>();
  request->Key = _room.Key;
  request->Text = text;
  request->Language = _language->GetISO639_1();
  const Engine::TaskSource<Ptr<ChatMessage>> said;
  Send(request, [request, said, weak = weak_from_this(), services = Services().Endpoint] {
    if (!request->Continue()) {
      // The key may have ended while the computer slept: when he tries again, there is a new one.
      if (const auto self = std::static_pointer_cast<ChatClient>(weak.lock())) self->_untilKey = {};
      return void(said.SetResult(nullptr));
    }
    const auto message = New<ChatMessage>();
    message->Id = request->Response->Id;
    message->Posted = services->Time->GetNetworkTime(Backend::Sorvel1).GetCurrentOrDefault();
    message->Account = services->Account->AccountId();
    message->Text = request->Text;
    said.SetResult(message);
  });
  return said.GetTask();
}

Task<bool> ChatClient::Report(Orvex::Guid message, const std::string& category, const std::string& text) {
  if (!_room.CanWrite) return Task<bool>::Done(false);
  const auto request = New<ReportMessageRequest>();
  request->MessageId = message;
  request->Key = _room.Key;
  request->Category = category;
  request->AdditionalInfo = text;
  const Engine::TaskSource<bool> reported;
  Send(request, [request, reported, weak = weak_from_this()] {
    const auto self = std::static_pointer_cast<ChatClient>(weak.lock());
    if (self && !request->Continue()) self->_untilKey = {};  // as in Say
    reported.SetResult(request->Continue());
  });
  return reported.GetTask();
}

// --- What was said before. The page that comes names no request, so that only one may be awaited.

Task<Ptr<ChatPage>> ChatClient::GetPage(const std::string& name) {
  if (!IsThere() || _awaited) return Task<Ptr<ChatPage>>::Done(nullptr);
  const Task<Ptr<ChatPage>> answer = _awaited.emplace().GetTask();
  _patience = PAGE_PATIENCE;
  const auto request = New<GetMessageHistoryRequest>();
  request->Key = _room.Key;
  request->Page = name;
  Send(request, [request, weak = weak_from_this()] {
    const auto self = std::static_pointer_cast<ChatClient>(weak.lock());
    if (!self || request->Continue()) return;
    self->_untilKey = {};  // as in Say
    self->EndWaitForPage(nullptr);
  });
  return answer;
}

void ChatClient::TakePage(const MessageHistoryEvent& told) {
  const auto page = New<ChatPage>();
  for (const ChatText& text : told.Messages) page->Messages.push_back(ChatMessage::Of(text));
  for (const ChatNotice& notice : told.Notices) page->Messages.push_back(ChatMessage::Of(notice));
  std::ranges::stable_sort(page->Messages, {},
                           [](const Ptr<ChatMessage>& message) { return message->Posted; });
  if (!page->Messages.empty()) page->Next = told.NextPage;
  EndWaitForPage(page);
}

void ChatClient::EndWaitForPage(const Ptr<ChatPage>& page) {
  if (const auto awaited = std::exchange(_awaited, std::nullopt)) awaited->SetResult(page);
}

}  // namespace OrvexNet
