// What follows when creatures are made and grow: experience for the player, and new species to fuse.
#pragma once
#include "backend/framework/account.h"
#include "backend/framework/session.h"
#include "backend/player/creatures.h"
#include "commands/roster/creature_progress.h"

namespace Backend {

// --- Deeds (backend/framework/deeds.h)

struct CreatureCreated {
  std::string Species;  // its GUID
};
struct CreatureEvolved {
  std::string Species;
  int32_t Level = 0;  // that it has now
};
struct CreaturesFused {
  std::string Hybrid;
  int64_t Times = 1;
  int64_t Dna = 0;  // of the hybrid, that came of it
};

// By the authored values for a new creature, and for each DNA of a species that is used.
int64_t ExperienceForCreature();
int64_t ExperienceForDna(const Zal::CreatureStaticData& species, int64_t dna);
// For DNA that he gives to others.
int64_t ExperienceForGift(const Zal::CreatureStaticData& species, int64_t dna);
// Gives it, and tells the client.
void GainExperience(Account& player, int64_t experience, Zal::ExperienceGained& answer);

// A hybrid is met once one of its ingredients is ready to be fused. Those of this species that the player didn't know.
Creatures::List DiscoverHybridsOf(Account& player, const std::string& speciesGuid);
// The same, and tells the client by itself.
void TellHybridsOf(const Session& session, const std::string& speciesGuid);

}  // namespace Backend
