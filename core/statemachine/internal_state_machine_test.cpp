#include "core/statemachine/internal_state_machine.h"

#include <gtest/gtest.h>

namespace Zal {
namespace {

class InternalStateMachineTest : public testing::Test {
 protected:
  InternalStateMachineTest() {
    for (int id = 0; id < 3; id++) {
      const std::string name = std::to_string(id);
      _machine.AddState(
          id, [=, this] { _told += "enter" + name + " "; }, [=, this] { _told += "update" + name + " "; },
          [=, this] { _told += "exit" + name + " "; });
    }
    _machine.StateChanged.Add([this](int32_t id) { _told += "changed" + std::to_string(id) + " "; });
  }

  InternalStateMachine _machine;
  std::string _told;
};

TEST_F(InternalStateMachineTest, MakesTheLatestRequestedChangeOnUpdate) {
  EXPECT_EQ(_machine.GetCurrentState(), 3);
  _machine.SetState(1);
  _machine.SetState(2);
  EXPECT_EQ(_machine.GetCurrentState(), 3);
  EXPECT_EQ(_machine.GetNextState(), 2);
  _machine.Update();
  EXPECT_EQ(_machine.GetCurrentState(), 2);
  EXPECT_EQ(_machine.GetNextState(), InternalStateMachine::NO_STATE);
  EXPECT_EQ(_machine.GetPreviousState(), InternalStateMachine::NO_STATE);
  _machine.Update();
  _machine.SetState(0);
  _machine.Update();
  EXPECT_EQ(_machine.GetPreviousState(), 2);
  EXPECT_EQ(_told, "enter2 changed2 update2 exit2 enter0 changed0 ");
}

TEST_F(InternalStateMachineTest, StaysWhereItIsForThePresentOrAnUnknownState) {
  _machine.SetState(1);
  _machine.Update();
  _told.clear();
  _machine.SetState(1);
  _machine.Update();
  EXPECT_EQ(_machine.GetNextState(), 1);
  for (int unknown : {3, -5}) {
    _machine.SetState(unknown);
    _machine.Update();
    EXPECT_EQ(_machine.GetCurrentState(), 1);
  }
  EXPECT_EQ(_told, "");
}

}  // namespace
}  // namespace Zal
