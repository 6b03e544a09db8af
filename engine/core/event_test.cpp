#include "engine/core/event.h"

#include <gtest/gtest.h>
#include <string>
#include <thread>

#include "engine/core/error.h"
#include "engine/core/listeners.h"
#include "engine/core/main_thread.h"

namespace Engine {
namespace {

struct Recorder {
  void First(int value) { Heard += "a" + std::to_string(value); }
  void Second(int value) { Heard += "b" + std::to_string(value); }
  std::string Heard;
};

TEST(EventTest, CallsHandlersInOrderAndRemovesTheLastEqualOne) {
  Recorder recorder;
  Event<int> event;
  event.Raise(0);
  event.Add({&recorder, &Recorder::First});
  event.Add({&recorder, &Recorder::Second});
  event.Add({&recorder, &Recorder::First});
  event.Raise(1);
  EXPECT_EQ(recorder.Heard, "a1b1a1");
  event.Remove({&recorder, &Recorder::First});
  event.Raise(2);
  EXPECT_EQ(recorder.Heard, "a1b1a1a2b2");
  Recorder other;
  event.Remove({&other, &Recorder::First});
  EXPECT_EQ(event.Count(), 2u);
}

TEST(EventTest, ARaiseGoesOnWithTheListItRead) {
  Event<> event;
  std::string heard;
  Handler<> later([&] { heard += "later"; });
  Handler<> first([&] {
    heard += "first ";
    event.Remove(later);
    event.Add([&] { heard += "new"; });
  });
  event.Add(first);
  event.Add(later);
  event.Raise();
  EXPECT_EQ(heard, "first later");
  event.Remove(first);
  heard.clear();
  event.Raise();
  EXPECT_EQ(heard, "new");
}

TEST(EventTest, AHandlerThatThrowsSilencesNoOther) {
  Event<> event;
  int calls = 0;
  event.Add([&] { calls++; });
  event.Add([] { throw InvalidOperation("no"); });
  event.Add([&] { calls++; });
  event.Add([] { throw RangeError("neither"); });
  EXPECT_THROW(event.Raise(), InvalidOperation) << "the first failure reaches the raiser";
  EXPECT_THROW(event.Raise(), InvalidOperation);
  EXPECT_EQ(calls, 4);
}

TEST(EventTest, LosesNoHandlerThatThreadsAddAtOnce) {
  AdoptMainThread();
  static std::atomic<int> calls;
  Event<> event;
  std::vector<std::thread> threads;
  for (int i = 0; i < 4; i++) {
    threads.emplace_back([&] {
      for (int n = 0; n < 100; n++) {
        event.Add([] { calls++; });
        event.Remove([] {});  // another one
      }
    });
  }
  while (event.Count() < 400) event.Raise();
  for (std::thread& thread : threads) thread.join();
  calls = 0;
  event.Raise();
  EXPECT_EQ(calls, 400);
  ReplacedHandlerLists::FreeThoseOfOtherThreads();
}

TEST(EventTest, AGroupClearsItsEventsTogetherAndAgain) {
  static constinit EventGroup group;
  static constinit LastingEvent<> first(group);
  static constinit LastingEvent<int> second(group);
  Event<> other;
  for (int round = 0; round < 2; round++) {
    first.Add([] {});
    second.Add([](int) {});
    second.Add([](int) {});
    other.Add([] {});
    group.Clear();
    EXPECT_FALSE(first.HasHandlers() || second.HasHandlers());
  }
  EXPECT_EQ(other.Count(), 2u);
}

TEST(ListenersTest, EndWithTheirOwner) {
  Recorder recorder;
  Event<int> event;
  {
    Listeners listeners;
    listeners.Add(event, &recorder, &Recorder::First);
    event.Raise(1);
  }
  event.Raise(2);
  EXPECT_EQ(recorder.Heard, "a1");
  EXPECT_FALSE(event.HasHandlers());

  Listeners outliving;
  {
    Event<int> shorter;
    outliving.Add(shorter, &recorder, &Recorder::First);
  }
  outliving.Clear();
}

}  // namespace
}  // namespace Engine
