#include "engine/tasks/task.h"

#include <gmock/gmock.h>
#include <thread>

#include "engine/core/log.h"
#include "engine/tasks/background.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/together.h"

namespace Engine {
namespace {

Task<int> AddOne(Task<int> before) { co_return co_await before + 1; }

Task<std::thread::id> ThreadAfterWaiting(Task<> before) {
  co_await before;
  co_return std::this_thread::get_id();
}

TEST(TaskTest, GoesOnWhenTheAwaitedTaskEnds) {
  TaskSource<int> source;
  Task<int> sum = AddOne(AddOne(source.GetTask()));
  EXPECT_FALSE(sum.IsDone());
  EXPECT_TRUE(source.SetResult(1));
  EXPECT_EQ(sum.Result(), 3);
  EXPECT_FALSE(source.SetResult(5)) << "only the first completion counts";
}

TEST(TaskTest, AFailurePassesToWhoAwaits) {
  TaskSource<int> failing, cancelled;
  Task<int> first = AddOne(failing.GetTask()), second = AddOne(cancelled.GetTask());
  failing.SetFailure(FormatError("bad"));
  cancelled.SetCancelled();
  EXPECT_TRUE(first.IsFailed());
  EXPECT_THROW(first.Result(), FormatError);
  EXPECT_TRUE(second.IsCancelled());
}

TEST(TaskTest, AFailingListenerKeepsTheResultFromNobody) {
  std::string logged;
  LogSink sink([&](const LogMessage& message) { logged += message.Text; });
  TaskSource<int> source;
  source.GetTask().WhenDone([] { throw FormatError("bad"); });
  const Task<int> sum = AddOne(source.GetTask());
  EXPECT_TRUE(source.SetResult(1));
  EXPECT_EQ(sum.Result(), 2);
  EXPECT_THAT(logged, testing::HasSubstr("bad"));
}

TEST(TaskTest, GoesOnOnTheThreadOnWhichItBeganToWait) {
  QueueDispatcher queue;
  Dispatcher::Scope scope(&queue);
  Task<std::thread::id> task = ThreadAfterWaiting(RunInBackground([] {}));
  while (!task.IsDone()) queue.RunOneTurn();
  EXPECT_EQ(task.Result(), std::this_thread::get_id());
}

TEST(TaskTest, WaitingCodeIsFreedWhenItsThreadEndsBeforeTheTask) {
  auto token = std::make_shared<int>(0);
  auto wait = [](std::shared_ptr<int> held, Task<> task) -> Task<> {
    co_await task;
    ADD_FAILURE() << "there is no thread to go on on " << held;
  };
  TaskSource<> source;
  {
    QueueDispatcher queue;
    Dispatcher::Scope scope(&queue);
    wait(token, source.GetTask()).Forget();
  }
  source.SetResult();
  EXPECT_EQ(token.use_count(), 1);
}

TEST(TaskTest, WorkPostedByPostedWorkWaitsForTheNextTurn) {
  QueueDispatcher queue;
  int turns = 0;
  queue.Post(Work([&] {
    turns++;
    queue.Post(Work([&] { turns++; }));
  }));
  queue.RunOneTurn();
  EXPECT_EQ(turns, 1);
  queue.RunOneTurn();
  EXPECT_EQ(turns, 2);
}

TEST(TaskTest, AllWhoWaitForOneAnotherGoOnWithinATurn) {
  QueueDispatcher queue;
  Dispatcher::Scope scope(&queue);
  TaskSource<int> source;
  const Task<int> sum = AddOne(AddOne(AddOne(source.GetTask())));
  queue.Post(Work([&] { source.SetResult(1); }));
  queue.RunOneTurn();
  ASSERT_TRUE(sum.IsDone());
  EXPECT_EQ(sum.Result(), 4);
}

TEST(TaskTest, AQueueEndsWhileTheWorkThatItDropsPostsMore) {
  const auto posted = std::make_shared<int>(0);
  {
    QueueDispatcher queue;
    std::shared_ptr<void> postsAtItsEnd(nullptr, [&](void*) {
      for (int i = 0; i < 10; i++) queue.Post(Work([posted] {}));
    });
    queue.Post(Work([last = std::move(postsAtItsEnd)] {}));
    EXPECT_EQ(posted.use_count(), 1);
  }
  EXPECT_EQ(posted.use_count(), 1);
}

TEST(TaskTest, WaitingCodeIsFreedWithTheTaskThatNeverEnds) {
  auto token = std::make_shared<int>(0);
  auto wait = [](std::shared_ptr<int>, Task<int> task) -> Task<> { co_await task; };
  {
    TaskSource<int> never;
    wait(token, never.GetTask()).Forget();
    EXPECT_GT(token.use_count(), 1);
  }
  EXPECT_EQ(token.use_count(), 1);
  const Task<int> abandoned = TaskSource<int>().GetTask();
  wait(token, abandoned).Forget();
  EXPECT_EQ(token.use_count(), 1) << "also when it begins to wait afterwards";
}

TEST(CancellationTest, ALinkedSourceFollowsEither) {
  CancellationSource first, second, linked(first.Token(), second.Token());
  int calls = 0;
  auto kept = linked.Token().WhenCancelled([&] { calls++; });
  linked.Token().WhenCancelled([&] { calls += 10; }).reset();
  second.Cancel();
  first.Cancel();
  EXPECT_TRUE(linked.IsCancelled());
  EXPECT_EQ(calls, 1);
  EXPECT_THROW(linked.Token().ThrowIfCancelled(), Cancelled);
}

TEST(TogetherTest, EachPieceIsDoneOnceBeforeItComesBack) {
  for (int turn = 0; turn < 2000; turn++) {
    std::vector<int> done(20);
    std::atomic<size_t> next = 0;
    DoTogether([&] {
      for (size_t piece = next++; piece < done.size(); piece = next++) done[piece]++;
    });
    ASSERT_EQ(done, std::vector<int>(done.size(), 1));
  }
}

}  // namespace
}  // namespace Engine
