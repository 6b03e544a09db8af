#include "commands/rewards/resource_rewards.h"
#include "core/params/callback.h"
#include "data/records/events/brawl_event.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "features/live_events/fake_live_events.h"
#include "session/player/resource_manager.h"
#include "ui/battle/brawl/popup_brawl_crest_conversion.h"
#include "ui/battle/brawl/popup_brawl_crest_info.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

constexpr auto CRESTS = static_cast<int32_t>(SorvelResourceType::BrawlCoins);
constexpr auto COINS = static_cast<int32_t>(SorvelResourceType::Softcash);

class BrawlPopupsTest : public GamePopupFixture {};

TEST_F(BrawlPopupsTest, ThePlayerReadsWhatBecameOfHisCrestsAndGoesOn) {
  const auto crests = New<TypeAmount>();
  crests->ResourceType = CRESTS;
  crests->ResourceAmount = 25;
  bool goesOn = false;
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupBrawlCrestConversion::DECREASED_CREST, crests);
  parameters->addParam(PopupBrawlCrestConversion::INCREASED_COIN,
                       Reward::Rewards{New<RewardCurrency>(COINS, 250)});
  parameters->addParam(PopupBrawlCrestConversion::CALL_BACK_ACTION, Always([&goesOn] { goesOn = true; }));
  _popups.Show(PopupBrawlCrestConversion::POPUP_ID, parameters);
  EXPECT_THAT(TextOf("_exchange"), testing::HasSubstr("25 Crests"));
  EXPECT_THAT(TextOf("_exchange"), testing::HasSubstr("250 Coins"));
  Tap("_closeBtn");
  EXPECT_TRUE(goesOn);
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(BrawlPopupsTest, CrestsAreWorthCoinsOnlyWhileTheyCanBeExchanged) {
  FakeLiveEvents events(_world);
  const auto pages = [this] {
    _popups.Show(PopupBrawlCrestInfoController::POPUP_ID);
    SeePopup();
    const auto popup = _popups.GetLastPopupOpened()->Get<PopupBrawlCrestInfoController>();
    return popup->GetInitializedPanels().size();
  };
  if (_popups.IsPopupOpen()) _popups.CloseAllPopup();
  EXPECT_EQ(pages(), 1u);
  _popups.CloseAllPopup();

  events.Add<BrawlCrestConversionEvent>("exchange", {-1, 30})->ConversionRate = 10;
  events.Fetch();
  _world.Step();
  ResourceManager::Instance().SetCurrencies({{CRESTS, 25}});
  EXPECT_EQ(pages(), 2u);
  _popups.GetLastPopupOpened()->Get<PopupBrawlCrestInfoController>()->ShowPanel(1);
  SeePopup();
  EXPECT_TRUE(TextOf("_softcashAmount").starts_with("250 "));
}

}  // namespace
}  // namespace Zal
