#include "features/battle_incubators/incubator_offer.h"

#include "commands/battle_incubators/battle_incubator_util.h"
#include "commands/framework/ask.h"
#include "core/params/callback.h"
#include "core/params/parameters.h"
#include "data/framework/running_game.h"
#include "data/records/store/ads_configuration.h"
#include "data/records/store/shop_category.h"
#include "events/incubator_events.h"
#include "events/shell_events.h"
#include "features/battle_incubators/pvp_incubator_cost_reduction_controller.h"
#include "features/incubators/popup_incubator.h"
#include "platform/ads/advertisements.h"
#include "platform/ads/shortened_waits.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "store/purchases/offered_choice.h"
#include "ui/shell/input_block.h"

namespace Zal {

using Keys = IncubatorPreviewParameters;

namespace {

void Report(std::string_view kind) {
  ReportChoice({.Popup = PopupIncubator::POPUP_ID,
                .Kind = kind,
                .Origin = {.Context = TrackingContextType::Battle,
                           .SubContext = TrackingSubContextType::BattleIncubator}});
}

}  // namespace

bool IncubatorOffer::CanWatch(int64_t secondsLeft) {
  constexpr int64_t TOO_SHORT = 5;
  return secondsLeft > TOO_SHORT && Advertisements::CanWatch(AdPlacementName::BATTLE_INCUBATOR);
}

void IncubatorOffer::Open(int32_t slot, const BattleIncubator& incubator) {
  const int64_t now = NetworkTimer::GetServerTime();
  const int64_t left = incubator.SecondsLeft(now);
  const bool isIncubating = incubator.IsIncubating(now);
  const bool canStart = !isIncubating && PlayerSave::Instance().Get<BattleIncubatorSave>().CanStart(now);
  const auto reduction = PvpIncubatorCostReductionController::GetEvent();

  const auto parameters = New<Parameters>();
  const auto reward = incubator.Reward();
  parameters->addParam(Keys::INCUBATOR_REWARD, reward);
  parameters->addParam(Keys::NAME, reward ? reward->LocalizedName : "");
  parameters->addParam(Keys::LEVEL, RunningGame::Current().PlayerLevel());
  parameters->addParam(Keys::IS_PURCHASABLE, false);
  parameters->addParam(Keys::IS_STATIC_PREVIEW, false);
  parameters->addParam(Keys::IS_BATTLE_INCUBATOR, true);
  parameters->addParam(Keys::ARENA, incubator.MatchArenaLevel);
  parameters->addParam(Keys::TIMER, static_cast<float>(left));
  parameters->addParam(Keys::IS_INCUBATING, isIncubating);
  parameters->addParam(Keys::CALLBACK_CANCEL, [] { Report("regular_offer"); });
  if (canStart) {
    parameters->addParam(Keys::UPPER_BUTTON_TEXT, "IDS_LOCKED");
    parameters->addParam(Keys::LOWER_BUTTON_TEXT, BattleIncubatorUtil::ConvertToTotalTimeText(left));
    parameters->addParam(Keys::CALLBACK_OK, Always([slot, id = incubator.IncubatorId] {
                           EventDelegate::OnRequestIncubatorUnlock(slot, id);
                         }));
  } else {
    parameters->addParam(Keys::UPPER_BUTTON_TEXT,
                         std::string(isIncubating ? "IDS_INCUBATOR_SPEED_UP" : "IDS_BUTTON_OPEN_NOW"));
    parameters->addParam(Keys::LOWER_BUTTON_TEXT,
                         BattleIncubatorUtil::ConvertToNeededCurrencyText(left, reduction));
    parameters->addParam(Keys::CAN_PAY, [left, reduction] {
      return BattleIncubatorUtil::MissingAmountToOpenIncubator(left, reduction) <= 0;
    });
    parameters->addParam(Keys::CAN_BE_UNLOCKED, isIncubating);
    if (reduction && reduction->IsValid())
      parameters->addParam(Keys::DISCOUNT, std::to_string(reduction->GetEventPercent()));
    parameters->addParam(Keys::CALLBACK_OK, Always([slot, id = incubator.IncubatorId, reduction] {
                           EventDelegate::OnRequestIncubatorOpen(slot, id, reduction);
                         }));
    if (isIncubating && CanWatch(left)) {
      parameters->addParam(Keys::WATCH_TEXT, ShortenedWaits::TextForWait(left));
      parameters->addParam(Keys::CALLBACK_WATCH, Always([id = incubator.IncubatorId] {
                             Watch(id).Forget();
                             Report("incubator_watch_ad");
                           }));
    }
  }
  PopupIncubator::OpenPopup(parameters);
}

Engine::Task<> IncubatorOffer::Watch(int64_t id) {
  constexpr const char* PLACE = AdPlacementName::BATTLE_INCUBATOR;
  const auto incubator = PlayerSave::Instance().Get<BattleIncubatorSave>().Find(id);
  if (!incubator) co_return;
  if (!ShortenedWaits::EndsWait(incubator->SecondsLeft(NetworkTimer::GetServerTime()))) {
    co_await ShortenedWaits::ShortenWait(PLACE, std::to_string(id));
    co_return;
  }
  const bool hasWatched = co_await Advertisements::Watch(PLACE);
  if (!hasWatched) co_return;
  OpenBattleIncubator_Request request;
  request.IncubatorId = id;
  request.SkipCost = true;
  Take(std::move(request)).Forget();
  Advertisements::FetchCounts();
}

Engine::Task<> IncubatorOffer::Take(OpenBattleIncubator_Request request) {
  const InputBlock wait("Incubator being opened");
  const auto answer = co_await Ask(std::move(request));
  if (!answer || HasSucceeded(answer)) co_return;
  // Mostly he can't pay.
  if (answer->Result != CommandResults::BATTLE_INCUBATOR_FAIL_TO_CHANGE)
    co_return EventDelegate::TellFailure();
  EventDelegate::OnSnapToElement(0, "battle_incubator");
  EventDelegate::OnScrollShop(ShopCategory::HardCash);
}

}  // namespace Zal
