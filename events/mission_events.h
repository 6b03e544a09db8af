// Missions, the battle pass and the growth guide.
#pragma once
#include <map>

#include "battle/forward.h"
#include "commands/forward.h"
#include "core/forward.h"
#include "data/forward.h"
#include "engine/scene/forward.h"
#include "events/event.h"
#include "features/forward.h"

namespace Zal::EventDelegate {

// --- Missions
using MissionV2MapRetrievedHandler = Handler<const Ptr<MissionV2Save>&>;
// Inline gives the whole program one event object however many files include the header, and
// constinit fixes its starting state before any dynamic initializer runs. The same two words do
// this for the other events below.
inline constinit Event<MissionV2MapRetrievedHandler> MissionV2SaveRetrieved;
// The pointer is handed on without a null check, so a handler has to be ready for whatever the
// caller passes.
inline void FireMissionV2SaveRetrieved(const Ptr<MissionV2Save>& save) { MissionV2SaveRetrieved.Raise(save); }

using MissionsV2UpdatedHandler = Handler<>;
// Carries no data: a handler learns only that something changed and has to read the missions where
// they are kept.
inline constinit Event<MissionsV2UpdatedHandler> MissionsV2Updated;
inline void FireMissionsV2Updated() { MissionsV2Updated.Raise(); }

// What is collected comes with each of these. A period's mission stands under the period.
using MissionV2ClaimedHandler =
    Handler<const Dictionary<std::string, std::string>&, const std::vector<Ptr<Reward>>&>;
// The key is the period and the value is the mission. Both are plain strings, so a handler that
// mixes them up still compiles.
inline constinit Event<MissionV2ClaimedHandler> MissionV2Claimed;
// Both containers are lent for the length of the call and may be temporaries, so a handler that
// needs them later has to keep its own copy.
inline void FireMissionV2Claimed(const Dictionary<std::string, std::string>& completedMissions,
                                 const std::vector<Ptr<Reward>>& rewards) {
  MissionV2Claimed.Raise(completedMissions, rewards);
}

using MissionV2BonusClaimedHandler = Handler<const std::vector<Ptr<Reward>>&>;
// Names no mission or period, only the rewards, so a handler can't tell from it which bonus was
// meant.
inline constinit Event<MissionV2BonusClaimedHandler> MissionV2BonusClaimedEvent;
inline void FireMissionV2BonusClaimed(const std::vector<Ptr<Reward>>& rewards) {
  MissionV2BonusClaimedEvent.Raise(rewards);
}

using MissionV2AllRewardClaimedHandler = Handler<const std::vector<Ptr<Reward>>&>;
// Its handlers have the same type as those of the bonus event, so the compiler doesn't notice one
// that is added to the wrong event of the two.
inline constinit Event<MissionV2AllRewardClaimedHandler> MissionV2AllRewardClaimed;
inline void FireMissionV2AllRewardClaimed(const std::vector<Ptr<Reward>>& rewards) {
  MissionV2AllRewardClaimed.Raise(rewards);
}

// Whoever waits for the outcome of a claim has to listen here too, since the success events say
// nothing of a failure. Neither a reason nor a mission comes with it.
inline constinit Event<Handler<>> MissionV2ClaimFailed;
inline void FireMissionV2ClaimFailed() { MissionV2ClaimFailed.Raise(); }

// Once the player has seen them.
using MissionV2RewardsDoneHandler = Handler<>;
// Apart from the claim itself, so work that must wait until the rewards have been shown belongs
// here and not in a handler of the claim.
inline constinit Event<MissionV2RewardsDoneHandler> MissionV2RewardsDone;
inline void FireMissionV2RewardsDone() { MissionV2RewardsDone.Raise(); }

// Shares its handler type with MissionV2SaveRetrieved, because both carry a mission save.
inline constinit Event<MissionV2MapRetrievedHandler> MissionV2Rerolled;
// Raises this event alone. Code that refreshes itself from a save hears of a reroll only if it
// listens here as well as to MissionV2SaveRetrieved.
inline void FireMissionV2Rerolled(const Ptr<MissionV2Save>& save) { MissionV2Rerolled.Raise(save); }

// --- Missions as reports need them
// The mission that went and its period as they were, and what has come in its place, by period.
using MissionV2RerolledForTrackingHandler =
    Handler<const MissionV2Progress&, const MissionV2TimePeriodProgress&,
            const std::map<std::string, std::vector<std::string>>&>;
// The first two arguments show the state before the reroll and the map the state after it. A
// period has a list of missions: two new ones in one period make one key with two strings.
inline constinit Event<MissionV2RerolledForTrackingHandler> MissionV2RerolledForTracking;
// The mission and its period show what is gone, so the caller has to keep them from before the
// replacement until this call returns.
inline void FireMissionV2RerolledForTracking(
    const MissionV2Progress& replaced, const MissionV2TimePeriodProgress& formerPeriod,
    const std::map<std::string, std::vector<std::string>>& newMissions) {
  MissionV2RerolledForTracking.Raise(replaced, formerPeriod, newMissions);
}

// It has cost nothing.
using TrackRerollMissionHandler = Handler<const std::string& /*timePeriodGuid*/, const std::string&>;
// Both ids are strings, so swapped ones would compile: the period comes first, then the mission.
inline constinit Event<TrackRerollMissionHandler> OnTrackRerollMission;
inline void FireTrackRerollMissionEvent(const std::string& timePeriodGuid, const std::string& missionGuid) {
  OnTrackRerollMission.Raise(timePeriodGuid, missionGuid);
}

// A mission begins, or its aim is reached. One of a live event has no period, but the event's tracking id.
using MissionsV2TrackingEventHandler =
    Handler<const MissionV2Progress&, const MissionV2TimePeriodProgress*, const std::string& /*trackingId*/,
            bool /*isSpecialMission*/, bool /*isMissionEnd*/>;
// The period is a raw pointer because it can be null, and a handler has to test it before reading.
// A null period with isMissionEnd true, for example, reports that a live event's mission has
// reached its aim.
inline constinit Event<MissionsV2TrackingEventHandler> MissionsV2TrackingEvent;
// The two flags stand side by side with the same type, so their order needs care: special first,
// end second.
inline void FireMissionsV2TrackingEvent(const MissionV2Progress& mission,
                                        const MissionV2TimePeriodProgress* period,
                                        const std::string& trackingId, bool isSpecialMission,
                                        bool isMissionEnd) {
  MissionsV2TrackingEvent.Raise(mission, period, trackingId, isSpecialMission, isMissionEnd);
}

// --- The battle pass
using BattlePassBootstrapHandler = Handler<>;
// Gives no result, so a handler can't tell from it whether a pass is running and has to look that
// up.
inline constinit Event<BattlePassBootstrapHandler> BattlePassBootstrapDoneEvent;
inline void FireBattlePassBootstrapDoneEvent() { BattlePassBootstrapDoneEvent.Raise(); }

using BattlePassSaveRetrievedHandler = Handler<const Ptr<GetBattlePassSave_Response>&>;
// Passes the whole response of the server, while OnBattlePassSaveUpdatedEvent passes the save
// itself.
inline constinit Event<BattlePassSaveRetrievedHandler> BattlePassSaveRetrieved;
inline void FireBattlePassSaveRetrieved(const Ptr<GetBattlePassSave_Response>& response) {
  BattlePassSaveRetrieved.Raise(response);
}

using BattlePassUpdatedHandler = Handler<const Ptr<BattlePassSave>&>;
inline constinit Event<BattlePassUpdatedHandler> OnBattlePassSaveUpdatedEvent;
inline void FireBattlePassUpdatedEvent(const Ptr<BattlePassSave>& save) {
  OnBattlePassSaveUpdatedEvent.Raise(save);
}

using CollectBattlePassRewardHandler = Handler<const std::string&, int32_t, const std::vector<Ptr<Reward>>&>;
// A reward is named by its track together with its index, since the index alone isn't enough:
// index 3 may exist on more than one track.
inline constinit Event<CollectBattlePassRewardHandler> OnCollectBattlePassReward;
inline void FireCollectBattlePassReward(const std::string& rewardTrack, int32_t rewardIndex,
                                        const std::vector<Ptr<Reward>>& rewards) {
  OnCollectBattlePassReward.Raise(rewardTrack, rewardIndex, rewards);
}

using CollectBattlePassRewardFailedHandler = Handler<>;
// Names neither track nor index, so a listener that has marked a reward as pending has to remember
// which one it was.
inline constinit Event<CollectBattlePassRewardFailedHandler> OnCollectBattlePassRewardFailed;
inline void FireCollectBattlePassRewardFailed() { OnCollectBattlePassRewardFailed.Raise(); }

using BattlePassXpClaimedFromMissionHandler = Handler<const Ptr<RewardBattlePassXp>&>;
// The experience comes here as its own reward type, so a listener needn't search a general reward
// list for it.
inline constinit Event<BattlePassXpClaimedFromMissionHandler> BattlePassXpClaimedFromMission;
inline void FireBattlePassXpClaimedFromMission(const Ptr<RewardBattlePassXp>& reward) {
  BattlePassXpClaimedFromMission.Raise(reward);
}

// The player has bought a pass that opens the paid track, or hasn't in the end.
using BuyBattlePassHandler = Handler<bool>;
// Raised with false too, so a handler has to test the flag before it treats the paid track as
// open.
inline constinit Event<BuyBattlePassHandler> BuyBattlePassEvent;
inline void FireBuyBattlePassEvent(bool success) { BuyBattlePassEvent.Raise(success); }

using BuyBattleGrandPremiumPassHandler = Handler<bool>;
// The flag doesn't say which pass was meant, only the event does. Code that reacts to either
// purchase has to listen to both events.
inline constinit Event<BuyBattleGrandPremiumPassHandler> BuyBattleGrandPremiumPassEvent;
inline void FireBuyGrandPremiumBattlePassEvent(bool success) {
  BuyBattleGrandPremiumPassEvent.Raise(success);
}

// --- Its button and its window
using ClickBattlePassButtonHandler = Handler<>;
inline constinit Event<ClickBattlePassButtonHandler> ClickBattlePassButton;
inline void FireClickBattlePassButtonHandler() { ClickBattlePassButton.Raise(); }

using BattlePassCollectStartHandler = Handler<>;
// Nothing joins this to the finish event but the order of the calls. A listener that changes
// something here has to listen there too in order to undo it.
inline constinit Event<BattlePassCollectStartHandler> BattlePassCollectStartEvent;
inline void FireBattlePassCollectStartEvent() { BattlePassCollectStartEvent.Raise(); }

using BattlePassCollectFinishHandler = Handler<>;
inline constinit Event<BattlePassCollectFinishHandler> BattlePassCollectFinishEvent;
inline void FireBattlePassCollectFinishEvent() { BattlePassCollectFinishEvent.Raise(); }

using BattlePassRewardStateChangedHandler = Handler<int32_t>;
// The index comes without its track and without a range check, so a handler has to check it before
// using it to reach into a list.
inline constinit Event<BattlePassRewardStateChangedHandler> BattlePassRewardStateChangedEvent;
inline void FireBattlePassRewardStateChangedEvent(int32_t index) {
  BattlePassRewardStateChangedEvent.Raise(index);
}

using BattlePassRewardCollectedHandler = Handler<>;
// Doesn't say what was collected. OnCollectBattlePassReward is the event that carries the track,
// the index and the rewards.
inline constinit Event<BattlePassRewardCollectedHandler> BattlePassRewardCollectedEvent;
inline void FireBattlePassRewardCollectedEvent() { BattlePassRewardCollectedEvent.Raise(); }

using BattlePassExpiredHandler = Handler<>;
inline constinit Event<BattlePassExpiredHandler> BattlePassExpiredEvent;
inline void FireBattlePassExpiredEvent() { BattlePassExpiredEvent.Raise(); }

using BattlePassPopupCloseHandler = Handler<>;
inline constinit Event<BattlePassPopupCloseHandler> BattlePassPopupClose;
inline void FireBattlePassPopupClose() { BattlePassPopupClose.Raise(); }

// The news that a season begins, ends soon or is over.
using BattlePassStartEndPopupClosedHandler = Handler<>;
// One event serves all these popups and doesn't tell which of them was closed.
// BattlePassPopupClose isn't raised along with it.
inline constinit Event<BattlePassStartEndPopupClosedHandler> BattlePassStartEndPopupClosed;
inline void FireBattlePassStartEndPopupClosed() { BattlePassStartEndPopupClosed.Raise(); }

// --- The growth guide, which leads new players through their first days
using GrowthGuideSaveUpdatedHandler = Handler<>;
inline constinit Event<GrowthGuideSaveUpdatedHandler> GrowthGuideSaveUpdatedEvent;
inline void FireGrowthGuideSaveUpdatedEvent() { GrowthGuideSaveUpdatedEvent.Raise(); }

using StartUpdateGrowthGuideSaveHandler = Handler<>;
inline constinit Event<StartUpdateGrowthGuideSaveHandler> StartUpdateGrowthGuideSaveEvent;
inline void FireStartUpdateGrowthGuideSaveEvent() { StartUpdateGrowthGuideSaveEvent.Raise(); }

using GrowthGuideMissionsUpdatedHandler = Handler<const Dictionary<std::string, MissionProgress>&>;
// The values are MissionProgress, not the MissionV2Progress of the mission events above, so the
// two can't share a handler.
inline constinit Event<GrowthGuideMissionsUpdatedHandler> GrowthGuideMissionsUpdatedEvent;
inline void FireGrowthGuideMissionsUpdatedEvent(const Dictionary<std::string, MissionProgress>& missions) {
  GrowthGuideMissionsUpdatedEvent.Raise(missions);
}

// The next day may have begun.
using UpdateGrowthGuideDayTimerHandler = Handler<const GrowthGuideSave&>;
// A raise alone doesn't mean a new day: the handler has to work that out from the save it gets.
inline constinit Event<UpdateGrowthGuideDayTimerHandler> UpdateGrowthGuideDayTimerEvent;
inline void FireUpdateGrowthGuideDayTimerEvent(const GrowthGuideSave& save) {
  UpdateGrowthGuideDayTimerEvent.Raise(save);
}

// A developer has begun it anew.
using ForceRebuildGrowthGuideHandler = Handler<>;
inline constinit Event<ForceRebuildGrowthGuideHandler> ForceRebuildGrowthGuideEvent;
inline void FireForceRebuildGrowthGuideEvent() { ForceRebuildGrowthGuideEvent.Raise(); }

// The last mission is collected.
using OnGrowthGuideDayCompleteHandler = Handler<const GrowthGuideSave&, const std::string& /*dayGuid*/>;
// The guid tells which day of the save is finished, so a handler needn't compare the save with an
// earlier one.
inline constinit Event<OnGrowthGuideDayCompleteHandler> OnGrowthGuideDayComplete;
// The save is a plain reference, so it can't be null, but a handler can't prolong its life by
// keeping the reference either.
inline void FireOnGrowthGuideDayComplete(const GrowthGuideSave& save, const std::string& dayGuid) {
  OnGrowthGuideDayComplete.Raise(save, dayGuid);
}

using OnGrowthGuideTrackCompleteHandler = Handler<const GrowthGuideSave&>;
// Needs no day, as the track as a whole is meant. FireOnGrowthGuideDayComplete doesn't raise it,
// so the caller has to raise both when the last day ends the track.
inline constinit Event<OnGrowthGuideTrackCompleteHandler> OnGrowthGuideTrackComplete;
inline void FireOnGrowthGuideTrackComplete(const GrowthGuideSave& save) {
  OnGrowthGuideTrackComplete.Raise(save);
}

// --- What is collected in it
using CollectGrowthGuideMissionRewardsHandler =
    Handler<const std::string& /*trackGuid*/, const std::string& /*dayGuid*/, const std::vector<std::string>&,
            const std::vector<Ptr<Reward>>&>;
// One raise can cover several missions, but only of one day on one track. The rewards are a list
// of their own that isn't matched to the missions: two guids may come with five rewards.
inline constinit Event<CollectGrowthGuideMissionRewardsHandler> CollectGrowthGuideMissionRewardsEvent;
inline void FireCollectGrowthGuideMissionRewardsEvent(const std::string& trackGuid,
                                                      const std::string& dayGuid,
                                                      const std::vector<std::string>& missionGuids,
                                                      const std::vector<Ptr<Reward>>& rewards) {
  CollectGrowthGuideMissionRewardsEvent.Raise(trackGuid, dayGuid, missionGuids, rewards);
}

using CollectGrowthGuideMissionRewardsFailedHandler = Handler<>;
inline constinit Event<CollectGrowthGuideMissionRewardsFailedHandler>
    CollectGrowthGuideMissionRewardsFailedEvent;
inline void FireCollectGrowthGuideMissionRewardsFailedEvent() {
  CollectGrowthGuideMissionRewardsFailedEvent.Raise();
}

using CollectGrowthGuideRewardHandler =
    Handler<const std::string& /*trackGuid*/, int32_t, const std::vector<Ptr<Reward>>&>;
// A milestone belongs to the track and not to a day, so the track and an index are enough to name
// it.
inline constinit Event<CollectGrowthGuideRewardHandler> CollectGrowthGuideMilestoneRewardEvent;
inline void FireCollectGrowthGuideMilestoneRewardEvent(const std::string& trackGuid, int32_t rewardIndex,
                                                       const std::vector<Ptr<Reward>>& rewards) {
  CollectGrowthGuideMilestoneRewardEvent.Raise(trackGuid, rewardIndex, rewards);
}

using CollectGrowthGuideRewardFailedHandler = Handler<>;
// Kept apart from the failure of mission rewards, so a window that offers both kinds has to listen
// to both.
inline constinit Event<CollectGrowthGuideRewardFailedHandler> CollectGrowthGuideRewardFailedEvent;
inline void FireCollectGrowthGuideRewardFailedEvent() { CollectGrowthGuideRewardFailedEvent.Raise(); }

// --- Its window
using SetActiveGrowthGuideHandler = Handler<bool>;
// The flag sets a state and doesn't toggle it: raising true twice asks for the same state twice.
inline constinit Event<SetActiveGrowthGuideHandler> SetActiveGrowthGuideEvent;
inline void FireSetActiveGrowthGuideEvent(bool isActive) { SetActiveGrowthGuideEvent.Raise(isActive); }

using GrowthGuideDaySelectedChangedHandler = Handler<int32_t>;
// The day is an index here but a guid in OnGrowthGuideDayComplete, so code that uses both has to
// translate between them.
inline constinit Event<GrowthGuideDaySelectedChangedHandler> GrowthGuideDaySelectedChangedEvent;
inline void FireGrowthGuideDaySelectedChangedEvent(int32_t dayIndex) {
  GrowthGuideDaySelectedChangedEvent.Raise(dayIndex);
}

// An offer was bought, or its time is over.
using GrowthGuideOfferRemovalHandler = Handler<Engine::SceneObject&>;
// The object isn't const, so a handler may change or remove it, and each further handler gets the
// same object after that.
inline constinit Event<GrowthGuideOfferRemovalHandler> GrowthGuideOfferRemovalEvent;
// The offer has to be alive when this is called. Afterwards the caller can't count on it, as a
// handler may have removed it.
inline void FireGrowthGuideOfferRemovalEvent(Engine::SceneObject& offer) {
  GrowthGuideOfferRemovalEvent.Raise(offer);
}

}  // namespace Zal::EventDelegate
