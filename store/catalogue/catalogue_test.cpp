#include <algorithm>

#include "commands/store/store_messages.h"
#include "data/records/events/creature_events.h"
#include "data/records/events/store_live_events.h"
#include "data/records/resources/resource_kinds.h"
#include "events/store_events.h"
#include "features/live_events/fake_live_events.h"
#include "session/player/player_save.h"
#include "store/catalogue/store_manager.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class CatalogueTest : public GamePopupFixture {
 protected:
  std::vector<std::string> ItemsOf(const std::string& sectionId) {
    std::vector<std::string> guids;
    for (const StoreSection& section : _store.GetStoreSections(StoreFront::Base)) {
      if (section.Data->SectionId != sectionId) continue;
      for (const auto& item : section.Items) guids.push_back(item->Guid());
    }
    return guids;
  }
  // Coins for gems, in the section of coins.
  Ptr<SpecialOfferEventV2> AddOffer(const std::string& id, FakeLiveEvents::Window window, int32_t limit) {
    const auto event = _events.Add<SpecialOfferEventV2>(id, window);
    event->SpecialOffer = New<SpecialOfferObject>();
    event->SpecialOffer->StoreSectionIdList = {"coins"};
    event->SpecialOffer->LimitedQuantity = limit;
    event->SpecialOffer->ItemToSell = StoreItemObject::Find("store_coins_pouch");
    return event;
  }

  FakeLiveEvents _events{_world};
  StoreManager& _store = _world.AddObject("Store").Add<StoreManager>();
};

TEST_F(CatalogueTest, OffersComeAndGoAndReplaceItems) {
  const std::vector<std::string> usual = {"store_coins_pouch", "store_coins_sack", "store_coins_chest"};
  EXPECT_EQ(ItemsOf("coins"), usual);
  AddOffer("rush", {-1, 2}, 1);
  AddOffer("later", {3, 5}, 0)->SpecialOffer->ItemToReplace = StoreItemObject::Find("store_coins_sack");
  _events.Add<SpecialOfferEventV2>("broken", {-1, 2});
  int rebuilt = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::OnStoreRebuilt, [&rebuilt] { rebuilt++; });
  _events.Fetch();
  EXPECT_EQ(ItemsOf("coins"),
            (std::vector<std::string>{"store_coins_pouch", "store_coins_sack", "store_coins_chest", "rush"}));
  const auto offer = _store.GetStoreItem("rush");
  EXPECT_EQ(offer->PurchasesLeft(), 1);
  Status().SpecialOfferPurchases["rush"] = int64_t(2);
  EXPECT_EQ(offer->PurchasesLeft(), 0) << "more were bought than there are";
  EXPECT_FALSE(offer->IsAvailable());
  EXPECT_EQ(ItemsOf("coins"), usual) << "it is sold out";
  _events.Pass(3.5);
  EXPECT_EQ(ItemsOf("coins"), (std::vector<std::string>{"store_coins_pouch", "later", "store_coins_chest"}));
  _events.Pass(2);
  EXPECT_EQ(ItemsOf("coins"), usual);
  EXPECT_GE(rebuilt, 3);
}

TEST_F(CatalogueTest, AnEventBringsOtherSectionsAndABetterIncubator) {
  const auto config = _events.Add<StoreConfigEventV2>("few", {-1, 1});
  config->ConfigToUse = New<StoreConfigObject>();
  config->ConfigToUse->Sections = {DataLink<StoreSectionData>("section_clutches")};
  _events.Add<FreeIncubatorEvent>("free", {-1, 1})->FreeIncubator.Guid = "incubator_hollow";
  const auto contents = [this] {
    return _store.GetStoreItem("store_free_incubator")->Object->ItemProduct->RewardProduct->RewardData.Guid;
  };
  EXPECT_EQ(contents(), "incubator_clutch");
  _events.Fetch();
  EXPECT_EQ(_store.GetStoreSections(StoreFront::Base).size(), 1u);
  EXPECT_GT(_store.GetStoreSections(StoreFront::BattlePass).size(), 5u) << "another front";
  EXPECT_EQ(contents(), "incubator_hollow");
  _events.Pass(1.5);
  EXPECT_GT(_store.GetStoreSections(StoreFront::Base).size(), 5u);
  EXPECT_EQ(contents(), "incubator_clutch");
}

TEST_F(CatalogueTest, TheSmallestPackThatSufficesIsFound) {
  const auto coins = DataLink<ResourceTypeData>("coins").Get();
  const auto nearest = [&](int64_t missing) {
    const auto item = _store.FindNearestItemToBuy(missing, *coins);
    return item ? item->Guid() : "";
  };
  EXPECT_EQ(nearest(0), "store_coins_pouch");
  EXPECT_EQ(nearest(1001), "store_coins_sack");
  EXPECT_EQ(nearest(24'001), "");
  const auto offer = AddOffer("club", {-1, 1}, 0)->SpecialOffer;
  offer->ItemToSell->ItemProduct->ResourceProduct->Amount = 10;
  offer->ItemToSell->Visibility = StoreItemVisibility::VIPOnly;
  _events.Fetch();
  EXPECT_EQ(nearest(1), "store_coins_pouch") << "he is no member";
  offer->ItemToSell->Visibility = StoreItemVisibility::Everyone;
  EXPECT_EQ(nearest(1), "club");
  offer->StoreSectionIdList = {"special_offers"};
  EXPECT_EQ(nearest(1), "club") << "wherever the store shows it";
}

TEST_F(CatalogueTest, NobodyIsSoldWhatHeCantUseYet) {
  const auto soldAt = [this](int32_t level) {
    PlayerSave::Instance().PlayerStatus->Level = level;
    return ItemsOf("boosts").size() + 2 * ItemsOf("resets").size() + 10 * ItemsOf("gear").size();
  };
  const size_t usual = 10 * 5;
  EXPECT_EQ(soldAt(1), usual) << "without food for sanctuaries";
  EXPECT_EQ(soldAt(4), usual + 1 + 2 * 3);
  EXPECT_EQ(soldAt(5), usual + 10 + 1 + 2 * 3);

  const auto dna = _store.GetStoreItem("store_brawl_epic_dna");
  EXPECT_TRUE(dna->IsOfUse());
  _player.SwitchedOff = "generic_dna";
  EXPECT_FALSE(dna->IsOfUse()) << "nobody can give it to a creature";
}

TEST_F(CatalogueTest, LimitsAndTimersFollowTheServer) {
  const auto dna = _store.GetStoreItem("store_brawl_epic_dna");
  const auto free = _store.GetStoreItem("store_free_incubator");
  EXPECT_EQ(dna->PurchasesLeft(), 3);
  EXPECT_TRUE(free->Countdown().IsDone());
  StoreSave& save = PlayerSave::Instance().Get<StoreSave>();
  save.StoreItemsPurchaseLimit["store_brawl_epic_dna"] = {3, _events.At(1)};
  save.TimedStoreItems["store_free_incubator"] = _events.At(2);
  EXPECT_FALSE(dna->IsAvailable());
  EXPECT_EQ(free->Countdown().GetTimeRemaining(TimeUnit::Minute), 120);
  _events.Pass(1.1);
  EXPECT_TRUE(dna->IsAvailable());
  EXPECT_FALSE(free->Countdown().IsDone());
  _events.Pass(1);
  EXPECT_TRUE(free->Countdown().IsDone());
}

}  // namespace
}  // namespace Zal
