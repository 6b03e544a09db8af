// Achievements: the older ones, the newer ones and their screens.
#pragma once
#include "commands/forward.h"
#include "core/forward.h"
#include "data/forward.h"
#include "events/event.h"
#include "features/forward.h"

namespace Zal::EventDelegate {

// --- Progress of the older achievements, by achievement
using AchievementMapRetrievedHandler = Handler<const Dictionary<std::string, Ptr<AchievementProgress>>&>;
inline constinit Event<AchievementMapRetrievedHandler> AchievementMapRetrieved;
inline void FireAchievementMapRetrieved(
    const Dictionary<std::string, Ptr<AchievementProgress>>& achievements) {
  AchievementMapRetrieved.Raise(achievements);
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

using AchievementClaimedHandler =
    Handler<const Dictionary<std::string, Ptr<AchievementProgress>>&, const std::vector<Ptr<Parameters>>&>;
inline constinit Event<AchievementClaimedHandler> AchievementClaimed;
inline void FireAchievementClaimed(const Dictionary<std::string, Ptr<AchievementProgress>>& achievements,
                                   const std::vector<Ptr<Parameters>>& rewardParameters) {
  AchievementClaimed.Raise(achievements, rewardParameters);
}

// --- Progress of the newer ones
using AchievementV2MapRetrievedHandler = Handler<const Dictionary<std::string, Ptr<AchievementV2Progress>>&>;
inline constinit Event<AchievementV2MapRetrievedHandler> AchievementV2MapRetrieved;
inline void FireAchievementV2MapRetrieved(
    const Dictionary<std::string, Ptr<AchievementV2Progress>>& achievements) {
  AchievementV2MapRetrieved.Raise(achievements);
}

using AchievementsV2UpdatedHandler = Handler<const Dictionary<std::string, Ptr<AchievementV2Progress>>&>;
inline constinit Event<AchievementsV2UpdatedHandler> AchievementsV2Updated;
inline void FireAchievementsV2Updated(
    const Dictionary<std::string, Ptr<AchievementV2Progress>>& achievements) {
  AchievementsV2Updated.Raise(achievements);
}

using AchievementV2ClaimedHandler =
    Handler<const Dictionary<std::string, Ptr<AchievementV2Progress>>&, const Ptr<Parameters>&>;
inline constinit Event<AchievementV2ClaimedHandler> AchievementV2Claimed;
inline void FireAchievementV2Claimed(const Dictionary<std::string, Ptr<AchievementV2Progress>>& achievements,
                                     const Ptr<Parameters>& rewardParameters) {
  AchievementV2Claimed.Raise(achievements, rewardParameters);
}

inline constinit Event<Handler<>> AchievementV2ClaimFailed;
inline void FireAchievementV2ClaimFailed() { AchievementV2ClaimFailed.Raise(); }

// --- The screen
using NextAchievementTrackerAnimationsFiredHandler = Handler<const std::string&>;
inline constinit Event<NextAchievementTrackerAnimationsFiredHandler>
    NextAchievementTrackerAnimationsFiredEvent;
inline void FireNextAchievementTrackerAnimationsFired(const std::string& achievementGroup) {
  NextAchievementTrackerAnimationsFiredEvent.Raise(achievementGroup);
}

using AchievementTrackerCelebrateAnimationFinishedHandler = Handler<const std::string&>;
inline constinit Event<AchievementTrackerCelebrateAnimationFinishedHandler>
    AchievementRewardCollectFinishedEvent;
inline void FireAchievementTrackerCelebrateAnimationFinished(const std::string& achievementGuid) {
  AchievementRewardCollectFinishedEvent.Raise(achievementGuid);
}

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

using SetFilterPopupMenuVisibilityHandler = Handler<bool>;
inline constinit Event<SetFilterPopupMenuVisibilityHandler> ToggleFilterPopupMenuVisibilityEvent;
inline void FireSetFilterPopupMenuVisibility(bool state) {
  ToggleFilterPopupMenuVisibilityEvent.Raise(state);
}

using FilterMethodChangedHandler = Handler<const std::vector<AchievementV2SectionType>&>;
inline constinit Event<FilterMethodChangedHandler> FilterMethodChangedEvent;
inline void FireFilterMethodChanged(const std::vector<AchievementV2SectionType>& filters) {
  FilterMethodChangedEvent.Raise(filters);
}

// --- Toasters, held back while something else is celebrated
using HoldAchievementV2ToasterHandler = Handler<AchievementHoldSource>;
inline constinit Event<HoldAchievementV2ToasterHandler> OnHoldAchievementV2Toaster;
inline void FireHoldAchievementV2Toaster(AchievementHoldSource source) {
  OnHoldAchievementV2Toaster.Raise(source);
}

using ShowAchievementV2ToasterHandler = Handler<>;
inline constinit Event<ShowAchievementV2ToasterHandler> OnShowAchievementV2Toaster;
inline void FireShowAchievementV2Toaster() { OnShowAchievementV2Toaster.Raise(); }

using AchievementV2ToasterCompletedHandler = Handler<>;
inline constinit Event<AchievementV2ToasterCompletedHandler> OnAchievementV2ToasterCompleted;
inline void FireAchievementV2ToasterCompleted() { OnAchievementV2ToasterCompleted.Raise(); }

}  // namespace Zal::EventDelegate
