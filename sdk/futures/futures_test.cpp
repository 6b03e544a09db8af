#include <gtest/gtest.h>
#include <thread>

#include "engine/scene/world.h"
#include "engine/tasks/background.h"
#include "sdk/futures/all_of.h"
#include "sdk/futures/executor.h"
#include "sdk/futures/native_executor.h"

namespace Kestova {
namespace {

std::exception_ptr Failure(const std::string& text) { return std::make_exception_ptr(Engine::Error(text)); }
template <class T>
std::string FailureOf(const IFuture<T>& future) {
  return future.Exception() ? Engine::Describe(future.Exception()) : "";
}

struct FuturesTest : testing::Test {
  Engine::World World;
  EngineExecutor Executor{World};
  std::string Log;
  auto Note(const std::string& text) {
    return [this, text] { Log += text + " "; };
  }
};

TEST_F(FuturesTest, CompletesOnceAndCallsItsFollowersInOrder) {
  const ISettableFuture<int> source;
  source.Finally(Note("last"));
  source
      .Then([this](int value) {
        Log += std::to_string(value) + " ";
        return value * 2;
      })
      .Then(Note("below"));
  source.Then(Note("second"));
  source.Catch([this](std::exception_ptr) { Log += "never "; });
  EXPECT_FALSE(source.Value());

  source.SetValue(3);
  source.SetValue(4);
  source.SetException(Failure("late"));
  source.Cancel();
  EXPECT_EQ(Log, "3 below second last ");
  EXPECT_EQ(source.Get(), 3);
  EXPECT_FALSE(source.Exception());
  // What comes later is called at once.
  EXPECT_EQ(source.Then([](int value) { return value + 1; }).Value(), 4);
}

TEST_F(FuturesTest, AFailureGoesDownTheChainUntilSomethingTakesItsPlace) {
  const ISettableFuture<int> source;
  const auto skipped = source.Then([this](int) { Log += "never "; });
  const auto seen = source.Catch([this](std::exception_ptr) { Log += "seen "; });
  const auto replaced = source.Catch([](std::exception_ptr) { return 7; });
  const auto replacedLater =
      source.Catch([this](std::exception_ptr) { return Executor.Execute([] { return 8; }); });
  // Those after a recovery still get the failure, and no missing value.
  const auto after = source.Then([this](int) { Log += "never "; });

  const auto failure = Failure("broken");
  source.SetException(failure);
  EXPECT_EQ(skipped.Exception(), failure);
  EXPECT_EQ(seen.Exception(), failure);
  EXPECT_EQ(after.Exception(), failure);
  EXPECT_EQ(replaced.Value(), 7);
  World.Step();
  EXPECT_EQ(replacedLater.Value(), 8);
  EXPECT_EQ(Log, "seen ");
  EXPECT_THROW(source.Get(), Engine::Error);
  EXPECT_EQ(source.Then([](int) {}).Catch([](std::exception_ptr) {}).Exception(), failure);

  // A handler that fails puts its failure in the place of the first.
  const ISettableFuture<> other;
  other.Catch([](std::exception_ptr) { throw Engine::Error("worse"); });
  const auto last = other.Then([] {});
  other.SetException(failure);
  EXPECT_EQ(FailureOf(last), "worse");
}

TEST_F(FuturesTest, WhatIsCancelledInTimeNeverRuns) {
  const ISettableFuture<> source;
  const auto chained = source.Then(Note("chained"));
  const auto queued = Executor.Execute(Note("queued"));
  const auto delayed = Executor.Execute(1000, Note("delayed"));
  int ends = 0;
  for (const auto& future : {chained, queued, delayed}) {
    future.Finally([&] { ends++; });
    future.Cancel();
    EXPECT_THROW(future.Get(), FutureCancelledException);
  }
  source.SetValue();
  World.Step(100, 0.1f);
  EXPECT_EQ(Log, "");
  EXPECT_EQ(ends, 3);
}

TEST_F(FuturesTest, WorkRunsOnLaterFramesInOrderWhateverTheDate) {
  Executor.Execute(300, Note("late"));
  Executor.Execute(100, Note("soon"));
  Executor.Execute([this] {
    Log += "first ";
    Executor.Execute(Note("next frame"));
  });
  Executor.Execute(Note("second"));
  const auto flat = Executor.Execute([this] { return Executor.Execute([] { return 5; }); });
  const auto failed = Executor.Execute([]() -> int { throw Engine::Error("no"); });
  EXPECT_EQ(Log, "");
  World.Step(0.01f);
  EXPECT_EQ(Log, "first second ");
  EXPECT_EQ(FailureOf(failed), "no");
  World.Clock.SetDate(0);
  World.Step(0.01f);
  EXPECT_EQ(Log, "first second next frame ");
  EXPECT_EQ(flat.Value(), 5);
  World.Step(1);
  EXPECT_EQ(Log, "first second next frame soon late ");
}

IFuture<std::string> Name(IFuture<int> number, IExecutor& executor) {
  const int value = co_await number;
  co_await executor.Execute(10, [] {});
  if (value < 0) throw Engine::Error("negative");
  co_return std::to_string(value);
}

TEST_F(FuturesTest, CoroutinesAwaitAndReturnThem) {
  const ISettableFuture<int> number;
  const auto name = Name(number, Executor), negative = Name(CompletedFuture(-1), Executor);
  number.SetValue(12);
  EXPECT_FALSE(name.IsDone());
  World.Step(1);
  EXPECT_EQ(name.Get(), "12");
  EXPECT_EQ(FailureOf(negative), "negative");
}

TEST_F(FuturesTest, WhoeverWaitsInVainIsFreed) {
  std::optional<ISettableFuture<int>> source;
  source.emplace();
  const IFuture<int> future = *source;
  const auto kept = std::make_shared<int>();
  const auto name = Name(future.Then([kept](int) { return 1; }), Executor);
  EXPECT_EQ(kept.use_count(), 2);
  source.reset();
  EXPECT_EQ(kept.use_count(), 1);
  EXPECT_FALSE(Name(future, Executor).IsDone());
}

TEST_F(FuturesTest, OtherThreadsWaitAndTheMainThreadRefuses) {
  const ISettableFuture<int> source;
  EXPECT_THROW(source.Get(), Engine::InvalidOperation);
  const auto waited = Engine::RunInBackground([future = IFuture<int>(source)] {
    try {
      future.Get(0);
    } catch (const Engine::TimeoutError&) {
      return future.Get();
    }
    return 0;
  });
  source.SetValue(9);
  // Whether it saw the time-out depends on who was first.
  const int value = waited.Result();
  EXPECT_TRUE(value == 9 || value == 0);
}

TEST_F(FuturesTest, AllOfWaitsForEachAndLosesNoValue) {
  const ISettableFuture<int> first, second, third;
  const auto all = AllOf<int>({first, second, third});
  third.SetValue(3);
  second.SetException(Failure("broken"));
  EXPECT_FALSE(all.IsDone());
  first.SetValue(1);
  try {
    all.Get();
    FAIL();
  } catch (const FutureCollectorException<int>& error) {
    EXPECT_EQ(error.Value.Completed, (std::vector{1, 3}));
    EXPECT_EQ(error.Value.Exceptions.size(), 1u);
  }
  EXPECT_TRUE(AllOf<int>({}).Get().Completed.empty());
}

TEST_F(FuturesTest, TheDevicesSystemAnswersByKey) {
  NativeExecutor native(Executor);
  std::string key;
  const auto ask = [&] { return native.ExecuteAsync(5000, [&](const std::string& given) { key = given; }); };
  const auto answered = ask();
  native.ReceiveNativeMessage(key + ":0:two\nlines: a:1:b");
  EXPECT_EQ(answered.Get(), "two\nlines: a:1:b");
  native.ReceiveNativeMessage(key + ":1:again");  // nobody waits for it any more

  const auto number = native.ExecuteAsync<int32_t>(5000, [&](const std::string& given) { key = given; });
  native.ReceiveNativeMessage(key + ":0:12");
  EXPECT_EQ(number.Get(), 12);
  const auto word = native.ExecuteAsync<int32_t>(5000, [&](const std::string& given) { key = given; });
  native.ReceiveNativeMessage(key + ":0:\"a\"");
  EXPECT_THROW(word.Get(), Engine::FormatError);

  const auto refused = ask();
  native.ReceiveNativeMessage(key + ":2:what");
  EXPECT_FALSE(refused.IsDone());
  native.ReceiveNativeMessage(key + ":1:no: really");
  EXPECT_EQ(FailureOf(refused), "no: really");

  const auto silent = ask();
  World.Step(6);
  EXPECT_EQ(FailureOf(silent), "The native request timed out!");
  const auto broken = native.ExecuteAsync(5000, [](const std::string&) { throw Engine::Error("no system"); });
  EXPECT_EQ(FailureOf(broken), "no system");
}

}  // namespace
}  // namespace Kestova
