#include "features/isles/isle_of_trials_state.h"

#include "base/values/units_of_time.h"
#include "commands/framework/ask.h"
#include "commands/isles/isle_messages.h"
#include "core/params/callback.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/map/isle_config.h"
#include "engine/device/device.h"
#include "events/shell_events.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/live_events/live_events.h"
#include "session/player/player_save.h"
#include "session/time/time_util.h"
#include "ui/popups/announcements/popup_start_end_feature.h"
#include "ui/popups/once_read.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Orvex::MS_PER_HOUR;

namespace {

void Announce(const char* body, const std::optional<AssetIdentifier>& picture, int64_t timeLeft) {
  using Announcement = PopupStartEndFeature;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(Announcement::TITLE, Localize("IDS_UNLOCK_ISLES"));
  parameters->addParam(Announcement::BODY, Localize(body));
  parameters->addParam(Announcement::IMAGE_ID, picture);
  parameters->addParam(Announcement::ACTION, Localize("IDS_ISLE_GO_THERE"));
  parameters->addParam(Announcement::ACTION_CALLBACK, [] { IsleOfTrialManager::Instance().Choose(); });
  parameters->addParam(Announcement::TIMER, timeLeft);
  PopupManager::Instance().Show(Announcement::POPUP_ID, parameters);
}

// Answers whether there was something to tell.
bool TellOfIsles() {
  const auto event = LiveEvents<IsleOfTrialsEvent>::Current();
  const auto config = GetConfiguration<IsleConfig>();
  if (!event || !config || !IsleOfTrialManager::IsActive()) return false;
  const IOTSave& save = PlayerSave::Instance().Get<IOTSave>();
  const int64_t now = TimeUtil::GetCurrentTime();
  const int64_t begin = event->Actual.UtcBeginAt.ToUnixMilliseconds(),
                end = event->Actual.UtcEndAt.ToUnixMilliseconds();
  IOTSetPopupStartEndTimer_Request seen;
  const char* body = nullptr;
  if (now <= begin + config->HoursAfterStartToShowPopup * MS_PER_HOUR &&
      now >= save.LastStartPopupSeenTimestamp + config->StartPopupCooldownInHours * MS_PER_HOUR) {
    seen.LastStartPopupSeenTimestamp = now;
    body = "IDS_ISLE_HAS_OPENED";
  } else if (now >= end - config->HoursBeforeEndToShowPopup * MS_PER_HOUR &&
             now >= save.LastEndPopupSeenTimestamp + config->EndPopupCooldownInHours * MS_PER_HOUR) {
    seen.LastEndPopupSeenTimestamp = now;
    body = "IDS_ISLE_CLOSES_SOON";
  }
  if (!body) return false;
  Announce(body, config->StartEndPopupImage.GetNoWarning(), end - now);
  OnceRead(PopupStartEndFeature::POPUP_ID, [seen] { Ask(seen).Forget(); });
  return true;
}

}  // namespace

void IsleOfTrialsState::Begin() {
  if (!Engine::World::Current().Get<Engine::Device>().IsPlayerThere() || !TellOfIsles()) return Done();
  DoneOn(EventDelegate::StartEndPopupClosedEvent);
}

}  // namespace Zal
