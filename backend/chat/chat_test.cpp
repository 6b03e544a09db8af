#include "backend/chat/chat.h"

#include <gmock/gmock.h>

#include "backend/alliances/alliance.h"
#include "backend/command_fixture.h"
#include "backend/companions/companions.h"
#include "backend/framework/operators.h"
#include "backend/framework/service_table.h"
#include "net/services/chat_messages.h"

namespace Backend {
namespace {

using namespace OrvexNet;
using testing::ElementsAre;

class ChatTest : public CommandFixture {
 protected:
  ChatTest() {
    Commands = ChatCommands();
    Look([this](Account& ann) { _alliance = FoundAlliance(ann, {.Name = "Rovers"}).Id; });
  }

  // A player who plays, is a member, and has the chat open.
  struct Member {
    Engine::Ptr<Session> Game, Chat;
    std::string Key;
  };
  Member Enter(const Engine::Ptr<Session>& game, const std::string& name) {
    _names[game->Player->Id] = name;
    game->Player->Act([&] {
      if (!AllianceOf(*game->Player))
        JoinAlliance(*game->Player, *FindAlliance(*World, _alliance), Player->Player->Id);
    });
    const auto session = Engine::New<Session>(
        World, [this, name](const std::string& command, const Engine::Ptr<GameServerMap>& event) {
          Hear(_heard[name], command, *event);
        });
    LoginWithTokenRequest request;
    request.AccountId = game->Player->Id;
    request.Token = game->Token();
    Ask(request, session);
    const Member member{game, session, KeyFor(game)};
    Listen(member);
    _heard.clear();
    return member;
  }
  // Empty for who has no alliance.
  std::string KeyFor(const Engine::Ptr<Session>& game) {
    std::string key;
    game->Player->Act([&] {
      const Orvex::JsonValue answer =
          AllServices().Run(*game->Player, {.Method = "GET", .Command = "guildChatRoom"});
      const Orvex::JsonValue* const info = answer.Find("data")->Find("guildChatRoomInfo");
      if (info && info->Find("guildChatRoomToken")) key = info->Find("guildChatRoomToken")->ToText();
    });
    return key;
  }
  void Hear(std::string& heard, const std::string& command, const GameServerMap& event) {
    if (command == "c.fum") {
      UserMessageEvent said;
      SfcSerializer::InitializeObject(said, event);
      heard += _names[said.Message.Sender] + ": " + said.Message.Text + "\n";
    } else if (command == "c.fsm") {
      SystemMessageEvent told;
      SfcSerializer::InitializeObject(told, event);
      heard += told.Notice.Type + " " + _names[told.Notice.About->Get<int64_t>("sa")];
      if (const int64_t by = told.Notice.About->Get<int64_t>("sia")) heard += " by " + _names[by];
      if (const int64_t role = told.Notice.About->Get<int64_t>("rid"))
        heard += " to " + Roles::Find(role)->RoleName;
      heard += "\n";
    } else if (command == "c.fhm") {
      _page = {};
      SfcSerializer::InitializeObject(_page, event);
    }
  }
  std::string Heard(const std::string& name) { return std::exchange(_heard[name], ""); }

  ChatResult Listen(const Member& member) {
    SubscribeToChannelRequest request;
    request.Keys = {member.Key};
    return Ask(request, member.Chat).Result;
  }
  PostMessageResponse Post(const Member& member, const std::string& text) {
    PostMessageRequest request;
    request.Key = member.Key;
    request.Text = text;
    return Ask(request, member.Chat);
  }
  ChatResult AskForPage(const Member& member, const std::string& page = "") {
    GetMessageHistoryRequest request;
    request.Key = member.Key;
    request.Page = page;
    return Ask(request, member.Chat).Result;
  }

  int64_t _alliance = 0;
  std::map<int64_t, std::string> _names{{FIRST_COMPANION, "rowan"}};
  std::map<std::string, std::string> _heard;
  MessageHistoryEvent _page;
};

TEST_F(ChatTest, MembersHearWhatOthersSayAndWhatHappens) {
  const Member ann = Enter(Player, "ann"), bob = Enter(Join("bob"), "bob");
  const auto stranger = Join("eve");
  stranger->Player->Act([&] { FoundAlliance(*stranger->Player, {.Name = "Others"}); });
  Enter(stranger, "eve");

  EXPECT_EQ(Post(ann, "Hello!").Result, ChatResult::Success);
  EXPECT_EQ(Heard("bob"), "ann: Hello!\n");
  EXPECT_EQ(Heard("ann"), "") << "she knows what she has said";
  World->Act([this] { Say(*World, _alliance, FIRST_COMPANION, "Welcome."); });
  EXPECT_EQ(Heard("ann"), "rowan: Welcome.\n");
  World->Act([&] {
    JoinAlliance(Companion(*World, 0).Player(), *FindAlliance(*World, _alliance), ann.Game->Player->Id);
    ChangeLeader(*ann.Game->Player, *FindAlliance(*World, _alliance), bob.Game->Player->Id);
  });
  EXPECT_EQ(Heard("ann"), "core.guild.join rowan by ann\ncore.guild.leadchg bob\n");
  Heard("bob");
  for (const int64_t role : {Roles::OFFICER, Roles::VETERAN})
    World->Act(
        [&] { ChangeRole(*ann.Game->Player, *FindAlliance(*World, _alliance), role, bob.Game->Player->Id); });
  EXPECT_EQ(Heard("bob"),
            "core.guild.promote ann by bob to Officer\ncore.guild.demote ann by bob to Veteran\n");
  EXPECT_EQ(Heard("eve"), "");

  EXPECT_THROW(Post(ann, ""), BadRequest);
  EXPECT_THROW(Post(ann, std::string(141, 'x')), BadRequest);
}

TEST_F(ChatTest, ABlockedMessageReachesOnlyItsWriterAndLate) {
  const Member ann = Enter(Player, "ann"), bob = Enter(Join("bob"), "bob");
  EXPECT_EQ(Post(ann, "You idiot!").Result, ChatResult::Success);
  EXPECT_EQ(Heard("ann"), "");
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(2));
  EXPECT_EQ(Heard("ann"), "core.msg.block \n");
  EXPECT_EQ(Heard("bob"), "");
  AskForPage(bob);
  EXPECT_TRUE(_page.Messages.empty());
}

TEST_F(ChatTest, WhoIsBannedSaysNothingMore) {
  const Member ann = Enter(Player, "ann"), bob = Enter(Join("bob"), "bob");
  World->Data.Options.emplace(Engine::Folder(Folder.PathOf("options")))
      .Keep({0, ann.Game->Player->Id, Ban::OPTION, "{}"});
  Ban::SendAway(*World);
  EXPECT_THROW(Post(ann, "I'm still here!"), BadRequest);
  EXPECT_EQ(Heard("bob"), "");
  EXPECT_EQ(Post(bob, "Good.").Result, ChatResult::Success);
}

TEST_F(ChatTest, WhoIsRemovedIsOutAtOnce) {
  const Member ann = Enter(Player, "ann"), bob = Enter(Join("bob"), "bob");
  World->Act(
      [&] { LeaveAlliance(*bob.Game->Player, *FindAlliance(*World, _alliance), ann.Game->Player->Id); });
  Post(ann, "He is gone.");
  EXPECT_EQ(Heard("bob"), "");
  EXPECT_EQ(Heard("ann"), "core.guild.kick bob by ann\n");
  EXPECT_NE(Post(bob, "Wait!").Result, ChatResult::Success);
  EXPECT_NE(AskForPage(bob), ChatResult::Success);
  EXPECT_EQ(KeyFor(bob.Game), "");

  // Somebody else's key is of no use to him, and neither is an old one of his own.
  EXPECT_EQ(Post({bob.Game, bob.Chat, ann.Key}, "Wait!").Result, ChatResult::UnknownKey);
  World->Clock.Advance(Orvex::TimeSpan::FromMinutes(61));
  EXPECT_EQ(Post(ann, "Still there?").Result, ChatResult::ExpiredKey);
}

TEST_F(ChatTest, ChildrenNeitherReadNorWrite) {
  const Member ann = Enter(Player, "ann"), bob = Enter(Join("bob"), "bob");
  bob.Game->Player->Act([&] { bob.Game->Player->Get<Login>().BirthDate = World->Clock.Time(); });
  EXPECT_EQ(Post(bob, "Hello!").Result, ChatResult::MissingRights);
  EXPECT_EQ(AskForPage(bob), ChatResult::MissingRights);
  EXPECT_EQ(KeyFor(bob.Game), "");
  Post(ann, "Who is there?");
  EXPECT_EQ(Heard("bob") + Heard("ann"), "");
}

TEST_F(ChatTest, EarlierMessagesComeInPages) {
  const Member ann = Enter(Player, "ann");
  for (int i = 0; i < 230; i++) Post(ann, std::to_string(i));  // and her alliance's beginning
  std::vector<std::string> first;
  size_t count = 0;
  do {
    EXPECT_EQ(AskForPage(ann, _page.NextPage), ChatResult::Success);
    first.push_back(_page.Messages.at(0).Text);
    for (size_t i = 1; i < _page.Messages.size(); i++)
      EXPECT_LT(_page.Messages[i - 1].Posted, _page.Messages[i].Posted) << "clients order by that";
    count += _page.Messages.size();
  } while (!_page.NextPage.empty());
  EXPECT_THAT(first, ElementsAre("210", "190", "170", "150", "130", "110", "90", "70", "50", "30"));
  EXPECT_EQ(count, 200u) << "older ones are forgotten";
  AskForPage(ann, "something else");
  EXPECT_TRUE(_page.Messages.empty());
}

}  // namespace
}  // namespace Backend
