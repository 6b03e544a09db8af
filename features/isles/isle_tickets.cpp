#include "features/isles/isle_tickets.h"

#include "commands/framework/ask.h"
#include "commands/isles/isle_messages.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/records/store/store_item_object.h"
#include "features/isles/popup_isle_new_tickets.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "store/screens/store_item_offer.h"
#include "ui/popups/once_read.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;

std::string IsleTickets::Describe(const Isle& isle) {
  const int64_t tickets = isle.CountTickets(), free = isle.Data().TicketCount;
  return tickets > free ? TextOfNumber(tickets) : Localize("IDS_RATIO", {tickets, free});
}

void IsleTickets::OfferMore(const Isle& isle) {
  ToasterNotificationCenter& toasters = ToasterNotificationCenter::Instance();
  if (isle.CountPurchasesLeft() < 1) {
    if (TimeToFreeOnes(isle) > 0) return toasters.Post("IDS_ISLE_TICKETS_SOLD_OUT");
    return toasters.PostLocalizedText(TellWhenFreeOnesCome(isle));
  }
  if (const int64_t wait = isle.TimeToNextPurchase(); wait > 0) {
    const auto time = Timer::GetFormattedString(Orvex::TimeSpan::FromMilliseconds(wait));
    return toasters.PostLocalizedText(Localize("IDS_ISLE_TICKETS_LATER", {time}));
  }
  if (const auto item = StoreItemObject::Find(isle.Data().TicketUpsellStoreItem.Guid))
    StoreItemOffer::Open(New<StoreItem>(item), {.Context = TrackingContextType::IOT,
                                                .SubContext = TrackingSubContextType::UpsellIOTTicket});
}

int64_t IsleTickets::TimeToFreeOnes(const Isle& isle) {
  const int64_t midnight = NetworkTimer::GetNextMidnight();
  return isle.EndTime() > midnight ? midnight - NetworkTimer::GetServerTime() : 0;
}

void IsleTickets::CountDownToFreeOnes(Timer& timer, const Isle& isle) {
  const int64_t wait = TimeToFreeOnes(isle);
  timer.Owner().SetActive(wait > 0);
  timer.SetPreTextLocId("IDS_ISLE_FREE_TICKETS_IN");
  timer.NetTimer.SetEndIn(wait, TimeUnit::Millisecond);
  if (wait > 0) timer.StartTimer();
}

std::string IsleTickets::TellWhenFreeOnesCome(const Isle& isle) {
  const auto text = [](int64_t time) {
    return Timer::GetFormattedString(Orvex::TimeSpan::FromMilliseconds(time));
  };
  if (const int64_t wait = TimeToFreeOnes(isle)) return Localize("IDS_ISLE_NO_TICKETS", {text(wait)});
  return Localize("IDS_ISLE_NO_MORE_TICKETS", {text(isle.EndTime() - NetworkTimer::GetServerTime())});
}

void IsleTickets::TellOfFreeOnes() {
  IOTUpdateTicketResetSeen_Request seen;
  for (IsleProgression& progress : PlayerSave::Instance().Get<IOTSave>().IsleList) {
    const auto data = DataLink<IsleData>(progress.IsleGuid).GetNoWarning();
    if (!data || std::exchange(progress.HasSeenLastTicketReset, true)) continue;
    const Isle isle = Isle::Find(data->IsHardMode);
    // On one that is passed, there is nothing to use them for.
    if (isle.IsThere() && !isle.IsPassed()) seen.IsleIds.push_back(progress.IsleGuid);
  }
  if (seen.IsleIds.empty()) return;
  PopupManager::Instance().Show(PopupIsleNewTickets::POPUP_ID);
  OnceRead(PopupIsleNewTickets::POPUP_ID, [seen] { Ask(seen).Forget(); });
}

}  // namespace Zal
