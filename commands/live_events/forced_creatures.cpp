/*
 * Finds the creature that a slot of a team selection prescribes, whichever of the two known kinds
 * the slot is, and tells from that whether a whole list of slots is taken.
 */
#include "commands/live_events/forced_creatures.h"

#include <algorithm>

#include "commands/live_events/challenge_objects.h"
#include "data/records/battles/pve_battle_data.h"

namespace Zal {

Ptr<Creature> ForcedCreatureOf(const ITeamSelectSlotData& place) {
  // Stays null for a slot of neither kind, which then counts as free.
  Ptr<IBattleCreatureData> entry;
  if (const auto* const record = dynamic_cast<const TeamSelectSlotData*>(&place))
    entry = record->ForcedCreature;
  else if (const auto* const object = dynamic_cast<const TeamSelectSlotObject*>(&place))
    entry = object->ForcedCreature;
  return entry ? entry->MakeCreature().As<Creature>() : nullptr;
}

bool AreAllForced(const std::vector<Ptr<ITeamSelectSlotData>>& places) {
  // all_of holds for an empty list, so without the first test no places at all would count as all
  // forced.
  return !places.empty() && std::ranges::all_of(places, [](const auto& place) {
    return place && bool(ForcedCreatureOf(*place));
  });
}

}  // namespace Zal
