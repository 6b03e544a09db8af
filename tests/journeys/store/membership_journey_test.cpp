// A new member has what members get more of at once, and loses it after a month.
#include "data/framework/running_game.h"
#include "events/store_events.h"
#include "features/battle_incubators/daily_battle_incubator_controller.h"
#include "features/daily_login/popup_daily_login.h"
#include "map/world/places/playable_location_manager.h"
#include "store/subscription/popup_vip_subscription.h"
#include "tests/journeys/fixtures/days_fixture.h"

namespace Zal {
namespace {

class MembershipJourneyTest : public DaysFixture {};

TEST_F(MembershipJourneyTest, PerksComeAtOnceAndEndAfterAMonth) {
  Play();
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::STORE_INDEX));
  _world->Step(20, 0.05f);
  LeavePicture("MembershipInStore");
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::MAP_INDEX));
  _world->Step(20, 0.05f);
  Open(MapButtonPlace::Gift);
  TapOnPopup("_vipButton");
  SeePopup(PopupVipSubscription::POPUP_ID);
  _world->Step(20, 0.05f);
  LeavePicture("Membership");
  int changes = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::SubscriptionStatusChanged, [&changes](auto) { changes++; });
  TapOnPopup("_buyButton");
  ASSERT_TRUE(SeeRewards());
  ASSERT_TRUE(RunUntil([&changes] { return changes == 1; }));
  EXPECT_TRUE(RunningGame::Current().HasActiveSubscription());
  _world->Step(20, 0.05f);
  LeavePicture("MembershipBegun");

  _backend->Advance(Orvex::TimeSpan::FromDays(29));
  Play();
  EXPECT_TRUE(RunningGame::Current().HasActiveSubscription());
  _backend->Advance(Orvex::TimeSpan::FromDays(2));
  Play();
  EXPECT_FALSE(RunningGame::Current().HasActiveSubscription());
}

}  // namespace
}  // namespace Zal
