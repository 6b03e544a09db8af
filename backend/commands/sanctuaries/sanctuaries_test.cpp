/*
 * Plays sanctuaries through commands: a creature is left, cared for, shared with an alliance and
 * collected, at a place taken from the town's own. For leaving and looking, the answer says just
 * that the command was taken, so helpers read the outcome from what the server pushed last. The
 * tests move the world's clock by hand to send creatures home, end sharing or let companions come.
 * ann is the fixture's own player, and ben is one who joins.
 */
#include "backend/player/sanctuaries.h"

#include "backend/alliances/alliance.h"
#include "backend/command_fixture.h"
#include "backend/framework/service_table.h"
#include "backend/player/creatures.h"
#include "backend/player/decks.h"
#include "backend/player/resources.h"
#include "backend/player/status.h"
#include "base/values/numbers.h"
#include "base/values/text.h"
#include "commands/account/get_resources.h"
#include "commands/framework/command_ids.h"
#include "commands/sanctuaries/care_messages.h"
#include "commands/sanctuaries/save_messages.h"
#include "commands/sanctuaries/shared_messages.h"
#include "commands/sanctuaries/storage_messages.h"
#include "commands/session/reliable_direct_message.h"
#include "engine/core/contains.h"
#include "map/geo/geoloc_utils.h"
#include "map/town/town_places.h"

namespace Backend {
namespace {

using namespace Zal;
using Orvex::TimeSpan;

// One place serves a whole test, and the helpers that send commands take it from _place, so a test
// that changes the text there moves each later command.
class SanctuariesTest : public CommandFixture {
 protected:
  SanctuariesTest() : CommandFixture({.Level = 12, .Fortune = Fortune::Rich}) {
    const TownPlace place = PlacesOfTown(GeolocUtils::LongRangeCellId(48.2, 16.37)).front();
    // More digits than anybody would write: the text must come back as it is.
    _place.Lat = Orvex::ToText(place.Where.Lat) + "0";
    _place.Lng = Orvex::ToText(place.Where.Lng) + "0";
    _place.PointId = std::to_string(GeolocUtils::PointId(place.Where.Lat, place.Where.Lng));
  }

  // What the server pushed last, after the command.
  template <class Event>
  Event Last(const std::string& name, const std::string& command) {
    // Begun anew for each match, so fields of an earlier message don't linger in the last one. If
    // nothing was pushed, an untouched event comes back, which the alliance test relies on.
    Event event;
    for (const auto& [pushed, message] : Pushed[name]) {
      if (pushed != command) continue;
      event = Event();
      OrvexNet::SfcSerializer::InitializeObject(event, *message);
    }
    return event;
  }
  // Refusals too come with an OK answer; the fault is in the pushed event. Any player given is
  // read as ben, and none as ann.
  SanctuaryStorageReceived_Response Leave(const std::string& species, Ptr<Session> player = nullptr) {
    SanctuaryAddDino_Request request;
    request.Place = _place;
    request.CreatureId = species;
    request.IsLocalAcces = true;
    EXPECT_EQ(Ask(request, player).Result, CommandResults::OK);
    return Last<SanctuaryStorageReceived_Response>(player ? "ben" : "ann",
                                                   CommandIds::SANCTUARY_STORAGE_RECEIVED);
  }
  SanctuaryStorageReceived_Response Visit() {
    SanctuaryRequestStorage_Request request;
    request.Place = _place;
    EXPECT_EQ(Ask(request).Result, CommandResults::OK);
    return Last<SanctuaryStorageReceived_Response>("ann", CommandIds::SANCTUARY_STORAGE_RECEIVED);
  }
  // Care is judged by the answer itself, since its refusals are not pushed.
  TakeCareCreature_Response Care(const std::string& species, int64_t owner, Ptr<Session> player) {
    TakeCareCreature_Request request;
    request.Lat = _place.Lat;
    request.Lng = _place.Lng;
    request.PointId = _place.PointId;
    request.CreatureGuid = species;
    request.OwnerAccountId = owner;
    request.CaringResourceId = static_cast<int32_t>(SorvelResourceType::Caring_Food);
    request.Amount = 1;
    return Ask(request, player);
  }

  SanctuaryPlace _place;
};

TEST_F(SanctuariesTest, OneLeavesACreatureAnotherCaresForItAndTheOwnerHasItBackWithDna) {
  const auto ben = Join("ben");
  EXPECT_EQ(Visit().SanctuaryObject->SanctuaryActivationTime, 0) << "nobody has opened it";
  const auto left = Leave("mossback");
  ASSERT_EQ(left.Result, CommandResults::OK) << left.ErrorKey;
  EXPECT_EQ(left.SanctuaryObject->SanctuaryLat, _place.Lat);
  EXPECT_EQ(left.AddedDino->CreatureId, "mossback");
  EXPECT_EQ(Ask(GetSanctuarySave_Request()).DinosSave.size(), 1u);

  int64_t first = 0;
  // Both acts give the same kind of care to the same creature, so the second meets a need that the
  // first has lowered.
  for (int care = 0; care < 2; care++) {
    EXPECT_EQ(Care("mossback", Player->Player->Id, ben).Result, CommandResults::OK);
    const auto result =
        Last<TakeCareCreatureResult_Response>("ben", CommandIds::SANCTUARY_TAKE_CARE_CREATURE_RESULT);
    ASSERT_EQ(result.PlayerRewards.size(), 1u);
    EXPECT_GT(result.SanctuaryPoints, 0);
    const auto dna = result.PlayerRewards.front()->Get<int64_t>("ra");
    if (care == 0) first = dna;
    if (care == 1) EXPECT_LT(dna, first) << "it isn't as hungry any more";
  }

  const auto countResults = [&] {
    return std::ranges::count(Ask(ReliableDirectMessageRequest(), ben).Messages,
                              CommandIds::SANCTUARY_TAKE_CARE_CREATURE_RESULT,
                              [](const auto& message) { return message->Key; });
  };
  Ask(GetSanctuarySave_Request(), ben);
  EXPECT_GT(countResults(), 0) << "his line was away, and he may not have heard them";
  Ask(GetResources_Request(), ben);
  EXPECT_EQ(countResults(), 0) << "his game has begun anew, and has them";

  EXPECT_TRUE(Ask(SanctuaryCollectReturnedDinos_Request()).Rewards.empty()) << "it is still there";
  // Long enough for the creature to be released. Care then fails because the sanctuary no longer
  // lists it, while the owner's record waits until she collects.
  World->Clock.Advance(TimeSpan::FromHours(7));
  EXPECT_EQ(Care("mossback", Player->Player->Id, ben).Result, CommandResults::FAIL_TO_GIVE_CARE)
      << "it went home";
  const auto back = Ask(SanctuaryCollectReturnedDinos_Request());
  EXPECT_EQ(back.Rewards.size(), 1u);
  EXPECT_TRUE(back.DinosSave->empty());
  EXPECT_TRUE(Ask(SanctuaryCollectReturnedDinos_Request()).Rewards.empty()) << "only once";
}

TEST_F(SanctuariesTest, WhatCantBeDoneIsExplainedAndChangesNothing) {
  // Most steps break one rule and mend it before the next, so that just the wanted fault is met.
  // mossback, once left, stays away to the end and counts towards the limit of two.
  EXPECT_EQ(Leave("nobody").ErrorKey, "dnow");
  Look([](Account& player) { player.Get<Decks>().Main()->CreatureList = {"mossback"}; });
  EXPECT_EQ(Leave("mossback").ErrorKey, "did");
  Look([](Account& player) { player.Get<Decks>().Main()->CreatureList = {}; });
  EXPECT_EQ(Leave("mossback").Result, CommandResults::OK);
  EXPECT_EQ(Leave("mossback").ErrorKey, "cnis") << "it is away already";
  Look([](Account& player) { player.Get<Status>().SetLevel(4); });
  EXPECT_EQ(Leave("briarkin").ErrorKey, "edat") << "sanctuaries open at level 5";
  Look([](Account& player) { player.Get<Status>().SetLevel(5); });
  EXPECT_EQ(Leave("briarkin").Result, CommandResults::OK);
  EXPECT_EQ(Leave("duskhopper").ErrorKey, "mdcr") << "two at this level";
  // The limit is still reached here, so poie also shows that the place is looked at before the
  // number of creatures.
  _place.Lat = "0.5";
  EXPECT_EQ(Leave("puddlefang").ErrorKey, "poie");
  EXPECT_EQ(Visit().ErrorKey, "poie");
  // These are mossback and briarkin; none of the refusals has left a record.
  EXPECT_EQ(Ask(GetSanctuarySave_Request()).DinosSave.size(), 2u);
}

TEST_F(SanctuariesTest, NobodyOpensAnotherOneBesideIt) {
  Leave("mossback");
  const std::string exact = _place.Lat;
  _place.Lat = Orvex::ToText(Orvex::ParseReal(exact).value() + 0.00001);  // a metre to the north
  EXPECT_EQ(Leave("briarkin").ErrorKey, "poie");
  // The number is the same as the exact one, so the refusal comes from the length of the text.
  _place.Lat = exact + std::string(100, '0');
  EXPECT_EQ(Leave("briarkin").ErrorKey, "poie") << "everybody would have to keep the text";
}

TEST_F(SanctuariesTest, CompanionsComeToWhereSomebodyIs) {
  Leave("mossback");
  Visit();
  // The pauses are 8 seconds and then 20 between visits, so 90 seconds are enough for all three.
  // The look below falls within the hour's pause and sets off no more.
  for (int companion = 0; companion < 3; companion++) World->Clock.Advance(TimeSpan::FromSeconds(30));
  const auto sanctuary = Visit().SanctuaryObject;
  World->Act([&] {
    EXPECT_EQ(sanctuary->GetDinoList().size(), 4u);
    EXPECT_GT(sanctuary->SanctuaryPoints, 0) << "they cared for each other's";
  });
}

TEST_F(SanctuariesTest, TheMapShowsWhatIsThere) {
  Leave("mossback");
  const SanctuaryObject known(_place.Lat, _place.Lng);
  const auto answer = AllServices().Run(
      *Player->Player, {.Method = "GET",
                        .Command = "playableLocationStorageAround",
                        .Parameters = {{"latitude", _place.Lat}, {"longitude", _place.Lng}}});
  // The map has the creature, the point after sa_ and the latitude exactly as it was sent, with
  // its extra zero.
  EXPECT_TRUE(Engine::Contains(answer.ToJson(), "\"mossback\""));
  EXPECT_TRUE(Engine::Contains(answer.ToJson(), "\"sa_" + known.PointId() + "\""));
  EXPECT_TRUE(Engine::Contains(answer.ToJson(), "\"" + _place.Lat + "\""));
}

TEST_F(SanctuariesTest, WhereAMemberHasLeftACreatureHisAllianceCanVisitForAWhile) {
  const auto ben = Join("ben");
  World->Act([&] {
    Alliance& alliance = FoundAlliance(*ben->Player, {.Name = "River Folk"});
    JoinAlliance(*Player->Player, alliance, Player->Player->Id);
  });
  const auto shared = [&] {
    return Last<UpdateSharedSanctuaries_Response>("ben", CommandIds::UPDATE_SANCTUARY_LIST)
        .Sanctuaries->Sanctuaries;
  };
  Leave("mossback");
  ASSERT_EQ(shared().size(), 1u);
  EXPECT_EQ(shared()[0]->PointId(), _place.PointId);
  SanctuaryRequestBatchStorage_Request visit;
  // A shared sanctuary's storage id works as the id in a batch request, where it is read as a
  // point.
  visit.StorageIds = std::to_string(shared()[0]->StorageId);
  Ask(visit, ben);
  EXPECT_EQ(Last<SanctuaryBatchStorageReceived_Response>("ben", CommandIds::SANCTUARY_BATCH_STORAGE_RECEIVED)
                .SanctuaryObjectList->size(),
            1u);

  // Four hours end the sharing; the list is asked for so that a fresh one is pushed.
  World->Clock.Advance(TimeSpan::FromHours(4));
  Ask(GetSharedSanctuaryList_Request(), ben);
  EXPECT_TRUE(shared().empty());

  Look([](Account& player) { player.Get<Decks>().Main()->CreatureList = {}; });
  Leave("briarkin");
  ASSERT_EQ(shared().size(), 1u);
  // Cleared so that a list pushed before she left can't be taken for one pushed after; if none
  // comes, Last gives back a blank event.
  Pushed["ann"].clear();
  World->Act([&] { LeaveAlliance(*Player->Player, *AllianceOf(*Player->Player), Player->Player->Id); });
  EXPECT_TRUE(shared().empty()) << "it goes with her, and those who stay hear of it";
  EXPECT_FALSE(Last<UpdateSharedSanctuaries_Response>("ann", CommandIds::UPDATE_SANCTUARY_LIST).Sanctuaries)
      << "it isn't her alliance any more";
}

TEST_F(SanctuariesTest, ACreatureThatWasLeftByAWrongClockComesBack) {
  const auto ben = Join("ben");
  const auto careForIt = [&] {
    EXPECT_EQ(Care("mossback", Player->Player->Id, ben).Result, CommandResults::OK);
    return Last<TakeCareCreatureResult_Response>("ben", CommandIds::SANCTUARY_TAKE_CARE_CREATURE_RESULT)
        .PlayerRewards.at(0)
        ->Get<int64_t>("ra");
  };
  // The creature is left while the clock runs 335 days ahead. Once it is set right, the placement
  // lies far in the future, and counting time from it alone would keep the creature away for most
  // of a year.
  World->Clock.Advance(TimeSpan::FromDays(335));
  Leave("mossback");
  const int64_t dna = careForIt();
  World->Clock.Advance(TimeSpan::FromDays(-335));
  World->Clock.Advance(TimeSpan::FromHours(7));
  EXPECT_TRUE(Ask(SanctuaryCollectReturnedDinos_Request()).DinosSave->empty());
  EXPECT_EQ(Leave("mossback").Result, CommandResults::OK);
  // Equal to the first care, so the need was refilled although its time was noted by the wrong
  // clock too.
  EXPECT_EQ(careForIt(), dna) << "it is hungry again";
}

}  // namespace
}  // namespace Backend
