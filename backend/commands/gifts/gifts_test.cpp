#include "backend/alliances/alliance.h"
#include "backend/command_fixture.h"
#include "backend/commands/gifts/alliance_gifts.h"
#include "backend/commands/gifts/companion_gifts.h"
#include "backend/companions/companions.h"
#include "backend/framework/service_table.h"
#include "backend/player/creatures.h"
#include "backend/player/donations.h"
#include "backend/player/resources.h"
#include "base/values/units_of_time.h"
#include "commands/gifts/gift_messages.h"
#include "data/records/resources/resource_kinds.h"
#include "net/services/account_services.h"

namespace Backend {

using Orvex::MS_PER_HOUR;

namespace {

using namespace Zal;

class GiftsTest : public CommandFixture {
 protected:
  GiftsTest() {
    Change(Player, [this](Account& ann) {
      Alliance& alliance = FoundAlliance(ann, {.Name = "Rovers"});
      _alliance = alliance.Id;
      JoinAlliance(*Bob->Player, alliance, ann.Id);
    });
    for (const auto& member : {Player, Bob}) {
      Change(member, [this](Account& account) {
        account.Get<Creatures>().Add("mossback", 3);
        Dna = DataLink<CreatureDNAResource>("mossback_dna").Get()->TypeId;
        account.Get<Resources>().Amounts[Dna] = 100;
        account.Get<Resources>().Amounts[Coins] = 0;
      });
    }
  }
  static void Change(const Engine::Ptr<Session>& player, const std::function<void(Account&)>& change) {
    player->Player->Act([&] { change(*player->Player); });
  }
  static int64_t Held(const Engine::Ptr<Session>& player, int32_t resource) {
    int64_t held = 0;
    Change(player, [&](Account& account) { held = account.Get<Resources>().Of(resource); });
    return held;
  }
  CreateGift_Response AskFor(int64_t resource) {
    CreateGift_Request request;
    request.GuildId = _alliance;
    request.ResourceId = resource;
    return Ask(request);
  }
  DonateGift_Request Donation(int64_t gift) {
    DonateGift_Request request;
    request.GuildId = _alliance;
    request.GiftId = gift;
    request.AccountIdToDonate = Player->Player->Id;
    return request;
  }
  std::string Donate(int64_t gift) { return Ask(Donation(gift), Bob).Result; }
  std::string Collect(int64_t gift, const Engine::Ptr<Session>& by) {
    CollectGift_Request request;
    request.GuildId = _alliance;
    request.GiftId = gift;
    return Ask(request, by).Result;
  }

  const Engine::Ptr<Session> Bob = Join("bob");
  static constexpr int32_t Coins = static_cast<int32_t>(SorvelResourceType::Softcash);
  int32_t Dna = 0;
  int64_t _alliance = 0;
};

TEST_F(GiftsTest, WhatOneAsksForOthersGiveAndHeTakesItOnce) {
  const CreateGift_Response asked = AskFor(Dna);
  ASSERT_EQ(asked.Result, CommandResults::OK);
  EXPECT_EQ(asked.RequestedResourceAmount, 60);
  EXPECT_EQ(AskFor(Dna).Result, CommandResults::COOLDOWN);
  EXPECT_EQ(Collect(asked.GuildGiftId, Player), CommandResults::CANT_COLLECT);

  // His line breaks: the same donation comes again.
  DonateGift_Request donation = Donation(asked.GuildGiftId);
  donation.KeyTimeStamp = donation.OperationUID = 77;
  EXPECT_EQ(Ask(donation, Bob).DonatedAmount, 10);
  EXPECT_EQ(Ask(donation, Bob).DonatedAmount, 10);
  EXPECT_EQ(Ask(donation, Bob).Experience, 20) << "for common DNA";
  EXPECT_EQ(Held(Bob, Dna), 90);
  EXPECT_EQ(Held(Bob, Coins), 20);
  EXPECT_EQ(Ask(Donation(asked.GuildGiftId)).Result, CommandResults::INPUT_INVALID) << "to himself";

  for (int i = 0; i < 5; i++) EXPECT_EQ(Donate(asked.GuildGiftId), CommandResults::OK);
  EXPECT_EQ(Donate(asked.GuildGiftId), CommandResults::GIFT_COMPLETED);
  EXPECT_EQ(Collect(asked.GuildGiftId, Bob), CommandResults::NOTHING_TO_COLLECT);
  EXPECT_EQ(Collect(asked.GuildGiftId, Player), CommandResults::OK);
  EXPECT_EQ(Collect(asked.GuildGiftId, Player), CommandResults::NOTHING_TO_COLLECT);
  EXPECT_EQ(Held(Player, Dna), 160);
}

TEST_F(GiftsTest, WhoeverKnowsOnlyTheMemberGivesByTheSameRules) {
  OrvexNet::RegisterResourceDonationRequest donation(OrvexNet::NetworkTime{});
  donation.ReceiverAccountId = Player->Player->Id;
  donation.Type = Dna;
  donation.Amount = 10;
  EXPECT_FALSE(Ask(donation, Bob).Success) << "nobody has asked";
  AskFor(Dna);
  donation.OperationUid++;
  EXPECT_TRUE(Ask(donation, Bob).Success);
  EXPECT_TRUE(Ask(donation, Bob).Success) << "the same one comes again";
  EXPECT_EQ(Held(Bob, Dna), 90);
  donation.OperationUid++;
  donation.Amount = 50;
  EXPECT_FALSE(Ask(donation, Bob).Success) << "more than one may give at once";
}

TEST_F(GiftsTest, TheAlliancesServiceConfirmsOnlyWhatWasGiven) {
  const int64_t gift = AskFor(Dna).GuildGiftId;
  const auto track = [&](int64_t amount) {
    const Orvex::JsonValue body(Orvex::JsonValue::Object{{"guildGiftId", gift},
                                                         {"resourceAmount", amount},
                                                         {"resourceType", int64_t(Dna)},
                                                         {"requesterAccountId", Player->Player->Id}});
    const Orvex::JsonValue answer =
        AllServices().Run(*Bob->Player, {"POST", "trackGuildGiftDonation", {}, body});
    const Orvex::JsonValue* const failure = answer.Find("data")->Find("failureReasonCode");
    return failure && !failure->IsNull() ? failure->ToText() : "";
  };
  EXPECT_EQ(track(10), "g");
  EXPECT_EQ(Donate(gift), CommandResults::OK);
  EXPECT_EQ(track(10), "");
  EXPECT_EQ(track(20), "g") << "more than he has given";
}

TEST_F(GiftsTest, WhoLeavesTakesAlongWhatHeWasGiven) {
  EXPECT_EQ(Donate(AskFor(Dna).GuildGiftId), CommandResults::OK);
  Change(Player, [](Account& player) { LeaveAlliance(player, *AllianceOf(player), player.Id); });
  EXPECT_EQ(Held(Player, Dna), 110);
  Change(Bob, [](Account& bob) { EXPECT_TRUE(GiftsOf(bob)->All.empty()); });
}

TEST_F(GiftsTest, CompanionsLeavePeopleTimeAndGiveWhileTheServerSleepsToo) {
  Change(Player, [](Account& ann) {
    const Companion companion(ann.World, 0);
    JoinAlliance(companion.Player(), *AllianceOf(ann), ann.Id);
  });
  const int64_t first = AskFor(Dna).GuildGiftId;
  const auto given = [this](int64_t id) {
    int64_t donated = 0;
    Change(Player, [&](Account& ann) { donated = GiftsOf(ann)->Find(id)->Donated; });
    return donated;
  };
  World->Clock.Advance(Orvex::TimeSpan::FromMinutes(4));
  EXPECT_EQ(given(first), 0);
  EXPECT_EQ(Donate(first), CommandResults::OK);
  World->Clock.Advance(Orvex::TimeSpan::FromMinutes(2));
  EXPECT_EQ(given(first), 30);

  // Nobody keeps time for this one.
  World->Clock.Advance(Orvex::TimeSpan::FromHours(1));
  int64_t second = 0;
  Change(Player, [&](Account& ann) { second = AskForGift(ann, Dna).Id; });
  World->Clock.Advance(Orvex::TimeSpan::FromHours(2));
  EXPECT_EQ(given(second), 0);
  World->Clock.Advance(Orvex::TimeSpan::FromHours(48));
  AllServices().Run(*Player->Player, {"GET", "guildGiftList"});
  EXPECT_EQ(given(second), 60);
}

TEST_F(GiftsTest, ThereAreLimits) {
  EXPECT_EQ(AskFor(Coins).Result, CommandResults::INPUT_INVALID);
  const int64_t first = AskFor(Dna).GuildGiftId;
  Change(Bob, [this](Account& bob) { bob.Get<Resources>().Amounts[Dna] = 9; });
  EXPECT_EQ(Donate(first), CommandResults::NOT_ENOUGH_RESOURCES);
  Change(Bob, [this](Account& bob) {
    bob.Get<Resources>().Amounts[Dna] = 100;
    Donations::Of(bob).GiftDailyInfo.AddReward(Coins, 190);
  });
  EXPECT_EQ(Donate(first), CommandResults::DAILY_DONATION_REWARD_LIMIT);
  World->Clock.Advance(Orvex::TimeSpan::FromHours(24));
  EXPECT_EQ(Donate(first), CommandResults::GIFT_EXPIRED);

  EXPECT_EQ(AskFor(Dna).Result, CommandResults::OK);
  Change(Player, [](Account& player) {
    GiftDailyInfo& today = Donations::Of(player).GiftDailyInfo;
    today.GiftsRequested = 3;
    today.NextRequestTime = 0;
  });
  EXPECT_EQ(AskFor(Dna).Result, CommandResults::DAILY_REQUEST_LIMIT);
  Change(Player, [](Account& player) { EndAlliance(player, *AllianceOf(player)); });
  EXPECT_EQ(AskFor(Dna).Result, CommandResults::ACCOUNT_NOT_IN_GUILD);
}

TEST_F(GiftsTest, DevelopersGetTheirLimitsBack) {
  ASSERT_EQ(AskFor(Dna).Result, CommandResults::OK);
  ASSERT_EQ(AskFor(Dna).Result, CommandResults::COOLDOWN);
  EXPECT_EQ(Ask(DebugEditGift_Request::ResetAll()).Result, CommandResults::FEATURE_DISABLED);
  World->IsForDevelopers = true;
  const auto answer = Ask(DebugEditGift_Request::ResetAll());
  EXPECT_EQ(answer.DonationSave.value().GiftDailyInfo.GiftsRequested, 0);
  EXPECT_EQ(AskFor(Dna).Result, CommandResults::OK);
}

// In America, Sunday begins in London while the weekly gifts can still be asked for.
TEST_F(GiftsTest, TheWeekBeginsWhenItIsSundayForThePlayer) {
  const Orvex::DateTime sunday(2027, 1, 3, 0, 0, 0, Orvex::DateKind::Utc);
  const auto begin = [this](int64_t offset) {
    ResetWeeklyGiftSave_Request request;
    request.LocalTimeOffset = offset;
    return Ask(request).DonationSave.value().GiftWeeklyInfo;
  };
  World->Clock.Advance(sunday - Orvex::TimeSpan::FromHours(5) - World->Clock.Now());
  begin(-8 * MS_PER_HOUR);
  Change(Player, [](Account& player) { Donations::Of(player).GiftWeeklyInfo.GiftsRequested = 1; });
  World->Clock.Advance(Orvex::TimeSpan::FromHours(6));
  EXPECT_EQ(begin(-8 * MS_PER_HOUR).GiftsRequested, 1) << "it is Saturday evening for him";
  EXPECT_EQ(begin(-8 * MS_PER_HOUR).NextRequestTime, sunday.ToUnixMilliseconds()) << "on his own clock";
  World->Clock.Advance(Orvex::TimeSpan::FromHours(8));
  EXPECT_EQ(begin(-8 * MS_PER_HOUR).GiftsRequested, 0);
  Change(Player, [](Account& player) { Donations::Of(player).GiftWeeklyInfo.GiftsRequested = 1; });
  EXPECT_EQ(begin(-12 * MS_PER_HOUR).GiftsRequested, 1);
  EXPECT_EQ(begin(2 * MS_PER_HOUR).GiftsRequested, 1) << "nobody travels to a new week";
}

TEST_F(GiftsTest, WeeklyGiftsGoByThePlayersTimeAndDevelopersSayWhichDayItIs) {
  CreateGift_Request request;
  request.GuildId = _alliance;
  Change(Player, [&request](Account& player) {
    player.Get<Creatures>().Add("duskanvil", 15);
    request.ResourceId = DataLink<CreatureDNAResource>("duskanvil_dna").Get()->TypeId;
  });
  const auto askOn = [&](Orvex::DateTime localTime) {
    request.LocalTimeOffset = localTime.ToUnixMilliseconds() - World->Clock.Time();
    return Ask(request).Result;
  };
  const Orvex::DateTime friday(2026, 12, 25, 18, 0, 0, Orvex::DateKind::Utc),
      sunday(2026, 12, 27, 18, 0, 0, Orvex::DateKind::Utc);
  // It is Friday noon in London, and evening further east.
  World->Clock.Advance(friday - Orvex::TimeSpan::FromHours(6) - World->Clock.Now());
  EXPECT_EQ(askOn(World->Clock.Now()), CommandResults::NOT_IN_ADMISSIBLE_TIME_FRAME);
  EXPECT_EQ(askOn(friday), CommandResults::OK);
  World->Clock.Advance(Orvex::TimeSpan::FromDays(4));
  EXPECT_EQ(askOn(friday), CommandResults::NOT_IN_ADMISSIBLE_TIME_FRAME) << "nowhere on earth";
  World->IsForDevelopers = true;
  EXPECT_EQ(askOn(sunday), CommandResults::NOT_IN_ADMISSIBLE_TIME_FRAME);
  EXPECT_EQ(askOn(friday), CommandResults::OK);
}

TEST_F(GiftsTest, WhoHasAskedByAWrongClockCanAskAgain) {
  World->Clock.Advance(Orvex::TimeSpan::FromDays(335));
  EXPECT_EQ(AskFor(Dna).Result, CommandResults::OK);
  World->Clock.Advance(Orvex::TimeSpan::FromDays(-335));
  EXPECT_EQ(AskFor(Dna).Result, CommandResults::OK);
  EXPECT_EQ(AskFor(Dna).Result, CommandResults::COOLDOWN);
}

}  // namespace
}  // namespace Backend
