#include "net/runtime/stepped_task.h"

#include <gtest/gtest.h>

#include "engine/scene/world.h"

namespace OrvexNet {
namespace {

using Engine::New;
using Engine::Ptr;

struct Step : SteppedTask {
  Engine::Routine RunImpl() override {
    HasRun = true;
    co_await Engine::NextFrame();
    if (Failure) std::rethrow_exception(Failure);
    if (IsToCancel) Cancel();
  }
  bool HasRun = false;
  bool IsToCancel = false;
  std::exception_ptr Failure;
};

struct Download : AsyncTask {
  Engine::Task<> RunImplAsync(Engine::CancellationToken token) override {
    Cancelled = token.WhenCancelled([source = Source] { source.SetCancelled(); });
    return Source.GetTask();
  }
  Engine::TaskSource<> Source;
  Engine::CancellationToken::Registration Cancelled;
};

class SteppedTaskTest : public testing::Test {
 protected:
  Engine::RoutineHandle Start(const Ptr<SteppedTask>& task) {
    return World.Routines.Start(SteppedTask::Run(task));
  }
  std::string ErrorOf(const SteppedTask& task) { return Engine::Describe(task.Error()); }
  static std::exception_ptr Failure(const std::string& text) {
    return std::make_exception_ptr(Engine::Error(text));
  }

  Engine::World World;
};

Engine::Routine RunAgain(Ptr<SteppedTask> task, std::string& failure) {
  try {
    co_await SteppedTask::Run(task);
  } catch (const Engine::Error& error) {
    failure = error.what();
  }
}

TEST_F(SteppedTaskTest, RunsOnceAtATimeAndKeepsItsOutcome) {
  const auto task = New<Step>();
  Start(task);
  EXPECT_TRUE(task->IsRunning());
  std::string failure;
  World.Routines.Start(RunAgain(task, failure));
  EXPECT_EQ(failure, "Task of type \"Step\" is already running.");
  World.Step();
  EXPECT_FALSE(task->IsRunning());
  EXPECT_TRUE(task->Continue());

  task->Failure = Failure("lost");
  Start(task);
  World.Step();
  EXPECT_EQ(ErrorOf(*task), "lost");
  task->SetError(nullptr);
  EXPECT_TRUE(task->IsError());

  task->Failure = nullptr;
  Engine::RoutineHandle run = Start(task);
  EXPECT_TRUE(task->Continue()) << "a new run forgets the last one's error";
  run.Stop();
  World.Step();
  EXPECT_FALSE(task->IsRunning());
}

TEST_F(SteppedTaskTest, AsynchronousWorkEndsTheTaskAsItEndsItself) {
  const auto failing = New<Download>(), cancelled = New<Download>();
  Start(failing);
  Start(cancelled);
  World.Step();
  failing->Source.SetFailure(Failure("offline"));
  cancelled->Cancel();
  World.Step();
  EXPECT_EQ(ErrorOf(*failing), "offline");
  EXPECT_TRUE(cancelled->IsCancelled());
  EXPECT_FALSE(cancelled->IsError());
}

TEST_F(SteppedTaskTest, ASequenceEndsWithTheFirstThatDoesNotGoWell) {
  const auto first = New<Step>(), second = New<Step>(), third = New<Step>();
  TaskSequence* sequence = nullptr;
  const auto run = [&](const std::function<void()>& meanwhile = {}) {
    const auto made = New<TaskSequence>();
    sequence = made.Get();
    for (const auto& task : {first, second, third}) made->Add(task);
    Start(made);
    if (meanwhile) meanwhile();
    for (int i = 0; i < 4; i++) World.Step();
    return made;
  };
  second->Failure = Failure("lost");
  const auto failed = run([&] { EXPECT_THROW(sequence->Add(first), Engine::InvalidOperation); });
  EXPECT_EQ(ErrorOf(*failed), "lost");
  EXPECT_EQ(failed->CurrentTask(), second);
  EXPECT_FALSE(third->HasRun);
  failed->Clear();

  second->Failure = nullptr;
  second->IsToCancel = true;
  EXPECT_TRUE(run()->IsCancelled());
  EXPECT_TRUE(third->IsCancelled());
  EXPECT_FALSE(third->HasRun);

  second->IsToCancel = false;
  EXPECT_TRUE(run()->Continue());
  EXPECT_TRUE(third->HasRun);
}

TEST_F(SteppedTaskTest, ATaskThatWasCancelledRunsAnewOnceItHasEnded) {
  const auto task = New<Step>();
  const auto first = Start(task);
  task->Cancel();
  const auto second = Start(task);
  EXPECT_TRUE(first.IsRunning());
  World.Step();
  EXPECT_FALSE(first.IsRunning());
  EXPECT_TRUE(second.IsRunning());
  for (int i = 0; i < 3; i++) World.Step();
  EXPECT_FALSE(second.IsRunning());
  EXPECT_TRUE(task->Continue());
}

TEST_F(SteppedTaskTest, ASequenceThatWasCancelledMayBeChangedAtOnce) {
  const auto sequence = New<TaskSequence>();
  sequence->Add(New<Step>());
  const auto run = Start(sequence);
  sequence->Cancel();
  sequence->Clear();
  World.Step();
  EXPECT_FALSE(run.IsRunning());
  EXPECT_TRUE(sequence->IsCancelled());
}

}  // namespace
}  // namespace OrvexNet
