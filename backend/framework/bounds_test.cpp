// What a player can do to others by asking for too much.
#include "backend/framework/bounds.h"

#include <gtest/gtest.h>

#include "backend/command_fixture.h"
#include "backend/player/status.h"
#include "commands/news/news_commands.h"
#include "commands/raids/lobby_messages.h"
#include "commands/session/ping.h"
#include "net/auth/go_to_same_server_messages.h"
#include "net/services/in_game_messages.h"
#include "net/services/stored_records.h"

namespace Backend {
namespace {

using namespace OrvexNet;

class BoundsTest : public CommandFixture {};

TEST_F(BoundsTest, ARequestThatHoldsMoreThanAnybodyNeedsIsRefused) {
  const auto bob = Join("bob");
  GtssRequestOut meeting;
  // Far beyond the 1000 entries that CheckBounds lets through.
  meeting.AccountIds.assign(20'000, bob->Player->Id);
  EXPECT_THROW(Ask(meeting), BadRequest);
  CommonStorageWriteRequest record;
  record.OwnerAccountId = Player->Player->Id;
  // Less than a quarter of what CheckBounds allows for a whole request, so it takes a narrower
  // bound on stored records to refuse it.
  record.Content = {{"page", std::string(60'000, 'x')}};
  EXPECT_THROW(Ask(record), BadRequest);
  InGameMessagesSendRequest letter;
  letter.TargetId = bob->Player->Id;
  // The same content is too much for a letter as well.
  letter.Content = record.Content;
  EXPECT_THROW(Ask(letter), BadRequest);
}

TEST_F(BoundsTest, WhoIsNamedOftenIsAskedOnce) {
  const auto bob = Join("bob");
  const size_t told = Pushed["bob"].size();
  GtssRequestOut meeting;
  // 900 stays below the general limit of 1000 entries, so the command itself has to see that bob
  // hears of it once.
  meeting.AccountIds.assign(900, bob->Player->Id);
  Ask(meeting);
  EXPECT_EQ(Pushed["bob"].size(), told + 1);
  // With the one above, these four make five invitations that wait for an answer; the sixth is
  // refused.
  for (int i = 1; i < 5; i++) Ask(meeting);
  EXPECT_THROW(Ask(meeting), BadRequest) << "they have yet to answer the others";

  CommonStorageWriteRequest record;
  record.OwnerAccountId = bob->Player->Id;
  record.Content = {{"wants", "moss"}};
  Ask(record, bob);
  CommonStorageReadRequest read;
  // The same 900 entries again: one account, so one store.
  read.AccountIds = meeting.AccountIds;
  EXPECT_EQ(Ask(read).NumberOfStores, 1);

  Zal::MutePlayer_Request mute;
  // 899 accounts that nobody has, and then bob: 900 entries, which pass the general limit. Only he
  // may end up in the list.
  for (int64_t account = 1; account < 900; account++) mute.AccountsToMute.push_back(account * 1'000'000);
  mute.AccountsToMute.push_back(bob->Player->Id);
  Ask(mute);
  Look([&](Account& player) {
    EXPECT_EQ(player.Get<Status>().MutedPlayerList, std::vector{bob->Player->Id})
        << "the others aren't there";
  });
}

TEST_F(BoundsTest, TheNewsThatSomebodyHasReadDontGrowForEver) {
  for (int page = 0; page < 3; page++) {
    Zal::AddReadEvent_Request read;
    // Each request is small enough, but together they bring 1800 entries. The list keeps 1000,
    // with the latest at its end, so the oldest must give way.
    for (int i = 0; i < 600; i++) read.EventIds.push_back(std::to_string(page) + "/" + std::to_string(i));
    Ask(read);
  }
  Look([](Account& player) {
    const auto& read = player.Get<Status>().ReadEventList;
    EXPECT_EQ(read.size(), 1000u);
    EXPECT_EQ(read.back(), "2/599");
  });
}

}  // namespace
}  // namespace Backend
