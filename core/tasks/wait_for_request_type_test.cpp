/*
 * Sends fake requests through the gates of two kinds and reads from one log in which order they
 * begin and end.
 */
#include "core/tasks/wait_for_request_type.h"

#include <gtest/gtest.h>

#include "engine/scene/world.h"

namespace Zal {
namespace {

Engine::Routine Request(std::string* log, std::string name, int frames) {
  *log += name;
  for (int i = 0; i < frames; i++) co_await Engine::NextFrame();
  *log += "!";
}

// The types int and char only serve to give two separate gates.
TEST(WaitForRequestTypeTest, RequestsOfAKindFollowEachOther) {
  using Scores = WaitForRequestType<int>;
  using Names = WaitForRequestType<char>;
  Engine::World world;
  std::string log;
  const auto first = world.Routines.Start(Scores::GatedRequest(Request(&log, "a", 2)));
  world.Routines.Start(Scores::GatedRequest(Request(&log, "b", 2)));
  world.Routines.Start(Names::GatedRequest(Request(&log, "c", 9)));
  // The second request waits for the first, while the one of the other kind begins at once.
  EXPECT_EQ(log, "ac");
  world.Step(2, 0.1f);
  EXPECT_EQ(log, "ac!b");
  world.Step(2, 0.1f);
  // c needs nine frames and the test takes six steps, so its end is never logged.
  EXPECT_EQ(log, "ac!b!");

  Engine::RoutineHandle stopped = world.Routines.Start(Scores::GatedRequest(Request(&log, "d", 9)));
  // Stopping destroys the gate object held by the request, which lets e begin.
  stopped.Stop();
  world.Step(2, 0.1f);
  world.Routines.Start(Scores::GatedRequest(Request(&log, "e", 0)));
  EXPECT_EQ(log, "ac!b!de!") << "one that was stopped keeps nobody waiting";
}

}  // namespace
}  // namespace Zal
