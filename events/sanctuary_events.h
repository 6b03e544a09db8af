// Sanctuaries: creatures live there and are cared for, alone or with the alliance.
#pragma once
#include "commands/forward.h"
#include "data/forward.h"
#include "data/records/forward.h"
#include "events/event.h"
#include "features/forward.h"
#include "map/forward.h"
#include "social/forward.h"

namespace Zal::EventDelegate {

// --- A sanctuary with its creatures, as the server stores it
using SanctuarySaveRetrievedHandler = Handler<const Ptr<GetSanctuarySave_Response>&>;
inline constinit Event<SanctuarySaveRetrievedHandler> SanctuarySaveRetrieved;
inline void FireSanctuarySaveRetrieved(const Ptr<GetSanctuarySave_Response>& response) {
  SanctuarySaveRetrieved.Raise(response);
}

using StorageReceivedHandler = Handler<const Ptr<SanctuaryObject>&, bool>;
inline constinit Event<StorageReceivedHandler> StorageReceivedEvent;
inline void FireStorageReceivedEvent(const Ptr<SanctuaryObject>& sanctuary, bool isOk) {
  StorageReceivedEvent.Raise(sanctuary, isOk);
}

using BatchStorageReceivedHandler = Handler<const std::vector<Ptr<SanctuaryObject>>&, bool>;
inline constinit Event<BatchStorageReceivedHandler> BatchStorageReceivedEvent;
inline void FireBatchStorageReceivedEvent(const std::vector<Ptr<SanctuaryObject>>& sanctuaries, bool isOk) {
  BatchStorageReceivedEvent.Raise(sanctuaries, isOk);
}

using SanctuaryAddedDinoHandler = Handler<const Ptr<SanctuaryObject>&, const Ptr<SanctuaryDinoObject>&>;
inline constinit Event<SanctuaryAddedDinoHandler> SanctuaryAddedDinoEvent;
inline void FireSanctuaryAddedDinoEvent(const Ptr<SanctuaryObject>& sanctuary,
                                        const Ptr<SanctuaryDinoObject>& dino) {
  SanctuaryAddedDinoEvent.Raise(sanctuary, dino);
}

using SanctuaryTutorialStateChangedHandler = Handler<bool>;
inline constinit Event<SanctuaryTutorialStateChangedHandler> SanctuaryTutorialStateChanged;
inline void FireSanctuaryTutorialStateChanged(bool state) { SanctuaryTutorialStateChanged.Raise(state); }

using SanctuaryModificationHandler = Handler<int64_t, int64_t>;
inline constinit Event<SanctuaryModificationHandler> SanctuaryModification;
inline void FireSanctuaryModification(int64_t sanctuaryPoints, int64_t sanctuaryLevel) {
  SanctuaryModification.Raise(sanctuaryPoints, sanctuaryLevel);
}

// --- The view of an enclosure and the view of one creature in it
using InEnclosureViewHandler = Handler<>;
inline constinit Event<InEnclosureViewHandler> InEnclosureViewEvent;
inline void FireInEnclosureView() { InEnclosureViewEvent.Raise(); }

using InCaringViewHandler = Handler<const Ref<SanctuaryDinoPointController>&>;
inline constinit Event<InCaringViewHandler> InCaringViewEvent;
inline void FireInCaringView(const Ref<SanctuaryDinoPointController>& point) {
  InCaringViewEvent.Raise(point);
}

using RefreshEnclosureUIHandler = Handler<>;
inline constinit Event<RefreshEnclosureUIHandler> RefreshEnclosureUIEvent;
inline void FireRefreshEnclosureUIEvent() { RefreshEnclosureUIEvent.Raise(); }

using CameraSwitchHandler = Handler<>;
inline constinit Event<CameraSwitchHandler> CameraSwitchEvent;
inline void FireCameraSwitch() { CameraSwitchEvent.Raise(); }

using SanctuaryDinoModelClickedHandler = Handler<const Ref<SanctuaryDinoPointController>&>;
inline constinit Event<SanctuaryDinoModelClickedHandler> SanctuaryDinoModelClickedEvent;
inline void FireSanctuaryDinoModelClicked(const Ref<SanctuaryDinoPointController>& point) {
  SanctuaryDinoModelClickedEvent.Raise(point);
}

using RequestSelectedSanctuaryCreatureHandler = Handler<>;
inline constinit Event<RequestSelectedSanctuaryCreatureHandler> RequestSelectedSanctuaryCreature;
inline void FireRequestSelectedSanctuaryCreature() { RequestSelectedSanctuaryCreature.Raise(); }

using NotifySelectedSanctuaryCreatureHandler = Handler<const Ref<SanctuaryDinoPointController>&>;
inline constinit Event<NotifySelectedSanctuaryCreatureHandler> NotifySelectedSanctuaryCreature;
inline void FireNotifySelectedSanctuaryCreature(const Ref<SanctuaryDinoPointController>& point) {
  NotifySelectedSanctuaryCreature.Raise(point);
}

// --- A creature moves in
using SanctuaryDinoCardClickedHandler = Handler<const Ptr<CreatureStaticData>&, int32_t>;
inline constinit Event<SanctuaryDinoCardClickedHandler> SanctuaryDinoCardClickedEvent;
inline void FireSanctuaryDinoCardClicked(const Ptr<CreatureStaticData>& creature, int32_t cardIndex) {
  SanctuaryDinoCardClickedEvent.Raise(creature, cardIndex);
}

using SanctuaryDinoToAddSelectHandler = Handler<const Ptr<Creature>&>;
inline constinit Event<SanctuaryDinoToAddSelectHandler> SanctuaryDinoToAddSelectEvent;
inline void FireSanctuaryDinoToAddSelect(const Ptr<Creature>& creature) {
  SanctuaryDinoToAddSelectEvent.Raise(creature);
}

using CreatureAddedHandler = Handler<>;
inline constinit Event<CreatureAddedHandler> CreatureAddedEvent;
inline void FireCreatureAdded() { CreatureAddedEvent.Raise(); }

using SanctuaryReturnedCreaturesPopupOpeningHandler = Handler<>;
inline constinit Event<SanctuaryReturnedCreaturesPopupOpeningHandler>
    SanctuaryReturnedCreaturesPopupOpeningEvent;
inline void FireSanctuaryReturnedCreaturesPopupOpeningEvent() {
  SanctuaryReturnedCreaturesPopupOpeningEvent.Raise();
}

// --- Care, asked for and answered
using GiveCareCreatureInSanctuaryHandler = Handler<SorvelResourceType, int64_t>;
inline constinit Event<GiveCareCreatureInSanctuaryHandler> GiveCareCreatureInSanctuary;
inline void FireGiveCareCreatureInSanctuary(SorvelResourceType caringResourceType, int64_t amount) {
  GiveCareCreatureInSanctuary.Raise(caringResourceType, amount);
}

using SanctuaryCareSucceededHandler = Handler<int32_t>;
inline constinit Event<SanctuaryCareSucceededHandler> SanctuaryCareSucceededEvent;
inline void FireSanctuaryCareSucceededEvent(int32_t caringResourceId) {
  SanctuaryCareSucceededEvent.Raise(caringResourceId);
}

using SanctuaryCareFailedHandler = Handler<>;
inline constinit Event<SanctuaryCareFailedHandler> SanctuaryCareFailedEvent;
inline void FireSanctuaryCareFailedEvent() { SanctuaryCareFailedEvent.Raise(); }

using SanctuaryReceivedCareRewardHandler =
    Handler<int32_t, const std::vector<Ptr<Reward>>&, int64_t, int64_t, bool>;
inline constinit Event<SanctuaryReceivedCareRewardHandler> SanctuaryReceivedCareRewardEvent;
inline void FireSanctuaryReceivedCareRewardEvent(int32_t caringResourceId,
                                                 const std::vector<Ptr<Reward>>& rewards,
                                                 int64_t sanctuaryPoints, int64_t sanctuaryLevel,
                                                 bool hasCareActionsLeft) {
  SanctuaryReceivedCareRewardEvent.Raise(caringResourceId, rewards, sanctuaryPoints, sanctuaryLevel,
                                         hasCareActionsLeft);
}

// --- Animations of the creatures and of what care brings
using SanctuaryDinoAnimationEnteredHandler = Handler<>;
inline constinit Event<SanctuaryDinoAnimationEnteredHandler> SanctuaryDinoAnimationEnteredEvent;
inline void FireSanctuaryDinoAnimationEnteredEvent() { SanctuaryDinoAnimationEnteredEvent.Raise(); }

using SanctuaryDinoAnimationExitedHandler = Handler<>;
inline constinit Event<SanctuaryDinoAnimationExitedHandler> SanctuaryDinoAnimationExitedEvent;
inline void FireSanctuaryDinoAnimationExitedEvent() { SanctuaryDinoAnimationExitedEvent.Raise(); }

// What a creature eats or plays with waits, is seen, and is taken away.
using PropIdleAnimationEnteredHandler = Handler<>;
inline constinit Event<PropIdleAnimationEnteredHandler> PropIdleAnimationEnteredEvent;
inline void FirePropIdleAnimationEnteredEvent() { PropIdleAnimationEnteredEvent.Raise(); }

using PropIdleAnimationExitedHandler = Handler<>;
inline constinit Event<PropIdleAnimationExitedHandler> PropIdleAnimationExitedEvent;
inline void FirePropIdleAnimationExitedEvent() { PropIdleAnimationExitedEvent.Raise(); }

using PropAnimationExitedHandler = Handler<>;
inline constinit Event<PropAnimationExitedHandler> PropAnimationExitedEvent;
inline void FirePropAnimationExitedEvent() { PropAnimationExitedEvent.Raise(); }

using SanctuaryRewardAnimationEnteredHandler = Handler<>;
inline constinit Event<SanctuaryRewardAnimationEnteredHandler> SanctuaryRewardAnimationEnteredEvent;
inline void FireSanctuaryRewardAnimationEnteredEvent() { SanctuaryRewardAnimationEnteredEvent.Raise(); }

using SanctuaryRewardAnimationExitedHandler = Handler<>;
inline constinit Event<SanctuaryRewardAnimationExitedHandler> SanctuaryRewardAnimationExitedEvent;
inline void FireSanctuaryRewardAnimationExitedEvent() { SanctuaryRewardAnimationExitedEvent.Raise(); }

// --- Sanctuaries that members of the alliance share
using SanctuaryIsSharedHandler = Handler<>;
inline constinit Event<SanctuaryIsSharedHandler> SanctuaryIsSharedEvent;
inline void FireSanctuaryIsShared() { SanctuaryIsSharedEvent.Raise(); }

using UpdateSharedSanctuariesHandler = Handler<const Ptr<GuildSharedSanctuaryList>&>;
inline constinit Event<UpdateSharedSanctuariesHandler> UpdateSharedSanctuaryEvent;
inline void FireUpdateSharedSanctuaries(const Ptr<GuildSharedSanctuaryList>& sanctuaries) {
  UpdateSharedSanctuaryEvent.Raise(sanctuaries);
}

using ShowLoadingSharedSanctuariesHandler = Handler<bool>;
inline constinit Event<ShowLoadingSharedSanctuariesHandler> ShowLoadingSharedSanctuariesEvent;
inline void FireShowLoadingSharedSanctuaries(bool show) { ShowLoadingSharedSanctuariesEvent.Raise(show); }

using SharedSanctuaryUpdateDisplayHandler = Handler<const std::vector<Ptr<SharedSanctuaryData>>&>;
inline constinit Event<SharedSanctuaryUpdateDisplayHandler> SharedSanctuaryUpdateDisplayEvent;
inline void FireSharedSanctuaryUpdateDisplay(
    const std::vector<Ptr<SharedSanctuaryData>>& sanctuariesToDisplay) {
  SharedSanctuaryUpdateDisplayEvent.Raise(sanctuariesToDisplay);
}

// --- For analytics
using SanctuaryTrackingEvolveHandler = Handler<const Ptr<SanctuaryObject>&, int64_t>;
inline constinit Event<SanctuaryTrackingEvolveHandler> SanctuaryTrackingEvolve;
inline void FireSanctuaryTrackingEvolve(const Ptr<SanctuaryObject>& sanctuary, int64_t sanctuaryPoints) {
  SanctuaryTrackingEvolve.Raise(sanctuary, sanctuaryPoints);
}

using SanctuaryGiveCareTrackingHandler =
    Handler<const std::string&, const std::string&, const std::vector<Ptr<Reward>>&, int64_t>;
inline constinit Event<SanctuaryGiveCareTrackingHandler> SanctuaryGiveCareTracking;
inline void FireSanctuaryGiveCareTrackingEvent(const std::string& creatureId, const std::string& caringType,
                                               const std::vector<Ptr<Reward>>& rewards,
                                               int64_t sanctuaryPoints) {
  SanctuaryGiveCareTracking.Raise(creatureId, caringType, rewards, sanctuaryPoints);
}

}  // namespace Zal::EventDelegate
