// The species that a player follows on the map.

#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/player/creatures.h"
#include "backend/player/status.h"
#include "backend/player/tracker.h"
#include "backend/rewards/payout.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_tracker_config.h"

namespace Backend {

using namespace Zal;

namespace {

Ptr<CreatureTrackerConfig> Slots() {
  const auto config = GetConfiguration<CreatureTrackerConfig>();
  if (!config) throw Refused(CommandResults::FAILED);
  return config;
}

// Slots without a price are his from the beginning, so that he can use them as soon as the tracker opens.
Tracker& TrackerOf(Account& player) {
  Tracker& tracker = player.Get<Tracker>();
  const auto config = Slots();
  const auto& slots = config->CreatureTrackerSlots;
  tracker.TrackerSlots.resize(slots.size());
  for (size_t i = 0; i < slots.size(); i++) {
    CreatureTrackerSlot& slot = tracker.TrackerSlots[i];
    slot.LevelRequirement = slots[i].LevelUnlockRequirement;
    slot.IsOwned |= !slots[i].UnlockCost;
  }
  return tracker;
}

void Modify(Session& session, const ModifyCreatureTrackerSlots_Request& request,
            ModifyCreatureTrackerSlots_Response& answer) {
  Tracker& tracker = TrackerOf(*session.Player);
  for (const auto& [place, species] : request.ModifiedSlots) {
    const bool exists = place >= 0 && place < std::ssize(tracker.TrackerSlots);
    const Creatures& creatures = session.Player->Get<Creatures>();
    const bool isKnown = species.empty() || creatures.Find(species) || creatures.FindDiscovered(species);
    if (!exists || !isKnown) throw Refused(CommandResults::INPUT_INVALID);
    CreatureTrackerSlot& slot = tracker.TrackerSlots[static_cast<size_t>(place)];
    if (!species.empty() && !slot.IsOwned) throw Refused(CommandResults::NO_AVAILABLE_SLOT);
    slot.TrackedCreature = species;
  }
  answer.Tracker = tracker;
}

void BuySlot(Session& session, const PurchaseTrackerSlot_Request& request,
             PurchaseTrackerSlot_Response& answer) {
  Tracker& tracker = TrackerOf(*session.Player);
  const auto config = Slots();
  if (request.SlotIndex < 0 || request.SlotIndex >= std::ssize(tracker.TrackerSlots))
    throw Refused(CommandResults::INPUT_INVALID);
  const auto place = static_cast<size_t>(request.SlotIndex);
  CreatureTrackerSlot& slot = tracker.TrackerSlots[place];
  if (slot.IsOwned) throw Refused(CommandResults::INPUT_INVALID);
  if (session.Player->Get<Status>().Level < slot.LevelRequirement)
    throw Refused(CommandResults::NOT_ENOUGH_LEVEL);
  Payout payout(*session.Player);
  payout.Take({config->CreatureTrackerSlots[place].UnlockCost});
  slot.IsOwned = true;
  answer.Tracker = tracker;
  answer.NewResourcesValues = payout.Totals();
}

}  // namespace

const Area CREATURE_TRACKER([](CommandTable& commands) {
  commands.Add<GetCreatureTrackerSave_Request>(
      [](Session& session, const GetCreatureTrackerSave_Request&, GetCreatureTrackerSave_Response& answer) {
        answer.Tracker = TrackerOf(*session.Player);
      });
  commands.Add<ModifyCreatureTrackerSlots_Request>(&Modify);
  commands.Add<PurchaseTrackerSlot_Request>(&BuySlot);
});
const Area TRACKER_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Tracker>(); });
});

}  // namespace Backend
