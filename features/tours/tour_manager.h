// Leads the player through the tour of the week: fetches his save when a new one begins, opens its battles, and offers him to
// begin anew, or more creatures, when nobody is left to fight. Who is in it when it ends is led out, and keeps what he has
// won. There once, and in every scene. Main thread only.
#pragma once
#include "commands/tours/tour_messages.h"
#include "core/singleton/component_singleton.h"
#include "data/records/events/tour_events.h"

namespace Zal {

class TourManager : public ComponentSingleton<TourManager> {
 public:
  // --- Battles
  void OpenBattle(int32_t nodeIndex);
  void StartTeamSelect(int32_t nodeIndex) const;
  // The player comes to the tour: from a battle that he wants to try again, he picks his team at once; after one that left him
  // nobody to fight with, he is offered what he can do.
  void OnTourEntered();

  // --- When nobody can fight
  void OfferMore();
  void OfferReplay();
  // The player has asked for the latest offer by himself.
  bool IsReplayByButton = false;

  // Takes over what a battle has changed. Results of an earlier tour are left out.
  void UpdateTourProgress(const TourMatchResult& result);
  // Answers the battle that the player has just won, once; -1 for none.
  int32_t TakeWonNode() { return std::exchange(_wonNode, -1); }
  int32_t WonNode() const { return _wonNode; }

  // What the screen with a battle's result says.
  int32_t RetryIndex = -1;  // the battle to try again; -1 for none
  bool LastCreatureDied = false;

 private:
  void OnCreated() override;
  void FollowTour();
  void EndTour();
  Engine::Routine Replay();

  int32_t _wonNode = -1;
  // That ran when live events last changed; may be none.
  Ptr<TourEvent> _season;
  Ptr<TourBattleEvent> _tour;
};

}  // namespace Zal
