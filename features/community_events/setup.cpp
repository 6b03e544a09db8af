#include "core/setup/setup.h"

#include "base/values/units_of_time.h"
#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/events/event_settings.h"
#include "events/live_event_events.h"
#include "features/community_events/community_events.h"
#include "features/community_events/popup_community_event_communication.h"
#include "features/community_events/popup_community_event_info.h"
#include "features/community_events/popup_community_events.h"
#include "features/notifications/reminders.h"
#include "features/rewards/collect.h"
#include "session/player/start_up_saves.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/popup_templates.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

void TakeOver(const GetCommunityEventsSave_Response& answer) {
  if (answer.Save) CommunityEventsManager::Replace(*answer.Save);
}
void TakeOver(const CommunityEventAction_Response& answer) {
  if (answer.Save) CommunityEventsManager::Replace(*answer.Save);
}
void EndCollecting(const CommunityEventCollectReward_Request& request,
                   const Ptr<CommunityEventCollectReward_Response>& answer) {
  const auto tell = [counter = request.CounterUniqueId](bool success) {
    EventDelegate::FireCommunityEventRewardCollected(counter, success);
  };
  if (!HasSucceeded(answer)) return tell(false);
  if (answer->Save) CommunityEventsManager::Replace(*answer->Save);
  Collect(*answer, {.WhenDone = [tell] { tell(true); }});
}
void TakeOver(const CommunityEventProgressCompleted_Response& reached) {
  CommunityEventsManager::Replace(reached.Save);
  if (ToasterNotificationCenter::IsValid())
    ToasterNotificationCenter::Instance().Post("IDS_COMMUNITY_REACHED");
}

// Once the counter has closed, the player only comes back for his rewards.
bool IsButtonThere() {
  const auto event = CommunityEventsManager::Current();
  if (!event) return false;
  return CommunityEventsManager::TimeLeftOf(*event) > 0 ||
         CommunityEventsManager::ProgressOf(*event)->GetReadyToCollectRewardsCount() > 0;
}

std::string CaptionOfButton() {
  const auto event = CommunityEventsManager::Current();
  if (!event) return "";
  const CommunityEventProgress& progress = *CommunityEventsManager::ProgressOf(*event);
  const int64_t left = CommunityEventsManager::TimeLeftOf(*event);
  if (left > 0 && !progress.HubEntered) return Localize("IDS_COMMUNITY_NEW");
  if (progress.GetReadyToCollectRewardsCount() > 0) return Localize("IDS_COLLECT");
  if (left == 0) return "";
  return Timer::GetFormattedString(Orvex::TimeSpan::FromMilliseconds(left));
}

// How long before the end of its counter an event is about to be over, in milliseconds.
int64_t LastHours() {
  const auto settings = GetConfiguration<CommunityEventsConfiguration>();
  return settings ? settings->LocalNotificationEventEndTime1 * Orvex::MS_PER_HOUR : 0;
}

bool IsAlmostOver() {
  const auto event = CommunityEventsManager::Current();
  const int64_t left = event ? CommunityEventsManager::TimeLeftOf(*event) : 0;
  return left > 0 && left < LastHours();
}

std::optional<int64_t> SecondsUntilAlmostOver() {
  const auto event = CommunityEventsManager::Current();
  const int64_t left = event ? CommunityEventsManager::TimeLeftOf(*event) - LastHours() : 0;
  return left > 0 ? std::optional(left / 1000) : std::nullopt;
}

}  // namespace

const Setup COMMUNITY_EVENTS([](Engine::World& world) {
  DefineCommand<GetCommunityEventsSave_Request>(world, &TakeOver);
  DefineCommand<CommunityEventAction_Request>(world, &TakeOver);
  RaiseWithAnswers<CommunityEventAction_Request>(world,
                                                 &EventDelegate::FireCommunityEventActionResponseReceived);
  DefineCommand<CommunityEventCollectReward_Request>(world, &EndCollecting,
                                                     {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefinePush<CommunityEventProgressCompleted_Response>(world, &TakeOver);
  FetchAtStartUp<GetCommunityEventsSave_Request>(world);
  DefineManager<CommunityEventsManager>(world);
  DefinePopup<PopupCommunityEvents>(world);
  DefinePopup<PopupCommunityEventCommunication>(world);
  DefinePopup<PopupCommunityEventInfo>(world);
  DefineScreenPopup<PopupCommunityCreatures>(world);
  DefineMapButton(world, MapButtonPlace::Community,
                  {.TextKey = "IDS_COMMUNITY",
                   .Badges = {CallToActionId::CommunityEventRewardReady},
                   .Open = &PopupCommunityEvents::Open,
                   .IsThere = &IsButtonThere,
                   .Caption = &CaptionOfButton,
                   .IsUrgent = &IsAlmostOver});
  DefineReminder(world,
                 {NotificationId::CommunityEvent, &SecondsUntilAlmostOver, &PopupCommunityEvents::Open});
});

}  // namespace Zal
