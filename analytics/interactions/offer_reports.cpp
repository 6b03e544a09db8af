#include "analytics/interactions/offer_reports.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/live_events/live_event_facts.h"
#include "commands/returning/welcome_back_save.h"
#include "events/incubator_events.h"
#include "events/store_events.h"
#include "session/player/player_save.h"

namespace Zal {

void OfferReports::OnCreated() {
  _listeners.Add(EventDelegate::OnIncubatorInspected,
                 [](const std::string& reward, const std::string& product, const std::string& context,
                    const std::string& subContext) {
                   AnalyticsUtilities::LogEvent(&TrackingConfiguration::IncubatorPreviewOpened,
                                                {{"reward_name", reward},
                                                 {"feature_id", "Incubator Preview"},
                                                 {"interaction_type", "click"},
                                                 {"transformation_context", context},
                                                 {"transformation_subcontext", subContext},
                                                 {"productId", product}},
                                                ServiceKind::AV2);
                 });
  _listeners.Add(EventDelegate::OnIncubatorRewardPreview,
                 [](const std::string& reward, const std::string& context, const std::string& subContext) {
                   AnalyticsUtilities::LogEvent(&TrackingConfiguration::IncubatorDinoListPreviewOpened,
                                                {{"reward_name", reward},
                                                 {"feature_id", "Dino List Preview"},
                                                 {"interaction_type", "click"},
                                                 {"transformation_context", context},
                                                 {"transformation_subcontext", subContext}},
                                                ServiceKind::AV2);
                 });
  _listeners.Add(EventDelegate::WelcomeBackGiftTrackingEvent,
                 [](PopupWelcomeBackGiftVersion version, const std::string& event) {
                   const auto& away = PlayerSave::Instance().Get<WelcomeBackSave>().LastSessionTimeTrack;
                   Properties report = {{"visual", int32_t(version) == 0 ? "Nyssa" : "TRex"},
                                        {"days_lapsed", away ? away->TimeElapsed : int64_t(0)}};
                   AddLiveEvent(report, event);
                   AnalyticsUtilities::LogEvent(&TrackingConfiguration::WelcomeBackGift, std::move(report));
                 });
}

}  // namespace Zal
