#include "battle/commands/battle_interface_manager.h"
#include "battle/match/match_fixture.h"
#include "battle/model/battle_input_parameters.h"
#include "commands/battle/match_messages.h"
#include "commands/framework/command_ids.h"
#include "commands/framework/fake_game_server.h"
#include "commands/framework/message_queue.h"
#include "events/battle_choice_events.h"
#include "events/command_events.h"

namespace Zal {
namespace {

class ChoicesTest : public MatchFixture {
 protected:
  ChoicesTest() {
    _world.AddObject("Queue").Add<MessageQueue>().GameServer = _server;
    EventDelegate::ActionChoose.Add([this](int64_t) { ++_accepted; });
    EventDelegate::ActionChoiceRefusedEvent.Add([this](int64_t, const std::string&) { ++_refused; });
    EventDelegate::ActionChoiceRequestFailedEvent.Add([this] { ++_givenUp; });
  }

  // Answers the number under which it is sent.
  int64_t Choose() {
    const auto choice = New<Parameters>();
    choice->addParam(BattleInputCommandParameters::ACTION,
                     std::string(ActionChoiceCommandParameters::ACTION_END_TURN));
    EventDelegate::OnExecuteCommand(CommandIds::ACTION_CHOICE, choice);
    return _server->Latest<ActionChoice_Request>().Choice->Sequence_Id;
  }
  template <class Response>
  void Answer(const std::string& result, const Ptr<Response>& response = New<Response>()) {
    response->Ok = true;
    response->Result = result;
    _server->Answer(response);
  }
  void AnswerChoice(const std::string& result) { Answer<ActionChoice_Response>(result); }
  // As the server tells it.
  static std::vector<Ptr<GameServerMap>> Awaited(int64_t next) {
    const auto number = New<GameServerMap>();
    (*number)["id"] = ME;
    (*number)["seq_id"] = next;
    return {number};
  }
  bool IsAskingForNumbers() const { return bool(_server->Sent.back().As<PlayerReady_Request>()); }

  const Ptr<FakeGameServer> _server = New<FakeGameServer>();
  const BattleInterfaceManager _commands{
      {.GameServer = _server, .GetServerTime = [] { return int64_t(77); }}};
  int _accepted = 0, _refused = 0, _givenUp = 0;
};

TEST_F(ChoicesTest, OneThatIsSentTwiceCountsOnce) {
  EXPECT_EQ(Choose(), 0);
  _world.Step(40, 0.1f);
  ASSERT_EQ(_server->Sent.size(), 2u);
  AnswerChoice(CommandResults::SEQUENCE_ID_ALREADY_RECEIVED);
  EXPECT_EQ(_accepted, 1);
  EXPECT_EQ(Choose(), 1);
  // The line was away meanwhile, and the server has told then what it awaits.
  EventDelegate::OnSyncSequenceId(Awaited(2));
  AnswerChoice(CommandResults::OK);
  EXPECT_EQ(Choose(), 2);
}

// The server would wait for a choice that the player believes to have made.
TEST_F(ChoicesTest, OneIsntTakenForAnEarlierOneThatWasGivenUp) {
  Choose();
  _world.Step(200, 0.1f);
  EXPECT_EQ(_givenUp, 1);
  EXPECT_TRUE(IsAskingForNumbers());

  EXPECT_EQ(Choose(), 0) << "perhaps the server has never heard of the first one";
  AnswerChoice(CommandResults::SEQUENCE_ID_ALREADY_RECEIVED);
  EXPECT_EQ(_accepted, 0);
  EXPECT_EQ(_refused, 1) << "so that the player can choose again";
  ASSERT_TRUE(IsAskingForNumbers());
  const auto ready = New<PlayerReady_Response>();
  ready->SequenceIds = Awaited(1);
  Answer(CommandResults::OK, ready);
  EXPECT_EQ(Choose(), 1);
  AnswerChoice(CommandResults::OK);
  EXPECT_EQ(_accepted, 1);
  EXPECT_EQ(Choose(), 2);
}

TEST_F(ChoicesTest, WhatTheServerFailsToHandleCanBeChosenAgain) {
  Choose();
  _server->Answer(New<ActionChoice_Response>());
  EXPECT_EQ(_refused, 1);
  EXPECT_TRUE(IsAskingForNumbers());
}

}  // namespace
}  // namespace Zal
