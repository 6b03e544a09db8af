#include "commands/gifts/gift_messages.h"
#include "data/records/social/gifting_time_window.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/people/people_menus.h"
#include "events/chat_events.h"
#include "events/debug_menu_events.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "social/gifts/social_gift_manager.h"

namespace Zal {

namespace {

using Orvex::DateTime;
using Orvex::TimeSpan;

auto Reset(bool DebugEditGift_Request::* what) {
  return [what] {
    DebugEditGift_Request request;
    request.*what = true;
    SendCheat(request).Forget();
  };
}

void RefreshGifts() {
  if (SocialGiftManager::IsValid()) SocialGiftManager::Instance().ForceRefresh();
}

// --- The clock by which weekly gifts open. It goes on from the time that is set

int64_t LocalTime() {
  const DateTime now = DateTime::FromUnixMilliseconds(NetworkTimer::GetServerTime());
  return NetworkTimer::GetServerTime() + int64_t((now.ToLocal() - now).TotalMilliseconds());
}

void SetLocalTime(int64_t time) {
  GiftingTimeWindow::Ahead() = TimeSpan::FromMilliseconds(time - LocalTime());
  EventDelegate::FireChangeDebugLocalTimeForWeeklyRequest();
  RefreshGifts();
}

void ResetLocalTime() {
  GiftingTimeWindow::Ahead() = {};
  Reset (&DebugEditGift_Request::ResetWeeklyRequestAdmissibleTime)();
  EventDelegate::FireChangeDebugLocalTimeForWeeklyRequest();
  RefreshGifts();
}

void TakeOver(const DebugEditGift_Response& answer) {
  PlayerSave::Instance().Set(answer.DonationSave.value_or(DonationSave()));
  RefreshGifts();
}

}  // namespace

void ShowGiftingMenu(DebugMenu& menu) {
  using Request = DebugEditGift_Request;
  menu.Heading("Reset");
  menu.Buttons({{"Cooldown", Reset(&Request::ResetCooldown)},
                {"Gifts to one", Reset(&Request::ResetGiftDonationLimit)},
                {"All", [] { SendCheat(Request::ResetAll()).Forget(); }}});
  menu.Buttons({{"Daily requests", Reset(&Request::ResetDailyRequestLimit)},
                {"Daily rewards", Reset(&Request::ResetDailyDonationRewardLimit)}});
  menu.Buttons({{"Weekly requests", Reset(&Request::ResetWeeklyRequestLimit)},
                {"Weekly rewards", Reset(&Request::ResetWeeklyDonationRewardLimit)}});
  menu.Heading("Local time of weekly gifts");
  menu.Date("Now", LocalTime() + int64_t(GiftingTimeWindow::Ahead().TotalMilliseconds()), &SetLocalTime);
  menu.Button("Use the real time", &ResetLocalTime);
}

void DefineGiftingCheats(Engine::World& world) {
  DefineCheat<DebugEditGift_Request>(world, &TakeOver);
  RaiseWithAnswers<DebugEditGift_Request>(world, &EventDelegate::OnDebugGiftEdited);
}

}  // namespace Zal
