// Midnight, and whatever else ends by the clock, also comes while the player looks at it.
#include "commands/missions/mission_v2_save.h"
#include "data/manager/data_manager.h"
#include "data/records/events/battle_pass_event.h"
#include "data/records/events/creature_events.h"
#include "features/live_events/live_events.h"
#include "features/missions/popup_mission_reroll.h"
#include "map/scents/pheromone_manager.h"
#include "map/scents/popup_pheromone.h"
#include "net/runtime/framework.h"
#include "net/runtime/network_time.h"
#include "session/time/network_timer.h"
#include "store/catalogue/store_manager.h"
#include "store/free_items/popup_free_incubator_ad_choice.h"
#include "store/screens/store_item_offer.h"
#include "store/subscription/popup_vip_subscription.h"
#include "store/subscription/subscription_manager.h"
#include "tests/journeys/fixtures/days_fixture.h"

namespace Zal {
namespace {

class OpenPagesJourney : public DaysFixture {
 protected:
  OpenPagesJourney() : DaysFixture({.Level = 12, .Fortune = Backend::Fortune::Rich}) {}

  void PlayUntilFree() {
    ASSERT_NO_FATAL_FAILURE(Play());
    ASSERT_TRUE(ReadUntil(
        [] { return !MainMenuSequencer::IsUnderWay() && !PopupManager::Instance().IsPopupOpen(); }));
  }
  // The server's clock goes on to that moment, and with it what the client knows of it.
  void PassUntil(int64_t moment) {
    const auto time = Orvex::TimeSpan::FromMilliseconds(double(moment - NetworkTimer::GetServerTime()));
    _backend->Advance(time);
    OrvexNet::NetworkTime& known =
        OrvexNet::Provider::Resolve<OrvexNet::NetworkTimeProvider>()->GetNetworkTime(
            OrvexNet::Backend::Sorvel1);
    known.Update(*known.Current() + time);
  }
  // Each answers when it ends.
  static int64_t OpenOffer(const std::string& itemId) {
    for (const auto& offer : StoreManager::Instance().GetSpecialOffers(StoreFront::Base)) {
      if (offer->Offer->ItemToSell->ItemId != itemId) continue;
      StoreItemOffer::Open(StoreManager::MakeItem(offer->Offer->ItemToSell, offer), {});
      return offer->Event->Actual.UtcEndAt.ToUnixMilliseconds();
    }
    return 0;
  }
  int64_t OpenScent() {
    PheromoneManager& scents = PheromoneManager::Instance();
    scents.TryToActivatePheromone(
        DataManager::Instance().GetInventoryItemFromPheromoneGuid("meadow_scent_effect"));
    EXPECT_TRUE(RunUntil([] { return PheromoneManager::GetRemainingTime() > 0; }));
    scents.ShowActivePheromone();
    return NetworkTimer::GetServerTime() + PheromoneManager::GetRemainingTime() * Orvex::MS_PER_SECOND;
  }
  static int64_t OpenMission() {
    const auto& [day, progress] = *PlayerSave::Instance().Get<MissionV2Save>().MissionTimePeriodMap.begin();
    PopupMissionReroll::Open(day, progress.MissionsMap.begin()->first);
    return progress.EndTime;
  }
};

TEST_F(OpenPagesJourney, WhatIsOverCanNotBeChosenAnyMore) {
  ASSERT_NO_FATAL_FAILURE(PlayUntilFree());
  struct Page {
    const char* Name;
    std::function<int64_t()> Open;
  };
  for (const auto& [name, open] : {Page{"a scent", [this] { return OpenScent(); }},
                                   {"a mission", &OpenMission},
                                   {"an offer", [] { return OpenOffer("coin_rush"); }},
                                   {"an offer of several things", [] { return OpenOffer("rangers_box"); }}}) {
    SCOPED_TRACE(name);
    PopupManager::Instance().CloseAllPopup();
    const int64_t end = open();
    _world->Step(5, 0.05f);
    const auto popup = PopupManager::Instance().GetLastPopupOpened();
    ASSERT_TRUE(end > 0 && popup);
    PassUntil(end);
    EXPECT_TRUE(RunUntil([&popup] { return !popup; }));
  }
}

TEST_F(OpenPagesJourney, WhatIsForFreeAndForMembersFollowsTheClock) {
  ASSERT_NO_FATAL_FAILURE(PlayUntilFree());
  PopupFreeIncubatorAdChoice::Open(StoreManager::Instance().GetStoreItem("store_free_incubator")->Object);
  const auto offered = [] {
    const auto popup = PopupManager::Instance().GetPopupById(PopupFreeIncubatorAdChoice::POPUP_ID);
    return Orvex::FindObject(*popup, "_collectButton")->GetBelow<Engine::Text>()->GetText();
  };
  const std::string usual = offered();
  PassUntil(LiveEvents<FreeIncubatorEvent>::Next()->Actual.UtcBeginAt.ToUnixMilliseconds());
  EXPECT_TRUE(RunUntil([&] { return offered() != usual; }));
  LeavePicture("BetterClutch");

  PopupManager::Instance().CloseAllPopup();
  PopupVipSubscription::Open();
  SeePopup(PopupVipSubscription::POPUP_ID);
  TapOnPopup("_buyButton");
  ASSERT_TRUE(SeeRewards());
  const auto end = [] { return SubscriptionManager::Instance().End(); };
  ASSERT_TRUE(RunUntil([&end] { return end() > 0; }));
  PassUntil(end());
  EXPECT_TRUE(RunUntil([] { return !RunningGame::Current().HasActiveSubscription(); }));
}

TEST_F(OpenPagesJourney, WhoLooksInAfterWeeksFindsWhatRunsNow) {
  ASSERT_NO_FATAL_FAILURE(PlayUntilFree());
  int asked = 0;
  auto& fetch = GlimraEventManager::Instance().FetchFrom;
  fetch = [&asked, source = fetch](Orvex::DateTime from, Orvex::DateTime to) {
    asked++;
    return source(from, to);
  };
  _world->SetPaused(true);
  const auto isConnected = [] { return LoginManager::Instance().IsConnected(); };
  ASSERT_TRUE(RunUntil([&] { return !isConnected(); }));
  const auto asleep = Orvex::TimeSpan::FromDays(40);
  _backend->Advance(asleep);
  _world->Clock.SetDate(_world->Clock.UnixMilliseconds() + int64_t(asleep.TotalMilliseconds()));
  _world->Step(20, 0.05f);
  EXPECT_EQ(asked, 0) << "nobody could answer";

  _world->SetPaused(false);
  ASSERT_TRUE(RunUntil(isConnected));
  const double returned = _world->Clock.UnscaledTime();
  ASSERT_TRUE(RunUntil([] { return bool(LiveEvents<BattlePassEvent>::Current()); }));
  EXPECT_LT(_world->Clock.UnscaledTime() - returned, 5);
  _world->Step(20, 0.05f);
  EXPECT_EQ(asked, 1);
}

}  // namespace
}  // namespace Zal
