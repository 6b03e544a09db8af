// The player's place in the chat of his alliance. Once he has entered, he is there whenever the game's session is, and
// comes back by himself after each loss; his key is renewed in time. Main thread.
//
//   chat->Enter();
//   _listeners.Add(chat->Received, this, &MyList::Add);
#pragma once
#include "net/services/alliance_chat.h"
#include "net/services/chat_messages.h"
#include "net/services/side_client.h"

namespace OrvexNet {

// What is said, and what happens in the room.
class ChatMessage : public Engine::Object {
 public:
  enum class Kind { Text, Blocked, Joined, Left, Removed, NewLeader, Promoted, Demoted, Unknown };

  static Engine::Ptr<ChatMessage> Of(const ChatText& text);
  // What can't be read, or isn't known, is Unknown.
  static Engine::Ptr<ChatMessage> Of(const ChatNotice& notice);

  Orvex::Guid Id;
  Orvex::DateTime Posted;
  Kind Type = Kind::Text;
  int64_t Account = 0;  // who says it, or whom it is about
  int64_t DoneBy = 0;   // 0 when it was his own doing
  int64_t Role = 0;     // the new one of who was promoted or demoted
  std::string Text;
  Orvex::Guid Blocked;  // the player's message that nobody else gets to see
};

struct ChatPage : Engine::Object {
  std::vector<Engine::Ptr<ChatMessage>> Messages;  // the oldest first
  std::string Next;                                // names the page of earlier ones; empty when there is none
};

class ChatClient : public SideClient {
 public:
  // Gets the player's key; none when nobody answers.
  using KeySource = Engine::Task<Engine::Ptr<GetGuildChatChannelResponse>> (*)();
  ChatClient(Engine::Ptr<SideClientServices> services, Engine::Ptr<LanguageInformation> language,
             KeySource getKey = &GetGuildChatChannel);

  void Enter();
  void Leave();
  bool IsThere() const { return IsConnected() && !_room.Key.empty(); }
  // He has entered, after a loss as well, or can't for now; and he isn't there any more.
  Engine::Event<bool> Entered;
  Engine::Event<> Left;

  Engine::Event<const Engine::Ptr<ChatMessage>&> Received;
  // As others will see it, unless it is blocked; none when it wasn't sent.
  Engine::Task<Engine::Ptr<ChatMessage>> Say(const std::string& text);
  // The newest page without a name. None when it doesn't come, or an earlier one is still awaited.
  Engine::Task<Engine::Ptr<ChatPage>> GetPage(const std::string& name = "");
  // Answers whether the server took it. It does so only from who may write there.
  Engine::Task<bool> Report(Orvex::Guid message, const std::string& category, const std::string& text);

  void Tick(Orvex::TimeSpan elapsed) override;

 private:
  void OnConnected() override { _untilKey = {}; }
  void OnLost() override;
  void OnUnreachable() override { Entered.Raise(false); }
  void OnAccountChanged() override { Leave(); }
  static Engine::Task<> FetchKey(std::shared_ptr<ChatClient> self);
  void TakeKey(const ChatRoomInfo& room);
  void TellRoom();
  void TakeMessage(const std::string& room, const Engine::Ptr<ChatMessage>& message);
  void TakePage(const MessageHistoryEvent& page);
  void EndWaitForPage(const Engine::Ptr<ChatPage>& page);

  const Engine::Ptr<LanguageInformation> _language;
  const KeySource _getKey;
  bool _isMember = false, _isFetching = false;
  int32_t _visit = 0;
  ChatRoomInfo _room;
  Orvex::TimeSpan _untilKey;  // the next one
  std::optional<Engine::TaskSource<Engine::Ptr<ChatPage>>> _awaited;
  Orvex::TimeSpan _patience;  // with the awaited page
};

}  // namespace OrvexNet
