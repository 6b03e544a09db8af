#include <gmock/gmock.h>

#include "engine/core/log.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "engine/testing/expected_mistake.h"

namespace Engine {
namespace {

// Writes down which hooks were called, as in "a.Created ".
std::string Heard;

class Witness : public Component {
 protected:
  void OnCreated() override { Say("Created"); }
  void OnEnabled() override { Say("Enabled"); }
  void OnFirstFrame() override { Say("First"); }
  void OnFrame() override { Say("Frame"); }
  void OnLateFrame() override { Say("Late"); }
  void OnDisabled() override { Say("Disabled"); }
  void OnDestroyed() override { Say("Destroyed"); }

 private:
  void Say(const char* what) { Heard += Name() + "." + what + " "; }
};

class SceneTest : public testing::Test {
 protected:
  void SetUp() override { Heard.clear(); }
  static std::string TakeHeard() { return std::exchange(Heard, ""); }
  World _world;
};

TEST_F(SceneTest, HooksComeInTheirOrder) {
  SceneObject& parent = _world.AddObject("a");
  parent.SetActive(false);
  parent.Add<Witness>();
  parent.AddChild("b").Add<Witness>();
  _world.Step();
  EXPECT_EQ(TakeHeard(), "") << "an object that was never active has run no hook";
  parent.SetActive(true);
  EXPECT_EQ(TakeHeard(), "a.Created b.Created a.Enabled b.Enabled ");
  _world.Step();
  EXPECT_EQ(TakeHeard(), "a.First b.First a.Frame b.Frame a.Late b.Late ");
  parent.Get<Witness>()->SetEnabled(false);
  _world.Step();
  EXPECT_EQ(TakeHeard(), "a.Disabled b.Frame b.Late ");

  const Ref<SceneObject> child = parent.Child(0);
  _world.Destroy(parent);
  EXPECT_TRUE(child);
  EXPECT_EQ(parent.ChildCount(), 1u);
  _world.Step();
  EXPECT_EQ(TakeHeard(), "b.Frame b.Late b.Disabled a.Destroyed b.Destroyed ");
  EXPECT_FALSE(child);
  EXPECT_THROW(child->Name(), MissingReference);
}

class Failing : public Component {
  void OnFrame() override { throw InvalidOperation("broken"); }
};

TEST_F(SceneTest, AHookThatThrowsIsAMistakeAndTheFrameGoesOn) {
  const ExpectedMistake mistake("bad/part (Failing): broken");
  _world.AddObject("bad").AddChild("part").Add<Failing>();
  _world.AddObject("good").Add<Witness>();
  _world.Step();
  EXPECT_THAT(TakeHeard(), testing::HasSubstr("good.Frame"));
}

TEST_F(SceneTest, WhatThrowsWithinAFrameDoesNotEndIt) {
  std::vector<std::string> logged;
  LogSink sink([&](const LogMessage& message) { logged.emplace_back(message.Text); });
  const auto fail = [] { throw InvalidOperation("broken"); };
  for (const FramePhase phase : {FramePhase::Input, FramePhase::FixedStep, FramePhase::Tweens,
                                 FramePhase::Animation, FramePhase::Layout, FramePhase::FrameEnd}) {
    _world.During(phase).Add(fail);
  }
  _world.Scenes.Define("Map", [](Scene& scene) { scene.AddRoot("map").Add<Witness>(); });
  _world.Scenes.Loaded.Add([](Scene&, LoadMode) { throw InvalidOperation("broken"); });
  const Task<Scene*> map = _world.Scenes.Load("Map", LoadMode::Single);
  _world.Step(0.02f);
  EXPECT_EQ(TakeHeard(), "map.Created map.Enabled map.First map.Frame map.Late ");
  EXPECT_TRUE(map.IsSuccessful());
  EXPECT_EQ(logged.size(), 7u);
}

TEST_F(SceneTest, PlacesAreKeptWhenTheParentChanges) {
  SceneObject& parent = _world.AddObject("parent");
  parent.LocalPosition = {10, 0, 0};
  parent.LocalRotation = Quaternion::FromEuler(0, 90, 0);
  parent.LocalScale = {2, 2, 2};
  SceneObject& child = _world.AddObject("child");
  child.LocalPosition = {10, 4, 2};
  child.SetParent(&parent);
  EXPECT_NEAR(child.Position().Z, 2, 1e-4);
  EXPECT_NEAR(child.LocalPosition.X, -1, 1e-4);
  EXPECT_NEAR(child.Scale().X, 1, 1e-4);
  EXPECT_THROW(parent.SetParent(&child), InvalidOperation);
}

// Does what it is told to while its object ends.
class Meddler : public Component {
 public:
  std::function<void(Meddler&)> WhenDisabled, WhenDestroyed;

 protected:
  void OnDisabled() override {
    if (WhenDisabled) WhenDisabled(*this);
  }
  void OnDestroyed() override {
    Heard += "Destroyed ";
    if (WhenDestroyed) WhenDestroyed(*this);
  }
};

TEST_F(SceneTest, HooksMayChangeWhatIsBeingDestroyed) {
  const auto destroyAll = [](Meddler& self) {
    self.GetWorld().DestroyNow(self);
    self.GetWorld().DestroyNow(self.Owner());
  };
  const std::pair<std::function<void(Meddler&)>, const char*> cases[] = {
      {destroyAll, "it is destroyed once more"},
      {[](Meddler& self) { self.Owner().SetActive(true); }, "it is switched on again"},
      {[](Meddler& self) { self.SetEnabled(false), self.SetEnabled(true); }, "so is a component"},
      {[](Meddler& self) {
         for (int i = 0; i < 9; i++) self.Owner().Add<Witness>();
       },
       "it gets more components"}};
  for (const auto& [meddle, what] : cases) {
    for (const bool whenDisabled : {true, false}) {
      for (const bool wholeObject : {true, false}) {
        SCOPED_TRACE(what + std::string(whenDisabled ? ", early" : ", late"));
        SceneObject& object = _world.AddObject("a").AddChild("b");
        Meddler& meddler = object.Add<Meddler>();
        object.Add<Meddler>();
        (whenDisabled ? meddler.WhenDisabled : meddler.WhenDestroyed) = meddle;
        _world.DestroyNow(wholeObject ? static_cast<WorldObject&>(object) : meddler);
        _world.Step();
        TakeHeard();
        _world.Step();
        EXPECT_THAT(TakeHeard(), testing::Not(testing::HasSubstr("Destroyed")));
        if (Ref<SceneObject> parent = _world.FindObject("a")) _world.DestroyNow(*parent);
        _world.Step();
        TakeHeard();
      }
    }
  }
}

class Listener : public Component {
 public:
  static inline Event<> Rang;
  bool SwitchesItselfOff = false;

 private:
  void OnCreated() override { Follow("created"); }
  void OnEnabled() override {
    if (SwitchesItselfOff) SetEnabled(false);
    Follow("enabled");
  }
  void OnFirstFrame() override { Follow("first"); }
  void OnDisabled() override { Rang.Raise(); }
  void OnDestroyed() override { Rang.Raise(); }

  void Follow(const std::string& since) {
    _listeners.Add(Rang, [since] { Heard += since + " "; });
  }
};

TEST_F(SceneTest, WhatAComponentSubscribesToEndsByItself) {
  SceneObject& object = _world.AddObject("a");
  Listener& listener = object.Add<Listener>();
  _world.Step();
  Listener::Rang.Raise();
  EXPECT_EQ(TakeHeard(), "created enabled first ");
  object.SetActive(false);
  EXPECT_EQ(TakeHeard(), "created first ") << "OnDisabled hears nothing more of what OnEnabled subscribed to";
  object.SetActive(true);
  Listener::Rang.Raise();
  EXPECT_EQ(TakeHeard(), "created first enabled ") << "nothing is heard twice";

  listener.SwitchesItselfOff = true;
  listener.SetEnabled(false), listener.SetEnabled(true);
  TakeHeard();
  Listener::Rang.Raise();
  EXPECT_EQ(TakeHeard(), "created first ");

  _world.DestroyNow(object);
  EXPECT_EQ(TakeHeard(), "") << "nor does OnDestroyed hear anything";
  EXPECT_FALSE(Listener::Rang.HasHandlers()) << "though the component is freed when the frame ends";
}

TEST_F(SceneTest, WhatAHookMovesAwayOutlivesItsParent) {
  SceneObject& parent = _world.AddObject("a");
  SceneObject& moved = parent.AddChild("b");
  moved.Add<Witness>();
  Meddler& first = parent.AddChild("c").Add<Meddler>();
  first.Owner().SetSiblingIndex(0);
  first.WhenDestroyed = [&](Meddler&) { moved.SetParent(nullptr); };
  _world.DestroyNow(parent);
  _world.Step();
  TakeHeard();
  _world.Step();
  EXPECT_EQ(TakeHeard(), "b.Frame b.Late ");
}

TEST_F(SceneTest, SearchesSkipWhatIsInactive) {
  SceneObject& root = _world.AddObject("root");
  SceneObject& hidden = root.AddChild("hidden");
  hidden.AddChild("leaf").Add<Witness>();
  EXPECT_TRUE(_world.FindObject("root/hidden/leaf"));
  EXPECT_TRUE(_world.Find<Witness>());
  hidden.SetActive(false);
  EXPECT_FALSE(_world.FindObject("leaf"));
  EXPECT_FALSE(_world.FindObject("root/hidden/leaf"));
  EXPECT_FALSE(_world.Find<Witness>());
  EXPECT_TRUE(root.GetBelow<Witness>(Search::All));
}

TEST_F(SceneTest, ScenesReplaceOneAnotherAndKeepWhatIsKept) {
  _world.Scenes.Define("Menu", [](Scene& scene) { scene.AddRoot("menu").Add<Witness>(); });
  _world.Scenes.Define("Map", [](Scene& scene) { scene.AddRoot("map").Add<Witness>(); });
  _world.Scenes.Loaded.Add([](Scene& scene, LoadMode) { Heard += scene.Name() + " loaded "; });
  Task<Scene*> menu = _world.Scenes.Load("Menu", LoadMode::Single);
  EXPECT_FALSE(menu.IsDone());
  _world.Step();
  ASSERT_TRUE(menu.IsDone());
  EXPECT_EQ(TakeHeard().substr(0, 37), "menu.Created menu.Enabled Menu loaded");

  SceneObject& kept = _world.AddObject("kept");
  _world.Scenes.KeepAcrossScenes(kept);
  const Ref<SceneObject> alive = kept;
  _world.Scenes.Load("Map", LoadMode::Additive).Forget();
  _world.Step();
  EXPECT_EQ(_world.Scenes.All().size(), 2u);
  _world.Scenes.Unloaded.Add([](const std::string& name) { Heard += name + " gone "; });
  TakeHeard();
  _world.Scenes.Load("Map", LoadMode::Single).Forget();
  _world.Step();
  EXPECT_THAT(TakeHeard(), testing::HasSubstr("Menu gone Map gone map.Created"));
  EXPECT_EQ(_world.Scenes.All().size(), 1u);
  EXPECT_TRUE(alive);
  EXPECT_FALSE(_world.FindObject("menu"));
  EXPECT_TRUE(_world.Scenes.Load("Nowhere", LoadMode::Single).IsFailed());

  _world.Scenes.Define("Broken", [](Scene&) { throw Error("broken"); });
  const Task<Scene*> broken = _world.Scenes.Load("Broken", LoadMode::Single);
  _world.Step();
  EXPECT_TRUE(broken.IsFailed());
  EXPECT_TRUE(_world.AddObject("new").IsActive()) << "there is always a scene for new objects";
}

TEST_F(SceneTest, WhatASceneMakesWhileItEndsGoesWithIt) {
  _world.Scenes.Define("Map", [](Scene&) {});
  const auto leave = [this](const char* name, bool isKept) {
    SceneObject& left = _world.AddObject(name);
    left.Add<Witness>();
    if (isKept) _world.Scenes.KeepAcrossScenes(left);
  };
  _world.AddObject("old").Add<Meddler>().WhenDestroyed = [&](Meddler&) {
    leave("lost", false);
    leave("kept", true);
  };
  _world.Scenes.Load("Map", LoadMode::Single).Forget();
  _world.Step();
  TakeHeard();
  _world.Step();
  EXPECT_EQ(TakeHeard(), "kept.Frame kept.Late ");
}

// --- Templates

class Label : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_panel", Panel);
    fields("_size", Size);
  }
  Ref<class Panel> Panel;
  int32_t Size = 3;
};

class Panel : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_title", Title);
    fields("_rows", Rows, Count{2});
    fields("_witness", Companion, OnSameObject{});
    fields("_outside", Outside);
    fields("_row", Row);
  }
  void ArrangeTemplate() override { Title->Size = 9; }
  Ref<Label> Title;
  std::vector<Ref<Label>> Rows;
  Ref<Witness> Companion;
  Ref<SceneObject> Outside;
  Template<Panel> Row;
};

TEST_F(SceneTest, ATemplateIsBuiltFromTheFieldsAndCopied) {
  SceneObject& outside = _world.AddObject("outside");
  Template<Panel> panel;
  panel.Original().Outside = outside;
  EXPECT_EQ(TakeHeard(), "") << "templates run no hooks";

  Panel& copy = Instantiate(panel);
  EXPECT_EQ(TakeHeard(), "Panel.Created Panel.Enabled ");
  EXPECT_EQ(copy.Title->Path(), "Panel/_title (Label)");
  EXPECT_EQ(copy.Title->Size, 9);
  EXPECT_EQ(copy.Title->Panel, Ref(copy)) << "references into the template point into the copy";
  EXPECT_EQ(copy.Rows.size(), 2u);
  EXPECT_NE(copy.Rows[1], panel.Original().Rows[1]);
  EXPECT_EQ(copy.Outside.Get(), &outside) << "references to others stay";
  EXPECT_EQ(&copy.Companion->Owner(), &copy.Owner());
  EXPECT_EQ(&copy.Row.Original(), &panel.Original()) << "a template within itself is built once";
}

TEST_F(SceneTest, AnObjectCanBeCopiedBelowItself) {
  SceneObject& tree = _world.AddObject("tree");
  tree.AddChild("leaf");
  Instantiate(tree, &tree);
  EXPECT_EQ(tree.ChildCount(), 2u);
  EXPECT_EQ(tree.Child(1).ChildCount(), 1u);
}

TEST_F(SceneTest, TemplatesAreFoundByTheNamesThatTheyWereGiven) {
  Templates& templates = _world.Get<Templates>();
  templates.Define<Panel>("PopupOne");
  templates.Define("creature", [](SceneObject& root) { root.AddChild("Head").Add<Panel>(); });
  EXPECT_EQ(templates.Find("PopupTwo"), nullptr);
  EXPECT_EQ(templates.Find("PopupOne"), templates.Find("PopupOne"));
  EXPECT_EQ(Instantiate(*templates.Find("PopupOne")).Name(), "PopupOne");
  EXPECT_TRUE(templates.Find("creature")->FindChild("Head/_title"));
}

// --- Routines

Routine Count(std::string* log, std::string name, int frames) {
  for (int i = 0; i < frames; i++) {
    *log += name + std::to_string(i) + " ";
    co_await NextFrame();
  }
}

Routine Outer(std::string* log, Task<int> task) {
  co_await Count(log, "inner", 2);
  *log += "outer ";
  co_await Seconds(0.5);
  *log += "late ";
  *log += std::to_string(co_await task);
}

TEST_F(SceneTest, RoutinesGoOnAcrossFrames) {
  std::string log;
  TaskSource<int> source;
  _world.Routines.Start(Outer(&log, source.GetTask()));
  EXPECT_EQ(log, "inner0 ");
  _world.Step(0.1f);
  _world.Step(0.1f);
  EXPECT_EQ(log, "inner0 inner1 outer ") << "an awaited routine's end goes on in the same step";
  _world.Clock.Scale = 0.5f;
  _world.Step(0.9f);
  EXPECT_EQ(log, "inner0 inner1 outer ");
  _world.Step(0.2f);
  source.SetResult(7);
  _world.Step();
  EXPECT_EQ(log, "inner0 inner1 outer late 7");
}

TEST_F(SceneTest, RoutinesEndWithTheirObjectButGoOnWhileTheirComponentIsDisabled) {
  std::string log;
  Witness& witness = _world.AddObject("a").Add<Witness>();
  RoutineHandle first = witness.Start(Count(&log, "x", 9));
  witness.SetEnabled(false);
  _world.Step();
  EXPECT_EQ(log, "x0 x1 ");
  witness.Owner().SetActive(false);
  EXPECT_FALSE(first.IsRunning());
  _world.Step();
  EXPECT_EQ(log, "x0 x1 ");
}

TEST_F(SceneTest, AFrameEndsWhateverTheLengthOfAFixedStep) {
  int steps = 0;
  _world.During(FramePhase::FixedStep).Add([&] { steps++; });
  for (const float length : {0.0f, -1.0f, 0.02f}) {
    _world.Clock.FixedDelta = length;
    _world.Step(0.05f);
  }
  EXPECT_EQ(steps, 2);
}

TEST_F(SceneTest, DelaysFollowTheWorldsClock) {
  CancellationSource cancel;
  Task<> ends = Delay(1), never = Delay(1, cancel.Token());
  _world.Step(0.6f);
  EXPECT_FALSE(ends.IsDone());
  cancel.Cancel();
  _world.Step(0.6f);
  EXPECT_TRUE(ends.IsSuccessful());
  EXPECT_TRUE(never.IsCancelled());
}

TEST(WorldTest, ItsEndMayCallForMore) {
  static int ended;
  ended = 0;
  {
    World world;
    World::AtEnd([] {
      ended++;
      World::AtEnd([] { ended += 10; });
      World::AtEnd([] { ended += 100; });
    });
  }
  EXPECT_EQ(ended, 111);
}

}  // namespace
}  // namespace Engine
