// A developer gives back to his player what the store limits, and helps his alliance.
#include "commands/framework/ask.h"
#include "commands/offers/offer_messages.h"
#include "commands/store/store_messages.h"
#include "session/login/login_manager.h"
#include "session/time/network_timer.h"
#include "social/alliance/guild_provider.h"
#include "tests/journeys/fixtures/developer_fixture.h"

namespace Zal {
namespace {

class PeopleAndStoreMenus : public DeveloperFixture {};

TEST_F(PeopleAndStoreMenus, WhatTheStoreLimitsIsGivenBack) {
  const DeveloperMode developer;
  Play();
  OpenMenus();
  Press("Store");
  const auto wait = [] {
    const auto& items = PlayerSave::Instance().Get<StoreSave>().TimedStoreItems;
    return items.empty() ? 0 : items.begin()->second - NetworkTimer::GetServerTime();
  };
  Press("+1 hour");
  ASSERT_TRUE(RunUntil([&] { return wait() > 0; }));
  LeavePicture("StoreMenu");
  Press("-1 hour");
  ASSERT_TRUE(RunUntil([&] { return wait() <= 0; }));

  ContextualOfferTriggered_Request seen;
  seen.ContextualOfferGuid = "offer_few_gems";
  Ask(seen).Forget();
  const auto offers = [] { return PlayerSave::Instance().Get<ContextualOffersSave>(); };
  ASSERT_TRUE(
      RunUntil([&] { return !offers().MayShow(seen.ContextualOfferGuid, NetworkTimer::GetServerTime()); }));
  OpenMenu(DebugMenuId::ContextualOffers);
  LeavePicture("ContextualOffersMenu");
  Press("Reset global cooldown");
  Press("Reset all offers");
  EXPECT_TRUE(RunUntil([&] { return offers().OfferStates.empty() && offers().GlobalCooldown == 0; }));
}

TEST_F(PeopleAndStoreMenus, TheAllianceGetsPoints) {
  const DeveloperMode developer;
  Play(Backend::Beginning{.Level = 8, .Fortune = Backend::Fortune::Rich});
  OpenMenus();
  Press("Social");
  Press("Join one");
  ASSERT_TRUE(RunUntil([] { return GuildProvider::Instance().HasGuild(); }));
  ASSERT_TRUE(RunUntil([] { return bool(Menu().FindRow("Points to add")); }));
  Press("Points to add", "+1000");
  _world->Step(12, 0.05f);
  Press("Add points");
  const std::string own = "Account " + std::to_string(LoginManager::Instance().AccountId());
  const auto contribution = [&own] {
    const auto row = Menu().FindRow(own);
    return row ? row->Entry().Value : "";
  };
  ASSERT_TRUE(RunUntil([&] { return contribution() == "Contribution: 1000"; })) << contribution();
  LeavePicture("AlliancePoints");
}

}  // namespace
}  // namespace Zal
