// Alliances: the player's own, its members and its missions.
#pragma once
#include "events/event.h"
#include "social/forward.h"

namespace Zal {

class ClaimGuildMission_Response;
class ClaimGuildMissionTier_Response;
class ClaimGuildMissionTierUpgrade_Response;
struct GuildActionDetails;
class GuildMissionsChanged;

}  // namespace Zal

namespace Zal::EventDelegate {

enum class GuildStatus : int32_t { Created, Edited, Joined, Quit, KickedOut, Deleted, LeadershipChange };

// --- The player's alliance in general. The first two come once GuildProvider (social/alliance) knows more
// He has founded, joined, changed or lost one, or it has another leader.
using GuildStatusChangedHandler = Handler<GuildStatus>;
inline constinit Event<GuildStatusChangedHandler> GuildStatusChanged;
inline void OnGuildStatusChanged(GuildStatus status) { GuildStatusChanged.Raise(status); }

// Anything about it may be new: its members and their roles, who wants to come in, or who wants the player.
using GuildInformationChangedHandler = Handler<>;
inline constinit Event<GuildInformationChangedHandler> GuildInformationChanged;
inline void OnGuildInformationChanged() { GuildInformationChanged.Raise(); }

// What the player has done about alliances, as analysts name it, such as "quit_guild".
using GuildActionHandler = Handler<const std::string&, const GuildActionDetails&>;
inline constinit Event<GuildActionHandler> GuildAction;
inline void OnGuildAction(const std::string& action, const GuildActionDetails& details) {
  GuildAction.Raise(action, details);
}

// --- Its page. A module is what the page leads to, such as the chat
using GuildModuleChangedHandler = Handler<bool>;
inline constinit Event<GuildModuleChangedHandler> GuildModuleChangedEvent;
inline void FireGuildModuleChangedEvent(bool hasModuleActive) {
  GuildModuleChangedEvent.Raise(hasModuleActive);
}

// While a module is open.
using GuildBackButtonPressedHandler = Handler<>;
inline constinit Event<GuildBackButtonPressedHandler> GuildBackButtonPressedEvent;
inline void FireGuildBackButtonPressedEvent() { GuildBackButtonPressedEvent.Raise(); }

using MemberListCreateHandler = Handler<>;
inline constinit Event<MemberListCreateHandler> MemberListCreated;
inline void OnMemberListCreation() { MemberListCreated.Raise(); }

// The player has confirmed that he leaves it.
using LeaveGuildAskedHandler = Handler<>;
inline constinit Event<LeaveGuildAskedHandler> LeaveGuildAsked;
inline void OnLeaveGuildAsked() { LeaveGuildAsked.Raise(); }

// The main menu opens for a leader, whose alliance may have been refused its name.
using RenameGuildOnBootHandler = Handler<>;
inline constinit Event<RenameGuildOnBootHandler> OnRenameGuildOnBoot;
inline void FireOnRenameGuildOnBoot() { OnRenameGuildOnBoot.Raise(); }

// The missions of his alliance (social/alliance_missions) may be others now, or have come further.
using GuildMissionListUpdatedHandler = Handler<>;
inline constinit Event<GuildMissionListUpdatedHandler> GuildMissionListUpdatedEvent;
inline void FireGuildMissionListUpdated() { GuildMissionListUpdatedEvent.Raise(); }

// --- Its missions: what the server tells of them
using UpdateGuildMissionsHandler = Handler<const GuildMissionsChanged&>;
inline constinit Event<UpdateGuildMissionsHandler> UpdateGuildMissionsEvent;
inline void FireUpdateGuildMissions(const GuildMissionsChanged& missions) {
  UpdateGuildMissionsEvent.Raise(missions);
}

using GuildMissionClaimedHandler = Handler<const Ptr<ClaimGuildMission_Response>&>;
inline constinit Event<GuildMissionClaimedHandler> GuildMissionClaimedEvent;
inline void FireGuildMissionClaimed(const Ptr<ClaimGuildMission_Response>& response) {
  GuildMissionClaimedEvent.Raise(response);
}

using GuildMissionTierClaimedHandler = Handler<const Ptr<ClaimGuildMissionTier_Response>&>;
inline constinit Event<GuildMissionTierClaimedHandler> GuildMissionTierClaimedEvent;
inline void FireGuildMissionTierClaimed(const Ptr<ClaimGuildMissionTier_Response>& response) {
  GuildMissionTierClaimedEvent.Raise(response);
}

using GuildMissionTierUpgradedHandler = Handler<const Ptr<ClaimGuildMissionTierUpgrade_Response>&>;
inline constinit Event<GuildMissionTierUpgradedHandler> GuildMissionTierUpgradedEvent;
inline void FireGuildMissionTierUpgraded(const Ptr<ClaimGuildMissionTierUpgrade_Response>& response) {
  GuildMissionTierUpgradedEvent.Raise(response);
}

// --- The reward of a mission, of a week, and of going on to the next tier: whether it can be shown, that it begins to be, and
// that the player has seen it
using GuildMissionRewardReadyToCollectHandler = Handler<bool>;
inline constinit Event<GuildMissionRewardReadyToCollectHandler> GuildMissionRewardReadyToCollectEvent;
inline void FireGuildMissionRewardReadyToCollect(bool success) {
  GuildMissionRewardReadyToCollectEvent.Raise(success);
}

using GuildMissionRewardStartToCollectHandler = Handler<>;
inline constinit Event<GuildMissionRewardStartToCollectHandler> GuildMissionRewardStartToCollectEvent;
inline void FireGuildMissionRewardStartToCollect() { GuildMissionRewardStartToCollectEvent.Raise(); }

using GuildMissionRewardDoneToCollectHandler = Handler<>;
inline constinit Event<GuildMissionRewardDoneToCollectHandler> GuildMissionRewardDoneToCollectEvent;
inline void FireGuildMissionRewardDoneToCollect() { GuildMissionRewardDoneToCollectEvent.Raise(); }

using GuildMissionTierRewardReadyToCollectHandler = Handler<bool>;
inline constinit Event<GuildMissionTierRewardReadyToCollectHandler> GuildMissionTierRewardReadyToCollectEvent;
inline void FireGuildMissionTierRewardReadyToCollect(bool success) {
  GuildMissionTierRewardReadyToCollectEvent.Raise(success);
}

using GuildMissionTierRewardStartToCollectHandler = Handler<>;
inline constinit Event<GuildMissionTierRewardStartToCollectHandler> GuildMissionTierRewardStartToCollectEvent;
inline void FireGuildMissionTierRewardStartToCollect() { GuildMissionTierRewardStartToCollectEvent.Raise(); }

using GuildMissionTIerRewardDoneToCollectHandler = Handler<>;
inline constinit Event<GuildMissionTIerRewardDoneToCollectHandler> GuildMissionTierRewardDoneToCollectEvent;
inline void FireGuildMissionTierRewardDoneToCollect() { GuildMissionTierRewardDoneToCollectEvent.Raise(); }

using GuildMissionTierUpgradeReadyToCollectHandler = Handler<bool>;
inline constinit Event<GuildMissionTierUpgradeReadyToCollectHandler>
    GuildMissionTierUpgradeReadyToCollectEvent;
inline void FireGuildMissionTierUpgradeReadyToCollect(bool success) {
  GuildMissionTierUpgradeReadyToCollectEvent.Raise(success);
}

using GuildMissionTierUpgradeStartToCollectHandler = Handler<>;
inline constinit Event<GuildMissionTierUpgradeStartToCollectHandler>
    GuildMissionTierUpgradeStartToCollectEvent;
inline void FireGuildMissionTierUpgradeStartToCollect() {
  GuildMissionTierUpgradeStartToCollectEvent.Raise();
}

using GuildMissionTierUpgradeDoneToCollectHandler = Handler<>;
inline constinit Event<GuildMissionTierUpgradeDoneToCollectHandler> GuildMissionTierUpgradeDoneToCollectEvent;
inline void FireGuildMissionTierUpgradeDoneToCollect() { GuildMissionTierUpgradeDoneToCollectEvent.Raise(); }

// --- Popups about them: a mission, and the tiers of a track
using GuildMissionToolTipShownHandler = Handler<>;
inline constinit Event<GuildMissionToolTipShownHandler> GuildMissionToolTipShownEvent;
inline void FireGuildMissionToolTipShownEvent() { GuildMissionToolTipShownEvent.Raise(); }

using OpenPopupTierInfoHandler = Handler<const Ptr<TierTrack>&, const Ptr<Tier>&>;
inline constinit Event<OpenPopupTierInfoHandler> OpenPopupTierInfo;
inline void FireOpenPopupTierInfo(const Ptr<TierTrack>& track, const Ptr<Tier>& activeTier) {
  OpenPopupTierInfo.Raise(track, activeTier);
}

using ClosePopupTierInfoHandler = Handler<>;
inline constinit Event<ClosePopupTierInfoHandler> ClosePopupTierInfo;
inline void FireClosePopupTierInfo() { ClosePopupTierInfo.Raise(); }

}  // namespace Zal::EventDelegate
