// Alliances: the player's own, its members and its missions.
#pragma once
#include "events/event.h"

namespace Zal::EventDelegate {

enum class GuildStatus : int32_t { Created, Edited, Joined, Quit, KickedOut, Deleted, LeadershipChange };

// --- The player's alliance in general: GuildProvider (social/alliance) raises these once it knows more
// He has founded, joined or lost one, or its leader has changed something of it.
using GuildStatusChangedHandler = Handler<GuildStatus>;
inline constinit Event<GuildStatusChangedHandler> GuildStatusChanged;
inline void OnGuildStatusChanged(GuildStatus status) { GuildStatusChanged.Raise(status); }

// Anything about it may be new: its members and their roles, who wants to come in, or who wants the player.
using GuildInformationChangedHandler = Handler<>;
inline constinit Event<GuildInformationChangedHandler> GuildInformationChanged;
inline void OnGuildInformationChanged() { GuildInformationChanged.Raise(); }

// The missions of his alliance (social/alliance_missions) are others now, or have come further.
using GuildMissionListUpdatedHandler = Handler<>;
inline constinit Event<GuildMissionListUpdatedHandler> GuildMissionListUpdatedEvent;
inline void FireGuildMissionListUpdated() { GuildMissionListUpdatedEvent.Raise(); }

}  // namespace Zal::EventDelegate
