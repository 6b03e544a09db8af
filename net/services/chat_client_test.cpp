#include "net/services/chat_client.h"

#include <gmock/gmock.h>

#include "base/values/units_of_time.h"
#include "net/runtime/language_information.h"
#include "net/services/side_client_fixture.h"

namespace OrvexNet {
namespace {

using Engine::New;
using Engine::Ptr;
using Orvex::Guid;
using Orvex::TimeSpan;
using testing::ElementsAre;

// Each key is another one, and lasts an hour.
int32_t KeyCount = 0;
bool IsInAlliance = true, IsSilent = false;
Engine::Task<Ptr<GetGuildChatChannelResponse>> GiveKey() {
  if (IsSilent) return Engine::Task<Ptr<GetGuildChatChannelResponse>>::Done(nullptr);
  const auto answer = New<GetGuildChatChannelResponse>();
  if (IsInAlliance) {
    answer->Info = {"rovers", "key" + std::to_string(++KeyCount), true,
                    Orvex::DateTime::UtcNow().ToUnixMilliseconds() + Orvex::MS_PER_HOUR};
  } else {
    answer->Failure = GetGuildChatChannelResponse::FailureReason::NotInAGuild;
  }
  return Engine::Task<Ptr<GetGuildChatChannelResponse>>::Done(answer);
}

class ChatClientTest : public SideClientFixture {
 protected:
  ChatClientTest() {
    KeyCount = 0;
    IsInAlliance = true;
    IsSilent = false;
    Server.SetAnswer([this](TestServer& server, const ReceivedCommand& command) {
      const std::lock_guard lock(_lock);
      if (command.Name == "c.fsc") {
        const auto keys = (*command.Fields)["cr"].ToList();
        _heard += keys->empty() ? "none " : keys->at(0).To<std::string>() + " ";
      }
      if (command.Name == "c.fpm") _heard += command.Fields->Get<std::string>("m") + " ";
      if (command.Name == "c.fmh") _heard += "page ";
      server.Respond(command, {{"r", _result}, {"sa", "SALT"}, {"l", SessionList()}, {"i", _id.ToText()}});
    });
    _network->Chat = Address();
    _chat->Entered.Add([this](bool isThere) { _seen += isThere ? "in " : "refused "; });
    _chat->Left.Add([this] { _seen += "out "; });
    _chat->Received.Add([this](const Ptr<ChatMessage>& message) {
      _seen += std::to_string(message->Account) + ":" + message->Text + " ";
    });
    EachTurn = [this] { _chat->Tick(TimeSpan::FromMilliseconds(50)); };
  }
  ~ChatClientTest() override {
    EachTurn = nullptr;
    _chat->Dispose();
  }

  bool Hears(const std::string& expected) {
    const bool isHeard = RunUntil([&] {
      const std::lock_guard lock(_lock);
      return _heard == expected;
    });
    const std::lock_guard lock(_lock);
    if (!isHeard) ADD_FAILURE() << _heard;
    _heard.clear();
    return isHeard;
  }
  bool Sees(const std::string& expected) {
    const bool isSeen = RunUntil([&] { return _seen == expected; });
    if (!isSeen) ADD_FAILURE() << _seen;
    _seen.clear();
    return isSeen;
  }
  static GameServerMap Text(const std::string& room, int64_t time, const std::string& text) {
    return {{"i", Guid::NewGuid().ToText()}, {"cr", room}, {"d", time}, {"sa", 8}, {"m", text}};
  }

  std::mutex _lock;
  std::string _heard, _seen, _result = "S";
  const Guid _id = Guid::NewGuid();
  const Ptr<ChatClient> _chat = New<ChatClient>(
      _services, New<LanguageInformation>(New<PlatformInformation>(OperatingSystem::Android)), &GiveKey);
};

TEST_F(ChatClientTest, IsThereWithAValidKeyUntilItLeaves) {
  _chat->Enter();
  ASSERT_TRUE(Hears("key1 "));
  ASSERT_TRUE(Sees("in "));
  Server.Push("c.fum", Text("others", 1, "No!"));
  Server.Push("c.fum", Text("rovers", 1, "Hello"));
  ASSERT_TRUE(Sees("8:Hello "));

  // Renewed five minutes before its end, and once only.
  for (int i = 0; i < 54; i++) _chat->Tick(TimeSpan::FromMinutes(1));
  EXPECT_EQ(KeyCount, 1);
  _chat->Tick(TimeSpan::FromMinutes(2));
  _chat->Tick(TimeSpan::FromSeconds(1));
  ASSERT_TRUE(Hears("key2 "));

  Server.Kill();
  ASSERT_TRUE(Hears("key3 "));
  ASSERT_TRUE(Sees("out in "));
  _chat->Leave();
  ASSERT_TRUE(Hears("none "));
  ASSERT_TRUE(Sees("out "));
  IsInAlliance = false;
  _chat->Enter();
  ASSERT_TRUE(Sees("refused "));
  _chat->Tick(TimeSpan::FromMinutes(10));
  EXPECT_EQ(_seen, "") << "it doesn't ask again";
  IsInAlliance = IsSilent = true;
  _chat->Enter();
  ASSERT_TRUE(Sees("refused "));
  IsSilent = false;
  _chat->Tick(TimeSpan::FromSeconds(6));
  ASSERT_TRUE(Sees("in ")) << "it does so soon when nobody has answered";
}

TEST_F(ChatClientTest, TellsThatItCantBeReached) {
  const auto address = std::exchange(_network->Chat, AddressInformation{"localhost", 1});
  _chat->Enter();
  ASSERT_TRUE(Sees("refused "));
  _network->Chat = address;
  ASSERT_TRUE(RunUntil([this] { return _seen.ends_with("in "); })) << "it goes on trying";
}

TEST_F(ChatClientTest, SaysThingsAndReadsEarlierOnes) {
  EXPECT_TRUE(_chat->GetPage().IsDone());
  _chat->Enter();
  ASSERT_TRUE(Sees("in "));
  const auto said = _chat->Say("Hi");
  ASSERT_TRUE(RunUntilDone(said));
  EXPECT_EQ(said.Result()->Id, _id);
  EXPECT_EQ(said.Result()->Account, 7);

  // One page at a time. What was said at the same moment is all there.
  const auto page = _chat->GetPage(), other = _chat->GetPage();
  ASSERT_TRUE(other.IsDone());
  EXPECT_FALSE(other.Result());
  const auto entry = [](int64_t time, const char* text) {
    return OrvexNet::SessionValue(New<GameServerMap>(Text("rovers", time, text)));
  };
  Server.Push("c.fhm", {{"pt", "next"},
                        {"ml", SessionList{entry(5, "b"), entry(5, "c"), entry(1, "a")}},
                        {"sml", SessionList()}});
  ASSERT_TRUE(RunUntilDone(page));
  std::vector<std::string> texts;
  for (const auto& message : page.Result()->Messages) texts.push_back(message->Text);
  EXPECT_THAT(texts, ElementsAre("a", "b", "c"));
  EXPECT_EQ(page.Result()->Next, "next");

  // A page that never comes blocks nothing, and neither does a refusal.
  const auto lost = _chat->GetPage("next");
  _chat->Tick(TimeSpan::FromSeconds(20));
  ASSERT_TRUE(lost.IsDone());
  EXPECT_FALSE(lost.Result());
  ASSERT_TRUE(Hears("key1 Hi page page "));
  _result = "W";
  const auto refused = _chat->Say("Hi");
  ASSERT_TRUE(RunUntilDone(refused));
  EXPECT_FALSE(refused.Result());
  EXPECT_TRUE(Hears("Hi key2 ")) << "the key may have ended while the computer slept";
  const auto unread = _chat->GetPage("next");
  ASSERT_TRUE(RunUntilDone(unread));
  _chat->Tick(TimeSpan::FromSeconds(1));
  EXPECT_EQ(KeyCount, 3);
}

}  // namespace
}  // namespace OrvexNet
