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
extern Event<SanctuarySaveRetrievedHandler> SanctuarySaveRetrieved;
inline void FireSanctuarySaveRetrieved(const Ptr<GetSanctuarySave_Response>& response) {
  SanctuarySaveRetrieved.Raise(response);
}

using StorageReceivedHandler = Handler<const Ptr<SanctuaryObject>&, bool>;
extern Event<StorageReceivedHandler> StorageReceivedEvent;
inline void FireStorageReceivedEvent(const Ptr<SanctuaryObject>& sanctuary, bool isOk) {
  StorageReceivedEvent.Raise(sanctuary, isOk);
}

using BatchStorageReceivedHandler = Handler<const std::vector<Ptr<SanctuaryObject>>&, bool>;
extern Event<BatchStorageReceivedHandler> BatchStorageReceivedEvent;
inline void FireBatchStorageReceivedEvent(const std::vector<Ptr<SanctuaryObject>>& sanctuaries, bool isOk) {
  BatchStorageReceivedEvent.Raise(sanctuaries, isOk);
}

using SanctuaryAddedDinoHandler = Handler<const Ptr<SanctuaryObject>&, const Ptr<SanctuaryDinoObject>&>;
extern Event<SanctuaryAddedDinoHandler> SanctuaryAddedDinoEvent;
inline void FireSanctuaryAddedDinoEvent(const Ptr<SanctuaryObject>& sanctuary,
                                        const Ptr<SanctuaryDinoObject>& dino) {
  SanctuaryAddedDinoEvent.Raise(sanctuary, dino);
}

using SanctuaryTutorialStateChangedHandler = Handler<bool>;
extern Event<SanctuaryTutorialStateChangedHandler> SanctuaryTutorialStateChanged;
inline void FireSanctuaryTutorialStateChanged(bool state) { SanctuaryTutorialStateChanged.Raise(state); }

using SanctuaryModificationHandler = Handler<int64_t, int64_t>;
extern Event<SanctuaryModificationHandler> SanctuaryModification;
inline void FireSanctuaryModification(int64_t sanctuaryPoints, int64_t sanctuaryLevel) {
  SanctuaryModification.Raise(sanctuaryPoints, sanctuaryLevel);
}

// --- The view of an enclosure and the view of one creature in it
using InEnclosureViewHandler = Handler<>;
extern Event<InEnclosureViewHandler> InEnclosureViewEvent;
inline void FireInEnclosureView() { InEnclosureViewEvent.Raise(); }

using InCaringViewHandler = Handler<const Ref<SanctuaryDinoPointController>&>;
extern Event<InCaringViewHandler> InCaringViewEvent;
inline void FireInCaringView(const Ref<SanctuaryDinoPointController>& point) {
  InCaringViewEvent.Raise(point);
}

using RefreshEnclosureUIHandler = Handler<>;
extern Event<RefreshEnclosureUIHandler> RefreshEnclosureUIEvent;
inline void FireRefreshEnclosureUIEvent() { RefreshEnclosureUIEvent.Raise(); }

using CameraSwitchHandler = Handler<>;
extern Event<CameraSwitchHandler> CameraSwitchEvent;
inline void FireCameraSwitch() { CameraSwitchEvent.Raise(); }

using SanctuaryDinoModelClickedHandler = Handler<const Ref<SanctuaryDinoPointController>&>;
extern Event<SanctuaryDinoModelClickedHandler> SanctuaryDinoModelClickedEvent;
inline void FireSanctuaryDinoModelClicked(const Ref<SanctuaryDinoPointController>& point) {
  SanctuaryDinoModelClickedEvent.Raise(point);
}

using RequestSelectedSanctuaryCreatureHandler = Handler<>;
extern Event<RequestSelectedSanctuaryCreatureHandler> RequestSelectedSanctuaryCreature;
inline void FireRequestSelectedSanctuaryCreature() { RequestSelectedSanctuaryCreature.Raise(); }

using NotifySelectedSanctuaryCreatureHandler = Handler<const Ref<SanctuaryDinoPointController>&>;
extern Event<NotifySelectedSanctuaryCreatureHandler> NotifySelectedSanctuaryCreature;
inline void FireNotifySelectedSanctuaryCreature(const Ref<SanctuaryDinoPointController>& point) {
  NotifySelectedSanctuaryCreature.Raise(point);
}

// --- A creature moves in
using SanctuaryDinoCardClickedHandler = Handler<const Ptr<CreatureStaticData>&, int32_t>;
extern Event<SanctuaryDinoCardClickedHandler> SanctuaryDinoCardClickedEvent;
inline void FireSanctuaryDinoCardClicked(const Ptr<CreatureStaticData>& creature, int32_t cardIndex) {
  SanctuaryDinoCardClickedEvent.Raise(creature, cardIndex);
}

using SanctuaryDinoToAddSelectHandler = Handler<const Ptr<Creature>&>;
extern Event<SanctuaryDinoToAddSelectHandler> SanctuaryDinoToAddSelectEvent;
inline void FireSanctuaryDinoToAddSelect(const Ptr<Creature>& creature) {
  SanctuaryDinoToAddSelectEvent.Raise(creature);
}

using CreatureAddedHandler = Handler<>;
extern Event<CreatureAddedHandler> CreatureAddedEvent;
inline void FireCreatureAdded() { CreatureAddedEvent.Raise(); }

using SanctuaryReturnedCreaturesPopupOpeningHandler = Handler<>;
extern Event<SanctuaryReturnedCreaturesPopupOpeningHandler> SanctuaryReturnedCreaturesPopupOpeningEvent;
inline void FireSanctuaryReturnedCreaturesPopupOpeningEvent() {
  SanctuaryReturnedCreaturesPopupOpeningEvent.Raise();
}

// --- Care, asked for and answered
using GiveCareCreatureInSanctuaryHandler = Handler<SorvelResourceType, int64_t>;
extern Event<GiveCareCreatureInSanctuaryHandler> GiveCareCreatureInSanctuary;
inline void FireGiveCareCreatureInSanctuary(SorvelResourceType caringResourceType, int64_t amount) {
  GiveCareCreatureInSanctuary.Raise(caringResourceType, amount);
}

using SanctuaryCareSucceededHandler = Handler<int32_t>;
extern Event<SanctuaryCareSucceededHandler> SanctuaryCareSucceededEvent;
inline void FireSanctuaryCareSucceededEvent(int32_t caringResourceId) {
  SanctuaryCareSucceededEvent.Raise(caringResourceId);
}

using SanctuaryCareFailedHandler = Handler<>;
extern Event<SanctuaryCareFailedHandler> SanctuaryCareFailedEvent;
inline void FireSanctuaryCareFailedEvent() { SanctuaryCareFailedEvent.Raise(); }

using SanctuaryReceivedCareRewardHandler =
    Handler<int32_t, const std::vector<Ptr<Reward>>&, int64_t, int64_t, bool>;
extern Event<SanctuaryReceivedCareRewardHandler> SanctuaryReceivedCareRewardEvent;
inline void FireSanctuaryReceivedCareRewardEvent(int32_t caringResourceId,
                                                 const std::vector<Ptr<Reward>>& rewards,
                                                 int64_t sanctuaryPoints, int64_t sanctuaryLevel,
                                                 bool hasCareActionsLeft) {
  SanctuaryReceivedCareRewardEvent.Raise(caringResourceId, rewards, sanctuaryPoints, sanctuaryLevel,
                                         hasCareActionsLeft);
}

// --- Animations of the creatures, their toys and their rewards
using SanctuaryDinoAnimationEnteredHandler = Handler<>;
extern Event<SanctuaryDinoAnimationEnteredHandler> SanctuaryDinoAnimationEnteredEvent;
inline void FireSanctuaryDinoAnimationEnteredEvent() { SanctuaryDinoAnimationEnteredEvent.Raise(); }

using SanctuaryDinoAnimationExitedHandler = Handler<>;
extern Event<SanctuaryDinoAnimationExitedHandler> SanctuaryDinoAnimationExitedEvent;
inline void FireSanctuaryDinoAnimationExitedEvent() { SanctuaryDinoAnimationExitedEvent.Raise(); }

using PropIdleAnimationEnteredHandler = Handler<>;
extern Event<PropIdleAnimationEnteredHandler> PropIdleAnimationEnteredEvent;
inline void FirePropIdleAnimationEnteredEvent() { PropIdleAnimationEnteredEvent.Raise(); }

using PropIdleAnimationExitedHandler = Handler<>;
extern Event<PropIdleAnimationExitedHandler> PropIdleAnimationExitedEvent;
inline void FirePropIdleAnimationExitedEvent() { PropIdleAnimationExitedEvent.Raise(); }

using PropAnimationExitedHandler = Handler<>;
extern Event<PropAnimationExitedHandler> PropAnimationExitedEvent;
inline void FirePropAnimationExitedEvent() { PropAnimationExitedEvent.Raise(); }

using SanctuaryRewardAnimationEnteredHandler = Handler<>;
extern Event<SanctuaryRewardAnimationEnteredHandler> SanctuaryRewardAnimationEnteredEvent;
inline void FireSanctuaryRewardAnimationEnteredEvent() { SanctuaryRewardAnimationEnteredEvent.Raise(); }

using SanctuaryRewardAnimationExitedHandler = Handler<>;
extern Event<SanctuaryRewardAnimationExitedHandler> SanctuaryRewardAnimationExitedEvent;
inline void FireSanctuaryRewardAnimationExitedEvent() { SanctuaryRewardAnimationExitedEvent.Raise(); }

// --- Sanctuaries that members of the alliance share
using SanctuaryIsSharedHandler = Handler<>;
extern Event<SanctuaryIsSharedHandler> SanctuaryIsSharedEvent;
inline void FireSanctuaryIsShared() { SanctuaryIsSharedEvent.Raise(); }

using UpdateSharedSanctuariesHandler = Handler<const Ptr<GuildSharedSanctuaryList>&>;
extern Event<UpdateSharedSanctuariesHandler> UpdateSharedSanctuaryEvent;
inline void FireUpdateSharedSanctuaries(const Ptr<GuildSharedSanctuaryList>& sanctuaries) {
  UpdateSharedSanctuaryEvent.Raise(sanctuaries);
}

using ShowLoadingSharedSanctuariesHandler = Handler<bool>;
extern Event<ShowLoadingSharedSanctuariesHandler> ShowLoadingSharedSanctuariesEvent;
inline void FireShowLoadingSharedSanctuaries(bool show) { ShowLoadingSharedSanctuariesEvent.Raise(show); }

using SharedSanctuaryUpdateDisplayHandler = Handler<const std::vector<Ptr<SharedSanctuaryData>>&>;
extern Event<SharedSanctuaryUpdateDisplayHandler> SharedSanctuaryUpdateDisplayEvent;
inline void FireSharedSanctuaryUpdateDisplay(
    const std::vector<Ptr<SharedSanctuaryData>>& sanctuariesToDisplay) {
  SharedSanctuaryUpdateDisplayEvent.Raise(sanctuariesToDisplay);
}

// --- For analytics
using SanctuaryTrackingEvolveHandler = Handler<const Ptr<SanctuaryObject>&, int64_t>;
extern Event<SanctuaryTrackingEvolveHandler> SanctuaryTrackingEvolve;
inline void FireSanctuaryTrackingEvolve(const Ptr<SanctuaryObject>& sanctuary, int64_t sanctuaryPoints) {
  SanctuaryTrackingEvolve.Raise(sanctuary, sanctuaryPoints);
}

using SanctuaryGiveCareTrackingHandler =
    Handler<const std::string&, const std::string&, const std::vector<Ptr<Reward>>&, int64_t>;
extern Event<SanctuaryGiveCareTrackingHandler> SanctuaryGiveCareTracking;
inline void FireSanctuaryGiveCareTrackingEvent(const std::string& creatureId, const std::string& caringType,
                                               const std::vector<Ptr<Reward>>& rewards,
                                               int64_t sanctuaryPoints) {
  SanctuaryGiveCareTracking.Raise(creatureId, caringType, rewards, sanctuaryPoints);
}

}  // namespace Zal::EventDelegate
