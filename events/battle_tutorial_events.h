// The first battle, which teaches how to fight.
#pragma once
#include "battle/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// Tells whether the running match is the tutorial. The tutorial's controller puts this here.
extern std::function<bool()> IsBattleTutorial;

// --- The tutorial's dialogs
using PopupTutorialBattleLastMessageSentHandler = Handler<>;
inline constinit Event<PopupTutorialBattleLastMessageSentHandler> PopupTutorialBattleLastMessageSentEvent;
inline void FirePopupTutorialBattleLastMessageSentEvent() { PopupTutorialBattleLastMessageSentEvent.Raise(); }

using CloseBattleTutoHandler = Handler<>;
// Independent of TutorialBattleCompletedEvent: firing either does not raise the other, so closing
// must not be read as completion.
inline constinit Event<CloseBattleTutoHandler> CloseBattleTuto;
inline void FireCloseBattleTuto() { CloseBattleTuto.Raise(); }

using TutorialBattleCompletedHandler = Handler<>;
inline constinit Event<TutorialBattleCompletedHandler> TutorialBattleCompletedEvent;
inline void FireTutorialBattleCompletedEvent() { TutorialBattleCompletedEvent.Raise(); }

using CampaignStartBattleTutorialHandler = Handler<const std::string&, const std::vector<std::string>&>;
// The mission is named by its guid and the creatures by strings, so a listener has to look up the
// records itself. An empty list of creatures is passed on as it is.
inline constinit Event<CampaignStartBattleTutorialHandler> CampaignStartBattleTutorialEvent;
inline void FireCampaignStartBattleTutorial(const std::string& missionGuid,
                                            const std::vector<std::string>& creatures) {
  CampaignStartBattleTutorialEvent.Raise(missionGuid, creatures);
}

// --- Elements of the interface that it points at, and what the player did with them
using TutorialBattleInteractibleEnabledHandler = Handler<TutorialBattleInteractibleId>;
// Only the id travels, not the element. The listener that owns an element compares the id with its
// own and ignores the others.
inline constinit Event<TutorialBattleInteractibleEnabledHandler> TutorialBattleInteractibleEnabledEvent;
inline void FireTutorialBattleInteractibleEnabledEvent(TutorialBattleInteractibleId element) {
  TutorialBattleInteractibleEnabledEvent.Raise(element);
}

using TutorialBattleInteractibleDisabledHandler = Handler<TutorialBattleInteractibleId>;
// The counterpart of the event above, with the same argument type. A listener that tracks which
// elements are available needs both.
inline constinit Event<TutorialBattleInteractibleDisabledHandler> TutorialBattleInteractibleDisabledEvent;
inline void FireTutorialBattleInteractibleDisabledEvent(TutorialBattleInteractibleId element) {
  TutorialBattleInteractibleDisabledEvent.Raise(element);
}

using TutorialBattleInteractibleInteractdHandler = Handler<TutorialBattleInteractibleId>;
// Reports what the player did, while the two events above report whether an element is available.
inline constinit Event<TutorialBattleInteractibleInteractdHandler> TutorialBattleInteractibleInteractEvent;
inline void FireTutorialBattleInteractibleInteractEvent(TutorialBattleInteractibleId element) {
  TutorialBattleInteractibleInteractEvent.Raise(element);
}

using TutorialBattleActionHandler = Handler<const std::vector<TutorialBattleActionId>&, bool>;
inline constinit Event<TutorialBattleActionHandler> TutorialBattleActionEvent;
// One raise can carry several actions, so a listener must search the list and not only read its
// first entry. wasGuided may be left out here and is then false, but a direct call of Raise gets
// no such default.
inline void FireTutorialBattleActionEvent(const std::vector<TutorialBattleActionId>& actions,
                                          bool wasGuided = false) {
  TutorialBattleActionEvent.Raise(actions, wasGuided);
}

using BattleTutorialTriggeredHandler = Handler<>;
// Raise it through the function below, which first asks IsBattleTutorial. Calling Raise directly
// skips that test and would announce the tutorial in an ordinary battle too.
inline constinit Event<BattleTutorialTriggeredHandler> BattleTutorialTriggered;
// Does nothing outside the tutorial.
void FireBattleTriggerTutorial();

}  // namespace Zal::EventDelegate
