#include <gmock/gmock.h>

#include "core/params/callback.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/store/shop_category.h"
#include "data/records/store/store_item_object.h"
#include "engine/tasks/repeat_until.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "features/inventory/inventory_manager.h"
#include "features/inventory/popup_inventory.h"
#include "features/inventory/resource_popups.h"
#include "features/rewards/lists/popup_buy_confirmation.h"
#include "map/scents/pheromone_manager.h"
#include "map/scents/popup_pheromone.h"
#include "session/player/resource_manager.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class InventoryTest : public GamePopupFixture {
 protected:
  static void Hold(const std::string& resource, int64_t amount) {
    ResourceManager::Instance().SetCurrencies({{DataLink<ResourceTypeData>(resource).Get()->TypeId, amount}});
  }
  // The items that the popup shows, in order.
  std::string Shown() {
    std::string all;
    for (const auto& item : _world.FindAll<InventoryItemUiController>())
      all += item->Item()->ItemData.Guid + "=" +
             item->Owner().FindChild("_amount")->Get<Engine::Text>()->GetText() + " ";
    return all;
  }

  PheromoneManager& _scents = _world.AddObject("Scents").Add<PheromoneManager>();
  InventoryManager& _inventory = _world.AddObject("Inventory").Add<InventoryManager>();
};

TEST_F(InventoryTest, ShowsWhatThePlayerHas) {
  Hold("coins", 1500);
  Hold("food", 3);
  EventDelegate::FireOpenInventory();
  const auto icon = _world.FindAll<InventoryItemUiController>().front()->Owner().FindChild("_icon");
  EXPECT_TRUE(Engine::RepeatUntil([&] { return bool(icon->Get<Engine::Image>()->Sprite); },
                                  [this] { _world.Step(); }));
  SeePopup();
  EXPECT_EQ(Shown(), "food=3/150 gems=0 coins=1500/9,999,999 darts=0/500 ");
  Hold("food", 0);
  Hold("any_common_dna", 20);
  EXPECT_EQ(Shown(), "food=0/150 gems=0 coins=1500/9,999,999 darts=0/500 any_common_dna=20/50,000 ");
  EventDelegate::FireCloseInventoryPopup();
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(InventoryTest, WhatSanctuariesNeedSaysSoBeforeTheyAreOpen) {
  Hold("brushes", 3);
  const auto title = [this] {
    EventDelegate::FireOpenInventory();
    SeePopup();
    const auto item = _world.FindAll<InventoryItemUiController>().front();
    Engine::SceneObject& section = item->Owner().GetAbove<InventorySection>()->Owner();
    const std::string text = Orvex::FindObject(section, "_title")->Get<Engine::Text>()->GetText();
    EventDelegate::FireCloseInventoryPopup();
    _world.Step(10, 0.1f);
    return text;
  };
  EXPECT_THAT(title(), testing::HasSubstr("sanctuaries"));
  PlayerSave::Instance().AddUnlockFeature("Sanctuaries", 1);
  EXPECT_EQ(title(), "Care");
}

TEST_F(InventoryTest, WhatThereIsNoneOfIsInTheStore) {
  EventDelegate::FireOpenInventory();
  SeePopup();
  std::string way;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::ScrollShop, [&way](ShopCategory) { way += "store"; });
  Engine::Tap(*_world.FindAll<InventoryItemUiController>().front()->Owner().Get<Engine::Button>());
  EXPECT_EQ(way, "store");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(InventoryTest, AScentCanBeUsedFromHere) {
  const Ptr<InventoryItem> scent =
      DataManager::Instance().GetInventoryItemFromPheromoneGuid("marsh_scent_effect");
  ASSERT_TRUE(scent);
  Hold(scent->ItemData.Guid, 2);
  EventDelegate::FireOpenInventory();
  _world.Step();
  for (const auto& item : _world.FindAll<InventoryItemUiController>()) {
    if (item->Item() != scent) continue;
    Engine::Tap(*item->Owner().Get<Engine::Button>());
    break;
  }
  SeePopup();
  EXPECT_TRUE(_popups.IsPopupOpen(PopupPheromone::POPUP_ID));
}

TEST_F(InventoryTest, AScentOfTheStoreTellsWhatItDoesBeforeItIsBought) {
  bool isBought = false;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupBuyConfirmation::STORE_ITEM, StoreItemObject::Find("store_rare_scent"));
  parameters->addParam(PopupBuyConfirmation::REMAINING_PURCHASES, 3);
  parameters->addParam(PopupBuyConfirmation::CALLBACK_OK,
                       Callback<>(Always([&isBought] { isBought = true; })));
  _popups.Show(PopupPheromone::POPUP_ID, parameters);
  SeePopup();
  EXPECT_EQ(TextOf("_titleText"), "Royal Scent");
  EXPECT_EQ(TextOf("_amountLabel"), "x1");
  EXPECT_EQ(TextOf("_remainingPurchasesText"), "3 left");
  Tap("_buyBtn");
  EXPECT_TRUE(isBought);
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(InventoryTest, ExplainsDnaForAnyCreature) {
  Hold("any_common_dna", 20);
  const auto parameters = Engine::New<Parameters>();
  _popups.Show(PopupGenericDnaInventoryInfo::POPUP_ID, parameters);
  EXPECT_FALSE(_popups.IsPopupOpen()) << "there is nothing to explain";
  parameters->addParam(PopupGenericDnaInventoryInfo::GDNA_RESOURCE,
                       DataLink<GenericDNAResourceData>("any_common_dna").Get());
  _popups.Show(PopupGenericDnaInventoryInfo::POPUP_ID, parameters);
  SeePopup();
  EXPECT_EQ(TextOf("_amountText"), "20/50000");
  EXPECT_EQ(TextOf("_useButton"), "") << "his level is too low";
  Tap("_closeButton");
  parameters->addParam(ResourcePopup::OPEN_FROM_FAILURE_POPUP, true);
  PlayerSave::Instance().AddUnlockFeature("GenericDna", 1);
  _popups.Show(PopupGenericDnaInventoryInfo::POPUP_ID_COLLECT_FAILURE, parameters);
  SeePopup();
  EXPECT_TRUE(TextOf("_message").starts_with("You can't carry any more Common DNA"));
}

}  // namespace
}  // namespace Zal
