#include <gmock/gmock.h>

#include "net/protocol/disconnection.h"
#include "net/services/global_matchmaking.h"
#include "net/services/offline_matchmaking.h"
#include "net/services/side_client_fixture.h"

namespace OrvexNet {
namespace {

using Engine::New;
using Engine::Ptr;
using Orvex::TimeSpan;

class MatchmakingTest : public SideClientFixture {
 protected:
  using Search = Engine::Task<GlobalMatchmaking::Opponent>;

  MatchmakingTest() {
    Server.SetAnswer([this](TestServer& server, const ReceivedCommand& command) {
      if (IsFoundWith(command))
        server.Push("c.ky", {{"p", int64_t(0)}, {"oa", int64_t(8)}, {"op", int64_t(5)}, {"pn", "arena"}});
      server.Respond(command, {{"r", "S"}, {"sa", "SALT"}, {"l", SessionList()}});
    });
    _network->Matchmaking = Address();
    _global->WindowBegun.Add([this](const MatchmakingMakeRequest&) { _begun++; });
    EachTurn = [this] {
      _global->Tick(TimeSpan::FromMilliseconds(5));
      _offline->Tick(TimeSpan::FromMilliseconds(5));
    };
  }
  ~MatchmakingTest() override {
    EachTurn = nullptr;
    _global->Dispose();
    _offline->Dispose();
  }

  static GlobalMatchmaking::Window Window(int64_t radius, std::optional<TimeSpan> time) {
    const auto wanted = New<MatchmakingMakeRequest>();
    wanted->MatchPointsLow = -radius;
    wanted->MatchPointsHigh = radius;
    return {wanted, time};
  }
  Search Look() {
    const auto SHORT = TimeSpan::FromMilliseconds(50);
    return _global->Find({Window(1, SHORT), Window(2, SHORT), Window(3, SHORT)}, [this] { return _goesOn; });
  }
  // 0 for nobody.
  int64_t ResultOf(const Search& search) {
    EXPECT_TRUE(RunUntil([&search] { return search.IsDone(); }));
    const GlobalMatchmaking::Opponent found = search.Result();
    return found ? found->AccountIdOther : 0;
  }
  // An opponent comes with the command after which the server has heard this.
  void FindAfter(const std::string& heard) {
    const std::lock_guard lock(_lock);
    _foundAfter = heard;
  }
  bool IsFoundWith(const ReceivedCommand& command) {
    const std::lock_guard lock(_lock);
    if (command.Name == "c.km") _heard += std::to_string(command.Fields->Get<int64_t>("u")) + " ";
    if (command.Name == "c.kq") _heard += "withdrawn ";
    if (command.Name == "c.kn") _heard += "queue ";
    return _heard == _foundAfter;
  }
  std::string Heard() {
    const std::lock_guard lock(_lock);
    return std::exchange(_heard, "");
  }

  std::mutex _lock;
  std::string _heard, _foundAfter = "nothing";
  int _begun = 0;
  bool _goesOn = true;
  const Ptr<GlobalMatchmaking> _global = New<GlobalMatchmaking>(_services);
  const Ptr<OfflineMatchmaking> _offline = New<OfflineMatchmaking>(_services);
};

TEST_F(MatchmakingTest, ASearchWidensUntilSomebodyComes) {
  FindAfter("1 withdrawn 2 withdrawn 3 ");
  EXPECT_EQ(ResultOf(Look()), 8);
  EXPECT_EQ(Heard(), "1 withdrawn 2 withdrawn 3 ");
  EXPECT_EQ(_begun, 3);
  EXPECT_FALSE(_global->IsConnected());

  FindAfter("nothing");
  EXPECT_EQ(ResultOf(Look()), 0) << "nobody comes to the next one";
  EXPECT_EQ(Heard(), "1 withdrawn 2 withdrawn 3 withdrawn ");
  FindAfter("1 withdrawn ");
  EXPECT_EQ(ResultOf(Look()), 8) << "he had been found before the server heard of the withdrawal";
}

TEST_F(MatchmakingTest, WhoStopsASearchLeavesNothingBehind) {
  const Search search = _global->Find({Window(1, {}), Window(2, {})}, [this] { return _goesOn; });
  ASSERT_TRUE(RunUntil([this] { return _begun == 1; }));
  _goesOn = false;
  EXPECT_EQ(ResultOf(search), 0);
  EXPECT_EQ(Heard(), "1 withdrawn ");
}

TEST_F(MatchmakingTest, WhoCantBeAskedSaysSo) {
  Search search = _global->Find({Window(1, {})}, [] { return true; });
  ASSERT_TRUE(RunUntil([this] { return _begun == 1; }));
  Server.Kill();
  EXPECT_THROW(ResultOf(search), Engine::Error);
  _network->Matchmaking = {};
  search = Look();
  EXPECT_THROW(ResultOf(search), DisconnectionException);
}

TEST_F(MatchmakingTest, AQueueOpensWithEachConnection) {
  std::string told;
  _offline->AnswerReceived.Add(
      [&told](const Ptr<MatchmakingOfflineAnswerReceived>& answer) { told += answer->Data; });
  _offline->Connect();
  ASSERT_TRUE(RunUntil([this] { return Heard() == "queue "; }));
  Server.Push("c.ko", {{"mpa", int64_t(8)}, {"mpp", "a lobby"}, {"pn", "raid1"}});
  EXPECT_TRUE(RunUntil([&told] { return told == "a lobby"; }));
  Server.Kill();
  EXPECT_TRUE(RunUntil([this] { return Heard() == "queue "; }));
}

TEST(MatchmakingMakeRequestTest, ItSaysWhatIsWrongWithIt) {
  using Change = void (*)(MatchmakingMakeRequest&);
  const std::tuple<Change, std::string> cases[] = {
      {[](auto& request) { request.MatchPointsSelf = 10; }, ""},
      {[](auto& request) { request.MatchPointsSelf = 20; }, ""},
      {[](auto& request) { request.MatchPointsSelf = 9; }, "MMR 9 must be within range (10 - 20 inclusive)"},
      {[](auto& request) { request.MatchSize = 6; }, ""},
      {[](auto& request) { request.MatchSize = 7; }, "Match size 7 must be within range (2 - 6 inclusive)"},
      {[](auto& request) { request.ExcludedIds.resize(100); }, ""},
      {[](auto& request) { request.ExcludedIds.resize(101); },
       "Number of excluded Ids 101 cannot exceed 100."}};
  for (const auto& [change, mistake] : cases) {
    MatchmakingMakeRequest request;
    request.MatchPointsLow = 10;
    request.MatchPointsHigh = 20;
    request.MatchPointsSelf = 15;
    change(request);
    EXPECT_EQ(request.IsValid(), mistake.empty());
    EXPECT_EQ(request.ErrorString(), mistake);
  }
}

}  // namespace
}  // namespace OrvexNet
