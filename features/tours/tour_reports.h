// What analytics hear of tours.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/tours/tour_save.h"
#include "data/records/events/tour_events.h"
#include "events/event.h"

namespace Zal {

struct TourReports {
  // What all reports say of the month's season, and of the week's tour.
  static EventDelegate::Properties About(const TourEvent& season);
  static EventDelegate::Properties About(const TourBattleEvent& tour);
  // Of a creature with its wounds.
  static int64_t HealthLeft(const Creature& creature);

  // The player begins with the tour's first battle.
  static void Begin(const TourEvent& season, const TourBattleEvent& tour, const TourSave& save);
  static void End(const TourEvent& season);
  // The same for each try of the tour.
  static void BeginTrack(const TourBattleEvent& tour, const TourSave& save);
  static void EndTrack(const TourBattleEvent& tour, const TourSave& save);
  // He has bought another try of his own accord: the save is the one from before it.
  static void ReplayByButton(const TourBattleEvent& tour, const TourSave& before);
  static void Revive(const TourBattleEvent& tour, const TourSave& before, const std::string& species);
};

}  // namespace Zal
