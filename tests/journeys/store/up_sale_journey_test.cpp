// A creature could grow, but the coins don't suffice: the player buys the pack that he is offered, and is back with his
// creature.
#include "backend/framework/account.h"
#include "backend/framework/area.h"
#include "backend/framework/deeds.h"
#include "backend/player/resources.h"
#include "creatures/cards/creature_ways.h"
#include "creatures/sheet/character_sheet_screen.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/game_state_events.h"
#include "events/reward_events.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/resource_manager.h"
#include "store/screens/popup_up_sale.h"
#include "tests/journeys/fixtures/collection_fixture.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/ui_manager.h"

// Players of this level begin without coins.
constexpr int32_t LEVEL_WITHOUT_COINS = 6;

static const Backend::Area NO_COINS([](Backend::Deeds& deeds) {
  deeds.On<Backend::Beginning>([](Backend::Account& player, const Backend::Beginning& beginning) {
    if (beginning.Level != LEVEL_WITHOUT_COINS) return;
    player.Get<Backend::Resources>().Amounts[static_cast<int32_t>(Zal::SorvelResourceType::Softcash)] = 0;
  });
});

namespace Zal {
namespace {

class UpSaleJourneyTest : public CollectionFixture {
 protected:
  void OpenSheet() {
    bool isOpen = false;
    Engine::Listeners listeners;
    listeners.Add(EventDelegate::CharacterSheetLoadingEndedEvent, [&isOpen] { isOpen = true; });
    Engine::Tap(FirstOf(RosterSection::Team));
    ASSERT_TRUE(RunUntil([&isOpen] { return isOpen; }));
    ASSERT_TRUE(RunUntil([] { return !LoadingScreenManager::Instance().IsLoadingScreenActive(); }));
    _world->Step(20, 0.05f);
  }
  void Evolve() { TapPart(_world->Find<CharacterSheetScreen>()->Owner(), "_evolveButton"); }
};

TEST_F(UpSaleJourneyTest, TooFewCoinsLeadToAPackAndBackToTheCreature) {
  OpenCollection({.Level = LEVEL_WITHOUT_COINS, .Fortune = Backend::Fortune::Rich});
  OpenSheet();
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  const int32_t level = sheet.FindCreature()->Level;
  Evolve();
  SeePopup(PopupUpSale::POPUP_ID);
  TapOnPopup("_buyButton");
  ASSERT_TRUE(RunUntil([] { return RewardCollectController::Instance().IsCollecting(); }));
  _world->Step(20, 0.05f);
  LeavePicture("UpSaleReward");
  ASSERT_TRUE(RunUntil([] {
    EventDelegate::OnRewardAction();
    return !RewardCollectController::Instance().IsCollecting();
  }));
  _world->Step(10, 0.05f);
  LeavePicture("UpSaleBack");
  EXPECT_GT(ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(SorvelResourceType::Softcash)),
            0);
  EXPECT_FALSE(UIManager::Instance().IsInputsAllBlocked());

  bool isOver = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::EvolveFlowEndedEvent, [&isOver](const auto&...) { isOver = true; });
  Evolve();
  ASSERT_TRUE(Engine::RepeatUntil([&] { return isOver; }, [this] { _world->Step(0.05f); }));
  EXPECT_EQ(sheet.FindCreature()->Level, level + 1);
}

}  // namespace
}  // namespace Zal
