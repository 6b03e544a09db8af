#include <gtest/gtest.h>

#include "base/tasks/asynchronous_mutex.h"
#include "base/tasks/asynchronous_stream.h"
#include "base/tasks/continue_on.h"
#include "base/tasks/routine_task.h"
#include "engine/scene/world.h"

namespace Orvex {
namespace {

using Engine::Dispatcher;
using Engine::QueueDispatcher;
using Engine::Routine;
using Engine::Task;

Task<> Write(AsynchronousMutex& mutex, std::string& order, char name, Task<> work) {
  co_await mutex.AcquireAsync();
  const AsynchronousMutex::Holder holder(mutex);
  order += name;
  co_await work;
}

TEST(AsynchronousMutexTest, ServesItsWaitersInOrderAndPassesTheOwnershipOn) {
  AsynchronousMutex mutex;
  Engine::TaskSource<> first, second;
  std::string order;
  Task<> a = Write(mutex, order, 'a', first.GetTask());
  Task<> b = Write(mutex, order, 'b', second.GetTask());
  Task<> c = Write(mutex, order, 'c', Task<>::Done());
  EXPECT_EQ(order, "a");
  first.SetFailure(Engine::FileError("broken pipe"));
  EXPECT_EQ(order, "ab") << "a failing owner releases, too";
  second.SetResult();
  EXPECT_EQ(order, "abc");
  EXPECT_TRUE(a.IsFailed() && b.IsSuccessful() && c.IsSuccessful());
  EXPECT_THROW(mutex.Release(), Engine::InvalidOperation);
  EXPECT_TRUE(mutex.AcquireAsync().IsDone());
}

Task<> Visit(Dispatcher& target, ContinueMode mode, std::vector<Dispatcher*>& seen) {
  const int value = co_await ConfigureAwait(Task<int>::Done(7), target, mode);
  EXPECT_EQ(value, 7);
  seen.push_back(Dispatcher::Current());
  co_await ContinueOn(target);
  seen.push_back(Dispatcher::Current());
}

TEST(ContinueOnTest, ChangesTheThreadOnlyWhenNeeded) {
  QueueDispatcher other;
  std::vector<Dispatcher*> seen;
  const auto turn = [&] {
    const Dispatcher::Scope scope(&other);
    other.RunOneTurn();
  };
  Visit(other, ContinueMode::WhenWaiting, seen).Forget();
  EXPECT_EQ(seen, (std::vector<Dispatcher*>{nullptr})) << "an ended task needs no change";
  turn();
  EXPECT_EQ(seen, (std::vector<Dispatcher*>{nullptr, &other}));
  seen.clear();
  Visit(other, ContinueMode::Always, seen).Forget();
  EXPECT_TRUE(seen.empty());
  turn();
  EXPECT_EQ(seen, (std::vector<Dispatcher*>{&other, &other}))
      << "the second change finds itself there already";
}

class Echo : public AsynchronousStream {
 public:
  Echo(Dispatcher* context, Dispatcher* scheduler) : AsynchronousStream(context, scheduler) {}
  Task<int32_t> ReadAsync(std::span<uint8_t> buffer, Engine::CancellationToken) override {
    return Task<int32_t>::Done(static_cast<int32_t>(buffer.size()));
  }
  Task<> WriteAsync(std::span<const uint8_t>, Engine::CancellationToken) override {
    return Task<>::Failed(std::make_exception_ptr(Engine::FileError("full")));
  }
  Task<> FlushAsync(Engine::CancellationToken) override { return Task<>::Done(); }
};

TEST(AsynchronousStreamTest, BlocksOnlyWhereThatCanEnd) {
  QueueDispatcher context, scheduler, harmless;
  Echo stream(&context, &scheduler);
  uint8_t buffer[3];
  EXPECT_EQ(stream.Read(buffer), 3);
  EXPECT_THROW(stream.Write(buffer), Engine::FileError);
  for (const auto& [dispatcher, mayBlock] :
       {std::pair{&context, false}, {&scheduler, false}, {&harmless, true}}) {
    const Dispatcher::Scope scope(dispatcher);
    if (mayBlock) {
      EXPECT_NO_THROW(stream.Flush());
    } else {
      EXPECT_THROW(stream.Flush(), Engine::InvalidOperation);
    }
  }
}

Routine Count(int frames, Engine::Ptr<TaskResult<int>> result) {
  for (int i = 0; i < frames; i++) co_await Engine::NextFrame();
  result->Result = frames;
}
Routine Fail() {
  co_await Engine::NextFrame();
  throw Engine::FormatError("bad");
}

TEST(RoutineTaskTest, EndsAsItsRoutineDoes) {
  Engine::World world;
  Engine::RoutineHandle last;
  const auto starter = [&](Routine routine) { last = world.Routines.Start(std::move(routine)); };
  const auto result = Engine::New<TaskResult<int>>();
  Task<int> counted = StartAsTask(starter, Count(2, result), result);
  Task<> failed = StartAsTask(starter, Fail());
  Task<> stopped = StartAsTask(starter, Count(9, result));
  last.Stop();
  EXPECT_FALSE(counted.IsDone());
  world.Step(4, 0.1f);
  ASSERT_TRUE(counted.IsDone());
  EXPECT_EQ(counted.Result(), 2);
  EXPECT_THROW(failed.Result(), Engine::FormatError);
  EXPECT_TRUE(stopped.IsCancelled());
}

}  // namespace
}  // namespace Orvex
