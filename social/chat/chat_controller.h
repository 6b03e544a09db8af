// The chat of the player's alliance, as he has it on this device: what was said lately, what of it he hasn't seen, whom he
// doesn't want to hear. He is in it whenever he is in an alliance and may chat.
//
// Whoever shows the chat hears of what is said by the events of events/chat_events.h, and asks here. Main thread only.
#pragma once
#include <set>

#include "core/singleton/component_singleton.h"
#include "engine/scene/routine.h"
#include "net/runtime/preferences.h"
#include "net/services/chat_client.h"

namespace Zal {

class ChatController : public ComponentSingleton<ChatController> {
 public:
  using Message = OrvexNet::ChatMessage;
  static constexpr int32_t MAXIMUM_MESSAGE_SIZE = 140;  // in 16-bit units
  static constexpr size_t MAXIMUM_HISTORY = 100;

  // Once the player's saves are there.
  void Begin();

  // --- Whether he can chat
  // Switched off, or nothing for his age.
  bool IsDisabled() const;
  // A teen who hasn't agreed to chat, also when he has refused before.
  static bool MustAsk();
  bool IsConnectedToChannel() const { return _client && _client->IsThere(); }
  bool IsGuidelineAccepted() const;

  // --- What is said, the oldest first
  const std::vector<Engine::Ptr<Message>>& Messages() const { return _messages; }
  // The latest text that is neither muted nor blocked, if there is one.
  Engine::Ptr<Message> MostRecentUserMessage() const;
  // One of the player's own that nobody else gets to see.
  bool IsBlocked(const Message& message) const { return _blocked.contains(message.Id); }
  bool HasNextPageToLoad() const { return IsConnectedToChannel() && !_nextPage.empty(); }
  // Earlier messages. ChatPageLoaded says when that has ended, also when none came.
  void LoadNextPage();
  bool IsUnseen(const Message& message) const { return message.Posted.ToUnixMilliseconds() > _lastSeen; }
  // Everything up to now. Badges go.
  void MarkSeen();

  // --- What he does
  // Answers whether it was sent. When not, he has been told why, unless it was empty.
  Engine::Task<bool> Say(std::string text);
  Engine::Task<bool> Report(const Message& message, const std::string& category, const std::string& text);
  bool IsPlayerMuted(int64_t account) const { return _mutedPlayers.contains(account); }
  void ToggleMute(int64_t account) const;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OpenCache();
  template <class T>
  void SavePreferences(const char* key, const T& value);
  void SetMuted(int64_t account, bool isMuted);

  void FollowGuild();
  void Enter();
  void FlushMessages();
  Engine::Routine FetchNewest();
  void LoadNewest();
  Engine::Routine FetchNextPage();
  void Receive(const Engine::Ptr<Message>& message);
  // Answers false when it isn't new, or too old to be kept.
  bool TryRegister(const Engine::Ptr<Message>& message);

  Engine::Ptr<OrvexNet::ChatClient> _client;
  int64_t _guildId = 0;
  bool _isEntering = false;
  bool _isMissed = false;  // he has read that it can't be reached; once, until it is there again
  std::optional<OrvexNet::Preferences> _cache;
  std::set<int64_t> _mutedPlayers;
  int64_t _lastSeen = 0;  // when the newest message was posted that he has seen
  std::vector<Engine::Ptr<Message>> _messages;
  std::set<Orvex::Guid> _blocked;
  std::string _nextPage;
  bool _isLoadingPage = false;
  Engine::RoutineHandle _loadingNewest, _loadingNext;
  Engine::Listeners _clientListeners;
};

}  // namespace Zal
