#include "social/chat/chat_controller.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "events/alliance_events.h"
#include "events/chat_events.h"
#include "events/settings_events.h"
#include "platform/consent/legislation_util.h"
#include "session/framework/orvex_net_wrapper.h"
#include "social/alliance/guild_provider.h"
#include "social/alliance/guild_tracking.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::Ptr;
using Engine::Routine;
using Engine::Task;
using AgeGate = LegislationUtil::AgeGate;

namespace {

constexpr const char *GUIDELINE_ACCEPTED = "IsChatGuidelineAccepted", *MUTED_PLAYERS = "MutedChatUsersList",
                     *LAST_SEEN = "LastSeenMessageDate";
// Pages don't come faster than this, in seconds.
constexpr double PAGE_LOADING_DELAY = 10;

// Two may have been posted at the same moment.
bool IsBefore(const Ptr<ChatController::Message>& one, const Ptr<ChatController::Message>& other) {
  return std::tie(one->Posted, one->Id) < std::tie(other->Posted, other->Id);
}

std::string InOneLine(const std::string& text) {
  std::string line;
  for (const char letter : text) {
    const bool breaks = letter == '\n' || letter == '\r';
    if (!breaks || (!line.empty() && line.back() != ' ')) line += breaks ? ' ' : letter;
  }
  return std::string(Orvex::Trim(line));
}

}  // namespace

// --- Beginning

void ChatController::OnEnabled() {
  _listeners.Add(EventDelegate::GuildInformationChanged, this, &ChatController::FollowGuild);
  _listeners.Add(EventDelegate::TeenChatStateUpdated, this, &ChatController::Enter);
  _listeners.Add(EventDelegate::AcceptChatGuideline, [this] {
    SavePreferences(GUIDELINE_ACCEPTED, true);
    TrackGuildAction("accept_chat_guidelines", {.GuildId = _guildId});
  });
  _listeners.Add(EventDelegate::MutePlayer, [this](int64_t account) { SetMuted(account, true); });
  _listeners.Add(EventDelegate::UnMutePlayer, [this](int64_t account) { SetMuted(account, false); });
}

void ChatController::OnDisabled() { _clientListeners.Clear(); }

void ChatController::Begin() {
  _clientListeners.Clear();
  _client = OrvexNetWrapper::GetService<OrvexNet::ChatClient>();
  _clientListeners.Add(_client->Received, this, &ChatController::Receive);
  _clientListeners.Add(_client->Entered, [this](bool isThere) {
    _isEntering = false;
    if (isThere) LoadNewest();
    if (!std::exchange(_isMissed, !isThere) && !isThere)
      ToasterNotificationCenter::Instance().Post("IDS_ERROR_CANNOT_CONNECT_TO_CHAT_SERVER");
    EventDelegate::FireConnectedToChatServer(isThere);
  });
  _clientListeners.Add(_client->Left, &EventDelegate::FireDisconnectedFromChatServer);
  OpenCache();
  FollowGuild();
  Enter();  // since the last start, the chat may have been switched on or off
}

// --- What this device remembers for the account

void ChatController::OpenCache() {
  _cache.emplace(OrvexNetWrapper::GetService<OrvexNet::DirectoryManager>(),
                 "ChatCache." + std::to_string(RunningGame::Current().AccountId()) + ".json", nullptr);
  _cache->LoadFromDisk();
  const auto muted = _cache->TryGet<std::vector<int64_t>>(MUTED_PLAYERS).value_or(std::vector<int64_t>());
  _mutedPlayers = {muted.begin(), muted.end()};
  _lastSeen = _cache->TryGet<int64_t>(LAST_SEEN).value_or(0);
}

template <class T>
void ChatController::SavePreferences(const char* key, const T& value) {
  if (!_cache) return;
  _cache->SetStructure(key, value);
  _cache->SaveToDisk();
  if (_cache->LastSaveError())
    LogWrapper::LogError("The chat's cache can't be saved: " + Engine::Describe(_cache->LastSaveError()));
}

void ChatController::SetMuted(int64_t account, bool isMuted) {
  const bool hasChanged = isMuted ? _mutedPlayers.insert(account).second : _mutedPlayers.erase(account) > 0;
  if (!hasChanged) return;
  SavePreferences(MUTED_PLAYERS, std::vector(_mutedPlayers.begin(), _mutedPlayers.end()));
  TrackGuildAction(isMuted ? "mute_guild_member" : "unmute_guild_member", {.Account = account});
}

void ChatController::ToggleMute(int64_t account) const {
  if (IsPlayerMuted(account)) {
    EventDelegate::OnUnMutePlayer(account);
  } else {
    EventDelegate::OnMutePlayer(account);
  }
}

bool ChatController::IsGuidelineAccepted() const {
  return _cache && _cache->TryGet<bool>(GUIDELINE_ACCEPTED).value_or(false);
}

// --- Coming and going

bool ChatController::IsDisabled() const {
  return !_client || _client->IsDisabled() ||
         AgeGate::CanUserSee(PermissionName::Chat) == PermissionValue::Restricted;
}

bool ChatController::MustAsk() {
  return AgeGate::CanUserSee(PermissionName::Chat) == PermissionValue::Conditional &&
         AgeGate::TeenChatState() < 1;
}

void ChatController::Enter() {
  if (!_client || _guildId == 0) return;
  if (IsDisabled() || MustAsk()) {
    _isEntering = false;
    return _client->Leave();
  }
  if (!IsConnectedToChannel() && !std::exchange(_isEntering, true))
    EventDelegate::FireConnectingToChatServer();
  _client->Enter();
}

void ChatController::FollowGuild() {
  const int64_t guildId = GuildProvider::Instance().GuildId();
  if (!_client || std::exchange(_guildId, guildId) == guildId) return;
  _client->Leave();
  _isEntering = false;
  FlushMessages();
  Enter();
}

// What is still on its way was said in the former alliance.
void ChatController::FlushMessages() {
  _loadingNewest.Stop();
  _loadingNext.Stop();
  _isLoadingPage = false;
  _messages.clear();
  _blocked.clear();
  _nextPage.clear();
  CallToActionHelper::ClearCategory(CallToActionId::Chat);
}

// --- What was said

void ChatController::LoadNewest() {
  _loadingNewest.Stop();
  _loadingNewest = Start(FetchNewest());
}

// What came before the connection was lost stands until now. There may be a gap after it.
Routine ChatController::FetchNewest() {
  const auto before = _messages;
  Ptr<OrvexNet::ChatPage> page;
  while (!page) {
    page = co_await _client->GetPage();
    if (page) break;
    if (!IsConnectedToChannel()) co_return;  // it begins anew with the next connection
    co_await Engine::UnscaledSeconds(PAGE_LOADING_DELAY);
  }
  const auto known = std::exchange(_messages, {});
  _nextPage = page->Next;
  for (const Ptr<Message>& message : page->Messages) Receive(message);
  // What was said while the page was on its way isn't in it.
  for (const Ptr<Message>& message : known)
    if (IsBlocked(*message) || !Engine::Contains(before, message)) TryRegister(message);
  EventDelegate::OnChatPageLoaded();
}

void ChatController::LoadNextPage() {
  if (!HasNextPageToLoad() || std::exchange(_isLoadingPage, true)) return;
  _loadingNext = Start(FetchNextPage());
}

Routine ChatController::FetchNextPage() {
  const double begun = GetWorld().Clock.UnscaledTime();
  const Ptr<OrvexNet::ChatPage> page = co_await _client->GetPage(_nextPage);
  co_await Engine::UnscaledSeconds(begun + PAGE_LOADING_DELAY - GetWorld().Clock.UnscaledTime());
  if (page) {
    _nextPage = page->Next;
    // The newest first, since there may be no room for all.
    for (auto message = page->Messages.rbegin(); message != page->Messages.rend(); ++message) {
      TryRegister(*message);
      EventDelegate::OnReadHistoryChatMessage(*message);
    }
    // There is no room for more.
    if (_messages.size() >= MAXIMUM_HISTORY) _nextPage.clear();
  }
  _isLoadingPage = false;
  EventDelegate::OnChatPageLoaded();
}

void ChatController::Receive(const Ptr<Message>& message) {
  if (message->Type == Message::Kind::Blocked) {
    _blocked.insert(message->Blocked);
  } else if (!TryRegister(message)) {
    return;
  }
  const bool isOthers = message->Type == Message::Kind::Text &&
                        message->Account != RunningGame::Current().AccountId() &&
                        !IsPlayerMuted(message->Account);
  if (isOthers && message->Posted.ToUnixMilliseconds() > _lastSeen)
    CallToActionHelper::DispatchSocialMessage(message->Id.ToText(), CallToActionId::Chat,
                                              CallToAction::LevelType::Info);
  EventDelegate::OnReadChatMessage(message);
}

bool ChatController::TryRegister(const Ptr<Message>& message) {
  if (std::ranges::any_of(_messages, [&](const auto& known) { return known->Id == message->Id; }))
    return false;
  _messages.insert(std::ranges::upper_bound(_messages, message, &IsBefore), message);
  if (_messages.size() <= MAXIMUM_HISTORY) return true;
  const Ptr<Message> oldest = _messages.front();
  _messages.erase(_messages.begin());
  EventDelegate::OnDeleteMessage(oldest);
  return oldest != message;
}

Ptr<ChatController::Message> ChatController::MostRecentUserMessage() const {
  const auto newest = std::ranges::find_if(_messages.rbegin(), _messages.rend(), [this](const auto& message) {
    return message->Type == Message::Kind::Text && !IsPlayerMuted(message->Account) && !IsBlocked(*message);
  });
  return newest == _messages.rend() ? nullptr : *newest;
}

void ChatController::MarkSeen() {
  CallToActionHelper::ClearCategory(CallToActionId::Chat);
  const int64_t newest = _messages.empty() ? 0 : _messages.back()->Posted.ToUnixMilliseconds();
  if (newest <= _lastSeen) return;
  _lastSeen = newest;
  SavePreferences(LAST_SEEN, _lastSeen);
}

// --- What he says

Task<bool> ChatController::Say(std::string text) {
  const std::string line = InOneLine(text);
  const auto refuse = [](const char* why) { ToasterNotificationCenter::Instance().Post(why); };
  if (line.empty()) co_return false;
  if (Orvex::Utf16Length(line) > MAXIMUM_MESSAGE_SIZE) co_return refuse("IDS_CHAT_MESSAGE_TOO_LONG"), false;
  if (!IsConnectedToChannel()) co_return refuse("IDS_ERROR_NOT_CONNECTED_TO_CHAT_SERVER"), false;
  const Ptr<Message> message = co_await _client->Say(line);
  EventDelegate::OnMessageSent();
  if (!IsValid()) co_return false;
  if (!message) co_return refuse("IDS_ERROR_MESSAGE_NOT_SENT"), false;
  // It is the latest, whatever this device's idea of the server's time.
  const auto& earlier = Instance().Messages();
  if (!earlier.empty())
    message->Posted =
        std::max(message->Posted, earlier.back()->Posted + Orvex::TimeSpan::FromMilliseconds(1));
  Instance().Receive(message);
  co_return true;
}

Task<bool> ChatController::Report(const Message& message, const std::string& category,
                                  const std::string& text) {
  return IsConnectedToChannel() ? _client->Report(message.Id, category, text) : Task<bool>::Done(false);
}

}  // namespace Zal
