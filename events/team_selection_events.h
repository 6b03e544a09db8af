// Choosing the creatures for a battle.
#pragma once
#include "commands/forward.h"
#include "data/records/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- The screen for battles against the computer
using OnStartPveTeamSelectControllerHandler = Handler<const std::vector<std::string>&>;
// The list is the caller's own vector, passed by reference. A listener that edits the team or
// keeps it for later needs a copy.
inline constinit Event<OnStartPveTeamSelectControllerHandler> OnStartPveTeamSelectControllerEvent;
inline void FireOnStartPveTeamSelectController(const std::vector<std::string>& creatures) {
  OnStartPveTeamSelectControllerEvent.Raise(creatures);
}

using OnCancelPveTeamSelectControllerHandler = Handler<const std::vector<std::string>&>;
// Has the same handler type as the start event, so one function can serve both, but it then can't
// tell from its argument whether the selection began or was cancelled.
inline constinit Event<OnCancelPveTeamSelectControllerHandler> OnCancelPveTeamSelectControllerEvent;
inline void FireOnCancelPveTeamSelectController(const std::vector<std::string>& creatures) {
  OnCancelPveTeamSelectControllerEvent.Raise(creatures);
}

using PopupTeamSelectionClosedHandler = Handler<>;
inline constinit Event<PopupTeamSelectionClosedHandler> PopupTeamSelectionClosedEvent;
inline void FirePopupTeamSelectionClosedEvent() { PopupTeamSelectionClosedEvent.Raise(); }

using OnTeamChangedHandler = Handler<>;
inline constinit Event<OnTeamChangedHandler> OnTeamChangedEvent;
inline void FireOnTeamChangedEvent() { OnTeamChangedEvent.Raise(); }

using TeamSelectCreatureRemovedHandler = Handler<int32_t, const Ptr<Creature>&>;
// The creature is passed beside its index, so a listener needn't look into a place that may be
// empty or refilled by then.
inline constinit Event<TeamSelectCreatureRemovedHandler> TeamSelectCreatureRemovedEvent;
inline void FireTeamSelectCreatureRemovedEvent(int32_t index, const Ptr<Creature>& creature) {
  TeamSelectCreatureRemovedEvent.Raise(index, creature);
}

using UseCreatureForPveTeamHandler = Handler<>;
inline constinit Event<UseCreatureForPveTeamHandler> UseCreatureForPveTeamEvent;
inline void FireUseCreatureForPveTeamEvent() { UseCreatureForPveTeamEvent.Raise(); }

// --- Cards, tapped or held
// A held card shows what is known of its creature, owned or not.
using TeamCardClickedHandler = Handler<int32_t>;
// A card in the team is known by its place, one in the roster by its creature's guid. Sorting or
// filtering the roster moves cards about but leaves the guid valid.
inline constinit Event<TeamCardClickedHandler> TeamCardClickedEvent;
inline void FireTeamCardClickedEvent(int32_t index) { TeamCardClickedEvent.Raise(index); }

using RosterCardClickedHandler = Handler<const std::string&>;
inline constinit Event<RosterCardClickedHandler> RosterCardClickedEvent;
inline void FireRosterCardClickedEvent(const std::string& creatureGuid) {
  RosterCardClickedEvent.Raise(creatureGuid);
}

using CreatureCardHoldHandler = Handler<const Ptr<Creature>&, bool, int32_t>;
// Mind the order of the last two arguments: bool and int32_t convert into each other silently, so
// a swapped call compiles. A level of 20 would become true, and the flag a level of 0 or 1.
inline constinit Event<CreatureCardHoldHandler> CreatureCardHoldEvent;
inline void FireCreatureCardHoldEvent(const Ptr<Creature>& creature, bool isTournamentLevel,
                                      int32_t milestoneLevel) {
  CreatureCardHoldEvent.Raise(creature, isTournamentLevel, milestoneLevel);
}

using StaticCardHoldHandler = Handler<const Ptr<CreatureStaticData>&, bool>;
// Takes the static data instead of an owned Creature, and so has no milestone level to pass on.
inline constinit Event<StaticCardHoldHandler> StaticCardHoldEvent;
inline void FireStaticCardHoldEvent(const Ptr<CreatureStaticData>& creature, bool isTournamentLevel) {
  StaticCardHoldEvent.Raise(creature, isTournamentLevel);
}

using ClassInfoOpenedHandler = Handler<>;
inline constinit Event<ClassInfoOpenedHandler> ClassInfoOpenedEvent;
inline void FireClassInfoOpened() { ClassInfoOpenedEvent.Raise(); }

// --- Filters, and a team that is sent to the server
using PopupFilterValueChangedHandler = Handler<>;
// Doesn't say which filter changed or to what. Listeners read the filters again, so the new value
// should be stored before the call.
inline constinit Event<PopupFilterValueChangedHandler> PopupFilterValueChangedEvent;
inline void FirePopupFilterValueChangedEvent() { PopupFilterValueChangedEvent.Raise(); }

using TeamEditedHandler = Handler<>;
// The team isn't passed either, so a listener that sends or shows it has to fetch it.
inline constinit Event<TeamEditedHandler> TeamEdited;
inline void FireTeamEdited() { TeamEdited.Raise(); }

}  // namespace Zal::EventDelegate
