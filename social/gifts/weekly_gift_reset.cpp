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

// The server says when the next week begins as the player's own clock will show it. Before that, there is nothing to wait for.
// Until it knows this clock, it goes by universal time.
void ResetWeeklyGiftSaveController::OnFrame() {
  if (_isWaiting || !PlayerSave::Instance().Has<DonationSave>()) return;
  const int64_t next = PlayerSave::Instance().Get<DonationSave>().GiftWeeklyInfo.NextRequestTime;
  const int64_t offset = LocalTimeOffset();
  if (next <= 0 || (offset == _toldOffset && NetworkTimer::GetServerTime() + offset < next)) return;
  // While the game starts, a newer save may be on its way.
  if (!LoginManager::IsValid() || !LoginManager::Instance().IsOnline()) return;
  _isWaiting = true;
  Start(Reset());
}

Engine::Routine ResetWeeklyGiftSaveController::Reset() {
  constexpr float UNTIL_NEXT_TRY = 60;  // in seconds
  ResetWeeklyGiftSave_Request request;
  request.LocalTimeOffset = LocalTimeOffset();
  const auto answer = co_await Ask(request);
  if (!HasSucceeded(answer)) co_await Engine::Seconds(UNTIL_NEXT_TRY);
  if (!IsValid()) co_return;
  Instance()._isWaiting = false;
  if (HasSucceeded(answer)) Instance()._toldOffset = request.LocalTimeOffset;
}

}  // namespace Zal
