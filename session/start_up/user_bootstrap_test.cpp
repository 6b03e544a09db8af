/*
 * Drives whole runs with small modules and checks the order in which they begin, the results
 * handed back and what is reported. Modules write to Steps as they are entered, while the fixture
 * collects results and step reports. Waits keeps a run open until a test raises StartBootstrap by
 * hand, so that the run can be looked at halfway.
 */
#include "session/start_up/user_bootstrap.h"

#include <gmock/gmock.h>

#include "analytics/hub/recorded_traces.h"
#include "engine/scene/world.h"
#include "engine/testing/expected_mistake.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "session/states/game_state_controller.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

std::string Steps;  // a letter for each of First, Waits and Last that begins

class First : public BaseStateBootstrapModule {
 public:
  explicit First(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "First") {}
  void OnEnter() override {
    Steps += "f";
    Done();
  }
  // A visible mark in the result, which shows that completed modules were asked. Last inherits it.
  void SetBootstrapResult(BootstrapResult& result) const override { result.HasMatchInProgress = true; }
};

class Waits : public BaseStateBootstrapModule {
 public:
  explicit Waits(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Waits") {}
  void OnEnter() override {
    Steps += "w";
    DoneOn(EventDelegate::StartBootstrap);
  }
};

class Last : public First {
 public:
  using First::First;
  // Needed by the test of the wrong order, which adds Last ahead of Waits.
  Modules GetDependencies() const override { return {typeid(Waits)}; }
  void OnEnter() override {
    Steps += "l";
    Done();
  }
};

class Jumps : public BaseStateBootstrapModule {
 public:
  explicit Jumps(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Jumps") {}
  // Jumps while it is still being entered, so the target begins inside this module's own
  // activation.
  void OnEnter() override { JumpTo<Last>(); }
};

class Breaks : public BaseStateBootstrapModule {
 public:
  explicit Breaks(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Breaks") {}
  void OnEnter() override {}
  void OnUpdate() override {
    // Carries a second error inside, so that the report has a cause to list.
    throw Engine::InvalidOperation("broken", std::make_exception_ptr(Engine::FileError("no file")));
  }
};

class UserBootstrapTest : public testing::Test {
 protected:
  UserBootstrapTest() {
    // Steps is global and would otherwise keep the letters of the test before.
    Steps.clear();
    // Steps are reported only in this state; without it _reported would stay empty.
    _world.AddObject("States").Add<GameStateController>().ChangeState(GameState::Bootstrap);
    UserBootstrap::StepLogged.Add([this](const BootstrapStep& step) { _reported += step.Result + " "; });
  }
  void Start() {
    _bootstrap.Start("Regular", [this](const BootstrapResult& result) { _results.push_back(result); });
  }

  // Declared ahead of the bootstrap, so it is created before it and destroyed after it. Start
  // needs a current world.
  Engine::World _world;
  UserBootstrap _bootstrap{"Full"};
  std::vector<BootstrapResult> _results;
  std::string _reported;
};

TEST_F(UserBootstrapTest, ModulesRunOneAfterTheOther) {
  _bootstrap.AddState<First>();
  _bootstrap.AddState<Waits>();
  _bootstrap.AddState<Last>();
  std::vector<EventDelegate::Properties> completed;
  EventDelegate::BootstrapStateCompletedEvent.Add(
      [&](const EventDelegate::Properties& properties) { completed.push_back(properties); });
  bool isConnected = false;
  EventDelegate::UserConnected.Add([&] { isConnected = true; });
  const RecordedTraces traces;

  Start();
  // First completes while it is entered, so Start gets as far as Waits before it returns.
  EXPECT_EQ(Steps, "fw");
  EXPECT_TRUE(_results.empty());

  // Completes Waits. Last then begins and completes within this same call, and the run ends with
  // it.
  EventDelegate::OnStartBootstrap(false);
  EXPECT_EQ(Steps, "fwl");
  ASSERT_EQ(_results.size(), 1u);
  EXPECT_TRUE(_results[0].Success());
  EXPECT_TRUE(_results[0].HasMatchInProgress) << "modules add to the result";
  EXPECT_TRUE(_bootstrap.IsBootstrapCompleted());
  EXPECT_TRUE(isConnected);
  // One word from bootstrap_start and one from bootstrap_end; the modules here log no steps
  // themselves.
  EXPECT_EQ(_reported, "na success ");
  ASSERT_EQ(completed.size(), 3u);
  EXPECT_EQ(std::any_cast<std::string>(completed[1].At("state_name")), "Waits`1");
  EXPECT_EQ(std::any_cast<std::string>(completed[1].At("bootstrap_source")), "Full_Regular");
  // Listed in the order in which they ended, so the trace of the run itself comes last.
  EXPECT_THAT(traces.Ended(), ElementsAre(StartsWith("First from_state=NullOrEmpty"),
                                          HasSubstr("from_state=First"), StartsWith("Last "),
                                          "Bootstrap type=Full method_at_start=n/a level=1 in_ftue=True"));

  EventDelegate::OnStartBootstrap(true);
  EXPECT_EQ(_results.size(), 1u) << "a module that has ended no longer listens";
}

TEST_F(UserBootstrapTest, AModuleThatDependsOnALaterOneIsAMistake) {
  _bootstrap.AddState<Last>();
  _bootstrap.AddState<Waits>();
  // Must exist before Start, which is where the order is checked.
  const Engine::ExpectedMistake mistake("Last depends on Waits, which runs later.");
  Start();
}

TEST_F(UserBootstrapTest, AJumpPassesModulesOver) {
  _bootstrap.AddState<Jumps>();
  _bootstrap.AddState<Waits>();
  _bootstrap.AddState<Last>();
  Start();
  // Waits was never entered but counts as completed, so the run can end once Last is done.
  EXPECT_EQ(Steps, "l");
  EXPECT_EQ(_results.size(), 1u);
}

TEST_F(UserBootstrapTest, WhatAModuleThrowsEndsTheRun) {
  _bootstrap.AddState<First>();
  _bootstrap.AddState<Breaks>();
  _bootstrap.AddState<Last>();
  EventDelegate::Properties error;
  EventDelegate::BootstrapStateErrorEvent.Add([&](const EventDelegate::Properties& heard) { error = heard; });
  Start();
  // Breaks is entered without trouble and throws only in its first update.
  _bootstrap.Update();
  ASSERT_EQ(_results.size(), 1u);
  EXPECT_TRUE(_results[0].Error.As<BootstrapException>());
  EXPECT_TRUE(_results[0].HasMatchInProgress) << "what completed before still counts";
  EXPECT_EQ(std::any_cast<std::string>(error.At("inner_exception_1")), "no file");
  // Last never begins, because a failure ends the run instead of leading on.
  EXPECT_EQ(Steps, "f");
  EXPECT_EQ(_reported, "na Failure ");
}

TEST_F(UserBootstrapTest, ACancelledRunIsInert) {
  _bootstrap.AddState<Waits>();
  _bootstrap.AddState<Last>();
  Start();
  std::string state;
  EventDelegate::BootstrapCancelEvent.Add([&](const EventDelegate::Properties& properties) {
    // Read inside the event, while the cancelled module is still the current one.
    state = std::any_cast<std::string>(properties.At("state_name"));
  });
  _bootstrap.Cancel("OnReloadGame");
  EXPECT_EQ(state, "Waits`1");
  // Would complete Waits if it still listened. Neither this nor the update may bring Last to
  // begin.
  EventDelegate::OnStartBootstrap(true);
  _bootstrap.Update();
  EXPECT_EQ(Steps, "w");
  // Cancelling doesn't call the callback, not even with a failure.
  EXPECT_TRUE(_results.empty());
}

}  // namespace
}  // namespace Zal
