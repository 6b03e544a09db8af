#include "engine/core/event.h"

#include <gtest/gtest.h>
#include <string>

#include "engine/core/error.h"
#include "engine/core/listeners.h"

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

TEST(EventTest, AThrowingHandlerEndsTheRaise) {
  Event<> event;
  int calls = 0;
  event.Add([&] { calls++; });
  event.Add([] { throw InvalidOperation("no"); });
  event.Add([&] { calls++; });
  EXPECT_THROW(event.Raise(), InvalidOperation);
  EXPECT_THROW(event.Raise(), InvalidOperation);
  EXPECT_EQ(calls, 2);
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
