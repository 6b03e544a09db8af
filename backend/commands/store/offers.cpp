// Offers that open by themselves in the client: which there are, and how soon one may follow another.
#include <algorithm>

#include "backend/area.h"
#include "backend/command_table.h"
#include "backend/developers.h"
#include "backend/player/beginning.h"
#include "backend/player/status.h"
#include "backend/player/store.h"
#include "backend/refused.h"
#include "commands/offers/offer_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/store/contextual_offer_data.h"

namespace Backend {

using namespace Zal;

namespace {

constexpr int64_t HOUR = 3'600'000;
constexpr const char *ARENA_OFFERS = "arena_offers", *LEVEL_UP_OFFERS = "level_up_offers";

using OfferList = std::vector<Ptr<ConditionalUpsellData>>;
OfferList OffersIn(const char* guid) {
  const auto list = DataLink<ConditionalUpsellDataListContainer>(guid).GetNoWarning();
  return list ? list->ConditionalUpsellDataList : OfferList();
}

void TellOffers(Session&, const GetConditionalUpsell_Request&, GetConditionalUpsell_Response& answer) {
  for (const auto& offer : OffersIn(ARENA_OFFERS))
    answer.ConditionalUpsellBattleArena.push_back(New<ConditionalUpsellRawData>(*offer));
  answer.ConditionalUpsellPlayerLevelUp = {LEVEL_UP_OFFERS};
}

// Who has bought one gets the next with his next levels.
void CountLevelUpOffer(Account& player, const ItemSold& sold) {
  const OfferList offers = OffersIn(LEVEL_UP_OFFERS);
  Status& status = player.Get<Status>();
  const auto current = size_t(status.LastConditionalOfferPlayerLevelUp);
  if (current < offers.size() && offers[current]->StoreItemData.Guid == sold.Item.ItemGUID)
    sold.Answer.LastConditionalOfferPlayerLevelUp = ++status.LastConditionalOfferPlayerLevelUp;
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
  if (!offer || !rules || !offers.MayShow(request.ContextualOfferGuid, now))
    throw Refused(CommandResults::INVALID);
  offers.GlobalCooldown = now + rules->GlobalCooldownNoPurchase * HOUR;
  ContextualOfferState& state = offers.OfferStates[request.ContextualOfferGuid];
  state.ResetTimestamp = now + offer->ResetCooldown * HOUR;
  state.Inactive = offer->IsOneTimeOffer;
  answer.Save = offers;
}

void Reset(Session& session, const CheatContextualOffers_Request& request,
           CheatContextualOffers_Response& answer) {
  RequireDeveloper(session);
  ContextualOffers& offers = session.Player->Get<ContextualOffers>();
  if (request.ResetGlobalCooldown) offers.GlobalCooldown = 0;
  if (request.ResetAllOffers) offers.OfferStates.clear();
  answer.Save = offers;
}

void CountContextualOffer(Account& player, const ItemSold& sold) {
  const auto rules = GetConfiguration<ContextualOffersConfiguration>();
  ContextualOffers& offers = player.Get<ContextualOffers>();
  const int64_t now = player.World.Clock.Time();
  // Nothing else was offered since.
  const bool isShown =
      rules && std::ranges::any_of(offers.OfferStates, [&](const auto& shown) {
        const auto offer = DataLink<ContextualOfferData>(shown.first).GetNoWarning();
        return now < offers.GlobalCooldown && offer &&
               std::ranges::count(offer->Rewards, sold.Item.ItemGUID, &DataLink<StoreItemData>::Guid) > 0;
      });
  if (isShown) offers.GlobalCooldown = now + rules->GlobalCooldownAfterPurchase * HOUR;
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
  deeds.On<ItemSold>(&CountLevelUpOffer);
  deeds.On<ItemSold>(&CountContextualOffer);
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<ContextualOffers>(); });
});

}  // namespace Backend
