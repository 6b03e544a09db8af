#include "ui/battle_tab/brawl_entry.h"

#include "commands/framework/fake_session.h"
#include "commands/rewards/resource_rewards.h"
#include "commands/tournaments/seasonal_messages.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/battle_tab_events.h"
#include "features/live_events/brawl_event_manager.h"
#include "features/live_events/fake_live_events.h"
#include "ui/battle/brawl/popup_brawl_crest_conversion.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/team_selection/brawl_initialize_strategy.h"

namespace Zal {

using Engine::New;

class BrawlEntryTest : public GamePopupFixture {
 protected:
  BrawlEntryTest() {
    _events.Add<BrawlEvent>("brawl", {-1, 5});
    _events.Add<BrawlCrestConversionEvent>("season", {-1, 5});
    _events.Fetch();
  }

  FakeLiveEvents _events{_world};
  BrawlEntry _entry;
};

TEST_F(BrawlEntryTest, ThePlayerSeesWhatHisCrestsHaveBecomeBeforeHisFirstBrawlOfASeason) {
  const FakeSession session(_world);
  _entry.Enter();
  EXPECT_TRUE(session.Server->Sent.back().As<BrawlCrestConversion_Request>());
  const auto crests = New<TypeAmount>();
  crests->ResourceAmount = 12;
  const auto coins = New<RewardCurrency>(static_cast<int32_t>(SorvelResourceType::Softcash), 120);
  EventDelegate::FireBrawlCrestConvertedEvent(crests, {coins});
  ASSERT_TRUE(_popups.IsPopupOpen(PopupBrawlCrestConversion::POPUP_ID));
  SeePopup();
  EXPECT_THAT(TextOf("_exchange"), testing::HasSubstr("12"));
  Tap("_closeBtn");
  _world.Step(5, 0.1f);
  EXPECT_FALSE(_popups.IsPopupOpen(PopupBrawlCrestConversion::POPUP_ID));
  EXPECT_TRUE(_popups.IsPopupOpen()) << "the way goes on";
}

}  // namespace Zal
