// Ways to a particular place in the game. Those that cross scenes show the loading screen until the player is there, and end
// then. Main thread only.
//
//   CharacterSheetNavigation::Perform(species, CharacterSheetSection::Prestige).Forget();
#pragma once
#include "creatures/forward.h"
#include "data/records/forward.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/tasks/task.h"

namespace Zal {

struct BattleTabNavigationHelper {
  static void Perform();
};

struct RosterNavigationHelper {
  static void Perform();
};

// The list of tournaments, on the page of battles. Who can't take part yet comes to the page only.
struct TournamentPopupNavigation {
  static void Perform();
};

// From the trial isles to the map.
struct BackFromIsleOfTrialsNavigation {
  static Engine::Task<> Perform();
};

// The sheet of a species; the collection without one, or for a species that the player doesn't know.
struct CharacterSheetNavigation {
  static Engine::Task<> Perform(Engine::Ptr<CreatureStaticData> creature,
                                CharacterSheetSection snapToSection = {});
};

// The sheet of a species for somebody who has something else to do, and only looks in; nothing opens for one that he doesn't
// know. It ends when he leaves the sheet, and answers whether by its back button: then he wants to go on where he was. Whoever
// turns to another page has thought better of it.
struct CharacterSheetVisit {
  static Engine::Task<bool> Perform(Engine::Ptr<CreatureStaticData> creature, CharacterSheetSection section);
};

struct RosterNavigationOpenToSection {
  static Engine::Task<> Perform(RosterSection section);
};

// The collection, with those first that have most of what a boost raises.
struct RosterNavigationWithAEPSorting {
  static Engine::Task<> Perform(SorvelResourceType boost);
  static RosterSortingType GetSortingTypeFromResourceType(SorvelResourceType boost);
};

}  // namespace Zal
