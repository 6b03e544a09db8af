// Missions, achievements, the battle pass and the growth guide.
#pragma once
#include "battle/forward.h"
#include "commands/forward.h"
#include "core/forward.h"
#include "engine/scene/forward.h"
#include "events/event.h"
#include "features/forward.h"

namespace Zal::EventDelegate {

// --- Missions
using MissionV2MapRetrievedHandler = Handler<const Ptr<MissionV2Save>&>;
extern Event<MissionV2MapRetrievedHandler> MissionV2SaveRetrieved;
inline void FireMissionV2SaveRetrieved(const Ptr<MissionV2Save>& save) { MissionV2SaveRetrieved.Raise(save); }

using MissionsV2UpdatedHandler = Handler<>;
extern Event<MissionsV2UpdatedHandler> MissionsV2Updated;
inline void FireMissionsV2Updated() { MissionsV2Updated.Raise(); }

using MissionV2ClaimedHandler = Handler<const Dictionary<std::string, std::string>&, const Ptr<Parameters>&>;
extern Event<MissionV2ClaimedHandler> MissionV2Claimed;
inline void FireMissionV2Claimed(const Dictionary<std::string, std::string>& completedMissions,
                                 const Ptr<Parameters>& rewardParameters) {
  MissionV2Claimed.Raise(completedMissions, rewardParameters);
}

using MissionV2BonusClaimedHandler = Handler<const Ptr<Parameters>&>;
extern Event<MissionV2BonusClaimedHandler> MissionV2BonusClaimedEvent;
inline void FireMissionV2BonusClaimed(const Ptr<Parameters>& rewardParameters) {
  MissionV2BonusClaimedEvent.Raise(rewardParameters);
}

using MissionV2AllRewardClaimedHandler = Handler<const Ptr<Parameters>&>;
extern Event<MissionV2AllRewardClaimedHandler> MissionV2AllRewardClaimed;
inline void FireMissionV2AllRewardClaimed(const Ptr<Parameters>& rewardParameters) {
  MissionV2AllRewardClaimed.Raise(rewardParameters);
}

extern Event<MissionV2MapRetrievedHandler> MissionV2Rerolled;
inline void FireMissionV2Rerolled(const Ptr<MissionV2Save>& save) { MissionV2Rerolled.Raise(save); }

// --- Missions, for analytics
using MissionsV2TrackingEventHandler =
    Handler<const Ptr<MissionV2Progress>&, const Ptr<MissionV2TimePeriodProgress>&, const std::string&, bool,
            bool>;
extern Event<MissionsV2TrackingEventHandler> MissionsV2TrackingEvent;
inline void FireMissionsV2TrackingEvent(const Ptr<MissionV2Progress>& mission,
                                        const Ptr<MissionV2TimePeriodProgress>& timePeriod,
                                        const std::string& glimraTrackingId, bool isSpecialMission,
                                        bool isMissionEnd) {
  MissionsV2TrackingEvent.Raise(mission, timePeriod, glimraTrackingId, isSpecialMission, isMissionEnd);
}

using MissionV2RerolledForTrackingHandler =
    Handler<const Ptr<MissionV2Progress>&, const Ptr<MissionV2TimePeriodProgress>&,
            const Dictionary<std::string, std::vector<std::string>>&>;
extern Event<MissionV2RerolledForTrackingHandler> MissionV2RerolledForTracking;
inline void FireMissionV2RerolledForTracking(
    const Ptr<MissionV2Progress>& rerolledMission, const Ptr<MissionV2TimePeriodProgress>& formerTimePeriod,
    const Dictionary<std::string, std::vector<std::string>>& newMissions) {
  MissionV2RerolledForTracking.Raise(rerolledMission, formerTimePeriod, newMissions);
}

using TrackRerollMissionHandler = Handler<const Ptr<Parameters>&>;
extern Event<TrackRerollMissionHandler> OnTrackRerollMission;
inline void FireTrackRerollMissionEvent(const Ptr<Parameters>& parameters) {
  OnTrackRerollMission.Raise(parameters);
}

// --- The battle pass
using BattlePassBootstrapHandler = Handler<>;
extern Event<BattlePassBootstrapHandler> BattlePassBootstrapDoneEvent;
inline void FireBattlePassBootstrapDoneEvent() { BattlePassBootstrapDoneEvent.Raise(); }

using BattlePassSaveRetrievedHandler = Handler<const Ptr<GetBattlePassSave_Response>&>;
extern Event<BattlePassSaveRetrievedHandler> BattlePassSaveRetrieved;
inline void FireBattlePassSaveRetrieved(const Ptr<GetBattlePassSave_Response>& response) {
  BattlePassSaveRetrieved.Raise(response);
}

using BattlePassUpdatedHandler = Handler<const Ptr<BattlePassSave>&>;
extern Event<BattlePassUpdatedHandler> OnBattlePassSaveUpdatedEvent;
inline void FireBattlePassUpdatedEvent(const Ptr<BattlePassSave>& save) {
  OnBattlePassSaveUpdatedEvent.Raise(save);
}

using BuyBattlePassHandler = Handler<bool>;
extern Event<BuyBattlePassHandler> BuyBattlePassEvent;
inline void FireBuyBattlePassEvent(bool success) { BuyBattlePassEvent.Raise(success); }

using BuyBattleGrandPremiumPassHandler = Handler<bool>;
extern Event<BuyBattleGrandPremiumPassHandler> BuyBattleGrandPremiumPassEvent;
inline void FireBuyGrandPremiumBattlePassEvent(bool success) {
  BuyBattleGrandPremiumPassEvent.Raise(success);
}

using CollectBattlePassRewardHandler = Handler<const std::string&, int32_t, const Ptr<Parameters>&>;
extern Event<CollectBattlePassRewardHandler> OnCollectBattlePassReward;
inline void FireCollectBattlePassReward(const std::string& rewardKind, int32_t rewardIndex,
                                        const Ptr<Parameters>& rewardParameters) {
  OnCollectBattlePassReward.Raise(rewardKind, rewardIndex, rewardParameters);
}

using CollectBattlePassRewardFailedHandler = Handler<>;
extern Event<CollectBattlePassRewardFailedHandler> OnCollectBattlePassRewardFailed;
inline void FireCollectBattlePassRewardFailed() { OnCollectBattlePassRewardFailed.Raise(); }

using BattlePassXpClaimedFromMissionHandler = Handler<const Ptr<RewardBattlePassXp>&>;
extern Event<BattlePassXpClaimedFromMissionHandler> BattlePassXpClaimedFromMission;
inline void FireBattlePassXpClaimedFromMission(const Ptr<RewardBattlePassXp>& reward) {
  BattlePassXpClaimedFromMission.Raise(reward);
}

// --- Its button and its window
using ClickBattlePassButtonHandler = Handler<>;
extern Event<ClickBattlePassButtonHandler> ClickBattlePassButton;
inline void FireClickBattlePassButtonHandler() { ClickBattlePassButton.Raise(); }

using BattlePassCollectStartHandler = Handler<>;
extern Event<BattlePassCollectStartHandler> BattlePassCollectStartEvent;
inline void FireBattlePassCollectStartEvent() { BattlePassCollectStartEvent.Raise(); }

using BattlePassCollectFinishHandler = Handler<>;
extern Event<BattlePassCollectFinishHandler> BattlePassCollectFinishEvent;
inline void FireBattlePassCollectFinishEvent() { BattlePassCollectFinishEvent.Raise(); }

using BattlePassRewardStateChangedHandler = Handler<int32_t>;
extern Event<BattlePassRewardStateChangedHandler> BattlePassRewardStateChangedEvent;
inline void FireBattlePassRewardStateChangedEvent(int32_t index) {
  BattlePassRewardStateChangedEvent.Raise(index);
}

using BattlePassRewardCollectedHandler = Handler<>;
extern Event<BattlePassRewardCollectedHandler> BattlePassRewardCollectedEvent;
inline void FireBattlePassRewardCollectedEvent() { BattlePassRewardCollectedEvent.Raise(); }

using BattlePassExpiredHandler = Handler<>;
extern Event<BattlePassExpiredHandler> BattlePassExpiredEvent;
inline void FireBattlePassExpiredEvent() { BattlePassExpiredEvent.Raise(); }

using BattlePassPopupCloseHandler = Handler<>;
extern Event<BattlePassPopupCloseHandler> BattlePassPopupClose;
inline void FireBattlePassPopupClose() { BattlePassPopupClose.Raise(); }

using BattlePassStartEndPopupClosedHandler = Handler<>;
extern Event<BattlePassStartEndPopupClosedHandler> BattlePassStartEndPopupClosed;
inline void FireBattlePassStartEndPopupClosed() { BattlePassStartEndPopupClosed.Raise(); }

// --- The growth guide, which leads new players through their first days
using SetActiveGrowthGuideHandler = Handler<bool>;
extern Event<SetActiveGrowthGuideHandler> SetActiveGrowthGuideEvent;
inline void FireSetActiveGrowthGuideEvent(bool isActive) { SetActiveGrowthGuideEvent.Raise(isActive); }

using GrowthGuideSaveUpdatedHandler = Handler<>;
extern Event<GrowthGuideSaveUpdatedHandler> GrowthGuideSaveUpdatedEvent;
inline void FireGrowthGuideSaveUpdatedEvent() { GrowthGuideSaveUpdatedEvent.Raise(); }

using StartUpdateGrowthGuideSaveHandler = Handler<>;
extern Event<StartUpdateGrowthGuideSaveHandler> StartUpdateGrowthGuideSaveEvent;
inline void FireStartUpdateGrowthGuideSaveEvent() { StartUpdateGrowthGuideSaveEvent.Raise(); }

using GrowthGuideMissionsUpdatedHandler =
    Handler<const Dictionary<std::string, Ptr<GrowthGuideMissionProgress>>&>;
extern Event<GrowthGuideMissionsUpdatedHandler> GrowthGuideMissionsUpdatedEvent;
inline void FireGrowthGuideMissionsUpdatedEvent(
    const Dictionary<std::string, Ptr<GrowthGuideMissionProgress>>& missions) {
  GrowthGuideMissionsUpdatedEvent.Raise(missions);
}

using UpdateGrowthGuideDayTimerHandler = Handler<const Ptr<GrowthGuideSave>&>;
extern Event<UpdateGrowthGuideDayTimerHandler> UpdateGrowthGuideDayTimerEvent;
inline void FireUpdateGrowthGuideDayTimerEvent(const Ptr<GrowthGuideSave>& save) {
  UpdateGrowthGuideDayTimerEvent.Raise(save);
}

using GrowthGuideDaySelectedChangedHandler = Handler<int32_t>;
extern Event<GrowthGuideDaySelectedChangedHandler> GrowthGuideDaySelectedChangedEvent;
inline void FireGrowthGuideDaySelectedChangedEvent(int32_t dayIndex) {
  GrowthGuideDaySelectedChangedEvent.Raise(dayIndex);
}

using ForceRebuildGrowthGuideHandler = Handler<>;
extern Event<ForceRebuildGrowthGuideHandler> ForceRebuildGrowthGuideEvent;
inline void FireForceRebuildGrowthGuideEvent() { ForceRebuildGrowthGuideEvent.Raise(); }

using GrowthGuideOfferRemovalHandler = Handler<const Ref<Engine::SceneObject>&>;
extern Event<GrowthGuideOfferRemovalHandler> GrowthGuideOfferRemovalEvent;
inline void FireGrowthGuideOfferRemovalEvent(const Ref<Engine::SceneObject>& offer) {
  GrowthGuideOfferRemovalEvent.Raise(offer);
}

using OnGrowthGuideDayCompleteHandler = Handler<const Ptr<GrowthGuideSave>&, const std::string&>;
extern Event<OnGrowthGuideDayCompleteHandler> OnGrowthGuideDayComplete;
inline void FireOnGrowthGuideDayComplete(const Ptr<GrowthGuideSave>& save, const std::string& dayGuid) {
  OnGrowthGuideDayComplete.Raise(save, dayGuid);
}

using OnGrowthGuideTrackCompleteHandler = Handler<const Ptr<GrowthGuideSave>&>;
extern Event<OnGrowthGuideTrackCompleteHandler> OnGrowthGuideTrackComplete;
inline void FireOnGrowthGuideTrackComplete(const Ptr<GrowthGuideSave>& save) {
  OnGrowthGuideTrackComplete.Raise(save);
}

// --- Its rewards
using CollectGrowthGuideMissionRewardsHandler =
    Handler<const std::string&, const std::string&, const std::vector<std::string>&, const Ptr<Parameters>&>;
extern Event<CollectGrowthGuideMissionRewardsHandler> CollectGrowthGuideMissionRewardsEvent;
inline void FireCollectGrowthGuideMissionRewardsEvent(const std::string& trackGuid,
                                                      const std::string& dayGuid,
                                                      const std::vector<std::string>& missionGuids,
                                                      const Ptr<Parameters>& rewardParameters) {
  CollectGrowthGuideMissionRewardsEvent.Raise(trackGuid, dayGuid, missionGuids, rewardParameters);
}

using CollectGrowthGuideMissionRewardsFailedHandler = Handler<>;
extern Event<CollectGrowthGuideMissionRewardsFailedHandler> CollectGrowthGuideMissionRewardsFailedEvent;
inline void FireCollectGrowthGuideMissionRewardsFailedEvent() {
  CollectGrowthGuideMissionRewardsFailedEvent.Raise();
}

using CollectGrowthGuideRewardHandler = Handler<const std::string&, int32_t, const Ptr<Parameters>&>;
extern Event<CollectGrowthGuideRewardHandler> CollectGrowthGuideMilestoneRewardEvent;
inline void FireCollectGrowthGuideMilestoneRewardEvent(const std::string& trackGuid, int32_t rewardIndex,
                                                       const Ptr<Parameters>& rewardParameters) {
  CollectGrowthGuideMilestoneRewardEvent.Raise(trackGuid, rewardIndex, rewardParameters);
}

using CollectGrowthGuideRewardFailedHandler = Handler<>;
extern Event<CollectGrowthGuideRewardFailedHandler> CollectGrowthGuideRewardFailedEvent;
inline void FireCollectGrowthGuideRewardFailedEvent() { CollectGrowthGuideRewardFailedEvent.Raise(); }

}  // namespace Zal::EventDelegate
