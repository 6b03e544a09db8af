// The client's way through everything that can go wrong between it and its game server.
#include <future>
#include <gmock/gmock.h>
#include <set>

#include "backend/test_client.h"
#include "engine/files/full_disk.h"
#include "engine/files/temporary_folder.h"
#include "tests/session/gifts.h"
#include "tests/session/line.h"
#include "tests/session/second_process.h"

namespace Backend {
namespace {

using Engine::New;
using Engine::Ptr;
using Answer = Engine::Task<Ptr<OrvexNet::SfcResponse>>;

int64_t NumberIn(const Answer& answer) {
  return answer.IsSuccessful() && answer.Result() && answer.Result()->Ok
             ? answer.Result().As<CountedResponse>()->Number
             : 0;
}
int64_t CountGifts(TestClient& client) {
  const auto answer = client.Send(New<CountRequest<0>>());
  return answer ? answer->Number : -1;
}
Answer Give(TestClient& client, int64_t keyTime) {
  const auto gift = New<GiftRequest<0>>();
  gift->KeyTimeStamp = keyTime;
  return client.Get<OrvexNet::IGameServer>()->SendAsync(gift);
}

// --- Lines

class LineTest : public testing::Test {
 protected:
  const Engine::TemporaryFolder Home, Folder;
  // Called with each gift that the server applies.
  std::function<void(int64_t)> Applying;
  Servers Backend{SettingsWithGifts(Folder, [this](int64_t number) {
    if (Applying) Applying(number);
  })};
  Line Way{Backend.GamePort()};
};

TEST_F(LineTest, BytesMayComeOneByOne) {
  Way.Trickles = true;
  TestClient client(Home, {Backend, Way.Port()});
  ASSERT_EQ(client.LogIn(), "in");
  const Answer gift = Give(client, 1);
  ASSERT_TRUE(client.RunUntil([&gift] { return gift.IsDone(); }));
  EXPECT_EQ(NumberIn(gift), 1);
}

// At every stage of the way to a session, and within each message.
TEST_F(LineTest, ABreakAtAnyMomentCostsNeitherAccountNorGift) {
  bool wasCut = true;
  for (int pieces = 1; wasCut; pieces++) {
    SCOPED_TRACE(pieces);
    const Engine::TemporaryFolder home;
    TestClient client(home, {Backend, Way.Port()});
    Way.PiecesUntilCut = pieces;
    if (client.LogIn() != "in") {
      ASSERT_EQ(client.LogIn(), "in");
    }
    const Answer gift = Give(client, 1);
    ASSERT_TRUE(client.RunUntil([&gift] { return gift.IsDone(); }));
    EXPECT_EQ(NumberIn(gift), 1);
    EXPECT_EQ(Folder.List("accounts").size(), size_t(pieces)) << "each client has one";
    wasCut = Way.PiecesUntilCut == 0;
  }
}

// Sends requests of all kinds, some of each at once, and keeps what comes back.
class ManyRequests {
 public:
  explicit ManyRequests(TestClient& client) : _client(client) {}

  void SendOneOfEachKind() { SendAll(std::make_integer_sequence<int, KINDS>()); }
  size_t Count() const { return Gifts.size() + Counts.size(); }
  size_t Waiting() {
    while (_done < Gifts.size() && Gifts[_done].IsDone() && Counts[_done].IsDone()) _done++;
    return 2 * (Gifts.size() - _done);
  }

  std::vector<Answer> Gifts, Counts;

 private:
  template <int... Kind>
  void SendAll(std::integer_sequence<int, Kind...>) {
    (SendBoth<Kind>(), ...);
  }
  template <int Kind>
  void SendBoth() {
    const auto server = _client.Get<OrvexNet::IGameServer>();
    const auto gift = New<GiftRequest<Kind>>();
    gift->KeyTimeStamp = int64_t(Gifts.size());
    Gifts.push_back(server->SendAsync(gift));
    Counts.push_back(server->SendAsync(New<CountRequest<Kind>>()));
  }

  TestClient& _client;
  size_t _done = 0;
};

TEST_F(LineTest, AllRequestsAreAnsweredAndGiftsGivenOnceAcrossTwentyDisconnections) {
  constexpr int64_t REQUESTS = 10'000, DISCONNECTIONS = 20, GIFTS = REQUESTS / 2;
  int64_t cuts = 0;
  // What has just been applied never gets its answer.
  Applying = [&](int64_t number) {
    if (number % (GIFTS / DISCONNECTIONS) != 0) return;
    Way.Cut();
    cuts++;
  };
  TestClient client(Home, {Backend, Way.Port()});
  ASSERT_EQ(client.LogIn(), "in");
  ManyRequests requests(client);
  const auto isOver = [&] {
    if (requests.Count() < REQUESTS && requests.Waiting() < 10 * KINDS) requests.SendOneOfEachKind();
    return requests.Count() >= REQUESTS && requests.Waiting() == 0;
  };
  ASSERT_TRUE(client.RunUntil(isOver)) << requests.Count() << " sent, " << requests.Waiting() << " wait";
  std::set<int64_t> numbers;
  for (const Answer& gift : requests.Gifts) numbers.insert(NumberIn(gift));
  EXPECT_EQ(numbers.size(), GIFTS);
  EXPECT_EQ(*numbers.begin(), 1);
  EXPECT_EQ(*numbers.rbegin(), GIFTS);
  for (const Answer& count : requests.Counts) EXPECT_TRUE(count.IsSuccessful());
  EXPECT_EQ(cuts, DISCONNECTIONS);
}

// --- The end of the client

class KilledClientTest : public testing::Test {
 protected:
  static void PlayUntilKilled(const std::vector<std::string>& told) {
    TestClient client(Engine::Folder(told[0]), {told[1], told[2]});
    ASSERT_EQ(client.LogIn(), "in");
    const Answer gift = Give(client, 1);
    if (told[3] == "before it leaves") std::raise(SIGKILL);
    client.RunUntil([] { return false; });
  }
};

TEST_F(KilledClientTest, ItsNextRunSendsWhatWasSaved) {
  if (const auto told = SecondProcess::Told()) return PlayUntilKilled(*told);
  for (const std::string moment : {"before it leaves", "before the answer"}) {
    SCOPED_TRACE(moment);
    const Engine::TemporaryFolder home, folder;
    std::promise<SecondProcess*> started;
    Servers backend(SettingsWithGifts(folder, [&](int64_t number) {
      if (number == 1 && moment == "before the answer") started.get_future().get()->Kill();
    }));
    SecondProcess process({home.Path(), backend.RootUrl(), backend.AuthorityFile(), moment});
    started.set_value(&process);
    EXPECT_TRUE(process.IsKilled());
    TestClient client(home, backend);
    ASSERT_EQ(client.LogIn(), "in");
    EXPECT_EQ(CountGifts(client), 1);
  }
}

}  // namespace
}  // namespace Backend
