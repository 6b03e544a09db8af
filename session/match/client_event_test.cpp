#include "session/match/client_event.h"

#include <gtest/gtest.h>

namespace Zal {
namespace {

std::string Happened;

class Noted : public ClientEvent {
 public:
  Noted(int64_t id, int64_t frame) { Read(OrvexNet::GameServerMap({{"ceid", id}, {"fts", frame}})); }
  void Execute() override { Happened += std::to_string(EventId) + " "; }
};

TEST(ClientEventTest, EachHappensOnceWhenItIsDueInTheOrderOfTheIds) {
  using Engine::New;
  Happened.clear();
  ClientEventDispatcher::ClientEvents events = {New<Noted>(5, 2), New<Noted>(3, 1), New<Noted>(3, 1),
                                                New<Noted>(-1, 0), New<Noted>(4, 9)};
  EXPECT_EQ(ClientEventDispatcher::Dispatch(events, 0, 2), 3);
  EXPECT_EQ(Happened, "-1 3 ");
  EXPECT_EQ(events.size(), 2u) << "the one that isn't due holds the next back";

  EXPECT_EQ(ClientEventDispatcher::Dispatch(events, 4, 9), 5);
  EXPECT_EQ(Happened, "-1 3 5 ") << "the server has told of 4 already";
  EXPECT_TRUE(events.empty());

  events = {New<Noted>(-1, 0)};
  EXPECT_EQ(ClientEventDispatcher::Dispatch(events, 5, 9), 5);
  EXPECT_EQ(Happened, "-1 3 5 -1 ");
}

}  // namespace
}  // namespace Zal
