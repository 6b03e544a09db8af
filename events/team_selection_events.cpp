/*
 * Names the events of team selection at namespace scope, with the handler types from the header,
 * whose functions raise them for the listeners attached elsewhere. There is no logic and no order
 * between the lines. The constinit makes the compiler refuse an initial state that would have to
 * be computed at start-up.
 */
#include "events/team_selection_events.h"

namespace Zal::EventDelegate {

constinit Event<OnStartPveTeamSelectControllerHandler> OnStartPveTeamSelectControllerEvent;
constinit Event<OnCancelPveTeamSelectControllerHandler> OnCancelPveTeamSelectControllerEvent;
constinit Event<PopupTeamSelectionClosedHandler> PopupTeamSelectionClosedEvent;
constinit Event<OnTeamChangedHandler> OnTeamChangedEvent;
constinit Event<TeamSelectCreatureRemovedHandler> TeamSelectCreatureRemovedEvent;
constinit Event<UseCreatureForPveTeamHandler> UseCreatureForPveTeamEvent;

constinit Event<TeamCardClickedHandler> TeamCardClickedEvent;
constinit Event<RosterCardClickedHandler> RosterCardClickedEvent;
constinit Event<CreatureCardHoldHandler> CreatureCardHoldEvent;
constinit Event<StaticCardHoldHandler> StaticCardHoldEvent;
constinit Event<ClassInfoOpenedHandler> ClassInfoOpenedEvent;

constinit Event<PopupFilterValueChangedHandler> PopupFilterValueChangedEvent;
constinit Event<TeamEditedHandler> TeamEdited;

}  // namespace Zal::EventDelegate
