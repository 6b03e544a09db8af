#include "social/gifts/weekly_gift_reset.h"

#include "commands/framework/ask.h"
#include "commands/gifts/gift_messages.h"
#include "session/login/login_manager.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"

namespace Zal {

namespace {

// Of the player's clock, in milliseconds.
int64_t LocalTimeOffset() {
  const Orvex::DateTime now = Orvex::DateTime::UtcNow();
  return int64_t((now.ToLocal() - now).TotalMilliseconds());
}

}  // namespace

// The server says when the next week begins as the player's own clock will show it. Before the server has told when the next week begins, there is nothing to wait for.
void ResetWeeklyGiftSaveController::OnFrame() {
  if (_isWaiting || !PlayerSave::Instance().Has<DonationSave>()) return;
  const int64_t next = PlayerSave::Instance().Get<DonationSave>().GiftWeeklyInfo.NextRequestTime;
  if (next <= 0 || NetworkTimer::GetServerTime() + LocalTimeOffset() < next) return;
  if (!LoginManager::IsValid() || !LoginManager::Instance().IsConnected()) return;
  _isWaiting = true;
  Start(Reset());
}

Engine::Routine ResetWeeklyGiftSaveController::Reset() {
  constexpr float UNTIL_NEXT_TRY = 60;  // in seconds
  ResetWeeklyGiftSave_Request request;
  request.LocalTimeOffset = LocalTimeOffset();
  const auto asked = Ask(request);
  const auto answer = co_await asked;
  if (!HasSucceeded(answer)) co_await Engine::Seconds(UNTIL_NEXT_TRY);
  if (IsValid()) Instance()._isWaiting = false;
}

}  // namespace Zal
