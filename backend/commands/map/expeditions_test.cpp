#include "backend/player/expeditions.h"

#include "backend/battle_pass/battle_pass.h"
#include "backend/command_fixture.h"
#include "backend/player/creatures.h"
#include "backend/player/daily_limits.h"
#include "backend/player/resources.h"
#include "base/values/units_of_time.h"
#include "commands/expeditions/expedition_cheats.h"
#include "commands/expeditions/expedition_messages.h"
#include "commands/store/advertisement_messages.h"
#include "data/records/store/ads_configuration.h"

namespace Backend {
namespace {

using namespace Zal;
using State = ExpeditionDroneRecord::ExpeditionDroneState;

class ExpeditionsTest : public CommandFixture {
 protected:
  ExpeditionsTest() : CommandFixture({.Level = 8, .Fortune = Fortune::Rich}) {}

  SendExpeditionDrone_Response Send(const std::string& species, int64_t darts, bool isTraining = false,
                                    const std::string& eventId = "") {
    SendExpeditionDrone_Request request;
    request.CreatureID = species;
    request.DartSpent = darts;
    request.IsTraining = isTraining;
    request.EventId = eventId;
    request.IsBattlePassSlot = _isBattlePassSlot;
    request.OperationUID = ++_operation;
    return Ask(request);
  }
  CollectExpeditionDrone_Response Collect(const std::string& species, bool pays = false) {
    CollectExpeditionDrone_Request request;
    request.CreatureID = species;
    request.SpeedupCurrency = pays;
    return Ask(request);
  }
  int64_t Held(SorvelResourceType type) {
    int64_t held = 0;
    Look([&](Account& player) { held = player.Get<Resources>().Of(type); });
    return held;
  }

  bool _isBattlePassSlot = false;

 private:
  int64_t _operation = 0;
};

TEST_F(ExpeditionsTest, ADroneBringsDnaOnceItIsBack) {
  const int64_t darts = Held(SorvelResourceType::Dart), coins = Held(SorvelResourceType::Softcash);
  const auto sent = Send("mossback", 20);
  ASSERT_EQ(sent.Result, CommandResults::OK);
  const auto drone = sent.Save->GetOngoingDroneForCreature("mossback");
  ASSERT_TRUE(drone);
  EXPECT_EQ(drone->TimeToReturn, 20 * Orvex::SECONDS_PER_MINUTE);
  EXPECT_EQ(Held(SorvelResourceType::Dart), darts - 20);
  EXPECT_EQ(Held(SorvelResourceType::Softcash), coins - 40);

  EXPECT_EQ(Collect("mossback").Result, CommandResults::NOT_READY_TO_COLLECT);
  World->Clock.Advance(Orvex::TimeSpan::FromMinutes(20));
  EXPECT_TRUE(Ask(GetExpeditionDroneSave_Request()).Save->GetReadyToCollectDroneForCreature("mossback"));
  const auto collected = Collect("mossback");
  ASSERT_EQ(collected.Result, CommandResults::OK);
  ASSERT_EQ(collected.Rewards.size(), 1u);
  const int64_t dna = collected.Rewards.front()->Get<int64_t>("ra");
  EXPECT_TRUE(dna >= 60 && dna <= 120) << dna;
  EXPECT_TRUE(collected.Save->GetInProgressAndCollectableDronesNormalSlot().empty());
  EXPECT_EQ(Collect("mossback").Result, CommandResults::INPUT_INVALID) << "it brings DNA once";
}

TEST_F(ExpeditionsTest, AdvertisementsBringTheDroneBackSoonerUpToTheLimitOfTheDay) {
  const std::string trip = Send("mossback", 20).Save->GetOngoingDroneForCreature("mossback")->TripId();
  CollectExpeditionDrone_Request collect;
  collect.CreatureID = "mossback";
  collect.SpeedupTapjoy = true;
  EXPECT_EQ(Ask(collect).Result, CommandResults::NOT_READY_TO_COLLECT);
  UpdateAdLimit_Request watched;
  watched.AdPlacementName = AdPlacementName::EXPEDITION_DRONE;
  watched.AdPlacementKey = trip;
  EXPECT_EQ(Ask(watched).CurrentLimitCount, 1);
  EXPECT_EQ(Ask(GetExpeditionDroneSave_Request()).Save->GetOngoingDroneForCreature("mossback")->TimeToReturn,
            5 * Orvex::SECONDS_PER_MINUTE);
  EXPECT_EQ(Ask(collect).Result, CommandResults::OK);

  Send("mossback", 20);
  Look([&trip](Account& player) {
    DailyLimitsSave& today = DailyLimits::Of(player, player.World.Clock.Time());
    EXPECT_EQ(std::exchange(today.AdsWatchedFor(AdPlacementName::EXPEDITION_DRONE, trip), 5), 2);
  });
  EXPECT_EQ(Ask(watched).Result, CommandResults::DAILY_REQUEST_LIMIT);
}

TEST_F(ExpeditionsTest, PlayersWhoPayHaveTheDroneAtOnce) {
  Send("mossback", 11);
  const int64_t gems = Held(SorvelResourceType::Hardcash);
  EXPECT_EQ(Collect("mossback", true).Result, CommandResults::OK);
  EXPECT_EQ(Held(SorvelResourceType::Hardcash), gems - 2) << "one gem for each ten minutes begun";
}

TEST_F(ExpeditionsTest, DronesNeedASlotEach) {
  ASSERT_EQ(Send("mossback", 5).Result, CommandResults::OK);
  EXPECT_EQ(Send("mossback", 5).Result, CommandResults::CREATURE_ALREADY_CHOSEN);
  EXPECT_EQ(Send("puddlefang", 5).Result, CommandResults::NO_AVAILABLE_SLOT);
  PurchaseExpeditionDroneSlot_Request purchase;
  for (const int64_t wrong : {-1, 0, 3, 100}) {
    purchase.SlotIndex = wrong;
    EXPECT_EQ(Ask(purchase).Result, CommandResults::INPUT_INVALID) << wrong;
  }
  purchase.SlotIndex = 1;
  EXPECT_TRUE(Ask(purchase).Save->GetSlotOwned(1));
  EXPECT_EQ(Send("puddlefang", 5).Result, CommandResults::OK);
}

TEST_F(ExpeditionsTest, ThePaidPassHasASlotBesidesTheOthers) {
  GoToEvent("Battle pass");
  ASSERT_EQ(Send("mossback", 5).Result, CommandResults::OK);
  _isBattlePassSlot = true;
  EXPECT_EQ(Send("puddlefang", 5).Result, CommandResults::BATTLE_PASS_OVER);
  Look([](Account& player) { PassOf(player).PlayerOwnsPass = true; });
  const auto sent = Send("puddlefang", 5);
  ASSERT_EQ(sent.Result, CommandResults::OK);
  EXPECT_EQ(sent.Save->GetInProgressAndCollectableDronesBattlePassSlot().size(), 1);
  EXPECT_EQ(sent.Save->GetInProgressAndCollectableDronesNormalSlot().size(), 1);
}

TEST_F(ExpeditionsTest, WrongTripsCostNothing) {
  const int64_t darts = Held(SorvelResourceType::Dart);
  EXPECT_EQ(Send("mossback", 0).Result, CommandResults::DART_AMOUNT_INVALID);
  EXPECT_EQ(Send("mossback", -50).Result, CommandResults::DART_AMOUNT_INVALID);
  EXPECT_EQ(Send("mossback", 61).Result, CommandResults::DART_AMOUNT_INVALID);
  EXPECT_EQ(Send("nobody", 5).Result, CommandResults::INVALID_CREATURE);
  EXPECT_EQ(Send("puddlefang", 0, true).Result, CommandResults::INPUT_INVALID) << "not the training's";
  EXPECT_EQ(Held(SorvelResourceType::Dart), darts);
  Look([](Account& player) { player.Get<Resources>().Amounts[int32_t(SorvelResourceType::Dart)] = 4; });
  EXPECT_EQ(Send("mossback", 5).Result, CommandResults::NOT_ENOUGH_RESOURCES);
}

TEST_F(ExpeditionsTest, ALiveEventBringsDronesBackSoonerAndWithABonusAtLast) {
  const std::string event = GoToEvent("Long flights");
  EXPECT_EQ(Send("mossback", 5, false, "another").Result, CommandResults::ERROR_WITH_EVENT);
  size_t trips = 0, most = 0;
  while (most < 2 && trips < 25) {
    trips++;
    const auto sent = Send("mossback", 5, false, event);
    ASSERT_EQ(sent.Result, CommandResults::OK);
    EXPECT_EQ(sent.Save->GetOngoingDroneForCreature("mossback")->TimeToReturn, 5 * 30) << "not a minute each";
    World->Clock.Advance(Orvex::TimeSpan::FromSeconds(150));
    most = std::max(most, Collect("mossback").Rewards.size());
  }
  EXPECT_EQ(most, 2u) << "DNA and an incubator";
}

TEST_F(ExpeditionsTest, TheFirstTripIsFreeAndShort) {
  const int64_t darts = Held(SorvelResourceType::Dart);
  ASSERT_EQ(Send("mossback", 0, true).Result, CommandResults::OK);
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(5));
  const auto collected = Collect("mossback");
  ASSERT_EQ(collected.Rewards.size(), 1u);
  EXPECT_TRUE(collected.Save->ExpeditionDroneTrainingDone);
  EXPECT_EQ(Held(SorvelResourceType::Dart), darts);
  EXPECT_EQ(Send("mossback", 0, true).Result, CommandResults::INPUT_INVALID) << "once";
}

TEST_F(ExpeditionsTest, DevelopersNeedNotWait) {
  Send("mossback", 20);
  CheatAccelerateEd_Request request;
  request.CreatureID = "mossback";
  request.AccelerateInMin = 15;
  EXPECT_EQ(Ask(request).Result, CommandResults::FEATURE_DISABLED);
  World->IsForDevelopers = true;
  EXPECT_EQ(Ask(request).Record->TimeToReturn, 5 * Orvex::SECONDS_PER_MINUTE);
  EXPECT_EQ(Collect("mossback").Result, CommandResults::NOT_READY_TO_COLLECT);
  EXPECT_EQ(Ask(request).Record->DroneState(), State::ReadyToCollect);
  EXPECT_EQ(Collect("mossback").Result, CommandResults::OK);
  EXPECT_EQ(Ask(request).Result, CommandResults::INVALID) << "it is back";

  EXPECT_EQ(Ask(CheatResetHasDoneEdTraining_Request()).Result, CommandResults::OK);
  EXPECT_FALSE(Ask(GetExpeditionDroneSave_Request()).Save->ExpeditionDroneTrainingDone);
}

TEST_F(ExpeditionsTest, ADroneThatWasSentByAWrongClockComesBack) {
  World->Clock.Advance(Orvex::TimeSpan::FromDays(335));
  Send("mossback", 20);
  World->Clock.Advance(Orvex::TimeSpan::FromDays(-335));
  EXPECT_TRUE(Ask(GetExpeditionDroneSave_Request()).Save->GetOngoingDroneForCreature("mossback"));
  World->Clock.Advance(Orvex::TimeSpan::FromMinutes(20));
  EXPECT_EQ(Collect("mossback").Result, CommandResults::OK);
}

}  // namespace
}  // namespace Backend
