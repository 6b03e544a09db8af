/*
 * Sends requests through the complete service table as a client would, and checks the short codes
 * that come back. The fixture's helpers cut one text out of a JSON answer, read names straight
 * from the world, and collect what was pushed to other players. The tests walk through names and
 * rights, friendships, devices, reports, challenges and counted places. Many steps build on the
 * state that earlier ones in the same test left behind, so their order is part of the test.
 */
#include <gmock/gmock.h>

#include "backend/alliances/alliance.h"
#include "backend/command_fixture.h"
#include "backend/companions/companions.h"
#include "backend/framework/service_table.h"
#include "backend/names/gamer_name.h"
#include "backend/player/friendships.h"
#include "backend/player/resources.h"
#include "backend/services/place_statistics.h"
#include "commands/framework/command_ids.h"
#include "commands/social/notification_provider.h"
#include "commands/social/social_resource_messages.h"
#include "data/records/resources/sorvel_resource_type.h"

namespace Backend {
namespace {

using namespace Zal;

// The player starts rich because some tests buy rights, which cost gems.
class ServicesTest : public CommandFixture {
 protected:
  ServicesTest() : CommandFixture({.Fortune = Fortune::Rich}) {}

  // What stands under a key of the answer; that of an error is none.
  std::string Call(Session& player, const std::string& method, const std::string& command,
                   const std::string& key, Orvex::JsonValue body = {}) {
    std::string answer;
    player.Player->Act([&] {
      const auto envelope = _services.Run(*player.Player, {method, command, {}, std::move(body)}).ToJson();
      // This searches the JSON as plain text, so it finds only the first value under the key, and
      // only if that is a text. Numbers, lists and missing keys give an empty answer.
      const size_t found = envelope.find("\"" + key + "\":\"");
      if (found == envelope.npos) return;
      // The 4 stands for the two quotes around the key, the colon and the quote that opens the
      // value. With "result":"c" found at 0, begin is 0 + 6 + 4 = 10, where the c stands.
      const size_t begin = found + key.size() + 4;
      answer = envelope.substr(begin, envelope.find('"', begin) - begin);
    });
    return answer;
  }
  // A Refused comes back as an empty text, since its answer has no result. A FormatError isn't
  // caught on the way and reaches the test.
  std::string Change(Session& player, const std::string& name) {
    return Call(player, "POST", "changeAccountGamerId", "result", Orvex::JsonValue::Object{{"alias", name}});
  }
  // Asking has an effect: a waiting name is still waiting at the first poll and decided at the
  // second.
  std::string Poll(Session& player) {
    return Call(player, "GET", "currentAccountGamerIdChangeState", "currentAccountGamerIdChangeState");
  }
  // Unlike Poll, this doesn't move a waiting name on, so a test may look between two polls.
  std::string NameOf(Session& player) {
    std::string name;
    player.Player->Act([&] { name = GamerInfoOf(*player.Player).GamerId; });
    return name;
  }

  // What others have told him since he was asked last.
  std::string NewsOf(const std::string& name) {
    std::string actions;
    // The exchange empties the player's list, so the next call tells only what came after this
    // one. Other kinds of messages are dropped with it.
    for (const auto& [command, event] : std::exchange(Pushed[name], {}))
      if (command == CommandIds::SOCIAL_NOTIFICATION)
        actions += Orvex::JsonValue::Parse(event->Get<std::string>("data")).Find("action")->ToText();
    return actions;
  }

  const ServiceTable _services = AllServices();
};

// The codes are c for created, u for updated, a for another change pending, p for pending, v for
// validated and r for refused.
TEST_F(ServicesTest, ANameIsDecidedWhenThePlayerAsksForTheSecondTime) {
  const std::string first = NameOf(*Player);
  EXPECT_EQ(Change(*Player, "Rex"), "c");
  EXPECT_EQ(Change(*Player, "Moss"), "a") << "one at a time";
  EXPECT_EQ(Poll(*Player), "p");
  EXPECT_EQ(NameOf(*Player), first);
  EXPECT_EQ(Poll(*Player), "v");
  EXPECT_THAT(NameOf(*Player), testing::MatchesRegex("Rex#[0-9][0-9][0-9][0-9]"));

  // He keeps it when the next one is refused, and others find him by it alone.
  EXPECT_EQ(Change(*Player, "BigIDIOT"), "u");
  EXPECT_EQ(Poll(*Player) + Poll(*Player), "pr");
  World->Act([&] {
    // The search takes the name in small letters.
    EXPECT_EQ(FindByGamerId(*World, Orvex::ToLower(GamerInfoOf(*Player->Player).GamerId)),
              Player->Player->Id);
  });
  // One right is enough for all that follows: BigIDIOT and Shit7 are refused and give it back, and
  // Matsushita then uses it up.
  const auto outcomeOf = [this](const char* name) {
    return Change(*Player, name) + Poll(*Player) + Poll(*Player);
  };
  EXPECT_EQ(outcomeOf("Shit7"), "upr");
  // The same letters inside a longer, harmless name don't get it refused.
  EXPECT_EQ(outcomeOf("Matsushita"), "upv");
  // Two letters, an underscore, seventeen letters and a number sign: each is turned away by an
  // exception, before a request is made.
  for (const char* const wrong : {"ab", "abc_1", "ABCDEFGHIJKLMNOPQ", "Rex#1"})
    EXPECT_THROW(Change(*Player, wrong), Engine::FormatError) << wrong;
}

TEST_F(ServicesTest, WhoKeepsTheNameThatHeBeganWithKeepsItsNumber) {
  const std::string first = NameOf(*Player);
  // Only the part before the # is asked for, since an alias may not contain one.
  Change(*Player, first.substr(0, first.find('#')));
  EXPECT_EQ(Poll(*Player) + Poll(*Player), "pv");
  EXPECT_EQ(NameOf(*Player), first);
}

TEST_F(ServicesTest, TheRightToAnotherNameIsFreeOnce) {
  const auto gems = [this] {
    int64_t amount = 0;
    Look([&](Account& player) { amount = player.Get<Resources>().Of(SorvelResourceType::Hardcash); });
    return amount;
  };
  const int64_t before = gems();
  AcquireSocialResource_Request request;
  request.ResourceId = SocialResource::RENAME;
  request.IsFree = true;
  EXPECT_EQ(Ask(request).Result, CommandResults::OK);
  // The second free request fails instead of turning into a purchase, so the gems are compared
  // right after it.
  EXPECT_EQ(Ask(request).Result, CommandResults::INVALID) << "he is never charged for what he asked for free";
  EXPECT_EQ(gems(), before);
  request.IsFree = false;
  EXPECT_EQ(Ask(request).Result, CommandResults::OK);
  EXPECT_EQ(gems(), before - 100);

  ConsumeSocialResource_Request use;
  use.ResourceId = SocialResource::RENAME;
  std::string results;
  // There are two rights by now, one free and one bought for 100, so the third use finds none.
  for (int i = 0; i < 3; i++) results += Ask(use).Result + " ";
  EXPECT_EQ(results, "o o ner ");
}

TEST_F(ServicesTest, AnotherNameUsesUpARightUnlessItIsRefused) {
  const auto rename = [this](const std::string& name) {
    const std::string result = Change(*Player, name);
    // Two polls settle the request; without them the next name would only be told that another
    // change is pending.
    Poll(*Player), Poll(*Player);
    // This is the answer to the request, not the later decision. That is why BigIDIOT gives u
    // below although it is refused.
    return result;
  };
  const auto buy = [this] {
    AcquireSocialResource_Request right;
    right.ResourceId = SocialResource::RENAME;
    return Ask(right).Result;
  };
  EXPECT_EQ(rename("Rex"), "c");
  EXPECT_EQ(rename("Moss"), "u") << "the first change costs nothing";
  EXPECT_EQ(rename("Fern"), "") << "the next one does";
  // This one right pays for BigIDIOT, comes back with the refusal and pays for Fern. Nothing is
  // left for Oak.
  EXPECT_EQ(buy(), CommandResults::OK);
  EXPECT_EQ(rename("BigIDIOT"), "u");
  EXPECT_EQ(rename("Fern"), "u") << "he has his right back";
  EXPECT_EQ(rename("Oak"), "");
  EXPECT_THAT(NameOf(*Player), testing::StartsWith("Fern#"));

  // His client says that he has used it: that takes no other one.
  EXPECT_EQ(buy(), CommandResults::OK);
  ConsumeSocialResource_Request use;
  use.ResourceId = SocialResource::RENAME;
  EXPECT_EQ(Ask(use).Result, CommandResults::OK);
  // This works only if the right bought above is still there after the client's message.
  EXPECT_EQ(rename("Oak"), "u");
}

// An empty code means that the call went well, f that it failed, and d that the other has declined
// too often. In the lists, s is a request sent, r one received and c a confirmed friendship.
TEST_F(ServicesTest, BothAgreeToAFriendshipAndEitherEndsIt) {
  const auto bob = Join("bob");
  const auto tell = [&](Session& player, const std::string& command, const Session& about) {
    return Call(player, "POST", command, "failureReasonCode",
                Orvex::JsonValue::Object{{"accountId", about.Player->Id}});
  };
  const auto ask = [&](Session& player, const Session& other) {
    return Call(player, "POST", "sendFriendRequestByAccountId", "failureReasonCode",
                Orvex::JsonValue::Object{{"accountIds", Orvex::JsonValue::Array{other.Player->Id}}});
  };
  // The player's view comes first, then Bob's: "sr" means that she has asked and he has been
  // asked.
  const auto both = [&] {
    return Call(*Player, "GET", "friends", "friendshipStatus") +
           Call(*bob, "GET", "friends", "friendshipStatus");
  };
  EXPECT_EQ(tell(*bob, "acceptFriendRequest", *Player), "f") << "nobody has asked him";
  EXPECT_EQ(ask(*Player, *Player), "f");
  EXPECT_EQ(ask(*Player, *bob), "");
  EXPECT_EQ(both(), "sr");
  EXPECT_EQ(tell(*Player, "acceptFriendRequest", *bob), "f") << "not in his place";
  EXPECT_EQ(tell(*Player, "removeFriend", *bob), "f");
  EXPECT_EQ(tell(*bob, "acceptFriendRequest", *Player), "");
  EXPECT_EQ(both(), "cc");
  EXPECT_EQ(tell(*bob, "declineFriendRequest", *Player), "") << "that is too late";
  EXPECT_EQ(both(), "cc");
  // This throws away the news so far, so that the 5 below can only come from the end of the
  // friendship.
  NewsOf("bob");
  EXPECT_EQ(tell(*Player, "removeFriend", *bob), "");
  EXPECT_EQ(both(), "");
  EXPECT_EQ(NewsOf("bob"), "5") << "his list is the old one until he hears of it";

  EXPECT_EQ(ask(*Player, *bob), "");
  EXPECT_EQ(tell(*bob, "declineFriendRequest", *Player), "");
  EXPECT_EQ(both(), "");
  EXPECT_EQ(ask(*Player, *bob), "");
  // The request lapses after these days, and that doesn't count as a no: she may ask again, and
  // only his second real refusal leads to d.
  World->Clock.Advance(Orvex::TimeSpan::FromDays(3));
  EXPECT_EQ(both(), "") << "he hasn't answered in time";
  EXPECT_EQ(ask(*Player, *bob), "");
  EXPECT_EQ(tell(*bob, "declineFriendRequest", *Player), "");
  EXPECT_EQ(ask(*Player, *bob), "d") << "he has said no twice";
  EXPECT_EQ(both(), "");
  // His refusals hold back her requests, not his own. Once he asks her, her request is taken as a
  // yes.
  EXPECT_EQ(ask(*bob, *Player) + ask(*Player, *bob), "");
  EXPECT_EQ(both(), "cc") << "both want it";
}

TEST_F(ServicesTest, CompanionsThinkAboutAFriendshipAndAgree) {
  const auto state = [this] { return Call(*Player, "GET", "friends", "friendshipStatus"); };
  Call(*Player, "POST", "sendFriendRequestByAccountId", "failureReasonCode",
       Orvex::JsonValue::Object{{"accountIds", Orvex::JsonValue::Array{FIRST_COMPANION + 5}}});
  EXPECT_EQ(state(), "s");
  // Nobody accepts anything here. The companion's yes shows up when the list is asked for again
  // after three minutes.
  World->Clock.Advance(Orvex::TimeSpan::FromMinutes(3));
  EXPECT_EQ(state(), "c");
}

TEST_F(ServicesTest, ChildrenAskOnlyWhomTheyKnowAndKeepTheirName) {
  const auto bob = Join("bob");
  // Born this very moment, the player counts as a child from here on.
  Look([this](Account& player) { player.Get<Login>().BirthDate = World->Clock.Time(); });
  const auto ask = [&](Session& player, const Session& other) {
    return Call(player, "POST", "sendFriendRequestByAccountId", "failureReasonCode",
                Orvex::JsonValue::Object{{"accountIds", Orvex::JsonValue::Array{other.Player->Id}}});
  };
  EXPECT_EQ(ask(*Player, *bob), "f");
  Orvex::JsonValue::Array outside;
  for (const std::string& id : OutsideIds()) outside.push_back(id);
  Call(*Player, "POST", "importFriendsFromFacebook", "", Orvex::JsonValue::Object{{"facebookIds", outside}});
  // The answer to the import isn't looked at; what counts is that it made no friends.
  Look([](Account& player) { EXPECT_TRUE(player.Get<Friendships>().All.empty()); });
  EXPECT_EQ(ask(*bob, *Player) + ask(*Player, *bob), "") << "he agrees to who has asked him";

  EXPECT_EQ(Change(*Player, "Rex"), "c");
  EXPECT_EQ(Poll(*Player) + Poll(*Player), "pv");
  const std::string name = NameOf(*Player);
  // ChangeName turns this down because a child already has a validated name. Nothing is left
  // waiting, so both polls say v.
  Change(*Player, "Moss");
  EXPECT_EQ(Poll(*Player) + Poll(*Player), "vv");
  EXPECT_EQ(NameOf(*Player), name);
}

TEST_F(ServicesTest, WhoOpensALinkOrComesFromOutsideIsAFriendAtOnce) {
  const auto bob = Join("bob");
  const std::string link = Call(*Player, "GET", "friendRequestShareableLink", "shareableLink");
  EXPECT_EQ(Call(*Player, "GET", "friendRequestShareableLink", "shareableLink"), link);
  const auto open = [&](Session& player, const std::string& token) {
    return Call(player, "POST", "sendFriendRequestByToken", "failureReasonCode",
                Orvex::JsonValue::Object{{"tokens", Orvex::JsonValue::Array{token}}});
  };
  // The token is what follows the last slash of the link.
  const std::string token = link.substr(link.rfind('/') + 1);
  EXPECT_EQ(open(*bob, "nobody's"), "f");
  EXPECT_EQ(open(*Player, token), "f") << "his own";
  EXPECT_EQ(open(*bob, token), "");
  EXPECT_EQ(Call(*Player, "GET", "friends", "friendshipStatus"), "c");

  Orvex::JsonValue::Array outside{"somebody else"};
  for (const std::string& id : OutsideIds()) outside.push_back(id);
  Call(*bob, "POST", "importFriendsFromFacebook", "", Orvex::JsonValue::Object{{"facebookIds", outside}});
  // One of the three is the player, by the link; the import brought the other two. The unknown id
  // adds nobody and doesn't stop the rest.
  World->Act([&] { EXPECT_EQ(bob->Player->Get<Friendships>().All.size(), 3u); });
}

TEST_F(ServicesTest, DevicesAreKeptAndFollowTheirAlliance) {
  const Orvex::JsonValue::Object device{
      {"userLocale", "de"}, {"utcOffset", "+02:00"}, {"pushToken", "token"}, {"platform", "android"}};
  // The slash within the id is escaped, so the id stays one part of the path.
  EXPECT_EQ(Call(*Player, "PUT", "notification-manager/devices/a%2Fb", "userLocale", device), "de");
  const auto topics = [this] {
    // Topics are a list, which Call can't pick out, so the whole answer is searched.
    return _services.Run(*Player->Player, {"GET", "notificationConfiguration"}).ToJson();
  };
  // The closing bracket right after "players" shows that there is no second topic yet.
  EXPECT_THAT(topics(), testing::HasSubstr(R"(["players"])"));
  int64_t alliance = 0;
  Look([&](Account& ann) { alliance = FoundAlliance(ann, {.Name = "Rovers"}).Id; });
  EXPECT_THAT(topics(), testing::HasSubstr("alliance-" + std::to_string(alliance)));
}

TEST_F(ServicesTest, AReportNamesAnOffenderAsHeIsCalledNow) {
  const auto report = [this](const std::string& name, const std::string& text) {
    return Call(*Player, "POST", "reportGamerId", "result",
                Orvex::JsonValue::Object{{"offenderGamerId", name},
                                         {"offenderAccountId", FIRST_COMPANION},
                                         {"category", "rude"},
                                         {"additionnalInformation", text}});
  };
  EXPECT_EQ(report("Rowan#0417", "His name offends all of us."), "s");
  EXPECT_EQ(report("Rowan#0418", "His name offends all of us."), "o");
  // The name is right here, so only the length of the text, nine characters, can be the reason.
  EXPECT_EQ(report("Rowan#0417", "too short"), "f");
}

TEST_F(ServicesTest, NobodyReadsWhatChildrenWriteInReports) {
  const auto reportAll = [this] {
    std::string taken;
    for (const char* const report : {"reportGamerId", "reportGuild", "playableLocationReport"}) {
      // One body serves all three services. The place must be named, as its service throws without
      // one.
      const Orvex::JsonValue::Object body{{"offenderAccountId", FIRST_COMPANION}, {"placeId", "well"}};
      Player->Player->Act([&] {
        // Data is there even when the result says that the report is badly formed, as it does for
        // the name here. Only a refusal leaves it out, which is what this test looks for.
        if (_services.Run(*Player->Player, {"POST", report, {}, body}).Find("data")) taken += report[0];
      });
    }
    return taken;
  };
  EXPECT_EQ(reportAll(), "rrp");
  Look([this](Account& player) { player.Get<Login>().BirthDate = World->Clock.Time(); });
  EXPECT_EQ(reportAll(), "");
}

TEST_F(ServicesTest, AChallengeReachesFriendsWhoAreThere) {
  const auto bob = Join("bob");
  // The id is copied, so it can still be used after Bob's session has ended.
  const auto tell = [&, friendId = bob->Player->Id](const std::string& command) {
    return Call(*Player, "POST", command, "failureReasonCode",
                Orvex::JsonValue::Object{{"accountId", friendId}});
  };
  EXPECT_EQ(tell("notifyFriendBattleRequest"), "n") << "they don't know each other";
  World->Act([&] {
    Player->Player->Get<Friendships>().Set(bob->Player->Id, Friendships::Status::Confirmed, 0,
                                           Friendships::Source::InGame);
  });
  EXPECT_EQ(tell("notifyFriendBattleRequest"), "");
  // The bar parts Bob's news from the player's own: he hears of the challenge, she of nothing.
  EXPECT_EQ(NewsOf("bob") + "|" + NewsOf("ann"), "3|");
  EXPECT_EQ(tell("notifyRefusalFriendBattleRequest"), "");
  EXPECT_EQ(NewsOf("bob") + "|" + NewsOf("ann"), "4|");
  bob->End();
  EXPECT_EQ(tell("notifyFriendBattleRequest"), "");
  // With Bob gone, the challenger gets the 4 that a refusal would bring, although the call itself
  // went well.
  EXPECT_EQ(NewsOf("ann"), "4") << "nobody waits for who can't hear it";
}

TEST_F(ServicesTest, PlacesThatPlayersSeeAndUseAreCounted) {
  const auto use = [](const char* place, bool isUsed) {
    return Orvex::JsonValue::Object{{"placeId", place}, {"objectType", 0}, {"isUsed", isUsed}};
  };
  Call(*Player, "POST", "playableLocationUses", "",
       Orvex::JsonValue::Object{
           {"uses", Orvex::JsonValue::Array{use("well", false), use("well", true), use("gate", false)}}});
  Player->Player->Act([&] {
    const auto& places = Player->World->States.Get<PlaceStatistics>("all").Places;
    // Two uses of one place raise one number each, so neither is counted twice.
    EXPECT_EQ(std::pair(places.at("well").Shown, places.at("well").Used), std::pair(int64_t(1), int64_t(1)));
    EXPECT_EQ(places.at("gate").Used, 0);
  });
}

}  // namespace
}  // namespace Backend
