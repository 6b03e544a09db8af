#include "ui/main_menu/main_menu_sequencer.h"

#include <gmock/gmock.h>

#include "engine/testing/expected_mistake.h"
#include "events/game_state_events.h"
#include "ui/main_menu/main_menu_sequences.h"
#include "ui/main_menu/main_menu_step.h"

namespace Zal {
namespace {

using testing::ElementsAre;

std::string Entered;  // a letter for each step that began, and "C" when the calendar ended

class MailState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;
  void Begin() override {
    Entered += "m";
    Done();
  }
};

class BattlePassState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;
  void Begin() override {
    Entered += "b";
    throw Engine::InvalidOperation("broken");
  }
};

class IsleOfTrialsState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;
  void Begin() override {
    Entered += "i";
    Done();
  }
};

// Waits for the world, and may be told to do what it shouldn't.
class LoginCalendarState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;
  void Begin() override {
    Entered += "c";
    Current = this;
    DoneOn(EventDelegate::ArenaUnlocked);
  }
  void End() override { Entered += "C"; }
  void EndAgain() { Done(); }
  void Skip() { JumpTo<IsleOfTrialsState>(); }
  void GoBack() { JumpTo<MailState>(); }
  static inline LoginCalendarState* Current = nullptr;
};

class MainMenuSequencerTest : public testing::Test {
 protected:
  MainMenuSequencerTest() {
    Entered.clear();
    DefineMainMenuStep<IsleOfTrialsState>(_world);
    DefineMainMenuStep<LoginCalendarState>(_world);
    DefineMainMenuStep<BattlePassState>(_world);
    DefineMainMenuStep<MailState>(_world);
    _sequencer.MainMenuSequenceDone.Add([this] { _ends++; });
  }
  void Start() {
    _sequencer.SetupStateMachine();
    _sequencer.Start();
  }

  Engine::World _world;
  MainMenuSequencer _sequencer;
  int _ends = 0;
};

TEST_F(MainMenuSequencerTest, StepsFollowEachOtherInTheirOrderAndPastAFailure) {
  Start();
  EXPECT_EQ(Entered, "mc") << "the calendar waits";
  EXPECT_EQ(_ends, 0);
  EventDelegate::OnArenaUnlocked();
  EXPECT_EQ(Entered, "mcCbi");
  EXPECT_EQ(_ends, 1);
  EXPECT_FALSE(_sequencer.FirstTime);

  EventDelegate::OnArenaUnlocked();
  EXPECT_EQ(Entered, "mcCbi") << "a step that has ended no longer listens";
  Start();
  EXPECT_EQ(Entered, "mcCbim") << "coming back, the player is left alone";
  EXPECT_EQ(_ends, 2);
}

TEST_F(MainMenuSequencerTest, OnlyThePresentStepLeadsOnAndOnlyForward) {
  Start();
  LoginCalendarState& calendar = *LoginCalendarState::Current;
  calendar.GoBack();
  EXPECT_EQ(Entered, "mc");
  calendar.Skip();
  EXPECT_EQ(Entered, "mcCi");

  Start();
  const Engine::Ptr<LoginCalendarState> givenUp = Engine::New<LoginCalendarState>(_sequencer);
  givenUp->EndAgain();
  EXPECT_EQ(_ends, 2);
}

TEST_F(MainMenuSequencerTest, WhatThePlayerComesFromDecidesWhichStepsRun) {
  using Sequences = MainMenuSequences;
  EXPECT_EQ(Sequences::ColdStart().size(), 21u);
  EXPECT_EQ(Sequences::Transition(GameState::Sanctuary, false).size(), 9u);
  EXPECT_EQ(Sequences::Transition(GameState::Drone, true).size(), 11u);
  EXPECT_EQ(Sequences::Transition(GameState::Battle, true).size(), 13u);

  _world.Get<MainMenuSteps>().LeadsToEvent = [] { return true; };
  _sequencer.SetupStateMachine();
  EXPECT_THAT(_sequencer.Steps(), ElementsAre("MailState")) << "nothing delays the way to the event";
}

TEST_F(MainMenuSequencerTest, WhoLeavesSeesTheOtherStepsWhenHeComesBack) {
  Start();
  _sequencer.Leave();
  EventDelegate::OnArenaUnlocked();
  EXPECT_EQ(Entered, "mc");
  EXPECT_TRUE(MainMenuSequencer::IsUnderWay());
  Start();
  EXPECT_EQ(Entered, "mcCmc");
}

class UnheardOfState : public MailState {
 public:
  using MailState::MailState;
};

TEST_F(MainMenuSequencerTest, AStepWithoutAPlaceIsAMistake) {
  DefineMainMenuStep<UnheardOfState>(_world);
  const Engine::ExpectedMistake mistake("UnheardOfState has no place in a sequence.");
  Start();
}

}  // namespace
}  // namespace Zal
