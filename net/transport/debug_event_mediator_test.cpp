/*
 * Sends a hundred numbered events through one mediator to a synchronous, a failing and an
 * asynchronous handler, and compares what arrived, in which order and on which thread.
 */
#include "net/transport/debug_event_mediator.h"

#include <atomic>
#include <gtest/gtest.h>
#include <thread>

namespace OrvexNet {
namespace {

using Engine::Ptr;

TEST(DebugEventMediatorTest, DeliversOnThePostingThreadOrInTheBackgroundInOrder) {
  DebugEventMediator mediator;
  EXPECT_FALSE(mediator.HasHandlers());
  // Neither needs a lock: the first is filled on this thread, the second by one background call
  // after another and read only after Dispose.
  std::vector<int64_t> here, there;
  std::atomic<bool> sawThisThread = false;
  // It throws at every event, yet no Post below may fail.
  const DebugEventMediator::Handler failing(
      [](const Ptr<DebugEvent>&) { throw Engine::Error("a broken tool"); });
  const DebugEventMediator::Handler first(
      [&](const Ptr<DebugEvent>& event) { here.push_back(event.As<WsEvent>()->Delta); });
  mediator.Add(first, DebugEventDelivery::Synchronous);
  mediator.Add(failing, DebugEventDelivery::Synchronous);
  mediator.Add(
      [&, thread = std::this_thread::get_id()](const Ptr<DebugEvent>& event) {
        if (std::this_thread::get_id() == thread) sawThisThread = true;
        there.push_back(event.As<WsEvent>()->Delta);
      },
      DebugEventDelivery::Asynchronous);

  for (int i = 0; i < 100; i++) {
    const auto event = Engine::New<WsEvent>();
    event->Delta = i;
    mediator.Post(event);
    // Checked after each Post, as synchronous delivery has to be over when it returns.
    ASSERT_EQ(here.size(), i + 1u);
  }
  mediator.Dispose();
  EXPECT_EQ(there, here) << "all were delivered before Dispose returned";
  EXPECT_TRUE(std::ranges::is_sorted(there));
  EXPECT_FALSE(sawThisThread);
  mediator.Post(Engine::New<WsEvent>());
  EXPECT_EQ(here.size(), 100u);
  // The check for null comes before that for disposal, so it throws even now.
  EXPECT_THROW(mediator.Post(nullptr), Engine::ArgumentMissing);
}

}  // namespace
}  // namespace OrvexNet
