#include "core/setup/setup.h"

#include "commands/daily_login/start_new_day.h"
#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "events/start_up_events.h"
#include "features/main_menu/late_asset_download_state.h"
#include "features/main_menu/new_day_controller.h"
#include "features/main_menu/simple_steps.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

void TakeOver(const Ptr<StartNewDay_Response>& response) {
  if (HasSucceeded(response)) {
    if (response->DailyLimitsSave) PlayerSave::Instance().Set(*response->DailyLimitsSave);
    if (response->DonationSave) PlayerSave::Instance().Set(*response->DonationSave);
    if (response->RecyclingSave) PlayerSave::Instance().Set(*response->RecyclingSave);
    if (response->IOTSave) PlayerSave::Instance().Set(*response->IOTSave);
  }
  EventDelegate::FireDawnOfANewDay(HasSucceeded(response));
}

}  // namespace

const Setup MAIN_MENU_STEPS([](Engine::World& world) {
  DefineCommand<StartNewDay_Request>(world, &TakeOver);
  DefineMainMenuStep<CollectCachedRewardState>(world);
  DefineMainMenuStep<InventoryState>(world);
  DefineMainMenuStep<MailState>(world);
  DefineMainMenuStep<GrowthGuideState>(world);
  DefineMainMenuStep<ArenaUnlockState>(world);
  DefineMainMenuStep<LateAssetDownloadState>(world);
  DefineManager<NewDayController>(world);
});

}  // namespace Zal
