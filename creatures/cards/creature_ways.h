// Where a creature's card leads.
#pragma once
#include "commands/creatures/creature.h"
#include "core/params/parameters.h"

namespace Zal {

struct CreatureWays {
  // To all about the creature. Nothing happens for a species that the player doesn't know.
  static void OpenSheet(const Engine::Ptr<CreatureStaticData>& species);
  // The same from another creature's sheet, to which the way back leads.
  static void OpenSheetFrom(const Engine::Ptr<CreatureStaticData>& previous,
                            const Engine::Ptr<CreatureStaticData>& species);
  // A short look at the player's creature of the species, or at the species itself.
  static void ShowTooltip(const Engine::Ptr<CreatureStaticData>& species);
};

}  // namespace Zal
