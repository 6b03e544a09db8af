// The player's name, and the picture beside it.
#pragma once
#include "commands/forward.h"
#include "data/records/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- Another name
// He can buy the right to it now, for which he had too little.
using OpenGamerIdRenameConfirmationHandler = Handler<>;
inline constinit Event<OpenGamerIdRenameConfirmationHandler> OpenGamerIdRenameConfirmation;
inline void OnOpenGamerIdRenameConfirmation() { OpenGamerIdRenameConfirmation.Raise(); }

// He has decided on one, and reads it with its tag. It may be the one that the tutorial has suggested.
using GamerIdChangedHandler = Handler<const std::string&, bool>;
inline constinit Event<GamerIdChangedHandler> GamerIdChanged;
inline void OnGamerIdChanged(const std::string& gamerId, bool isSuggested) {
  GamerIdChanged.Raise(gamerId, isSuggested);
}

// He reads that it isn't decided yet, or can't be at present.
using GamerIdPendingHandler = Handler<>;
inline constinit Event<GamerIdPendingHandler> GamerIdPending;
inline void OnGamerIdPending() { GamerIdPending.Raise(); }

// --- Another picture: he has chosen it, and the server is asked for it
using ChangePlayerBadgeHandler = Handler<const Ptr<PlayerBadgeData>&>;
inline constinit Event<ChangePlayerBadgeHandler> ChangePlayerBadge;
inline void FireChangePlayerBadge(const Ptr<PlayerBadgeData>& badge) { ChangePlayerBadge.Raise(badge); }

using PendingGamerIconHandler = Handler<int64_t>;
inline constinit Event<PendingGamerIconHandler> PendingGamerIcon;
inline void OnPendingGamerIcon(int64_t gamerIcon) { PendingGamerIcon.Raise(gamerIcon); }

// --- Rights that he buys and uses up later, such as that to another name
using GetSocialResourcesRetrieved = Handler<const Ptr<GetSocialResources_Response>&>;
inline constinit Event<GetSocialResourcesRetrieved> GetSocialResourcesRetrievedEvent;
inline void OnSocialResourcesRetrieved(const Ptr<GetSocialResources_Response>& response) {
  GetSocialResourcesRetrievedEvent.Raise(response);
}

using AcquireSocialResource = Handler<const Ptr<AcquireSocialResource_Response>&>;
inline constinit Event<AcquireSocialResource> AcquireSocialResourceEvent;
inline void OnAcquireSocialResource(const Ptr<AcquireSocialResource_Response>& response) {
  AcquireSocialResourceEvent.Raise(response);
}

using ConsumeSocialResource = Handler<const Ptr<ConsumeSocialResource_Response>&>;
inline constinit Event<ConsumeSocialResource> ConsumeSocialResourceEvent;
inline void OnConsumeSocialResource(const Ptr<ConsumeSocialResource_Response>& response) {
  ConsumeSocialResourceEvent.Raise(response);
}

}  // namespace Zal::EventDelegate
