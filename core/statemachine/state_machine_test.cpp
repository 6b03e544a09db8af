/*
 * Drives the state machine with four fake states and a fake bundle loader, and checks the exact
 * order of what happens. The fakes and the listener for state changes append short words to one
 * shared string, and the tests compare that string step by step. A load doesn't end by itself: the
 * loader queues its callback until the test ends it, as a success or a failure, so the machine can
 * be looked at or sent elsewhere while a load is pending.
 */
#include "core/statemachine/state_machine.h"

#include <gtest/gtest.h>

#include "engine/scene/world.h"

namespace Zal {

// Stands in for the real one, which the machine only passes on.
class AssetBundleContext : public Engine::Object {
 public:
  std::string Bundles;
  bool IsDisposed = false;
};

namespace {

using Engine::New;
using Engine::Ptr;

// Being global it outlives a test, so the fixture's constructor clears it before the test's own
// steps.
std::string Told;

class FakeBundles : public StateBundles {
 public:
  void Push(const std::vector<std::string>& bundles, const std::string&, Loaded loaded) override {
    const auto context = New<AssetBundleContext>();
    for (const std::string& bundle : bundles) context->Bundles += bundle;
    Told += "load " + context->Bundles + " ";
    // The context is made when the load starts and is handed over after a failure too, so the
    // machine has something to let go in both cases.
    Loading.push_back([=](bool success) { loaded(success, context); });
  }
  void Swap(const Context& old, const std::vector<std::string>& bundles, const std::string& state,
            Loaded loaded) override {
    // The new load starts before the old context is let go, hence the order "load b free mx" in
    // the tests.
    Push(bundles, state, loaded);
    if (old) Dispose(old);
  }
  void Dispose(const Context& context) override {
    // The flag is set and its old value read in one go, so a second disposal of the same context
    // tells nothing.
    if (!std::exchange(context->IsDisposed, true)) Told += "free " + context->Bundles + " ";
  }
  bool IsDisposed(const Context& context) const override { return context->IsDisposed; }

  void EndLoads(bool success = true) {
    // The list is emptied before the callbacks run. A load that one of them starts goes into the
    // new list and waits for the next call, instead of changing the list being walked.
    for (const auto& end : std::exchange(Loading, {})) end(success);
  }
  std::vector<std::function<void(bool)>> Loading;
};

struct Game {
  std::string Name = "game";
};

template <class Self>
class TellingState : public AbstractState<Game> {
 public:
  using AbstractState::AbstractState;
  std::vector<std::string> Bundles;
  std::function<void()> WhenEntered;

  // Adds the first letter of the state's type, so Map tells "enterM". The four states begin with
  // different letters, which keeps them apart.
  void Tell(const std::string& what) { Told += what + NameOf<Self>().substr(0, 1) + " "; }
  // The tests mostly pass null parameters and still expect "init", so a machine that handed the
  // null on would show up as "bare".
  void OnPreInit() override { Tell(_parameters ? "init" : "bare"); }
  std::vector<std::string> GetBundlesToLoad() override { return Bundles; }
  void OnEnter() override {
    Tell("enter");
    if (WhenEntered) WhenEntered();
  }
  void OnUpdate() override { Tell("update"); }
  void OnExit() override { Tell("exit"); }
  void OnPostprocessExit() override { Tell("after"); }
  using AbstractState::OnChangeState;
};
struct Map : TellingState<Map> {
  using TellingState::TellingState;
};
struct Battle : TellingState<Battle> {
  using TellingState::TellingState;
};
struct SlowAbility : TellingState<SlowAbility> {
  using TellingState::TellingState;
};
struct CharacterSheet_State : TellingState<CharacterSheet_State> {
  using TellingState::TellingState;
};

class StateMachineTest : public testing::Test {
 protected:
  StateMachineTest() {
    for (const StateMachine::StatePtr& state :
         std::vector<StateMachine::StatePtr>{_map, _battle, _sheet, New<SlowAbility>(_game)}) {
      _machine.AddState(state);
    }
    // An empty pair of brackets means that the machine has been left without a state.
    _machine.StateChangedEvent.Add([](const std::string& state) { Told += "[" + state + "] "; });
    Told.clear();
  }
  std::string Change(const std::string& state) {
    Told.clear();
    _machine.SetState(state, nullptr);
    return Told;
  }
  std::string EndLoads(bool success = true) {
    Told.clear();
    _bundles.EndLoads(success);
    return Told;
  }
  void GiveBundles() {
    _map->Bundles = {"m"};
    _battle->Bundles = {"b"};
    _sheet->Bundles = {"s"};
  }

  Engine::World _world;
  Game _game;
  FakeBundles _bundles;
  // Declared after the loader whose address it gets, and so destroyed before it.
  StateMachine _machine{&_bundles};
  Ptr<Map> _map = New<Map>(_game);
  Ptr<Battle> _battle = New<Battle>(_game);
  Ptr<CharacterSheet_State> _sheet = New<CharacterSheet_State>(_game);
};

TEST_F(StateMachineTest, WithoutBundlesAStateIsEnteredAtOnce) {
  EXPECT_EQ(Change("Map"), "initM enterM [Map] ");
  EXPECT_EQ(Change("Battle"), "exitM initB enterB [Battle] afterM ");
  EXPECT_EQ(Change("Battle"), "");
  EXPECT_EQ(Change("SlowAbility"), "exitB initS enterS [SlowAbility] afterB ");
  // Unlike Battle just above, SlowAbility is left and entered again when it is asked for while
  // current.
  EXPECT_EQ(Change("SlowAbility"), "exitS initS enterS [SlowAbility] afterS ");
  Told.clear();
  _machine.Update();
  _machine.ReloadState(nullptr);
  // A reload tells "after" before the state is initialised again, while a change tells it last.
  EXPECT_EQ(Told, "updateS exitS afterS initS enterS [SlowAbility] ");
  EXPECT_EQ(Change("Nowhere"), "exitS [] ");
  EXPECT_EQ(_machine.CurrentState(), nullptr);
}

TEST_F(StateMachineTest, AStateMayAskForTheNextWhileItIsEntered) {
  _map->WhenEntered = [this] { _map->OnChangeState("Battle"); };
  // The request runs inside the map's OnEnter, so the whole change to Battle happens before the
  // outer change goes on. The outer one then reports the state that is current by now, which gives
  // [Battle] twice and [Map] not at all.
  EXPECT_EQ(Change("Map"), "initM enterM exitM initB enterB [Battle] afterM [Battle] ");
  EXPECT_EQ(_machine.GetCurrentStateType(), "Battle");
  EXPECT_EQ(_machine.Find<Battle>(), _battle);
  // A second state of the same type doesn't replace the first.
  _machine.AddState(New<Battle>(_game));
  EXPECT_EQ(_machine.Find<Battle>(), _battle);
  Told.clear();
  _machine.Reset();
  // After a reset the states can still ask for a change, but nothing more is told.
  _map->OnChangeState("Battle");
  EXPECT_EQ(Told, "exitB ");
  EXPECT_FALSE(_machine.CanSetState("Map"));
}

TEST_F(StateMachineTest, BundlesAreLoadedFirstAndTheOldOnesLetGo) {
  GiveBundles();
  const auto parameters = New<Parameters>();
  parameters->addParam(StateMachine::ADDITIONAL_BUNDLES, std::vector<std::string>{"x"});
  _machine.SetState("Map", parameters);
  // The additional bundles follow the state's own: "m" and "x" become "mx".
  EXPECT_EQ(Told, "initM load mx ");
  EXPECT_EQ(EndLoads(), "enterM [Map] ");
  EXPECT_EQ(Change("Battle"), "exitM initB load b free mx ");
  // "after" of the old state waits until the new one has loaded and been entered.
  EXPECT_EQ(EndLoads(), "enterB [Battle] afterM ");
}

TEST_F(StateMachineTest, TheWayBackFromALightStateNeedsNoLoading) {
  GiveBundles();
  Change("Map");
  EndLoads();
  // No "free m" here: the map's bundles are kept while the sheet is shown, which is why the way
  // back has no "load m".
  EXPECT_EQ(Change("CharacterSheet_State"), "exitM initC load s ");
  EXPECT_EQ(EndLoads(), "enterC [CharacterSheet_State] afterM ");
  EXPECT_EQ(Change("Map"), "exitC initM enterM [Map] afterC ");
  _world.Step();
  // Told isn't cleared between these two checks, so only "free s" is new: the sheet's bundles go
  // with the next step of the world.
  EXPECT_EQ(Told, "exitC initM enterM [Map] afterC free s ");
}

TEST_F(StateMachineTest, ALightStateLeadsElsewhereOnlyThroughLoading) {
  GiveBundles();
  for (const char* state : {"Battle", "Map", "CharacterSheet_State"}) {
    Change(state);
    EndLoads();
  }
  EXPECT_EQ(Change("Battle"), "exitC initB load b free s ");
  EndLoads();
  // What the map kept below the sheet goes when the map has loaded anew.
  EXPECT_EQ(Change("Map"), "exitB initM load m free b ");
  EXPECT_EQ(EndLoads(), "free m enterM [Map] afterB ");
}

TEST_F(StateMachineTest, WhatIsLoadedTooLateOrInPartIsLetGo) {
  GiveBundles();
  Change("Map");
  Change("Battle");
  // Both loads end here, the map's first. It is no longer wanted, so its context is freed without
  // entering the map.
  EXPECT_EQ(EndLoads(), "free m enterB [Battle] afterM ");
  Change("Map");
  // A failed load frees its context and enters nothing.
  EXPECT_EQ(EndLoads(false), "free m ");
  {
    // This machine is destroyed while its load is pending. The callback that runs afterwards still
    // has to free the context.
    StateMachine shortLived(&_bundles);
    shortLived.AddState(_battle);
    shortLived.SetState("Battle", nullptr);
  }
  EXPECT_EQ(EndLoads(), "free b ");
}

}  // namespace
}  // namespace Zal
