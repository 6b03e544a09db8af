#include "ui/battle_tab/brawl_crest_hud_controller.h"

#include "commands/battle/brawl_coins.h"
#include "commands/framework/ask.h"
#include "commands/new_day/daily_limits.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "data/records/events/brawl_event.h"
#include "events/battle_tab_events.h"
#include "events/reward_events.h"
#include "features/live_events/live_events.h"
#include "session/player/player_save.h"
#include "ui/battle/brawl/popup_brawl_crest_info.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

int64_t CrestsWonToday() {
  return BrawlUtils::GetDailyBrawlCoinsWon(PlayerSave::Instance().Get<DailyLimitsSave>().BrawlDailyVictory);
}

}  // namespace

void BrawlCrestHudController::Describe(Engine::Fields& fields) {
  fields("_plate", _plate, Engine::OnSameObject{});
  fields("_dailyBrawlCrestProgress", _dailyBrawlCrestProgress);
  fields("_progressBarFillImage", _progressBarFillImage);
  fields("_dailyResetTimer", _dailyResetTimer);
  fields("_infoButton", _infoButton);
}

void BrawlCrestHudController::ArrangeTemplate() {
  constexpr float MARGIN = 20, BUTTON = 72, TEXT = WIDTH - BUTTON - 3 * MARGIN;
  MakeSurface(*_plate, Engine::Hex(0x33475F));
  PlacePart(*_dailyBrawlCrestProgress, {MARGIN, 62, TEXT, 40});
  PlacePart(*_progressBarFillImage, {MARGIN, 48, TEXT, 12});
  PlacePart(*_dailyResetTimer, {MARGIN, 6, TEXT, 38});
  PlacePart(*_infoButton, {WIDTH - MARGIN - BUTTON, (HEIGHT - BUTTON) / 2, BUTTON, BUTTON});
  StyleLabel(*_dailyBrawlCrestProgress, 32, Engine::TextAlignment::Left);
  StyleLabel(*_dailyResetTimer->Text, 26, Engine::TextAlignment::Left);
  _progressBarFillImage->Type = Engine::ImageType::Filled;
  _progressBarFillImage->IsRaycastTarget = false;
  _dailyResetTimer->SetPreTextLocId("IDS_CREST_DAILY_RESET");
}

void BrawlCrestHudController::OnEnabled() {
  const auto show = [this](const auto&...) { ShowLimits(); };
  LiveEvents<BrawlEvent>::Follow(_listeners, [this] { ShowLimits(); });
  _listeners.Add(EventDelegate::DailyVictoryCountUpdatedEvent, show);
  _listeners.Add(EventDelegate::BrawlDailyVictoryLimitRetrieved, show);
  _listeners.Add(EventDelegate::RewardCollectFinished, this, &BrawlCrestHudController::AskForLimits);
  _listeners.Add(_dailyResetTimer->Callback, this, &BrawlCrestHudController::AskForLimits);
  _listeners.Add(_infoButton->Clicked,
                 [] { PopupManager::Instance().Show(PopupBrawlCrestInfoController::POPUP_ID); });
  SetBrawlCrestProgress(CrestsWonToday());
  AskForLimits();
}

void BrawlCrestHudController::AskForLimits() { Ask(GetBrawlDailyVictoryLimit_Request()).Forget(); }

void BrawlCrestHudController::ShowLimits() {
  _count.Stop();
  const int64_t won = CrestsWonToday();
  if (won > _shown) {
    _count = Start(CountUp(_shown, won));
  } else {
    SetBrawlCrestProgress(won);
  }
  const int64_t reset = PlayerSave::Instance().Get<DailyLimitsSave>().BrawlDailyVictoryResetTimestamp;
  const bool isKnown =
      reset > NetworkTimer::GetServerTime();  // a past one would ask for the limits without end
  _dailyResetTimer->Owner().SetActive(isKnown);
  if (!isKnown) return _dailyResetTimer->StopTimer();
  _dailyResetTimer->NetTimer.SetEndTimestamp(reset);
  _dailyResetTimer->StartTimer();
}

void BrawlCrestHudController::SetBrawlCrestProgress(int64_t amountWon) {
  const int64_t limit = BrawlUtils::GetDailyBrawlCoinsLimit();
  _shown = amountWon;
  _dailyBrawlCrestProgress->SetText(Localize("IDS_CREST_DAILY_CAP_COUNTER", {amountWon, limit}));
  _progressBarFillImage->SetFillAmount(limit > 0 ? float(amountWon) / float(limit) : 0);
}

Engine::Routine BrawlCrestHudController::CountUp(int64_t from, int64_t to) {
  return Animate(1, Easing::QuartEaseOut, [this, from, to](float progress) {
    SetBrawlCrestProgress(from + static_cast<int64_t>(float(to - from) * progress));
  });
}

}  // namespace Zal
