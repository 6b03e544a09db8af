#include "store/purchases/platform_store.h"

#include "base/values/units_of_time.h"
#include "engine/device/device.h"
#include "engine/files/preferences.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class PlatformStoreTest : public GamePopupFixture {};

TEST_F(PlatformStoreTest, WhatIsPaidIsDueWhateverTheDevicesClockSays) {
  enum Answer : size_t { Pays, PaysSlowly, AsksFirst };
  const auto gems = StoreItemObject::Find("store_gems_pouch");
  for (const Answer answer : {Pays, AsksFirst}) {
    _world.Get<Engine::Device>().Questions.UsualAnswer = [answer](const auto&) { return answer; };
    PlatformStore::Purchase(gems, "1.99").Forget();
    _world.Step();
  }
  EXPECT_EQ(PlatformStore::UnderWay().size(), 2U);
  _world.Clock.SetDate(_world.Clock.UnixMilliseconds() - Orvex::MS_PER_SECOND);
  EXPECT_EQ(PlatformStore::Unconfirmed().size(), 1U) << "somebody has yet to pay the other one";
  _world.Clock.SetDate(_world.Clock.UnixMilliseconds() - Orvex::MS_PER_DAY);
  EXPECT_EQ(PlatformStore::Unconfirmed().size(), 2U);
}

// Damaged, or written by a newer game.
TEST_F(PlatformStoreTest, APaymentThatCantBeReadStaysAndCostsNoOther) {
  auto& preferences = _world.Get<Engine::Preferences>();
  _world.Get<Engine::Device>().Questions.UsualAnswer = [](const auto&) { return 0; };
  const auto pay = [this] {
    PlatformStore::Purchase(StoreItemObject::Find("store_gems_pouch"), "1.99").Forget();
    _world.Step();
  };
  pay();
  const std::string paid = preferences.GetText("PaidPurchases");
  for (const std::string odd : {R"({"id":"x","account":"y"})", R"({"key":"of tomorrow"})"}) {
    preferences.SetText("PaidPurchases", "[" + odd + "," + paid.substr(1));
    EXPECT_EQ(PlatformStore::UnderWay().size(), 1u) << odd;
    pay();
    EXPECT_EQ(PlatformStore::UnderWay().size(), 2u) << odd;
    EXPECT_THAT(preferences.GetText("PaidPurchases"), testing::HasSubstr(odd));
  }
  preferences.SetText("PaidPurchases", "[{torn");
  pay();
  EXPECT_EQ(PlatformStore::UnderWay().size(), 1u);
}

}  // namespace
}  // namespace Zal
