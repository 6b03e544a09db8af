// Achievements: the older ones, the newer ones and their screens.
#pragma once
#include <set>

#include "commands/forward.h"
#include "data/forward.h"
#include "events/event.h"
#include "features/forward.h"

namespace Zal::EventDelegate {

// --- Progress of the older achievements, by achievement
using AchievementMapRetrievedHandler = Handler<const Ptr<GetAchievementList_Response>&>;
inline constinit Event<AchievementMapRetrievedHandler> AchievementMapRetrieved;
inline void FireAchievementMapRetrieved(const Ptr<GetAchievementList_Response>& response) {
  AchievementMapRetrieved.Raise(response);
}

using AchievementsUpdatedHandler = Handler<const Dictionary<std::string, Ptr<AchievementProgress>>&>;
inline constinit Event<AchievementsUpdatedHandler> AchievementsUpdated;
inline void FireAchievementsUpdated(const Dictionary<std::string, Ptr<AchievementProgress>>& achievements) {
  AchievementsUpdated.Raise(achievements);
}

using AchievementSaveUpdatedHandler = Handler<const Dictionary<std::string, Ptr<AchievementProgress>>&>;
inline constinit Event<AchievementSaveUpdatedHandler> AchievementSaveUpdated;
inline void FireAchievementSaveUpdatedEvent(
    const Dictionary<std::string, Ptr<AchievementProgress>>& achievements) {
  AchievementSaveUpdated.Raise(achievements);
}

using AchievementClaimedHandler = Handler<const ClaimAchievement_Response&>;
inline constinit Event<AchievementClaimedHandler> AchievementClaimed;
inline void FireAchievementClaimed(const ClaimAchievement_Response& response) {
  AchievementClaimed.Raise(response);
}

// --- Progress of the newer ones
using AchievementV2MapRetrievedHandler = Handler<const Ptr<GetAchievementV2List_Response>&>;
inline constinit Event<AchievementV2MapRetrievedHandler> AchievementV2MapRetrieved;
inline void FireAchievementV2MapRetrieved(const Ptr<GetAchievementV2List_Response>& response) {
  AchievementV2MapRetrieved.Raise(response);
}

using AchievementsV2UpdatedHandler = Handler<const Dictionary<std::string, Ptr<AchievementV2Progress>>&>;
inline constinit Event<AchievementsV2UpdatedHandler> AchievementsV2Updated;
inline void FireAchievementsV2Updated(
    const Dictionary<std::string, Ptr<AchievementV2Progress>>& achievements) {
  AchievementsV2Updated.Raise(achievements);
}

using AchievementV2ClaimedHandler = Handler<const ClaimAchievementV2_Response&>;
inline constinit Event<AchievementV2ClaimedHandler> AchievementV2Claimed;
inline void FireAchievementV2Claimed(const ClaimAchievementV2_Response& response) {
  AchievementV2Claimed.Raise(response);
}

inline constinit Event<Handler<>> AchievementV2ClaimFailed;
inline void FireAchievementV2ClaimFailed() { AchievementV2ClaimFailed.Raise(); }

// One of the older ones: what it gave is about to be shown.
using AchievementTrackerCelebrateAnimationFinishedHandler = Handler<const std::string&>;
inline constinit Event<AchievementTrackerCelebrateAnimationFinishedHandler>
    AchievementRewardCollectFinishedEvent;
inline void FireAchievementTrackerCelebrateAnimationFinished(const std::string& achievementGuid) {
  AchievementRewardCollectFinishedEvent.Raise(achievementGuid);
}

// --- The screen
using RequestNumberOfAchievementsCompletedHandler = Handler<>;
inline constinit Event<RequestNumberOfAchievementsCompletedHandler> RequestNumberOfAchievementsCompletedEvent;
inline void FireRequestNumberOfAchievementsCompletedEvent() {
  RequestNumberOfAchievementsCompletedEvent.Raise();
}

using UpdateNumberOfAchievementsCompletedHandler = Handler<int32_t, int32_t>;
inline constinit Event<UpdateNumberOfAchievementsCompletedHandler> UpdateNumberOfAchievementsCompletedEvent;
inline void FireUpdateNumberOfAchievementsCompletedEvent(int32_t completed, int32_t total) {
  UpdateNumberOfAchievementsCompletedEvent.Raise(completed, total);
}

using OnOpenRewardToolTipHandler = Handler<>;
inline constinit Event<OnOpenRewardToolTipHandler> OnOpenRewardToolTipEvent;
inline void FireOnOpenRewardToolTipEvent() { OnOpenRewardToolTipEvent.Raise(); }

using OnRewardToolTipDismissedHandler = Handler<>;
inline constinit Event<OnRewardToolTipDismissedHandler> OnRewardToolTipDismissedEvent;
inline void FireOnRewardToolTipDismissedEvent() { OnRewardToolTipDismissedEvent.Raise(); }

using FilterMethodChangedHandler = Handler<const std::set<AchievementV2SectionType>&>;
inline constinit Event<FilterMethodChangedHandler> FilterMethodChangedEvent;
inline void FireFilterMethodChanged(const std::set<AchievementV2SectionType>& filters) {
  FilterMethodChangedEvent.Raise(filters);
}

// --- Toasters, held back while something else is celebrated
using HoldAchievementV2ToasterHandler = Handler<AchievementHoldSource>;
inline constinit Event<HoldAchievementV2ToasterHandler> OnHoldAchievementV2Toaster;
inline void FireHoldAchievementV2Toaster(AchievementHoldSource source) {
  OnHoldAchievementV2Toaster.Raise(source);
}

using AchievementV2ToasterCompletedHandler = Handler<>;
inline constinit Event<AchievementV2ToasterCompletedHandler> OnAchievementV2ToasterCompleted;
inline void FireAchievementV2ToasterCompleted() { OnAchievementV2ToasterCompleted.Raise(); }

}  // namespace Zal::EventDelegate
