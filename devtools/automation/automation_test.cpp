// Scenarios: each step is awaited, and whatever goes wrong is told and counted.
#include <gmock/gmock.h>

#include "base/localisation/localization_manager.h"
#include "base/values/text.h"
#include "core/setup/setup.h"
#include "devtools/automation/automation_manager.h"
#include "engine/core/error.h"
#include "engine/device/device.h"
#include "events/start_up_events.h"

namespace Zal {
namespace {

// A part made up for these tests. It notes what it did, so that the order of the steps can be read
// from Did.
class Clerk : public Engine::Component {
 public:
  std::string Did;
};

// Takes three seconds, so that a following step would overtake it if it weren't awaited.
Engine::Routine Write(Engine::Ref<Clerk> clerk) {
  co_await Engine::UnscaledSeconds(3);
  clerk->Did += "written ";
}
// Never ends by itself, so only the step timeout can end it.
Engine::Routine Sleep(Engine::Ref<Clerk>) {
  while (true) co_await Engine::NextFrame();
}

// Makes the clerk's commands known but adds no clerk, so that each test decides when the part
// appears.
class AutomationTest : public testing::Test {
 protected:
  AutomationTest() {
    Setup::RunAll(_world);
    DefineAutomatable<Clerk>(_world, "Clerk")
        .Does("Write", &Write)
        .Does("Read", [](Clerk& clerk) { clerk.Did += "read "; })
        .Does("Stumble", [](Clerk&) { throw Engine::InvalidOperation("over the carpet"); })
        .Does("Sleep", &Sleep)
        .Tests("HasRead", [](Clerk& clerk) { return clerk.Did.ends_with("read "); });
  }
  // The order matters: the scenario is set before the manager is added, because OnCreated already
  // asks for it, and the plan before the first frame, so that no scenario file is read.
  AutomationManager& Begin(const std::string& steps, int32_t scenario = 1) {
    Laboratory().Scenario = scenario;
    AutomationManager& manager = _world.AddObject("Automation").Add<AutomationManager>();
    manager.Plan = AutomationPlan::Parse("Interval 1\nTimeout 10\n" + steps);
    return manager;
  }
  Clerk& AddClerk() { return _world.AddObject("Clerk").Add<Clerk>(); }
  Engine::TestLab& Laboratory() { return _world.Get<Engine::Device>().TestLab; }
  std::string Told() { return Orvex::Join(Laboratory().Results, "\n"); }

  Engine::World _world;
};

TEST_F(AutomationTest, StepsFollowOneAnotherAlsoWhenAPartComesLate) {
  Begin("# a day at the office\nClerk Write\n\nClerk Read\nTest HasRead\nWait 2\nCheat coins");
  // Four seconds: one of rest, then the search, which finds nobody yet.
  _world.Step(40, 0.1f);
  EXPECT_THAT(Told(), testing::HasSubstr("Automatable Clerk not found, waiting"));
  const Clerk& clerk = AddClerk();
  // Three seconds are too few: up to one passes until the next look, one more is rest, and writing
  // takes three.
  _world.Step(30, 0.1f);
  EXPECT_EQ(clerk.Did, "") << "it takes him a while";
  // The remaining steps, with their rests and the wait of two seconds, need less than these ten.
  _world.Step(100, 0.1f);
  EXPECT_EQ(clerk.Did, "written read ");
  EXPECT_THAT(Told(), testing::HasSubstr("Test HasRead passed"));
  EXPECT_EQ(Laboratory().Results.back(), "Automation complete");
  EXPECT_TRUE(Laboratory().IsComplete);
  EXPECT_EQ(Laboratory().Failures, 0) << Told();
}

TEST_F(AutomationTest, WhatGoesWrongIsToldAndCountedAndTheRestFollows) {
  // Each line fails exactly once, which makes the six failures expected below.
  const std::pair<const char*, const char*> CASES[] = {
      {"Clerk Stumble", "Clerk Stumble failed: "},
      {"Clerk Sleep", "Clerk Sleep wasn't done after 10 seconds."},
      {"Clerk Dance", "Clerk doesn't know the command Dance"},
      {"Baker Bake", "After waiting for 10 seconds, automatable Baker was not found. Skipping."},
      {"Test HasRead", "Test HasRead failed"},
      {"Test HasBaked", "Could not find testable with ID HasBaked"},
  };
  AddClerk();
  std::string steps;
  for (const auto& [step, _] : CASES) steps += std::string(step) + "\n";
  Begin(steps);
  // Six rests of one second and two timeouts of ten come to about 26 seconds, well within these
  // 60.
  _world.Step(600, 0.1f);
  for (const auto& [_, line] : CASES) EXPECT_THAT(Told(), testing::HasSubstr(line));
  EXPECT_EQ(Laboratory().Failures, 6);
  EXPECT_TRUE(Laboratory().IsComplete);
}

TEST_F(AutomationTest, AMissingTextMakesTheScenarioFail) {
  auto& texts = _world.AddObject("Texts").Add<Orvex::LocalizationManager>();
  texts.Load(R"({"IDS_THERE": "here"})");
  Begin(
      "Test NoUnlocalizedStrings\nWait 1\nTest NoUnlocalizedStrings\nLocalizationTest PrintMissingLocalizations");
  // After 1.5 seconds the first test has run at about 1 second, while the second is due only at
  // about 4. The missing text is asked for in between.
  _world.Step(15, 0.1f);
  texts.GetLocalizedValue("IDS_THERE");
  EXPECT_THAT(Told(), testing::HasSubstr("Test NoUnlocalizedStrings passed"));
  // Asked for twice, yet the expected line names it once.
  for (int i = 0; i < 2; i++) texts.GetLocalizedValue("IDS_NOWHERE");
  _world.Step(60, 0.1f);
  EXPECT_THAT(Told(), testing::HasSubstr("Test NoUnlocalizedStrings failed"));
  EXPECT_THAT(Told(), testing::HasSubstr("Missing loc ids: IDS_NOWHERE\n"));
  // Only the second test counts; printing the missing texts is no failure.
  EXPECT_EQ(Laboratory().Failures, 1);
}

TEST_F(AutomationTest, NothingHappensWithoutALaboratory) {
  const Clerk& clerk = AddClerk();
  // With -1 the manager exists but neither listens nor starts the plan, so even the start-up event
  // leaves no line.
  Begin("Clerk Read", -1);
  EventDelegate::FireBootstrapStartEvent({});
  _world.Step(50, 0.1f);
  EXPECT_EQ(clerk.Did, "");
  EXPECT_TRUE(Laboratory().Results.empty());
  EXPECT_FALSE(Laboratory().IsComplete);
}

TEST_F(AutomationTest, TheStartUpIsTimed) {
  // Keeps the scenario busy for longer than the start-up that is timed.
  Begin("Wait 100");
  // An end before any start must be told as out of order, and must not disturb the timing that
  // follows.
  EventDelegate::FireBootstrapEndEvent({});
  EXPECT_THAT(Told(), testing::HasSubstr("it must be out of order"));
  EventDelegate::FireBootstrapStartEvent({});
  // 759 steps of 0.1 seconds are 75.9, of which the whole 75 are told.
  _world.Step(759, 0.1f);
  EventDelegate::FireBootstrapStateErrorEvent({{"error", std::string("no line")}});
  EXPECT_THAT(Told(), testing::HasSubstr(
                          "with success: False\nBootstrap duration: 75 seconds\nBootstrap Error: no line"));
}

}  // namespace
}  // namespace Zal
