/*
 * Checks the weekly missions of an alliance: how deeds of its members add up, who may collect what
 * and how often, and what the change of week does to it. The fixture founds an alliance of two,
 * and the helpers send the commands of a client and hand back the answers. Tiers are mostly
 * finished by the developers' command, and weeks pass by moving the clock, also backwards. Two
 * tests use the companions' alliances or a clock that was wrong.
 */
#include "backend/alliances/missions.h"

#include "backend/alliances/companion_alliances.h"
#include "backend/command_fixture.h"
#include "backend/player/donations.h"
#include "backend/player/map_objects.h"
#include "base/values/units_of_time.h"

namespace Backend {
namespace {

using namespace Zal;
using Orvex::TimeSpan;

// Keys of the tracks: MAP is the one of this week, OLD_MAP the same track of the week before.
constexpr const char *MAP = "CurGeo", *OLD_MAP = "OldGeo", *FIRST = "alliance_map_tier_1",
                     *SECOND = "alliance_map_tier_2";

// Player founds the alliance and Other joins it. Id names the alliance that Enter and Leave work
// on, so a test can point them at another one.
class AllianceMissionsTest : public CommandFixture {
 protected:
  AllianceMissionsTest() : CommandFixture({.Level = 5}) {
    World->IsForDevelopers = true;
    World->Act([this] { Id = FoundAlliance(*Player->Player, {.Name = "River Folk"}).Id; });
    Other = Join("ben");
    Enter(Other);
  }

  void Enter(const Engine::Ptr<Session>& who) {
    World->Act([&] { JoinAlliance(*who->Player, *FindAlliance(*World, Id), who->Player->Id); });
  }
  void Leave(const Engine::Ptr<Session>& who) {
    World->Act([&] { LeaveAlliance(*who->Player, *FindAlliance(*World, Id), who->Player->Id); });
  }
  // What a client would read after it has asked.
  GuildMissionsChanged State(const Engine::Ptr<Session>& who) {
    // Asking is more than reading: it also raises AllianceProgressSeen, by which companions may
    // set out.
    EXPECT_EQ(Ask(GetGuildMissionList_Request(), who).Result, CommandResults::OK);
    GuildMissionsChanged state;
    who->Player->Act([&] { state = MissionsFor(*who->Player); });
    return state;
  }
  // Always sent by Player, so the whole goal of each mission is booked to him and Other has
  // contributed nothing.
  void Finish(const char* tier) {
    SetGuildMissionTier_Request request;
    request.GuildMissionTierGuid = tier;
    request.IsMissionTierCompleted = true;
    EXPECT_EQ(Ask(request).Result, CommandResults::OK);
  }
  ClaimGuildMission_Response Claim(const Engine::Ptr<Session>& who, int32_t mission,
                                   const char* tier = FIRST) {
    ClaimGuildMission_Request request;
    request.GuildMissionTierTrackKey = MAP;
    request.GuildMissionTierGuid = tier;
    request.GuildMissionIndex = mission;
    return Ask(request, who);
  }
  ClaimGuildMissionTierUpgrade_Response Upgrade(const Engine::Ptr<Session>& who, const char* tier) {
    ClaimGuildMissionTierUpgrade_Request request;
    request.GuildMissionTierTrackKey = MAP;
    request.GuildMissionTierGuid = tier;
    return Ask(request, who);
  }
  // The past week by default, since the incubator of the running one is refused.
  ClaimGuildMissionTier_Response ClaimIncubator(const Engine::Ptr<Session>& who, const char* key = OLD_MAP) {
    ClaimGuildMissionTier_Request request;
    request.GuildMissionTierTrackKey = key;
    return Ask(request, who);
  }

  int64_t Id = 0;
  Engine::Ptr<Session> Other;
};

TEST_F(AllianceMissionsTest, WhatMembersDoIsAddedUpAndBelongsToEachOfThem) {
  Look([](Account& player) {
    // 70 of the 100 asked for. The 40 of the other player then fill it up with 30, and his last 10
    // are lost.
    for (int i = 0; i < 70; i++) player.Did(SupplyDropOpened{});
    player.Did(DnaDonated{"mossback", 50});
  });
  Other->Player->Act([this] {
    for (int i = 0; i < 40; i++) Other->Player->Did(SupplyDropOpened{});
  });
  const GuildMissionTierTrackProgress track = State(Other).Tracks.at(MAP);
  const auto& drops = track.GuildMissionTierList[0].ItemProgress[0];
  EXPECT_EQ(drops.TotalProgress, 100) << "no more than is asked";
  EXPECT_EQ(drops.PlayerProgress, 30);
  EXPECT_EQ(drops.TopContributor, Player->Player->Id);
  EXPECT_EQ(drops.PlayersProgress.size(), 2U);
  // The donation went to another mission of the same tier, the third.
  EXPECT_EQ(track.GuildMissionTierList[0].ItemProgress[2].TotalProgress, 50);
  // The first tier still has unfinished missions, so the second isn't open and gets nothing, not
  // even the surplus.
  EXPECT_EQ(track.GuildMissionTierList[1].ItemProgress[0].TotalProgress, 0) << "one tier after the other";
}

TEST_F(AllianceMissionsTest, DevelopersAddToWhatIsDoneAndTakeItAway) {
  Look([](Account& player) { player.Did(SupplyDropOpened{}); });
  // Names no mission index, so the default one is meant. The result is read as Other sees it,
  // whoever has asked.
  const auto add = [this](int32_t amount, const Engine::Ptr<Session>& who) {
    SetGuildMission_Request request;
    request.GuildMissionTierGuid = FIRST;
    request.Amount = amount;
    EXPECT_EQ(Ask(request, who).Result, CommandResults::OK);
    return State(Other).Tracks.at(MAP).GuildMissionTierList[0].ItemProgress[0].TotalProgress;
  };
  EXPECT_EQ(add(10, Other), 11);
  // 11 + 100 would be 111, so only 89 are added.
  EXPECT_EQ(add(100, Other), 100);
  // Player has opened a single drop, so the other 99 have to come from what Other has.
  EXPECT_EQ(add(-100, Player), 0) << "also what others have done";
}

TEST_F(AllianceMissionsTest, EachMemberCollectsOnceAlsoWhenHeComesBack) {
  EXPECT_EQ(Claim(Player, 0).Result, CommandResults::FAIL_TO_CLAIM);
  Finish(FIRST);
  for (const auto& who : {Player, Other}) {
    // Other has done nothing for it and is paid all the same.
    EXPECT_FALSE(Claim(who, 0).Rewards.empty());
    EXPECT_EQ(Claim(who, 0).Result, CommandResults::OPERATION_ALREADY_PROCESSED);
  }
  Leave(Other);
  // Outside the alliance the track can't be found for him, which is refused before his marks are
  // looked at.
  EXPECT_EQ(Claim(Other, 1).Result, CommandResults::INPUT_INVALID);
  Enter(Other);
  // The marks belong to his account and outlast leaving, so coming back doesn't pay again.
  EXPECT_EQ(Claim(Other, 0).Result, CommandResults::OPERATION_ALREADY_PROCESSED);

  EXPECT_EQ(Upgrade(Other, "nest").Result, CommandResults::TIER_GUID_NOT_FOUND);
  // One tier is done, and the second is at place 1.
  EXPECT_EQ(Upgrade(Other, SECOND).Result, CommandResults::FAIL_TO_CLAIM);
  EXPECT_FALSE(Upgrade(Other, FIRST).Rewards.empty()) << "what he hasn't collected";
  // The upgrade has paid this mission along with the others that were open.
  EXPECT_EQ(Claim(Other, 1).Result, CommandResults::OPERATION_ALREADY_PROCESSED);
  // Upgrading is a matter of each member: done for Other, still open for Player.
  EXPECT_TRUE(State(Other).Tracks.at(MAP).GuildMissionTierList[0].IsUpgradedTier);
  EXPECT_FALSE(State(Player).Tracks.at(MAP).GuildMissionTierList[0].IsUpgradedTier);
}

TEST_F(AllianceMissionsTest, AfterTheWeekThoseWhoWereThereCollectItsIncubatorForAnotherOne) {
  Finish(FIRST);
  // The tier is done, but the week still runs.
  EXPECT_EQ(ClaimIncubator(Player, MAP).Result, CommandResults::FAIL_TO_CLAIM);
  World->Clock.Advance(TimeSpan::FromDays(7));
  const auto late = Join("cat");
  Enter(late);
  EXPECT_FALSE(State(late).Tracks.contains(OLD_MAP));
  // He joined after that week, so its track is unknown to him rather than merely not collectable.
  EXPECT_EQ(ClaimIncubator(late).Result, CommandResults::INPUT_INVALID);
  EXPECT_TRUE(State(Player).Tracks.at(OLD_MAP).GuildMissionTierList[0].IsCompletedTier);
  EXPECT_EQ(State(Player).Tracks.at(MAP).GuildMissionTierList[0].ItemProgress[0].TotalProgress, 0);
  EXPECT_FALSE(ClaimIncubator(Player).Rewards.empty());
  EXPECT_EQ(ClaimIncubator(Player).Result, CommandResults::OPERATION_ALREADY_PROCESSED);
  EXPECT_TRUE(State(Player).Tracks.at(OLD_MAP).GuildMissionTierList[0].IsCollectedTier);
  // Other hasn't collected for the first week, and now it is too late. OLD_MAP means the second
  // week, in which no tier was done.
  World->Clock.Advance(TimeSpan::FromDays(7));
  EXPECT_EQ(ClaimIncubator(Other).Result, CommandResults::FAIL_TO_CLAIM)
      << "of the week that has just ended, nothing";
}

TEST_F(AllianceMissionsTest, CompanionsHelpWhoeverLooksAtThem) {
  // Player has to be out of his own alliance before he can enter the one of the companions. Id is
  // then set to that one, which Enter uses.
  World->Act([this] { EndAlliance(*Player->Player, *FindAlliance(*World, Id)); });
  World->Act([this] {
    FoundCompanionAlliances(*World);
    Id = FindAllianceByName(*World, "Fern Keepers")->Id;
  });
  Enter(Player);
  // Looking is what sends the companions out.
  State(Player);
  // They are on the way for 20 seconds, so a minute is enough.
  World->Clock.Advance(TimeSpan::FromMinutes(1));
  EXPECT_GT(State(Player).Tracks.at(MAP).GuildMissionTierList[0].ItemProgress[0].TotalProgress, 0);
}

TEST_F(AllianceMissionsTest, AWeekThatBeganByAWrongClockIsOver) {
  World->Clock.Advance(TimeSpan::FromDays(335));
  // Looking at the missions here lets a week begin far in the future, which must not last until
  // then once the clock is right again.
  State(Player);
  World->Clock.Advance(TimeSpan::FromDays(-335));
  const GuildMissionsChanged now = State(Player);
  // A week kept from the wrong clock would end about 335 days from now.
  EXPECT_LE(now.NextGenerationTime, World->Clock.Time() + Orvex::MS_PER_WEEK);
  EXPECT_FALSE(now.Tracks.contains(OLD_MAP));
  Finish(FIRST);
  // The new week can be played and collected like any other.
  EXPECT_FALSE(Claim(Player, 0).Rewards.empty());
}

TEST_F(AllianceMissionsTest, AClockThatWasAheadForAnHourCostsNoRewards) {
  Finish(FIRST);
  const int64_t untilEnd = State(Player).NextGenerationTime - World->Clock.Time();
  // Half an hour before the end of the week. The hour that follows leads to half an hour after it,
  // so the week changes.
  World->Clock.Advance(TimeSpan::FromMilliseconds(untilEnd) - TimeSpan::FromMinutes(30));
  World->Clock.Advance(TimeSpan::FromHours(1));
  EXPECT_TRUE(State(Player).Tracks.contains(OLD_MAP));
  World->Clock.Advance(TimeSpan::FromHours(-1));
  // The time is again before the change, yet the finished week must neither come back as the
  // current one nor be dropped.
  EXPECT_TRUE(State(Player).Tracks.contains(OLD_MAP));
  World->Clock.Advance(TimeSpan::FromHours(1));
  EXPECT_EQ(ClaimIncubator(Player).Result, CommandResults::OK);
}

}  // namespace
}  // namespace Backend
