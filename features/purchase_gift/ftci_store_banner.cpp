#include "features/purchase_gift/ftci_store_banner.h"

#include "analytics/hub/tracking_words.h"
#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "engine/painter/theme.h"
#include "features/rewards/lists/reward_cell.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 1016, HEIGHT = 260, MARGIN = 24;
constexpr float TITLE = 40, REWARDS = 360, TEXTS = WIDTH - REWARDS - 3 * MARGIN;

}  // namespace

void FtciStoreBannerController::Describe(Engine::Fields& fields) {
  fields("_plate", _plate, Engine::OnSameObject{});
  fields("_title", _title);
  fields("_description", _description);
  fields("_nextTimer", _nextTimer);
  fields("_rewardTitle", _rewardTitle);
  fields("_rewards", _rewards);
  fields("_goButton", _goButton);
}

void FtciStoreBannerController::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  PlacePart(*_title, {MARGIN, HEIGHT - 70, TEXTS, 50});
  PlacePart(*_description, {MARGIN, 116, TEXTS, 70});
  PlacePart(*_nextTimer, {MARGIN, 116, 340, 70});
  PlacePart(*_goButton, {MARGIN, 22, 320, 84});
  PlacePart(*_rewardTitle, {WIDTH - REWARDS - MARGIN, HEIGHT - TITLE - MARGIN / 2, REWARDS, TITLE});
  PutPart(*_rewards, {(WIDTH - REWARDS) / 2 - MARGIN, -TITLE / 2}, {REWARDS, HEIGHT - TITLE});
  StyleLabel(*_title, 38, Engine::TextAlignment::Left);
  StyleLabel(*_description, 28, Engine::TextAlignment::Left);
  StyleLabel(*_rewardTitle, 30, Engine::TextAlignment::Centre);
  StyleLabel(*_nextTimer->Text, 28, Engine::TextAlignment::Left);
}

void FtciStoreBannerController::OnEnabled() {
  _listeners.Add(_goButton->Clicked, [] { PurchaseGifts::Open(); });
}

bool FtciStoreBannerController::Show(const StoreSection&, StoreFront) {
  const auto gift = PurchaseGifts::IsShown() ? PurchaseGifts::Current() : std::nullopt;
  const FtciGiftRewardModel* const next = gift ? gift->NextReward() : nullptr;
  if (next) ShowGift(*gift, *next);
  return next != nullptr;
}

void FtciStoreBannerController::ShowGift(const FtciGiftModel& gift, const FtciGiftRewardModel& next) {
  const bool isReady = next.State == GiftRewardState::Unlocked;
  MakeSurface(*_plate, isReady ? Engine::Theme::GO.Bottom : Engine::Theme::CARD.Bottom);
  _title->SetText(gift.OfferTitle());
  _description->SetText(isReady ? Localize("IDS_FTCI_GIFT_UNLOCKED")
                        : !gift.IsGranted
                            ? Localize("IDS_FTCI_REAL_MONEY_GIFT_DESC", {gift.Rewards.back().Day()})
                            : "");
  SetLabel(*_goButton, Localize(isReady ? "IDS_COLLECT" : "IDS_FTCI_SHOW"));
  _nextTimer->Owner().SetActive(next.IsUnlockedNext);
  if (next.IsUnlockedNext) {
    _nextTimer->SetPreTextLocId("IDS_FTCI_NEXT_IN");
    _nextTimer->NetTimer = NetworkTimer::CreateFromTimestamp(next.IsUnlockedAtInMs);
    _nextTimer->StartTimer();
  }
  _rewardTitle->SetText(Localize(next.IsMainReward() ? "IDS_FTCI_TOP_REWARD" : "IDS_FTCI_REWARDS"));
  ShowRewardRow(*_rewards, next.DelayedRewards->Rewards, {REWARDS, HEIGHT - TITLE - MARGIN},
                {.Place = {TrackingContextType::Ftci, TrackingSubContextType::FtciCollect}});
}

}  // namespace Zal
