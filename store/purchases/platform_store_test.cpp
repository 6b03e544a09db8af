#include "store/purchases/platform_store.h"

#include "base/values/units_of_time.h"
#include "engine/device/device.h"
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

}  // namespace
}  // namespace Zal
