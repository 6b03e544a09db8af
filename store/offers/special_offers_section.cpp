#include "store/offers/special_offers_section.h"

#include <algorithm>
#include <tuple>

#include "commands/offers/offer_messages.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "data/records/resources/reward_data.h"
#include "engine/core/contains.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "session/player/player_save.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

bool HasInvalidReward(const SpecialOfferEventAdapter& offer) {
  const auto product = offer.Offer->ItemToSell->ItemProduct;
  const auto reward =
      product && product->RewardProduct ? product->RewardProduct->RewardData.GetNoWarning() : nullptr;
  if (!reward || reward->IsValid()) return false;
  LogWrapper::LogError("Special offer " + offer.Event->TrackingId +
                       " won't be displayed because it contains an invalid reward");
  return true;
}

// Those that have opened by themselves, and that he has let go.
std::vector<Ptr<StoreItem>> OffersSeen() {
  std::vector<Ptr<StoreItem>> items;
  const auto& save = PlayerSave::Instance().Get<ContextualOffersSave>();
  for (const std::string& guid : save.ItemsInStore(RunningGame::Current().ServerTime())) {
    const auto item = StoreManager::Instance().GetStoreItem(guid);
    if (item && item->IsOnSale() && item->IsOfUse() && item->IsForPlayer()) items.push_back(item);
  }
  return items;
}

}  // namespace

void SpecialOffersSection::Describe(Engine::Fields& fields) {
  fields("_carousel", _carousel);
  fields("_small", _small);
}

void SpecialOffersSection::ArrangeTemplate() {
  auto& column = Owner().Add<Engine::VerticalLayoutGroup>();
  column.Spacing = 16;
  column.ControlsChildHeight = column.ControlsChildWidth = column.ExpandsChildWidth = true;
  _carousel->Owner().Add<Engine::LayoutElement>();
  // Time to read an offer and to tap it, before another one takes its place.
  _carousel->SlideDuration = 8;
  _carousel->SlideDurationManualNav = 16;
  MakeRoom(1);
}

// Several are counted below them.
void SpecialOffersSection::MakeRoom(size_t offers) {
  constexpr float COUNTER = 56;
  const float counter = offers > 1 ? COUNTER : 0;
  _carousel->Owner().Get<Engine::LayoutElement>()->PreferredHeight = BigOfferCard::HEIGHT + counter;
  PutPart(_carousel->ItemRoot(), {0, (counter - COUNTER) / 2},
          {BigOfferCard::WIDTH, BigOfferCard::HEIGHT + COUNTER});
}

// Those that this section is to show, the most important first, and among equals the one that began first.
auto SpecialOffersSection::OffersOf(const StoreSectionData& section, StoreFront front) -> Items {
  auto offers = StoreManager::Instance().GetSpecialOffers(front);
  std::erase_if(offers, [&section](const auto& offer) {
    return !Engine::Contains(offer->Offer->StoreSectionIdList, section.SectionId) || HasInvalidReward(*offer);
  });
  std::ranges::stable_sort(offers, {}, [](const auto& offer) {
    return std::tuple(offer->Offer->Priority, offer->Event->Actual.UtcBeginAt.ToUnixMilliseconds());
  });
  Items items;
  for (const auto& offer : offers)
    if (const auto item = StoreManager::Instance().GetStoreItem(offer->Guid())) items.push_back(item);
  return items;
}

bool SpecialOffersSection::Show(const StoreSection& section, StoreFront front) {
  Items big = OffersOf(*section.Data, front), small;
  const auto firstSmall = std::ranges::stable_partition(
      big, [](const Ptr<StoreItem>& item) { return item->SpecialOffer->Offer->IsBigOffer; });
  small.assign(firstSmall.begin(), firstSmall.end());
  big.erase(firstSmall.begin(), firstSmall.end());
  if (front == StoreFront::Base) std::ranges::copy(OffersSeen(), std::back_inserter(small));
  ShowBig(big, {.SubContext = section.Data->AnalyticSubContext});
  const bool hasSmall = _small->Show({section.Data, small}, front);
  _small->Owner().SetActive(hasSmall);
  return !big.empty() || hasSmall;
}

bool SpecialOffersSection::Press(const std::string& itemId) {
  const auto card = std::ranges::find_if(
      _big, [&itemId](const auto& each) { return each->Item()->Object->ItemId == itemId; });
  if (card == _big.end()) return _small->Press(itemId);
  (*card)->Press();
  return true;
}

// The cards stay as long as they are for the same offers.
void SpecialOffersSection::ShowBig(const Items& offers, const PurchaseOrigin& origin) {
  const auto guidOf = [](const auto& card) { return card->Item()->Guid(); };
  if (!std::ranges::equal(_big, offers, {}, guidOf, &StoreItem::Guid)) {
    _carousel->ClearItems();
    MakeRoom(offers.size());
    _big.clear();
    for (const auto& offer : offers) {
      BigOfferCard& card = Engine::Instantiate(Engine::Template<BigOfferCard>(), &_carousel->ItemRoot());
      card.Show(offer, origin);
      _carousel->AddItem(card.Owner());
      _big.emplace_back(card);
    }
  }
  for (size_t i = 0; i < offers.size(); i++) _big[i]->Show(offers[i], origin);
  _carousel->Owner().SetActive(!offers.empty());
}

}  // namespace Zal
