#include <set>

#include "base/values/units_of_time.h"
#include "commands/store/store_messages.h"
#include "core/util/localize.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/store/store_menus.h"
#include "events/cheat_events.h"
#include "events/debug_menu_events.h"
#include "events/store_events.h"
#include "session/player/player_save.h"
#include "store/catalogue/store_manager.h"
#include "ui/widgets/timer.h"

namespace Zal {

using Orvex::SECONDS_PER_DAY;
using Orvex::SECONDS_PER_HOUR;
using Orvex::SECONDS_PER_MINUTE;

namespace {

void MoveTimer(const std::string& item, int64_t seconds) {
  DebugSetTimedStoreItemTimer_Request request;
  request.StoreItemId = item;
  request.Timestamp = seconds * 1000;
  SendCheat(request).Forget();
}

void ResetPurchaseLimits() {
  CheatStore_Request request;
  request.Modifications.emplace().ResetsPurchaseLimits = true;
  SendCheat(request).Forget();
  EventDelegate::FireResetTimerPurchaseLimit();
}

std::string NameOf(const StoreItem& item) {
  return item.Object->NameLoc.empty() ? item.Guid() : Localize(item.Object->NameLoc);
}

std::string WaitFor(const StoreItem& item) {
  const NetworkTimer countdown = item.Countdown();
  return countdown.IsDone() ? "now"
                            : Timer::GetFormattedString(Orvex::TimeSpan::FromMilliseconds(
                                  countdown.GetTimeRemaining(TimeUnit::Millisecond)));
}

void ListTimedItem(DebugMenu& menu, const StoreItem& item) {
  const auto move = [id = item.Guid()](int64_t seconds) { return [=] { MoveTimer(id, seconds); }; };
  menu.Value(NameOf(item), WaitFor(item));
  menu.Buttons({{"-1 day", move(-SECONDS_PER_DAY)},
                {"-1 hour", move(-SECONDS_PER_HOUR)},
                {"+1 minute", move(SECONDS_PER_MINUTE)},
                {"+1 hour", move(SECONDS_PER_HOUR)}});
}

void TakeOver(const CheatStore_Response& answer) {
  PlayerSave::Instance().Get<StoreSave>().StoreItemsPurchaseLimit = answer.StoreItemsPurchaseLimit;
  EventDelegate::FireStoreRebuilt();
}
void TakeOver(const DebugSetTimedStoreItemTimer_Response& answer) {
  PlayerSave::Instance().Get<StoreSave>().TimedStoreItems[answer.StoreItemId] = answer.Timestamp;
  EventDelegate::FireStoreRebuilt();
}

void TellOfTimer(const Ptr<DebugSetTimedStoreItemTimer_Response>& answer) {
  const bool isMoved = HasSucceeded(answer);
  EventDelegate::OnDebugSetTimedStoreItemTimer(isMoved, isMoved ? answer->StoreItemId : "",
                                               isMoved ? answer->Timestamp : 0);
}

}  // namespace

void ShowStoreMenu(DebugMenu& menu) {
  menu.Heading("To be had again");
  std::set<std::string> listed;  // some are sold in several places
  for (const StoreFront front : {StoreFront::Base, StoreFront::BattlePass, StoreFront::GrowthGuide}) {
    for (const StoreSection& section : StoreManager::Instance().GetStoreSections(front))
      for (const auto& item : section.Items)
        if (item->IsTimed() && listed.insert(item->Guid()).second) ListTimedItem(menu, *item);
  }
  menu.Heading("Bought, of what is limited");
  for (const auto& [guid, limit] : PlayerSave::Instance().Get<StoreSave>().StoreItemsPurchaseLimit) {
    const auto item = StoreManager::Instance().GetStoreItem(guid);
    menu.Value(item ? NameOf(*item) : guid, std::to_string(limit.PurchaseCount));
  }
  menu.Button("Reset purchase limits", &ResetPurchaseLimits);
}

void DefineStoreCheats(Engine::World& world) {
  DefineCheat<CheatStore_Request>(world, static_cast<void (*)(const CheatStore_Response&)>(&TakeOver));
  DefineCheat<DebugSetTimedStoreItemTimer_Request>(
      world, static_cast<void (*)(const DebugSetTimedStoreItemTimer_Response&)>(&TakeOver));
  RaiseWithAnswers<DebugSetTimedStoreItemTimer_Request>(world, &TellOfTimer);
}

}  // namespace Zal
