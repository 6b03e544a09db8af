// The championship of the alliances.
#pragma once
#include "commands/forward.h"
#include "events/event.h"
#include "features/forward.h"

namespace Zal::EventDelegate {

// --- It starts and ends
using AllianceChampionshipStartedHandler = Handler<const Ptr<IAllianceChampionshipEvent>&>;
inline constinit Event<AllianceChampionshipStartedHandler> AllianceChampionshipEventStarted;
inline void FireAllianceChampionshipEventStarted(const Ptr<IAllianceChampionshipEvent>& championship) {
  AllianceChampionshipEventStarted.Raise(championship);
}

using AllianceChampionshipEventEndedHandler = Handler<const Ptr<IAllianceChampionshipEvent>&>;
inline constinit Event<AllianceChampionshipEventEndedHandler> AllianceChampionshipEventEnded;
inline void FireAllianceChampionshipEventEnded(const Ptr<IAllianceChampionshipEvent>& championship) {
  AllianceChampionshipEventEnded.Raise(championship);
}

// --- Points that members bring in
using AllianceSaveLoadedHandler = Handler<>;
inline constinit Event<AllianceSaveLoadedHandler> AllianceSaveLoaded;
inline void FireAllianceSaveLoaded() { AllianceSaveLoaded.Raise(); }

using UpdateAlliancePointsSuccessHandler = Handler<const AlliancePointsChanged&>;
inline constinit Event<UpdateAlliancePointsSuccessHandler> UpdateAlliancePointsSuccess;
inline void FireUpdateAlliancePoints(const AlliancePointsChanged& points) {
  UpdateAlliancePointsSuccess.Raise(points);
}

using UpdateAlliancePointsFailedHandler = Handler<const std::string&>;
inline constinit Event<UpdateAlliancePointsFailedHandler> UpdateAlliancePointsFailed;
inline void FireUpdateAlliancePointsFailed(const std::string& failureReason) {
  UpdateAlliancePointsFailed.Raise(failureReason);
}

using GuildScoreRemovedFromGuildStorageHandler = Handler<bool>;
inline constinit Event<GuildScoreRemovedFromGuildStorageHandler> GuildScoreRemovedFromGuildStorage;
inline void FireGuildScoreRemovedFromGuildStorage(bool isBan) {
  GuildScoreRemovedFromGuildStorage.Raise(isBan);
}

// --- Its reward
using AllianceChampionshipStartRewardRedeemHandler = Handler<>;
inline constinit Event<AllianceChampionshipStartRewardRedeemHandler> AllianceChampionshipStartRewardRedeem;
inline void FireAllianceChampionshipStartRewardRedeem() { AllianceChampionshipStartRewardRedeem.Raise(); }

using AllianceChampionshipRewardRedeemedHandler = Handler<>;
inline constinit Event<AllianceChampionshipRewardRedeemedHandler> AllianceChampionshipRewardRedeemed;
inline void FireAllianceChampionshipRewardRedeemed() { AllianceChampionshipRewardRedeemed.Raise(); }

using CollectAllianceChampionshipRewardFailedHandler = Handler<const std::string&>;
inline constinit Event<CollectAllianceChampionshipRewardFailedHandler>
    CollectAllianceChampionshipRewardFailed;
inline void FireCollectAllianceChampionshipRewardFailed(const std::string& failureReason) {
  CollectAllianceChampionshipRewardFailed.Raise(failureReason);
}

using AllianceChampionshipEndedHandler =
    Handler<const std::string&, const std::string&, int64_t, int64_t, int64_t>;
inline constinit Event<AllianceChampionshipEndedHandler> AllianceChampionshipEndedEvent;
inline void FireAllianceChampionshipEnded(const std::string& eventTrackingId, const std::string& rewardId,
                                          int64_t alliancePoints, int64_t playerContribution,
                                          int64_t finalTier) {
  AllianceChampionshipEndedEvent.Raise(eventTrackingId, rewardId, alliancePoints, playerContribution,
                                       finalTier);
}

using AllianceChampionshipRewardCollectedChangedHandler = Handler<>;
inline constinit Event<AllianceChampionshipRewardCollectedChangedHandler>
    AllianceChampionshipRewardCollectedChanged;
inline void FireAllianceChampionshipRewardCollectedChanged() {
  AllianceChampionshipRewardCollectedChanged.Raise();
}

}  // namespace Zal::EventDelegate
