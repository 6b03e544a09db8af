/*
 * Goes through the entries of the reset configuration and, for each one that the account has not
 * used up yet, returns the tokens of the owned creatures it concerns. TokenReturns remembers the
 * used entries in the account, and Concerns picks the creatures.
 */
#include "backend/commands/creatures/token_returns.h"

#include "backend/framework/account.h"
#include "backend/player/claimed.h"
#include "backend/player/creatures.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_attributes_distribution_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

struct TokenReturns {
  static constexpr const char* KIND = "token returns";
  void Describe(Engine::Fields& fields) { fields("entries", Entries); }
  Claimed Entries;
};

bool Concerns(const CreatureStatsResetEntry& entry, const Creature& creature) {
  if (!creature.Data || !creature.Data->Distribution.GetNoWarning()) return false;
  // An entry can name a whole rarity or single species. A creature of another rarity may still be
  // in the list, so a miss here goes on to the lookup below.
  if (entry.ResetStatsForAllBrandCreatures && creature.Data->Rarity() == entry.BrandRarity.GetNoWarning())
    return true;
  return Engine::Contains(entry.CreatureListToReset, creature.CreatureDataId,
                          &DataLink<CreatureStaticData>::Guid);
}

}  // namespace

void ReturnStatTokens(Account& player) {
  const auto configuration = GetConfiguration<ResetCreatureStatsConfig>();
  if (!configuration) return;
  const Creatures& creatures = player.Get<Creatures>();
  for (const CreatureStatsResetEntry& entry : configuration->CreatureStatsResetEntries) {
    // The entry name is the key, so an entry that is renamed runs again.
    if (!player.Get<TokenReturns>().Entries.Take(entry.ResetEntryName)) continue;
    for (const Ptr<Creature>& one : creatures.Owned) {
      const Ptr<Creature> creature = creatures.Find(one->CreatureDataId);
      if (Concerns(entry, *creature)) Creatures::ReturnTokens(*creature);
    }
  }
}

}  // namespace Backend
