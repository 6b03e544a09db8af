/*
 * Lets two players fight while a third stays outside, and checks who hears emotes, who learns of a
 * lost connection, who can see the battle again and which messages are left waiting. The fixture
 * brings the battle to where both players are ready, and each test goes on from there. What
 * players receive is read in two ways: events from Pushed, by the player's name, and stored
 * messages by asking for them. Where a test ends a battle directly, it does so within World->Act.
 */
#include <gmock/gmock.h>

#include "backend/battle/matches.h"
#include "backend/command_fixture.h"
#include "backend/messages/reliable_messages.h"
#include "backend/names/gamer_name.h"
#include "battle/model/match_updates.h"
#include "commands/battle/cheat_messages.h"
#include "commands/battle/replay_messages.h"
#include "commands/battle/talk_messages.h"
#include "commands/framework/command_ids.h"
#include "commands/session/reliable_direct_message.h"

namespace Backend {
namespace {

using namespace Zal;
using testing::ElementsAre;
using testing::IsEmpty;

// Ann and Ben fight one another; Cleo is somewhere else.
class BattleTalkTest : public CommandFixture {
 protected:
  BattleTalkTest() : CommandFixture({.Level = 12}) {
    // Each of the two asks for the battle and names himself first. Loop keeps the answer to the
    // second request, and both join with it, so the two requests have to lead to the same match.
    for (const auto& player : {Player, Ben}) {
      CreateMatch_Request request;
      request.GameMode = "pc2";
      const auto& other = player == Player ? Ben : Player;
      request.PlayerIds = {{player->Player->Id}, {other->Player->Id}};
      Loop = Ask(request, player).MatchLoopUUID;
    }
    // A loop of its own, since nobody can join before both requests were made. Ann joins and is
    // ready before Ben joins.
    for (const auto& player : {Player, Ben}) {
      JoinMatch_Request join;
      join.LoopUUID = Loop;
      Ask(join, player);
      PlayerReady_Request ready;
      ready.LoopUUID = Loop;
      EXPECT_EQ(Ask(ready, player).Result, CommandResults::OK);
    }
  }
  void End() {
    World->Act([&] { MatchesOf(*World).Find(Loop)->Surrender(0); });
  }
  std::string Say(const std::string& emote) {
    BattleEmote_Request request;
    request.EmoteUID = emote;
    // Cleo is named as the target on purpose: who hears an emote must follow from the battle and
    // not from the request.
    request.TargetAccountID = {{Cleo->Player->Id}};
    return Ask(request).Result;
  }
  std::vector<std::string> EmotesHeardBy(const std::string& name) {
    std::vector<std::string> heard;
    for (const auto& [command, event] : Pushed[name])
      if (command == CommandIds::OPPONENT_BATTLE_EMOTE) heard.push_back(event->Get<std::string>("emid"));
    return heard;
  }
  size_t MessagesFor(const Engine::Ptr<Session>& player) {
    return Ask(ReliableDirectMessageRequest(), player).Messages.size();
  }

  // The updates about players that are no part of the battle's course.
  std::vector<std::string> SaidAsideTo(const Engine::Ptr<Session>& player) {
    std::vector<std::string> said;
    for (const auto& told : Ask(ReliableDirectMessageRequest(), player).Messages) {
      // Other kinds of messages wait in the same queue, and of the match updates just those marked
      // as out of order count here.
      if (told->Key != CommandIds::MATCH_UPDATE) continue;
      MatchUpdate_Response message;
      OrvexNet::SfcSerializer::InitializeObject(message, *told->Message);
      for (const auto& update : message.Updates)
        if (update->UpdateID == MatchUpdate::OUT_OF_ORDER) said.push_back(update->UpdateType);
    }
    return said;
  }

  // Members are set up before the constructor's body runs, and the body needs Ben's session to
  // create the battle.
  Engine::Ptr<Session> Ben = Join("ben"), Cleo = Join("cleo");
  std::string Loop;
};

TEST_F(BattleTalkTest, OnlyWhoFightsWithAPlayerHearsHim) {
  EXPECT_EQ(Say("emote_hello"), CommandResults::OK);
  EXPECT_EQ(Say("emote_roar"), CommandResults::COLLECTIBLE_NOT_OWNED);
  End();
  EXPECT_EQ(Say("emote_well_played"), CommandResults::OK) << "at the result";
  // The refused emote is missing, so it must not have reached him either. The second one came when
  // there was no match any more, through the memory of the last battle.
  EXPECT_THAT(EmotesHeardBy("ben"), ElementsAre("emote_hello", "emote_well_played"));
  EXPECT_THAT(EmotesHeardBy("cleo"), IsEmpty());
}

TEST_F(BattleTalkTest, WhoFightsAgainHearsNothingOfTheBattleBefore) {
  End();
  CreateMatch_Request next;
  next.GameMode = "pc2";
  next.PlayerIds = {{Ben->Player->Id}, {-30}};
  PlayerReady_Request ready;
  ready.LoopUUID = Ask(next, Ben).MatchLoopUUID;
  ASSERT_EQ(Ask(ready, Ben).Result, CommandResults::OK);
  // Ben is in a new match now, and Ann is in none, so he is passed over.
  Say("emote_hello");
  // With this both are free again, but Ben's last battle was with somebody else. The accounts
  // remembered for the two differ, and so he still hears nothing.
  World->Act([&] { MatchesOf(*World).Find(*Ben->Player)->Decide(0); });
  Say("emote_hello");
  EXPECT_THAT(EmotesHeardBy("ben"), IsEmpty());
}

// Ann joined before Ben did, so that the updates tell her.
TEST_F(BattleTalkTest, PlayersSeeOneAnothersNames) {
  JoinMatch_Request join;
  join.LoopUUID = Loop;
  std::map<int64_t, std::string> names;
  const auto match = Ask(join).Match;
  for (const auto& update : match->Match_Update) {
    const auto connected = update.As<MatchUpdate_PlayerConnected>();
    if (connected) names[connected->ConnectedAccountId] = connected->PlayerProfileName;
  }
  World->Act([&] { EXPECT_EQ(names[Ben->Player->Id], GamerInfoOf(*Ben->Player).GamerId); });
  // Looking up an id that isn't in the map gives an empty name, so the comparison above could hold
  // with two empty strings. This rules it out.
  EXPECT_FALSE(names[Ben->Player->Id].empty());
}

TEST_F(BattleTalkTest, TheOthersHearWhoIsGone) {
  // Kept because the account is needed after his session has ended.
  const auto account = Ben->Player;
  const int64_t ben = account->Id;
  // Drops what was pushed while the battle was set up.
  Pushed["ann"].clear();
  Ben->End();
  // A player counts as gone if he is still away after three seconds, so four are enough.
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(4));
  std::vector<int64_t> gone;
  for (const auto& [command, event] : Pushed["ann"])
    if (command == CommandIds::RECEIVE_BATTLE_SYSTEM_MESSAGE) gone.push_back(event->Get<int64_t>("oai"));
  EXPECT_THAT(gone, ElementsAre(ben));
  // Stands in for a new login: the deed alone has to make the match tell that he is back.
  account->Act([&] { account->Did(PlayerCame()); });
  // The last two come from the match being told that he is away and then that he is there again.
  EXPECT_THAT(SaidAsideTo(Player), ElementsAre("pr", "pr", "pd", "pc")) << "both were ready before";
}

TEST_F(BattleTalkTest, BothCanSeeTheirBattleAgain) {
  // The list is filled when a battle ends, so a running one isn't in it.
  EXPECT_EQ(Ask(GetReplayList_Request()).Result, CommandResults::REPLAY_LIST_EMPTY);
  End();
  GetReplay_Request request;
  request.MatchId = Loop;
  EXPECT_THAT(Ask(GetReplayList_Request()).ReplayList, ElementsAre(Loop));
  const auto replay = Ask(request, Ben).Replay;
  ASSERT_TRUE(replay);
  EXPECT_EQ(replay->Units.size(), 8u);
  EXPECT_EQ(replay->Match_Update.front()->UpdateType, "mc");
  // The recording exists, but it isn't in Cleo's list, and she gets the same refusal as for an
  // unknown id.
  EXPECT_EQ(Ask(request, Cleo).Result, CommandResults::REPLAY_NOT_FOUND);
}

TEST_F(BattleTalkTest, WhoJoinsAgainOrStaysAwayLeavesNoMessagesBehind) {
  EXPECT_GT(MessagesFor(Player), 0u);
  JoinMatch_Request join;
  join.LoopUUID = Loop;
  EXPECT_FALSE(Ask(join).Match->Match_Update.empty());
  // The match that she got by joining again already contains the updates, so they mustn't wait for
  // her a second time. Ben hasn't joined again, and his are still there.
  EXPECT_EQ(MessagesFor(Player), 0u) << "the match holds them";
  EXPECT_GT(MessagesFor(Ben), 0u);
  End();
  // Nobody asks for messages in these three hours, so they have to vanish by the passing of time.
  for (int hour = 0; hour < 3; ++hour) World->Clock.Advance(Orvex::TimeSpan::FromHours(1));
  EXPECT_EQ(MessagesFor(Ben), 0u);
}

TEST_F(BattleTalkTest, OnlyDevelopersDecideABattle) {
  Cheat_EndMatch_Request request;
  request.LoopUUID = Loop;
  request.EndMatchCondition = int32_t(CheatEndMatchCondition::Loss);
  EXPECT_EQ(Ask(request).Result, CommandResults::FEATURE_DISABLED);
  // The request stays the same, so the change of the answer comes from this flag alone.
  World->IsForDevelopers = true;
  EXPECT_EQ(Ask(request).Result, CommandResults::OK);
  // Ann has side 1 and asked for her own loss, so the winner is 1 - 1 = 0.
  EXPECT_EQ(Ask(MatchInProgress_Request()).MatchEndInfo->Get<int32_t>("wid"), 0) << "Ben's side";
}

}  // namespace
}  // namespace Backend
