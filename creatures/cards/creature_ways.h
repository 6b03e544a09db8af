// Where a creature's card leads.
#pragma once
#include "commands/creatures/creature.h"
#include "core/params/parameters.h"
#include "ui/widgets/previews/creature_hint.h"

namespace Zal {

struct CreatureWays {
  // To all about the creature. Nothing happens for a species that the player doesn't know. From another creature's
  // sheet, the way back leads there.
  static void OpenSheet(const Engine::Ptr<CreatureStaticData>& species);
  // The same from another creature's sheet, to which the way back leads. Doesn't ask whether the player knows the species.
  static void OpenSheetFrom(const Engine::Ptr<CreatureStaticData>& previous,
                            const Engine::Ptr<CreatureStaticData>& species);
  // A short look at it.
  static void ShowTooltip(const Engine::Ptr<CreatureStaticData>& species) {
    CreatureHint::ShowTooltip(species);
  }
  // How long one of the player's creatures is still in a sanctuary, as texts say it.
  static std::string TimeUntilHome(const Engine::Ptr<Creature>& creature);
  // A short look at this very creature: somebody else's, or the player's as the rules of a battle make it.
  static void ShowTooltip(const Engine::Ptr<Creature>& creature);
};

}  // namespace Zal
