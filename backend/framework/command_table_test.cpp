/*
 * Checks the command table and the world's clock through a whole server, as clients meet them.
 * Tests send requests with Ask or straight to Commands.Run, then look at three things: the answer,
 * what was pushed, and the state inside Look or Act. Flag is the state that commands and planned
 * actions write to, so its count tells whether a change was kept or undone.
 */
#include "backend/framework/command_table.h"

#include <gmock/gmock.h>

#include "backend/command_fixture.h"
#include "backend/player/creatures.h"
#include "backend/player/resources.h"
#include "backend/player/status.h"
#include "commands/account/get_player_status.h"
#include "commands/framework/command_ids.h"
#include "commands/session/ping.h"
#include "commands/session/total_spent.h"
#include "net/protocol/messages.h"

namespace Backend {
namespace {

using namespace Zal;

struct Flag {
  static constexpr const char* KIND = "flag";
  void Describe(Engine::Fields& fields) { fields("count", Count); }
  int64_t Count = 0;
};

class CommandTableTest : public CommandFixture {
 protected:
  // Replaces a critical command by one that counts how often it runs, and refuses each time.
  void RefuseWhatIsSpent() {
    // Without this, Add throws for an id that already has an answer.
    Commands.AllowsReplacing = true;
    Commands.Add<SetTotalSpent_Request>(
        [this](Session& session, const SetTotalSpent_Request&, SetTotalSpent_Response&) {
          // A member of the test and no state of the player: undoing the command leaves it, so it
          // counts runs that were refused, too.
          Runs++;
          // Both this change and the push after it must be gone once Refused has been thrown.
          session.Player->Get<Flag>().Count = 5;
          session.Push(OrvexNet::GameUpdateToken());
          throw Refused(CommandResults::NOT_ENOUGH_SOFTCASH);
        });
  }
  int Runs = 0;
};

TEST_F(CommandTableTest, ARefusalTellsItsCodeAndNothingElseHappens) {
  RefuseWhatIsSpent();
  // Compared with the count afterwards, since something may have been pushed before the command
  // came.
  const size_t pushed = Pushed["ann"].size();
  SetTotalSpent_Request request;
  request.KeyTimeStamp = 5;
  // The first time runs the command, and its refusal is remembered in an Act of its own after the
  // first one was undone. The second time finds that answer.
  for (int time = 0; time < 2; time++) EXPECT_EQ(Ask(request).Result, CommandResults::NOT_ENOUGH_SOFTCASH);
  EXPECT_EQ(Runs, 1) << "the answer to the same command is the same";
  EXPECT_EQ(Pushed["ann"].size(), pushed);
  Look([](Account& player) { EXPECT_EQ(player.Get<Flag>().Count, 0); });
}

// Each time stamp makes another command, so 500 run in the first round and none in the second.
// That stays below the 1000 answers remembered for one player; with more, the oldest would be
// forgotten and run again.
TEST_F(CommandTableTest, NothingCountsTwiceHoweverMuchIsOpen) {
  RefuseWhatIsSpent();
  constexpr int OPEN = 500;
  SetTotalSpent_Request request;
  for (int time = 0; time < 2; time++) {
    for (request.KeyTimeStamp = 1; request.KeyTimeStamp <= OPEN; request.KeyTimeStamp++) Ask(request);
  }
  EXPECT_EQ(Runs, OPEN);
  // Every number is new once, and the first, a middle and the last one are all still known after
  // 5000.
  for (int64_t id = 1; id <= 5000; id++) ASSERT_TRUE(Player->Take(id));
  for (const int64_t id : {1, 2000, 5000}) EXPECT_FALSE(Player->Take(id)) << id;
}

// Whatever a client writes into a question, its answer isn't kept.
TEST_F(CommandTableTest, OnlyWhatCostsOrChangesSomethingIsRemembered) {
  Commands.AllowsReplacing = true;
  Commands.Add<Ping_Request>([this](Session&, const Ping_Request&, Ping_Response&) { Runs++; });
  // Both fields that could mark a command as counting once are there, so only its class keeps it
  // from being remembered.
  for (int time = 0; time < 2; time++) Commands.Run(*Player, CommandIds::PING, {{"kts", 5}, {"o", 5}});
  EXPECT_EQ(Runs, 2);
}

TEST_F(CommandTableTest, WhatIsPlannedHappensInItsOrderWhenTheClockMoves) {
  std::string story;
  const auto plan = [&](double hours, const char* what) {
    // The text is copied because the parameter is gone when the action runs; the story is shared,
    // so it must outlive the clock's moves.
    World->Clock.After(Orvex::TimeSpan::FromHours(hours), [&, what] {
      Player->Player->Get<Flag>().Count++;
      story += what;
    });
  };
  plan(30, "c");
  plan(1, "a");
  plan(2, "b");
  plan(24 * 70, "d");
  // After 24 hours, 1 and 2 are due but 30 isn't. Nine weeks more make 64 days, which brings the
  // 30 hours but not the 70 days.
  World->Clock.Advance(Orvex::TimeSpan::FromDays(1));
  EXPECT_EQ(story, "ab");
  World->Clock.Advance(Orvex::TimeSpan::FromDays(7 * 9));
  EXPECT_EQ(story, "abc");
  Look([](Account& player) { EXPECT_EQ(player.Get<Flag>().Count, 3); });
}

TEST_F(CommandTableTest, PlayersAreReachedWhileTheyAreAway) {
  const auto ben = Join("ben");
  const int64_t id = ben->Player->Id;
  ben->End();
  // Nobody has a session for this account now, so it is found by its id and changed in an Act of
  // the world.
  World->Act([&] { World->FindAccount(id)->Get<Flag>().Count = 3; });
  const auto again = Join("ben");
  EXPECT_EQ(Ask(Ping_Request(), again).AccountId, id);
  again->Player->Act([&] { EXPECT_EQ(again->Player->Get<Flag>().Count, 3); });
}

TEST_F(CommandTableTest, ExperienceRaisesThePlayer) {
  int32_t told = 0;
  World->Deeds.On<LevelReached>([&](Account&, const LevelReached& deed) { told = deed.Level; });
  Look([](Account& player) {
    // From level 1, 200 lead to level 2 and 400 more to level 3, which leaves 50 of the 650.
    const Progress progress = GainExperience(player, 650);
    EXPECT_EQ(progress.LevelUpCount, 2) << "200 and 400";
    EXPECT_EQ(progress.NewExperience, 50);
  });
  EXPECT_EQ(told, 3);
  const GetPlayerStatus_Response answer = Ask(GetPlayerStatus_Request());
  EXPECT_EQ(answer.PlayerStatus->Level, 3);
  EXPECT_EQ(answer.PlayerStatus->ExperienceToNextLevel, 700);
}

class RichPlayerTest : public CommandFixture {
 protected:
  RichPlayerTest() : CommandFixture({.Level = 12, .Fortune = Fortune::Rich}) {}
};

TEST_F(RichPlayerTest, TheServerAsksAboutCostsWhatTheClientShows) {
  Look([](Account& player) {
    const Ptr<Creature> creature = player.Get<Creatures>().Find("mossback");
    ASSERT_TRUE(creature);
    EXPECT_EQ(creature->Level, 12);
    EXPECT_TRUE(creature->IsOwned());
    EXPECT_TRUE(creature->IsEvolveReady()) << creature->Dna;
    EXPECT_GT(creature->GetDnaNeededBetweenLevels(12, 13), 0);
    // Even a rich player doesn't have every creature.
    EXPECT_FALSE(player.Get<Creatures>().Find("noonhorn_boss"));
    EXPECT_GE(player.Get<Resources>().Of(SorvelResourceType::Hardcash), 100'000);
  });
}

}  // namespace
}  // namespace Backend
