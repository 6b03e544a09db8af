#include "backend/player/drone.h"

#include <gtest/gtest.h>

#include "backend/command_fixture.h"
#include "backend/package_with_events.h"
#include "backend/player/resources.h"
#include "backend/player/scent.h"
#include "base/values/text.h"
#include "base/values/units_of_time.h"
#include "commands/map/drone_cheats.h"
#include "commands/map/drone_scores.h"
#include "map/town/town_fixture.h"

namespace Backend {

using Orvex::MS_PER_DAY;
using Orvex::MS_PER_HOUR;

namespace {

using namespace Zal;

class DroneTest : public CommandFixture {
 protected:
  DroneTest() : CommandFixture({.Level = 5}) {}

  // The creature as the map has it, at a place in a park.
  static DroneStart_Request At(const TownPlace& place, const std::string& species = "mossback",
                               const std::string& placeType = "park") {
    DroneStart_Request request;
    request.LocationId = request.OriginalGooglePlaceId = place.Id;
    request.Lat = Orvex::ToText(place.Where.Lat);
    request.Lng = Orvex::ToText(place.Where.Lng);
    request.DinoGuid = species;
    request.CurrentSpawnType = placeType;
    request.Source = NameOf(SpawnSource::Normal);
    return request;
  }
  std::string Start(const DroneStart_Request& request = At(PARKS[0])) {
    const std::string result = Ask(request).Result;
    EXPECT_EQ(Pushed["ann"].back().second->Get<std::string>("r"), result);
    return result;
  }
  DroneCompleted_Request Outcome(int32_t dna, int32_t centreHits) const {
    DroneCompleted_Request request;
    request.CreatureId = "mossback";
    request.SpawnLocation = PARKS[0].Id;
    request.LockTime = int32_t(World->Clock.Time() / 1000) - 600;  // the server knows better
    request.DnaAmount = dna;
    request.CommonDartUsed = request.TargetHitCount = request.CenterHitCount = centreHits;
    return request;
  }
  int64_t Darts() {
    int64_t darts = 0;
    Look([&darts](Account& player) { darts = player.Get<Resources>().Of(SorvelResourceType::Dart); });
    return darts;
  }
  static inline const std::vector<TownPlace> PARKS = PlacesOfType("park");
};

TEST_F(DroneTest, AGamePaysWhatItsDartsCanBringAndLocksThePlace) {
  EXPECT_EQ(Start(At(PARKS[0], "no such creature")), CommandResults::INPUT_INVALID);
  DroneStart_Request nowhere = At(PARKS[0]);
  nowhere.LocationId = "";
  EXPECT_EQ(Start(nowhere), CommandResults::INPUT_INVALID);
  EXPECT_NE(Ask(Outcome(10, 2)).Result, CommandResults::OK) << "no game is open";

  ASSERT_EQ(Start(), CommandResults::OK);
  const int64_t darts = Darts();
  const DroneCompleted_Response answer = Ask(Outcome(100'000, 2));
  ASSERT_EQ(answer.Result, CommandResults::OK);
  EXPECT_TRUE(answer.SaveLockTime);
  EXPECT_EQ(Darts(), darts - 2);
  ASSERT_EQ(answer.Rewards.size(), 1u);
  EXPECT_GT(answer.DroneHighScore, 0);
  EXPECT_LT(answer.DroneHighScore, 50) << "two darts can't bring more";
  EXPECT_NE(Ask(Outcome(10, 2)).Result, CommandResults::OK) << "a game pays once";

  EXPECT_EQ(Start(), CommandResults::INPUT_INVALID) << "the place is empty";
  EXPECT_EQ(Ask(DroneGetSpawnLocationLockTime_Request()).SpawnLocation_LockTime->size(), 1u);
  EXPECT_EQ(Ask(GetDroneHighScores_Request()).HighScoresMap->at("mossback"), answer.DroneHighScore);
  EXPECT_EQ(Ask(GetDinoRarityDailyCatch_Request()).DinoRarityDailyCatch.at(0).RarityList.at(0).CatchCount, 1);
  EXPECT_EQ(Ask(GetDroneSessionLimit_Request()).NbDroneEnd, 1);
  World->Clock.Advance(Orvex::TimeSpan::FromMinutes(11));
  EXPECT_EQ(Start(), CommandResults::OK);
}

TEST_F(DroneTest, GoldenDartsBringTwiceAsMuchAndAreTaken) {
  const auto golden = [this](int64_t given) {
    int64_t darts = 0;
    Look([&](Account& player) {
      int64_t& held = player.Get<Resources>().Amounts[int32_t(SorvelResourceType::PremiumDart)];
      darts = held += given;
    });
    return darts;
  };
  const auto play = [this](int32_t common, int32_t premium) {
    EXPECT_EQ(Start(), CommandResults::OK);
    DroneCompleted_Request request = Outcome(100'000, common + premium);
    request.CommonDartUsed = common;
    request.PremiumDartUsed = premium;
    const DroneCompleted_Response answer = Ask(request);
    World->Clock.Advance(Orvex::TimeSpan::FromMinutes(11));
    return answer.Result == CommandResults::OK ? *answer.DroneHighScore : 0;
  };
  const int64_t common = play(2, 0), before = golden(3);
  EXPECT_EQ(play(0, 2), 2 * common);
  EXPECT_EQ(golden(0), before - 2);
  EXPECT_EQ(play(0, int32_t(before)), 0) << "he has fewer";
}

TEST_F(DroneTest, TheWeekOfCatchesBeginsOnItsAuthoredDay) {
  const auto countAt = [this](const Orvex::DateTime& time) {
    World->Clock.Advance(time - Orvex::DateTime::FromUnixMilliseconds(World->Clock.Time()));
    const auto caught = Ask(GetDinoRarityDailyCatch_Request());
    return std::pair(caught.DinoRarityDailyCatch.size(), caught.DinoRarityWeeklyCatch.size());
  };
  EXPECT_EQ(countAt({2040, 5, 2, 12}), std::pair(size_t(0), size_t(0)));  // a Wednesday
  ASSERT_EQ(Start(), CommandResults::OK);
  ASSERT_EQ(Ask(Outcome(10, 2)).Result, CommandResults::OK);
  EXPECT_EQ(countAt({2040, 5, 2, 23}), std::pair(size_t(1), size_t(1)));
  EXPECT_EQ(countAt({2040, 5, 3, 1}), std::pair(size_t(0), size_t(1)));
  EXPECT_EQ(countAt({2040, 5, 6, 23}), std::pair(size_t(0), size_t(1)));
  EXPECT_EQ(countAt({2040, 5, 7, 1}), std::pair(size_t(0), size_t(0)));
}

TEST_F(DroneTest, FewerThanNoDartsBringNothing) {
  ASSERT_EQ(Start(), CommandResults::OK);
  const int64_t darts = Darts();
  DroneCompleted_Request impossible = Outcome(10, 2);
  impossible.CommonDartUsed = -5;
  EXPECT_TRUE(Ask(impossible).Rewards.empty());
  EXPECT_EQ(Darts(), darts);
}

TEST_F(DroneTest, SomethingMustBringTheCreature) {
  const TownPlace pond = PlacesOfType("water").front();
  EXPECT_EQ(Start(At(pond, "puddlefang", "Generic4")), CommandResults::INPUT_INVALID);
  EXPECT_EQ(Start(At(pond, "puddlefang", "Generic2")), CommandResults::OK);
  EXPECT_EQ(Start(At(pond, "fenhorn", "Generic3")), CommandResults::OK) << "it lives on some continents";
  EXPECT_EQ(Start(At(pond, "mossback", "park")), CommandResults::INPUT_INVALID) << "it is no park";
  DroneStart_Request invented = At(pond, "puddlefang", "Generic2");
  invented.LocationId = invented.OriginalGooglePlaceId = "another pond";
  EXPECT_EQ(Start(invented), CommandResults::INPUT_INVALID);
  for (const char* const source : {"Event", "Pheromone", "Required", "Tutorial", "Raid", "Luck"}) {
    DroneStart_Request request = At(pond, "puddlefang", "marsh_scent");
    request.Source = source;
    EXPECT_EQ(Start(request), CommandResults::INPUT_INVALID) << source;
  }
}

TEST_F(DroneTest, WhoeverLooksAtACreatureMeetsItsSpeciesAlsoWhenThatDoesNotLiveOnTheMap) {
  const std::pair<const char*, std::string> cases[] = {{"puddlefang", CommandResults::OK},
                                                       {"auroryx", CommandResults::OK},
                                                       {"auroryx_boss", CommandResults::INVALID_CREATURE},
                                                       {"nobody", CommandResults::INVALID_CREATURE}};
  for (const auto& [species, result] : cases) {
    RadarDinoFocussed_Request request;
    request.CreatureId = species;
    EXPECT_EQ(Ask(request).Result, result) << species;
  }
}

TEST_F(DroneTest, AScentBringsItsOwnAsLongAsItLasts) {
  // In 2040, after the end of what 32 bits can count.
  World->Clock.Advance(Orvex::DateTime(2040, 5, 1, 12) -
                       Orvex::DateTime::FromUnixMilliseconds(World->Clock.Time()));
  int32_t since = 0;
  Look([&](Account& player) {
    PheromoneSave& scent = player.Get<Scent>().Active;
    scent.Id = "marsh_scent_effect";
    scent.ActivationTime = since = int32_t(World->Clock.Time() / 1000);
  });
  DroneStart_Request request;
  request.DinoGuid = "puddlefang";
  request.Source = NameOf(SpawnSource::Pheromone);
  request.CurrentSpawnType = "marsh_scent";
  const std::string group = "orvex_phero_marsh_scent_effect_" + std::to_string(since);
  request.LocationId = group + "0";
  EXPECT_EQ(Start(request), CommandResults::OK);
  request.LocationId = group + "9";
  EXPECT_EQ(Start(request), CommandResults::INPUT_INVALID) << "there aren't so many";
  World->Clock.Advance(Orvex::TimeSpan::FromMinutes(20));
  request.LocationId = group + "0";
  EXPECT_EQ(Start(request), CommandResults::INPUT_INVALID);
}

// The map shows them in place of the usual ones of the first days, at places of a type, and beside objects.
TEST_F(DroneTest, WhateverALiveEventBringsCanBeHuntedAsLongAsItStays) {
  const std::string day = R"("first": "2024-01-01T00:00:00Z", "everyHours": 168, "lastsHours": 24, "data": )";
  const auto spawner = [](const std::string& type, const std::string& species) {
    return R"({"ft": "DinoSpawnerFeature", "di": {"spd": {"csp": 3600, "cdp": 80}, "plt": [{"rtbn": ")" +
           type + R"(", "rtbb": [{"weight": 1, "bucket": {"dinow": [{"dino": ")" + species + R"("}]}}]}]}})";
  };
  const PackageWithEvents package(
      {R"({"name": "First friends", "type": "1369AE4F-2332-4FDA-81CD-34C077E7C4BF", )" + day +
           R"({"rdone": "puddlefang", "rdtwo": "siltskim", "rdthree": "rootram", "rdfour": "shalejaw"}})",
       R"({"name": "Dry parks", "type": "B13E4DDB-CB37-4EDA-BA8C-70373A1B9F05", )" + day +
           R"({"poic": {"fl": [)" + spawner("park", "rootram") +
           R"(, {"ft": "MapObjectSpawnerFeature", "mos": {"mlte": false, "mdsc": {"fl": [)" +
           spawner("burrow", "shalejaw") + "]}}}]}}}",
       R"({"name": "Wet parks", "type": "B13E4DDB-CB37-4EDA-BA8C-70373A1B9F05", )" + day +
           R"({"poic": {"fl": [)" + spawner("park", "siltskim") +
           R"(, {"ft": "MapObjectSpawnerFeature", "mos": {"mdsc": {"fl": [)" + spawner("pond", "puddlefang") +
           "]}}}]}}}"});
  const Engine::TemporaryFolder folder;
  const auto world = Engine::New<Backend::World>(folder, package, 1);
  const auto player = Engine::New<Session>(world, [](const auto&...) {});
  world->Act([&] { player->LogIn(LogInWith(*world, {Claim::VISITOR, "eve", "key"})); });

  const int64_t now = world->Clock.Time();
  const int64_t begin = world->Data.Schedule().During(now + MS_PER_DAY, now + 8 * MS_PER_DAY).front().Start;
  const auto goTo = [&](int64_t time) {
    world->Clock.Advance(Orvex::TimeSpan::FromMilliseconds(time - world->Clock.Time()));
  };
  const auto required = [](int place, const std::string& species) {
    DroneStart_Request request;
    request.LocationId = "orvex_required" + std::to_string(place);
    request.DinoGuid = species;
    request.Source = NameOf(SpawnSource::Required);
    return request;
  };
  DroneStart_Request atObject = At(PARKS[2], "puddlefang", "pond");
  atObject.Source = NameOf(SpawnSource::Event);
  atObject.EventId = world->Data.Schedule().During(begin, begin + 1).back().TrackingId;
  atObject.LocationId += "_" + atObject.EventId;
  DroneStart_Request ofOtherEvent = At(PARKS[4], "rootram", "park");
  ofOtherEvent.Source = atObject.Source;
  ofOtherEvent.EventId = atObject.EventId;
  ofOtherEvent.LocationId += "_" + atObject.EventId;
  DroneStart_Request atFurther = At(PARKS[5], "shalejaw", "burrow");
  atFurther.Source = atObject.Source;
  const auto result = [&](const DroneStart_Request& request) { return Ask(request, player).Result; };

  goTo(begin + 23 * MS_PER_HOUR);
  EXPECT_EQ(result(required(1, "siltskim")), CommandResults::OK);
  EXPECT_EQ(result(required(0, "siltskim")), CommandResults::INPUT_INVALID) << "another one stands there";
  EXPECT_EQ(result(At(PARKS[0], "siltskim")), CommandResults::OK);
  EXPECT_EQ(result(atObject), CommandResults::OK);
  EXPECT_EQ(result(ofOtherEvent), CommandResults::OK) << "both events bring creatures to parks";
  EXPECT_EQ(result(atFurther), CommandResults::OK) << "beside an object, and of no event";
  goTo(begin + 25 * MS_PER_HOUR);
  EXPECT_EQ(result(required(2, "rootram")), CommandResults::OK) << "his map still shows it";
  EXPECT_EQ(result(At(PARKS[1], "siltskim")), CommandResults::OK);
  goTo(begin + 3 * MS_PER_DAY);
  EXPECT_EQ(result(required(3, "shalejaw")), CommandResults::INPUT_INVALID);
  EXPECT_EQ(result(At(PARKS[3], "siltskim")), CommandResults::INPUT_INVALID);
  EXPECT_EQ(result(required(3, "emberfin")), CommandResults::OK);
}

TEST_F(DroneTest, ALiveEventAllowsOnlySoManyHunts) {
  const std::string event = GoToEvent("Secret dens");
  const auto hunt = [&](int den) {
    DroneStart_Request start = At(PARKS[den], "glimmertail", "secret_dens");
    start.Source = NameOf(SpawnSource::Event);
    start.EventId = event;
    start.LocationId += "_" + event;
    if (Ask(start).Result != CommandResults::OK) return false;
    DroneCompleted_Request end = Outcome(10, 1);
    end.CreatureId = "glimmertail";
    end.SpawnLocation = start.LocationId;
    EXPECT_EQ(Ask(end).DroneSessionLimit->at(event), den);
    return true;
  };
  for (int den = 1; den <= 3; den++) EXPECT_TRUE(hunt(den));
  EXPECT_FALSE(hunt(4));
  EXPECT_EQ(Ask(GetDroneSessionLimit_Request()).DroneSessionLimitMap->at(event), 3);
  EXPECT_EQ(Start(), CommandResults::OK) << "other creatures can be hunted";
}

TEST_F(DroneTest, WhoLeavesPaysHisDartsAndGetsNothing) {
  ASSERT_EQ(Start(), CommandResults::OK);
  const int64_t darts = Darts();
  DroneExited_Request request;
  request.CommonDartUsed = 3;
  EXPECT_EQ(Ask(request).Result, CommandResults::OK);
  EXPECT_EQ(Darts(), darts - 3);
  EXPECT_NE(Ask(Outcome(10, 2)).Result, CommandResults::OK);
}

TEST_F(DroneTest, OnlyDevelopersChooseWhomTheyMeetAndWhatTheyHaveReached) {
  DroneStart_Request forced = At(PARKS[0], "anvilmaw", "");
  forced.LocationId = forced.OriginalGooglePlaceId = "orvex_forced_1";
  forced.Source = NameOf(SpawnSource::Required);
  forced.Bypass_Checks = true;
  Cheat_SetDroneHighScore_Request score;
  score.CreatureId = "mossback";
  score.DroneHighScore = 700;
  EXPECT_EQ(Start(forced), CommandResults::INPUT_INVALID);
  EXPECT_EQ(Ask(score).Result, CommandResults::FEATURE_DISABLED);

  World->IsForDevelopers = true;
  EXPECT_EQ(Start(forced), CommandResults::OK);
  EXPECT_EQ(Ask(score).Result, CommandResults::OK);
  EXPECT_EQ(Ask(GetDroneHighScores_Request()).HighScoresMap->at("mossback"), 700);
  score.DroneHighScore = -1;
  EXPECT_EQ(Ask(score).Result, CommandResults::INVALID);
}

TEST_F(DroneTest, APlaceWhereHeHuntedByAWrongClockIsntEmpty) {
  World->Clock.Advance(Orvex::TimeSpan::FromDays(335));
  ASSERT_EQ(Start(), CommandResults::OK);
  ASSERT_TRUE(Ask(Outcome(10, 2)).SaveLockTime);
  World->Clock.Advance(Orvex::TimeSpan::FromDays(-335));
  EXPECT_TRUE(Ask(DroneGetSpawnLocationLockTime_Request()).SpawnLocation_LockTime->empty());
  EXPECT_EQ(Start(), CommandResults::OK);
}

}  // namespace
}  // namespace Backend
