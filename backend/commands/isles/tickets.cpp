// Who runs out of tickets buys one on the isle: so many a day, and not one right after the other.
#include "backend/framework/area.h"
#include "backend/isles/isles.h"
#include "backend/store/store.h"
#include "base/values/units_of_time.h"
#include "data/records/map/isle_data.h"

namespace Backend {

using namespace Zal;

namespace {

struct Seller {
  Ptr<IsleData> Isle;
  IsleProgression* Progress = nullptr;  // none when no isle of this player's sells it
};

Seller SellerOf(Account& player, const std::string& item) {
  const auto running = RunningIsles(player.World);
  for (const auto& link : running ? running->IslesData : decltype(running->IslesData)()) {
    const auto isle = link.GetNoWarning();
    if (isle && isle->TicketUpsellStoreItem.Guid == item)
      return {isle, IslesOf(player).GetIsleProgression(running->TrackingId, link.Guid)};
  }
  return {};
}

void Seek(Account& player, const ItemSought& sought) {
  if (SellerOf(player, sought.Guid).Progress) sought.Found = StoreItemObject::Find(sought.Guid);
}

void Check(Account& player, const ItemAsked& asked) {
  const Seller seller = SellerOf(player, asked.Item.ItemGUID);
  const IsleProgression* const progress = seller.Progress;
  if (progress && (progress->TicketUpsellUsed >= seller.Isle->UpsellLimit ||
                   progress->NextTicketUpsellTimestamp > player.World.Clock.Time()))
    throw Refused(CommandResults::NO_PURCHASES_LEFT);
}

void Count(Account& player, const ItemSold& sold) {
  const Seller seller = SellerOf(player, sold.Item.ItemGUID);
  if (!seller.Progress) return;
  ++seller.Progress->TicketUpsellUsed;
  seller.Progress->NextTicketUpsellTimestamp =
      player.World.Clock.Time() + seller.Isle->UpsellCooldownInMinsAfterPurchase * Orvex::MS_PER_MINUTE;
}

}  // namespace

const Area ISLE_TICKETS([](Deeds& deeds) {
  deeds.On<ItemSought>(&Seek);
  deeds.On<ItemAsked>(&Check);
  deeds.On<ItemSold>(&Count);
});

}  // namespace Backend
