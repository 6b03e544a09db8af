#include "backend/commands/returning/welcome.h"

#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/live_events.h"
#include "backend/framework/refused.h"
#include "backend/framework/world.h"
#include "backend/player/status.h"
#include "backend/store/store.h"
#include "base/values/units_of_time.h"
#include "data/records/events/special_offer_object.h"

namespace Backend {

using namespace Zal;
using OrvexNet::ScheduledEvent;

namespace {

struct WelcomeClock {
  static constexpr const char* KIND = "welcome_clock";
  void Describe(Engine::Fields& fields) { fields("day", Day); }
  int64_t Day = Orvex::MS_PER_DAY;
};

struct Welcomes {
  static constexpr const char* KIND = "welcomes";
  void Describe(Engine::Fields& fields) { fields("begun", Begun); }
  std::map<std::string, int64_t> Begun;  // when the player came back, by feature; in milliseconds since 1970
};

// Of all features, or of one.
std::vector<ScheduledEvent> EventsOf(Account& player, int64_t from, int64_t to, std::string_view only = "") {
  std::vector<ScheduledEvent> events;
  const auto day = static_cast<double>(WelcomeDay(player.World)) / Orvex::MS_PER_DAY;
  for (const auto& [feature, returned] : player.Get<Welcomes>().Begun) {
    if (!only.empty() && feature != only) continue;
    const auto shorten = [&, returned = returned](int64_t& time) {
      time = returned + static_cast<int64_t>(static_cast<double>(time - returned) * day);
    };
    for (ScheduledEvent& event : player.World.Data.Schedule().Welcoming(feature, returned)) {
      shorten(event.Start), shorten(event.End);
      if (event.Start < to && event.End > from) events.push_back(event);
    }
  }
  return events;
}

// --- What they give and sell, by the events' ids

struct Offer {
  Ptr<StoreItemObject> Item;  // none for anything else
  int32_t Quantity = 1;
};

Offer OfferOf(const Ptr<Orvex::GlimraEvent>& event) {
  if (const auto gift = event.As<WelcomeBackGiftEvent>()) return {gift->GiftItem, 1};
  const auto sale = event.As<WelcomeBackOfferEvent>();
  return sale && sale->SpecialOffer
             ? Offer{sale->SpecialOffer->ItemToSell, sale->SpecialOffer->LimitedQuantity}
             : Offer{};
}

Offer FindOffer(Account& player, const std::string& guid) {
  const int64_t now = player.World.Clock.Time();
  for (const ScheduledEvent& event : EventsOf(player, now, now + 1)) {
    if (event.TrackingId != guid) continue;
    const Offer offer = OfferOf(MakeEvent(player.World, event));
    if (offer.Item) offer.Item->ItemGUID = guid;
    return offer;
  }
  return {};
}

void CheckLimit(Account& player, const ItemAsked& asked) {
  const Offer offer = FindOffer(player, asked.Item.ItemGUID);
  const auto& bought = player.Get<Status>().SpecialOfferPurchases;
  if (offer.Item && bought.Get<int64_t>(asked.Item.ItemGUID) >= offer.Quantity)
    throw Refused(CommandResults::NO_PURCHASES_LEFT);
}

void Count(Account& player, const ItemSold& sold) {
  const std::string& guid = sold.Item.ItemGUID;
  if (!FindOffer(player, guid).Item) return;
  OrvexNet::GameServerMap& bought = player.Get<Status>().SpecialOfferPurchases;
  bought[guid] = bought.Get<int64_t>(guid) + 1;
}

}  // namespace

int64_t& WelcomeDay(World& world) { return world.States.Get<WelcomeClock>("").Day; }

void BeginWelcome(Account& player, std::map<std::string, WelcomeBackFeature>& features,
                  const std::string& feature, int32_t cooldownDays) {
  const int64_t now = player.World.Clock.Time();
  auto& begun = player.Get<Welcomes>().Begun;
  const auto former = begun.find(feature);
  const int64_t since = former == begun.end() ? 0 : now - former->second;
  // A welcome that is yet to come was given by a wrong clock.
  if (former != begun.end() && since >= 0 && since < cooldownDays * WelcomeDay(player.World)) return;
  begun[feature] = now;
  features[feature].QuenlowCampaignId = LiveEventSchedule::CampaignOf(feature, now);
}

Ptr<WelcomeBackReturnerPassEvent> FindPassEvent(Account& player) {
  const int64_t now = player.World.Clock.Time();
  for (const ScheduledEvent& event : EventsOf(player, now, now + 1, WelcomeBackSave::RETURNER_PASS))
    if (const auto pass = MakeEvent(player.World, event).As<WelcomeBackReturnerPassEvent>()) return pass;
  return nullptr;
}

const Area WELCOME_DEEDS([](Deeds& deeds) {
  deeds.On<LiveEventsAsked>([](Account& player, const LiveEventsAsked& asked) {
    for (const ScheduledEvent& event : EventsOf(player, asked.From, asked.To)) asked.Events.push_back(event);
  });
  deeds.On<ItemSought>([](Account& player, const ItemSought& sought) {
    if (const Offer offer = FindOffer(player, sought.Guid); offer.Item) sought.Found = offer.Item;
  });
  deeds.On<ItemAsked>(&CheckLimit);
  deeds.On<ItemSold>(&Count);
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Welcomes>(); });
});

}  // namespace Backend
