// Offers that open by themselves in the client: which there are, and how soon one may follow another.
#include <algorithm>

#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/framework/live_events.h"
#include "backend/framework/refused.h"
#include "backend/player/status.h"
#include "backend/store/store.h"
#include "base/values/units_of_time.h"
#include "commands/offers/offer_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/events/feature_events.h"
#include "data/records/store/contextual_offer_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;
using Orvex::MS_PER_HOUR;

namespace {

constexpr const char *ARENA_OFFERS = "arena_offers", *LEVEL_UP_OFFERS = "level_up_offers";

// In the order in which players reach them.
using OfferList = std::vector<Ptr<ConditionalUpsellData>>;
OfferList OffersIn(const char* guid) {
  const auto list = DataLink<ConditionalUpsellDataListContainer>(guid).GetNoWarning();
  // A copy, so that sorting doesn't reorder the shared record. A missing list counts as an empty
  // one.
  OfferList offers = list ? list->ConditionalUpsellDataList : OfferList();
  // Stable, so offers with the same level keep the order of the data. CountProgressOffer stores
  // places in this order, so changing it shifts what players have reached.
  std::ranges::stable_sort(offers, {}, &ConditionalUpsellData::MinimalLevel);
  return offers;
}

void TellOffers(Session&, const GetConditionalUpsell_Request&, GetConditionalUpsell_Response& answer) {
  for (const auto& offer : OffersIn(ARENA_OFFERS))
    answer.ConditionalUpsellBattleArena.push_back(New<ConditionalUpsellRawData>(*offer));
  // Arena offers are sent in full, those for levels only by the id of their list.
  answer.ConditionalUpsellPlayerLevelUp = {LEVEL_UP_OFFERS};
}

// Things that he had from offers which come only once.
struct OnceOffers {
  static constexpr const char* KIND = "once-offers";
  void Describe(Engine::Fields& fields) { fields("had", Had); }
  // Holds the ids of items, not of offers.
  std::vector<std::string> Had;
};

// The one that has brought him to this item: he has reached it, and may have let others go before. None when he has had it and
// it comes only once.
Ptr<ConditionalUpsellData> FindProgressOffer(Account& player, const std::string& itemGuid) {
  const Status& status = player.Get<Status>();
  const bool wasHad = Engine::Contains(player.Get<OnceOffers>().Had, itemGuid);
  // Each list has its own measure: MinimalLevel is compared with the player's level in the first
  // and with his unlocked arena in the second. An item in both lists is taken as a level-up offer
  // if he qualifies there.
  for (const auto& [list, reached] :
       {std::pair(LEVEL_UP_OFFERS, status.Level), std::pair(ARENA_OFFERS, status.UnlockedRewardArena)}) {
    for (const auto& offer : OffersIn(list)) {
      const bool isOver = wasHad && offer->UpsellType == ConditionUpsellOfferType::OneTimeOffer;
      // With a MinimalLevel of 10, a player at 12 gets the offer and one at 9 doesn't.
      if (offer->StoreItemData.Guid == itemGuid && offer->MinimalLevel <= reached && !isOver) return offer;
    }
  }
  return nullptr;
}

// Who has bought one gets the next with his next levels.
void CountProgressOffer(Account& player, const ItemSold& sold) {
  const std::string& guid = sold.Item.ItemGUID;
  // Must come before the item is added to Had: a one-time offer would otherwise count as over and
  // its own sale would go unnoticed.
  const auto offer = FindProgressOffer(player, guid);
  if (!offer) return;
  if (offer->UpsellType == ConditionUpsellOfferType::OneTimeOffer)
    player.Get<OnceOffers>().Had.push_back(guid);
  const OfferList levelUp = OffersIn(LEVEL_UP_OFFERS);
  // Found by comparing pointers. An arena offer isn't in this list, so its place equals the size
  // and the test below leaves the progress as it is.
  const auto place = std::ranges::find(levelUp, offer) - levelUp.begin();
  int32_t& had = player.Get<Status>().LastConditionalOfferPlayerLevelUp;
  // had is one more than the highest place bought. With had at 1, buying the offer at place 3
  // makes it 4 and passes over places 1 and 2; buying place 0 afterwards changes nothing, so it
  // doesn't go back.
  if (place < std::ssize(levelUp) && place >= had)
    sold.Answer.LastConditionalOfferPlayerLevelUp = had = int32_t(place) + 1;
}

// --- Those that fit what he does

struct ContextualOffers : ContextualOffersSave {
  static constexpr const char* KIND = "contextual-offers";
};

void Show(Session& session, const ContextualOfferTriggered_Request& request,
          ContextualOfferTriggered_Response& answer) {
  const auto offer = DataLink<ContextualOfferData>(request.ContextualOfferGuid).GetNoWarning();
  const auto rules = GetConfiguration<ContextualOffersConfiguration>();
  ContextualOffers& offers = session.Player->Get<ContextualOffers>();
  const int64_t now = session.World->Clock.Time();
  // A running event that covers the offer lifts the waiting times, but the offer and the rules
  // must exist all the same.
  const bool isForTests = std::ranges::any_of(
      EventsNow<ContextualOffersOverrideEvent>(*session.World),
      [&request](const auto& event) { return event->Covers(request.ContextualOfferGuid); });
  if (!offer || !rules || !(isForTests || offers.MayShow(request.ContextualOfferGuid, now)))
    throw Refused(CommandResults::INVALID);
  // The wait for one who buys nothing. CountContextualOffer replaces it if he does buy.
  offers.GlobalCooldown = now + rules->GlobalCooldownNoPurchase * MS_PER_HOUR;
  // Makes the entry if it is the first time. The four fields are all written, so nothing of an
  // earlier showing remains in them.
  ContextualOfferState& state = offers.OfferStates[request.ContextualOfferGuid];
  state.ResetTimestamp = now + offer->ResetCooldown * MS_PER_HOUR;
  state.Inactive = offer->IsOneTimeOffer;
  state.Queued = offer->IsQueueable;
  // 0 for an offer that can't wait in the store: it is then on sale no longer than the global
  // cooldown runs.
  state.ShopTimestamp = offer->IsQueueable ? now + rules->OfferDurationInShop * MS_PER_HOUR : 0;
  answer.Save = offers;
}

void Reset(Session& session, const CheatContextualOffers_Request& request,
           CheatContextualOffers_Response& answer) {
  RequireDeveloper(session);
  ContextualOffers& offers = session.Player->Get<ContextualOffers>();
  // The two switches are independent: clearing the cooldown alone leaves the offers' own states in
  // force.
  if (request.ResetGlobalCooldown) offers.GlobalCooldown = 0;
  if (request.ResetAllOffers) offers.OfferStates.clear();
  answer.Save = offers;
}

// Until another offer may open, or as long as it waits in the store.
bool IsShown(Account& player, const std::string& itemGuid) {
  const ContextualOffers& offers = player.Get<ContextualOffers>();
  const int64_t now = player.World.Clock.Time();
  // Searches only offers that were opened for him, so an item can't be bought ahead of its offer.
  // With a cooldown until 14:00 and a place in the store until 20:00, it is on sale at 16:00 and
  // gone at 21:00.
  return std::ranges::any_of(offers.OfferStates, [&](const auto& shown) {
    const auto offer = DataLink<ContextualOfferData>(shown.first).GetNoWarning();
    return (now < offers.GlobalCooldown || now < shown.second.ShopTimestamp) && offer &&
           offer->Sells(itemGuid);
  });
}

void CountContextualOffer(Account& player, const ItemSold& sold) {
  const auto rules = GetConfiguration<ContextualOffersConfiguration>();
  // Asked before the cooldown is changed, since IsShown depends on it: the new value could make
  // the answer wrong.
  if (!rules || !IsShown(player, sold.Item.ItemGUID)) return;
  ContextualOffers& offers = player.Get<ContextualOffers>();
  offers.GlobalCooldown = player.World.Clock.Time() + rules->GlobalCooldownAfterPurchase * MS_PER_HOUR;
  // Comes last, after the item has been recognized by the states that this call changes.
  offers.TakeFromStore(sold.Item.ItemGUID);
}

// Some things are sold by these offers alone.
void FindOffered(Account& player, const ItemSought& sought) {
  // Uses the same two tests as the counting of sales, so what is found here is also recognized
  // when it is sold. Otherwise Found stays as it was.
  if (FindProgressOffer(player, sought.Guid) || IsShown(player, sought.Guid))
    sought.Found = StoreItemObject::Find(sought.Guid);
}

}  // namespace

const Area OFFERS([](CommandTable& commands) {
  commands.Add<GetConditionalUpsell_Request>(&TellOffers);
  commands.Add<GetContextualOffersSave_Request>(
      [](Session& session, const GetContextualOffersSave_Request&, GetContextualOffersSave_Response& answer) {
        answer.Save = session.Player->Get<ContextualOffers>();
      });
  commands.Add<ContextualOfferTriggered_Request>(&Show);
  commands.Add<CheatContextualOffers_Request>(&Reset);
});
const Area OFFER_DEEDS([](Deeds& deeds) {
  deeds.On<ItemSought>(&FindOffered);
  // Both hear of each sale, and each leaves early when the item isn't from one of its own offers.
  deeds.On<ItemSold>(&CountProgressOffer);
  deeds.On<ItemSold>(&CountContextualOffer);
  // Forgets the cooldowns and the one-time purchases, so those offers can come again.
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) {
    player.Forget<ContextualOffers>(), player.Forget<OnceOffers>();
  });
});

}  // namespace Backend
