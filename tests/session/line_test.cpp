// The client's session over lines that break.
#include "tests/session/line.h"

#include <gmock/gmock.h>
#include <set>

#include "engine/files/temporary_folder.h"
#include "tests/session/gifts.h"

namespace Backend {
namespace {

using Engine::New;

class LineTest : public testing::Test {
 protected:
  // Breaks the line after so many gifts: what has just been applied is answered on the next one. Every fifth time
  // the next connection breaks, too, while it is made.
  void Apply(int64_t number) {
    if (GiftsUntilCut == 0 || number % GiftsUntilCut != 0) return;
    Way.Cut();
    if (++Cuts % 5 == 0) Way.PiecesUntilCut = 10;
  }

  std::atomic<int64_t> GiftsUntilCut = 0, Cuts = 0;
  const Engine::TemporaryFolder Home, Folder;
  const Servers Backend{SettingsWithGifts(Folder, [this](int64_t number) { Apply(number); })};
  Line Way{Backend.GamePort()};
};

TEST_F(LineTest, BytesMayComeOneByOne) {
  Way.Trickles = true;
  TestClient client(Home, {Backend, Way.Port()});
  ASSERT_EQ(client.LogIn(), "in");
  EXPECT_EQ(Give(client, 1), 1);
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
    EXPECT_EQ(Give(client, 1), 1);
    EXPECT_EQ(CountAccounts(Folder), size_t(pieces)) << "each client has one";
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
  GiftsUntilCut = GIFTS / DISCONNECTIONS;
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
  EXPECT_EQ(Cuts, DISCONNECTIONS);
}

}  // namespace
}  // namespace Backend
