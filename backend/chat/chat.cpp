#include "backend/chat/chat.h"

#include <algorithm>

#include "backend/alliances/alliance.h"
#include "backend/framework/area.h"
#include "backend/framework/failed_answer.h"
#include "backend/framework/login.h"
#include "backend/framework/service_table.h"
#include "backend/names/forbidden_words.h"
#include "base/values/text.h"
#include "base/values/units_of_time.h"
#include "engine/core/log.h"
#include "net/services/alliance_chat.h"
#include "net/services/chat_messages.h"

namespace Backend {

using Engine::Ptr;
using Orvex::DateTime;
using Orvex::Guid;
using Orvex::TimeSpan;
using namespace OrvexNet;

namespace {

constexpr size_t MOST_KEPT = 200, PAGE = 20, MOST_ROOMS = 10;
constexpr int32_t LONGEST_TEXT = 140;
constexpr int64_t KEY_LIFE = Orvex::MS_PER_HOUR;

bool IsIn(World& world, int64_t account, int64_t alliance) {
  const Alliance* const own = AllianceOf(world, account);
  return own && own->Id == alliance;
}
// Children don't chat.
bool MayWrite(const Account& player) {
  const Alliance* const own = AllianceOf(player);
  return own && !IsChild(player) && own->RoleOf(player.Id).Has(GuildPermission::ChatWithinGuild);
}

// --- What was said

struct Line {
  void Describe(Engine::Fields& fields) {
    fields("id", Id);
    fields("time", Time);
    fields("who", Who);
    fields("by", By);
    fields("text", Text);
    fields("notice", Notice);
    fields("role", Role, Engine::Optional{});
  }
  ChatText AsText(const std::string& room) const { return {Id, room, Time, Who, Text}; }
  ChatNotice AsNotice(const std::string& room) const {
    const auto about = Engine::New<GameServerMap>(GameServerMap{{"sa", Who}});
    if (By != 0) (*about)["sia"] = By;
    if (Role != 0) (*about)["rid"] = Role;
    return {Id, room, Time, Notice, about};
  }

  Guid Id;
  DateTime Time;
  int64_t Who = 0, By = 0;
  std::string Text;
  std::string Notice;  // its type; empty for what somebody says
  int64_t Role = 0;    // the new one
};

struct ChatHistory {
  static constexpr const char* KIND = "chat";
  void Describe(Engine::Fields& fields) { fields("lines", Lines); }

  const Line& Add(Line line) {
    if (Lines.size() >= MOST_KEPT) Lines.erase(Lines.begin());
    return Lines.emplace_back(std::move(line));
  }
  // The lines before one of them, or the newest ones.
  MessageHistoryEvent PageBefore(const std::string& room, const std::string& page) const {
    auto end = Lines.end();
    if (!page.empty())
      end = std::ranges::find_if(Lines, [&page](const Line& line) { return line.Id.ToText() == page; });
    // It has been forgotten meanwhile, and so were those before it.
    if (end == Lines.end() && !page.empty()) return {};
    const auto begin = end - std::min<std::ptrdiff_t>(end - Lines.begin(), PAGE);
    MessageHistoryEvent told;
    if (begin != Lines.begin()) told.NextPage = begin->Id.ToText();
    for (auto line = begin; line != end; ++line) {
      if (line->Notice.empty()) {
        told.Messages.push_back(line->AsText(room));
      } else {
        told.Notices.push_back(line->AsNotice(room));
      }
    }
    return told;
  }

  std::vector<Line> Lines;  // the oldest first
};

// --- Who hears it

class Chat : public SideServer {
 public:
  ChatRoomInfo MakeKey(const Account& player, int64_t alliance) {
    const int64_t now = player.World.Clock.Time();
    std::erase_if(_keys, [now](const auto& key) { return key.second.Expiry <= now; });
    const std::string key = Guid::NewGuid().ToText();
    _keys[key] = {player.Id, alliance, now + KEY_LIFE};
    return {std::to_string(alliance), key, MayWrite(player), now + KEY_LIFE};
  }

  // The alliance to which the key opens the chat; 0 when it doesn't.
  int64_t Open(const Session& session, const std::string& key, ChatResult& result) const {
    const auto known = _keys.find(key);
    if (known == _keys.end() || known->second.Account != session.Player->Id) {
      result = ChatResult::UnknownKey;
    } else if (known->second.Expiry <= session.World->Clock.Time()) {
      result = ChatResult::ExpiredKey;
    } else if (IsChild(*session.Player) ||
               !IsIn(*session.World, session.Player->Id, known->second.Alliance)) {
      result = ChatResult::MissingRights;
    } else {
      return known->second.Alliance;
    }
    return 0;
  }

  void Listen(const Session& session, const std::set<int64_t>& alliances) {
    _listeners[session.Player->Id] = alliances;
  }
  void Tell(World& world, int64_t alliance, const Line& line) const {
    const std::string room = std::to_string(alliance);
    for (const auto& [account, alliances] : _listeners) {
      const bool isAuthor = line.Notice.empty() && line.Who == account;
      if (isAuthor || !alliances.contains(alliance) || !IsIn(world, account, alliance)) continue;
      const Ptr<Session> session = Find(account);
      if (!session || IsChild(*session->Player)) continue;
      if (line.Notice.empty()) {
        UserMessageEvent event;
        event.Message = line.AsText(room);
        session->Push(event);
      } else {
        SystemMessageEvent event;
        event.Notice = line.AsNotice(room);
        session->Push(event);
      }
    }
  }
  // Only its writer learns that nobody else sees his message, once it is on his screen.
  void TellBlocked(const Session& writer, int64_t alliance, Guid message) {
    World& world = *writer.World;
    world.Clock.After(
        TimeSpan::FromMilliseconds(1000), [this, &world, account = writer.Player->Id, alliance, message] {
          const Ptr<Session> session = Find(account);
          if (!session) return;
          SystemMessageEvent event;
          event.Notice = {Guid::NewGuid(), std::to_string(alliance), world.Clock.Now(), ChatNotice::BLOCKED,
                          Engine::New<GameServerMap>(GameServerMap{{"i", message.ToText()}})};
          session->Push(event);
        });
  }
  void Forget(int64_t account) {
    _listeners.erase(account);
    std::erase_if(_keys, [account](const auto& key) { return key.second.Account == account; });
  }

 private:
  struct Key {
    int64_t Account = 0, Alliance = 0, Expiry = 0;
  };
  void OnLeft(int64_t account) override { _listeners.erase(account); }

  std::map<std::string, Key> _keys;
  std::map<int64_t, std::set<int64_t>> _listeners;
};

Guid Add(World& world, int64_t alliance, Line line) {
  ChatHistory& history = world.States.Get<ChatHistory>(std::to_string(alliance));
  line.Id = Guid::NewGuid();
  line.Time = DateTime::FromUnixMilliseconds(world.Clock.Time());
  // Clients order by time, so that no two have the same.
  if (!history.Lines.empty())
    line.Time = std::max(line.Time, history.Lines.back().Time + TimeSpan::FromMilliseconds(1));
  const Line& added = history.Add(std::move(line));
  world.Live<Chat>().Tell(world, alliance, added);
  return added.Id;
}

// --- What players ask

void Subscribe(Session& session, const SubscribeToChannelRequest& request,
               SubscribeToChannelResponse& answer) {
  if (request.Keys.size() > MOST_ROOMS) throw BadRequest("Too many rooms are asked for.");
  Chat& chat = session.World->Live<Chat>();
  std::set<int64_t> alliances;
  for (const std::string& key : request.Keys)
    if (const int64_t alliance = chat.Open(session, key, answer.Result)) alliances.insert(alliance);
  chat.Listen(session, alliances);
}

void Post(Session& session, const PostMessageRequest& request, PostMessageResponse& answer) {
  if (request.Text.empty() || Orvex::Utf16Length(request.Text) > LONGEST_TEXT)
    throw BadRequest("A message has up to 140 characters.");
  Chat& chat = session.World->Live<Chat>();
  const int64_t alliance = chat.Open(session, request.Key, answer.Result);
  if (alliance == 0) return;
  if (!MayWrite(*session.Player)) return void(answer.Result = ChatResult::MissingRights);
  if (HasForbiddenWord(request.Text)) {
    answer.Id = Guid::NewGuid();
    return chat.TellBlocked(session, alliance, answer.Id);
  }
  answer.Id = Add(*session.World, alliance, {.Who = session.Player->Id, .Text = request.Text});
  session.Player->Did(ChatMessagePosted{alliance, request.Text, request.Language});
}

void TellHistory(Session& session, const GetMessageHistoryRequest& request,
                 GetMessageHistoryResponse& answer) {
  const int64_t alliance = session.World->Live<Chat>().Open(session, request.Key, answer.Result);
  if (alliance == 0) return;
  const std::string room = std::to_string(alliance);
  session.Push(session.World->States.Get<ChatHistory>(room).PageBefore(room, request.Page));
}

// Nobody reads the chats here, so that it only stands in the log. Who may say nothing has no say here, either.
void Report(Session& session, const ReportMessageRequest& request, ReportMessageResponse&) {
  ChatResult result{};
  if (session.World->Live<Chat>().Open(session, request.Key, result) == 0)
    throw BadRequest("He reports what he can't read.");
  if (!MayWrite(*session.Player)) throw BadRequest("He reports something without a right to the chat.");
  Engine::LogInfo("Backend", std::to_string(session.Player->Id) + " reports the message " +
                                 request.MessageId.ToText() + " for \"" + InLog(request.Category) + "\".");
}

// --- What happens in the alliance

void Announce(Account& member, int64_t alliance, const char* notice, int64_t by, int64_t role = 0) {
  Add(member.World, alliance,
      {.Who = member.Id, .By = by == member.Id ? 0 : by, .Notice = notice, .Role = role});
}

// That the former leader is a member like others goes without saying.
void AnnounceRole(Account& member, const AllianceRoleChanged& changed) {
  if (changed.Role == Roles::LEADER)
    return Announce(member, changed.Alliance, ChatNotice::NEW_LEADER, member.Id);
  const auto *const role = Roles::Find(changed.Role), *const former = Roles::Find(changed.FormerRole);
  if (changed.By == member.Id || !role || !former) return;
  const bool isHigher = role->HierarchyOrder < former->HierarchyOrder;
  Announce(member, changed.Alliance, isHigher ? ChatNotice::PROMOTED : ChatNotice::DEMOTED, changed.By,
           changed.Role);
}

void OnLeft(Account& member, const AllianceLeft& left) {
  member.World.Live<Chat>().Forget(member.Id);
  if (left.HasEnded) return member.World.States.Remove<ChatHistory>(std::to_string(left.Alliance));
  Announce(member, left.Alliance, left.By == member.Id ? ChatNotice::LEFT : ChatNotice::REMOVED, left.By);
}

void TellRoom(Account& player, const NoBody&, GetGuildChatChannelResponse& answer) {
  const Alliance* const alliance = AllianceOf(player);
  if (alliance && IsChild(player)) {
    answer.Failure = GetGuildChatChannelResponse::FailureReason::InvalidPermission;
  } else if (alliance) {
    answer.Info = player.World.Live<Chat>().MakeKey(player, alliance->Id);
  } else {
    answer.Failure = GetGuildChatChannelResponse::FailureReason::NotInAGuild;
  }
}

}  // namespace

CommandTable ChatCommands() {
  CommandTable commands;
  AddEntrance<Chat>(commands);
  commands.Add<SubscribeToChannelRequest>(&Subscribe);
  commands.Add<PostMessageRequest>(&Post);
  commands.Add<GetMessageHistoryRequest>(&TellHistory);
  commands.Add<ReportMessageRequest>(&Report);
  return commands;
}

const Area CHAT([](ServiceTable& services) { services.Add<GetGuildChatChannelRequest>(&TellRoom); });
const Area CHAT_NOTICES([](Deeds& deeds) {
  deeds.On<AllianceJoined>([](Account& member, const AllianceJoined& joined) {
    Announce(member, joined.Alliance, ChatNotice::JOINED, joined.By);
  });
  deeds.On<AllianceLeft>(&OnLeft);
  deeds.On<AllianceRoleChanged>(&AnnounceRole);
});

void Say(World& world, int64_t alliance, int64_t speaker, const std::string& text) {
  Add(world, alliance, {.Who = speaker, .Text = text});
}

}  // namespace Backend
