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
inline constinit Event<MissionV2MapRetrievedHandler> MissionV2SaveRetrieved;
inline void FireMissionV2SaveRetrieved(const Ptr<MissionV2Save>& save) { MissionV2SaveRetrieved.Raise(save); }

using MissionsV2UpdatedHandler = Handler<>;
inline constinit Event<MissionsV2UpdatedHandler> MissionsV2Updated;
inline void FireMissionsV2Updated() { MissionsV2Updated.Raise(); }

using MissionV2ClaimedHandler = Handler<const Dictionary<std::string, std::string>&, const Ptr<Parameters>&>;
inline constinit Event<MissionV2ClaimedHandler> MissionV2Claimed;
inline void FireMissionV2Claimed(const Dictionary<std::string, std::string>& completedMissions,
                                 const Ptr<Parameters>& rewardParameters) {
  MissionV2Claimed.Raise(completedMissions, rewardParameters);
}

using MissionV2BonusClaimedHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<MissionV2BonusClaimedHandler> MissionV2BonusClaimedEvent;
inline void FireMissionV2BonusClaimed(const Ptr<Parameters>& rewardParameters) {
  MissionV2BonusClaimedEvent.Raise(rewardParameters);
}

inline constinit Event<MissionV2MapRetrievedHandler> MissionV2Rerolled;
inline void FireMissionV2Rerolled(const Ptr<MissionV2Save>& save) { MissionV2Rerolled.Raise(save); }

// --- The battle pass
using BattlePassBootstrapHandler = Handler<>;
inline constinit Event<BattlePassBootstrapHandler> BattlePassBootstrapDoneEvent;
inline void FireBattlePassBootstrapDoneEvent() { BattlePassBootstrapDoneEvent.Raise(); }

using BattlePassSaveRetrievedHandler = Handler<const Ptr<GetBattlePassSave_Response>&>;
inline constinit Event<BattlePassSaveRetrievedHandler> BattlePassSaveRetrieved;
inline void FireBattlePassSaveRetrieved(const Ptr<GetBattlePassSave_Response>& response) {
  BattlePassSaveRetrieved.Raise(response);
}

using BattlePassUpdatedHandler = Handler<const Ptr<BattlePassSave>&>;
inline constinit Event<BattlePassUpdatedHandler> OnBattlePassSaveUpdatedEvent;
inline void FireBattlePassUpdatedEvent(const Ptr<BattlePassSave>& save) {
  OnBattlePassSaveUpdatedEvent.Raise(save);
}

using CollectBattlePassRewardHandler = Handler<const std::string&, int32_t>;
inline constinit Event<CollectBattlePassRewardHandler> OnCollectBattlePassReward;
inline void FireCollectBattlePassReward(const std::string& rewardTrack, int32_t rewardIndex) {
  OnCollectBattlePassReward.Raise(rewardTrack, rewardIndex);
}

using CollectBattlePassRewardFailedHandler = Handler<>;
inline constinit Event<CollectBattlePassRewardFailedHandler> OnCollectBattlePassRewardFailed;
inline void FireCollectBattlePassRewardFailed() { OnCollectBattlePassRewardFailed.Raise(); }

using BattlePassXpClaimedFromMissionHandler = Handler<const Ptr<RewardBattlePassXp>&>;
inline constinit Event<BattlePassXpClaimedFromMissionHandler> BattlePassXpClaimedFromMission;
inline void FireBattlePassXpClaimedFromMission(const Ptr<RewardBattlePassXp>& reward) {
  BattlePassXpClaimedFromMission.Raise(reward);
}

// --- Its button and its window
using ClickBattlePassButtonHandler = Handler<>;
inline constinit Event<ClickBattlePassButtonHandler> ClickBattlePassButton;
inline void FireClickBattlePassButtonHandler() { ClickBattlePassButton.Raise(); }

using BattlePassCollectStartHandler = Handler<>;
inline constinit Event<BattlePassCollectStartHandler> BattlePassCollectStartEvent;
inline void FireBattlePassCollectStartEvent() { BattlePassCollectStartEvent.Raise(); }

using BattlePassCollectFinishHandler = Handler<>;
inline constinit Event<BattlePassCollectFinishHandler> BattlePassCollectFinishEvent;
inline void FireBattlePassCollectFinishEvent() { BattlePassCollectFinishEvent.Raise(); }

using BattlePassRewardStateChangedHandler = Handler<int32_t>;
inline constinit Event<BattlePassRewardStateChangedHandler> BattlePassRewardStateChangedEvent;
inline void FireBattlePassRewardStateChangedEvent(int32_t index) {
  BattlePassRewardStateChangedEvent.Raise(index);
}

using BattlePassRewardCollectedHandler = Handler<>;
inline constinit Event<BattlePassRewardCollectedHandler> BattlePassRewardCollectedEvent;
inline void FireBattlePassRewardCollectedEvent() { BattlePassRewardCollectedEvent.Raise(); }

using BattlePassExpiredHandler = Handler<>;
inline constinit Event<BattlePassExpiredHandler> BattlePassExpiredEvent;
inline void FireBattlePassExpiredEvent() { BattlePassExpiredEvent.Raise(); }

using BattlePassPopupCloseHandler = Handler<>;
inline constinit Event<BattlePassPopupCloseHandler> BattlePassPopupClose;
inline void FireBattlePassPopupClose() { BattlePassPopupClose.Raise(); }

// --- The growth guide, which leads new players through their first days
using GrowthGuideSaveUpdatedHandler = Handler<>;
inline constinit Event<GrowthGuideSaveUpdatedHandler> GrowthGuideSaveUpdatedEvent;
inline void FireGrowthGuideSaveUpdatedEvent() { GrowthGuideSaveUpdatedEvent.Raise(); }

using StartUpdateGrowthGuideSaveHandler = Handler<>;
inline constinit Event<StartUpdateGrowthGuideSaveHandler> StartUpdateGrowthGuideSaveEvent;
inline void FireStartUpdateGrowthGuideSaveEvent() { StartUpdateGrowthGuideSaveEvent.Raise(); }

}  // namespace Zal::EventDelegate
