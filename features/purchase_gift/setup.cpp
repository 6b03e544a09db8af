#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/purchase_gift/purchase_gift_messages.h"
#include "core/setup/definitions.h"
#include "core/util/localize.h"
#include "events/reward_events.h"
#include "events/store_events.h"
#include "features/notifications/reminders.h"
#include "features/purchase_gift/ftci_manager.h"
#include "features/purchase_gift/ftci_store_banner.h"
#include "features/purchase_gift/popup_ftci_offer.h"
#include "features/purchase_gift/purchase_gift_start.h"
#include "features/purchase_gift/reports.h"
#include "features/rewards/collect.h"
#include "session/start_up/bootstrap_modules.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/popup_templates.h"
#include "ui/widgets/timer.h"

namespace Zal {

namespace {

void Replace(const FtciSave& save) {
  PurchaseGifts::Replace(save);
  EventDelegate::FireStoreRebuilt();
}

void TakeOver(const GetFtciSave_Response& answer) { Replace(answer.Save); }

void TakeOver(const CollectFtciGiftReward_Response& answer) {
  Collect(answer);
  Replace(answer.Save);
  const auto gift = PurchaseGifts::Current();
  if (!gift || !gift->IsGranted) return;
  ReportGift(&TrackingConfiguration::FtciRewardCollect, *gift);
  if (gift->IsCompleted) ReportGift(&TrackingConfiguration::FtciLastRewardCollected, *gift);
}

void TakeOver(const SetFtciCompletedGiftSeen_Response&) {
  PurchaseGifts::Save().UnseenCompletedGiftDataGuid.clear();
}

std::string CaptionOfButton() {
  const auto gift = PurchaseGifts::Current();
  if (!gift || !gift->IsGranted) return "";
  if (gift->Find(GiftRewardState::Unlocked)) return Localize("IDS_COLLECT");
  const auto left = FtciManager::SecondsUntilNextReward();
  return left ? Timer::GetFormattedString(Orvex::TimeSpan::FromSeconds(double(*left))) : "";
}

void TakeOver(const SetFtciIntroPopupSeen_Response&) {
  PurchaseGifts::Save().IntroPopupSeen = true;
  EventDelegate::FireFtciIntroPopupSeenEvent();
  EventDelegate::FireStoreRebuilt();
}

}  // namespace

const Setup PURCHASE_GIFT([](Engine::World& world) {
  DefineCommand<GetFtciSave_Request>(world, &TakeOver);
  DefineCommand<CollectFtciGiftReward_Request>(world, &TakeOver,
                                               {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<SetFtciCompletedGiftSeen_Request>(world, &TakeOver);
  DefineCommand<SetFtciIntroPopupSeen_Request>(world, &TakeOver);
  DefineStartUpModule<PurchaseGiftBootstrapModule>(world);
  DefineMainMenuStep<PopupFtciState>(world);
  DefineManager<FtciManager>(world);
  DefineReminder(world, {NotificationId::PurchaseGift, &FtciManager::SecondsUntilNextReward,
                         [] { PurchaseGifts::Open(); }});
  DefinePopup<PopupFtciOffer>(world);
  DefineStoreSection<FtciStoreBannerController>(world, StoreSectionType::Ftci);
  DefineMapButton(world, MapButtonPlace::PurchaseGift,
                  {.TextKey = "IDS_FTCI_BUTTON",
                   .Badges = {CallToActionId::Ftci},
                   .Open = [] { PurchaseGifts::Open(); },
                   .IsThere = &PurchaseGifts::IsShown,
                   .Caption = &CaptionOfButton});
});

}  // namespace Zal
