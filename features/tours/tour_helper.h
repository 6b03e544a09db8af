// What the player can do in the running tour: who may fight, what a revival costs, how long it goes on. Without a tour there
// is nobody and nothing. Computed anew each time; main thread only.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/tours/tour_battle.h"

namespace Zal {

class PreviewImageLoader;

struct TourHelper {
  using Creatures = std::vector<Ptr<Creature>>;

  // --- What runs
  static Ptr<TourEvent> GetTourEvent();              // the season
  static Ptr<TourBattleEvent> GetTourBattleEvent();  // the tour itself
  static bool IsTourUnlocked();
  // Both run, and it isn't switched off.
  static bool IsTourActive();
  // When either ends, in milliseconds since 1970; 0 without a tour.
  static int64_t GetTourEndTime();
  // The same for when the next one begins.
  static int64_t GetTourUpcomingTime();
  static bool HasEnoughTimeRemaining();
  // The season's picture, or a symbol for one without.
  static void ShowBanner(PreviewImageLoader& picture);

  // --- The player's creatures that it allows, copies with what they have left of their health
  static Creatures GetOwnedCreatures();
  // Also those that he has only met.
  static Creatures GetEligibleCreatures();
  static Creatures GetUndiscoveredCreatures();
  static bool IsAvailable(const Creature& creature);
  static int32_t CountAvailable();
  static bool HasEnoughCreaturesForReplay();
  // In sanctuaries, from which neither a revival nor a new beginning brings them home.
  static int32_t CountResting();

  // --- The fallen. A tour has revivals or can be played anew.
  static bool IsReviveEnabled();
  static bool IsReplayEnabled();
  static Ptr<IResourceCost> GetRestoreCost(const Creature& creature);  // none when it can't come back
  static int32_t GetNumberOfRestoresRemaining(const Creature& creature);
  static bool HasRevivableCreature();

  // --- Its battles
  static bool IsTourTrackCompleted();
  // "2. Tour of the Tides"
  static std::string GenerateMissionHeader(int32_t nodeIndex);
};

}  // namespace Zal
