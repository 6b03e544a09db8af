// New creatures, and their levels.
#include "backend/player/creatures.h"

#include "backend/commands/creatures/token_returns.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/player/decks.h"
#include "backend/player/evolution.h"
#include "backend/player/ftue.h"
#include "backend/rewards/payout.h"
#include "backend/tracking/tracking.h"
#include "commands/roster/creature_lists.h"
#include "commands/roster/grow_creature.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_kinds.h"

namespace Backend {

using namespace Zal;

namespace {

// Join gives no deck when the creature doesn't join one; the answer then tells none.
void JoinTeam(Account& player, const std::string& species, UnlockCreature_Response& answer) {
  if (const Ptr<CreatureDeck> team = player.Get<Decks>().Join(species)) answer.Decks = {team};
}

// One that costs nothing: the tutorial gives it, or a developer takes it.
void GiveForFree(Account& player, const std::string& species, UnlockCreature_Response& answer) {
  const auto record = DataLink<CreatureStaticData>(species).GetNoWarning();
  // Asked once and kept, as the answer is needed twice: to allow the gift, and later to decide
  // whether it is tracked.
  const bool isTutorials = TakeTutorialCreature(player, species);
  // The tutorial's creature is allowed on every server, any other one only on a developers'
  // server. An unknown or unplayable species is refused on both.
  if (!record || !record->IsPlayable() || (!isTutorials && !player.World.IsForDevelopers))
    throw Refused(CommandResults::INPUT_INVALID);
  player.Get<Creatures>().Add(species, record->Rarity()->BaseLevel);
  answer.Creatures = {player.Get<Creatures>().Find(species)};
  answer.Discovered = DiscoverHybridsOf(player, species);
  JoinTeam(player, species, answer);
  player.Did(CreatureCreated{species});
  // Only the tutorial's gift is tracked. A developer's creature would distort the numbers, and
  // neither of them brings experience.
  if (isTutorials)
    Track(answer, &TrackingConfiguration::Unlock, FactsOf(*player.Get<Creatures>().Find(species)));
}

void Create(Session& session, const UnlockCreature_Request& request, UnlockCreature_Response& answer) {
  Account& player = *session.Player;
  Creatures& creatures = player.Get<Creatures>();
  // Fills the answer and returns where other refusals throw, because the client gets the creature
  // along with the result. If it missed the first answer, it can catch up this way.
  if (const Ptr<Creature> owned = creatures.Find(request.CreatureUID)) {
    answer.Result = CommandResults::CREATURE_ALREADY_OWNED;
    answer.Creatures = {owned};
    return;
  }
  // Stands before the search among discovered creatures, as a free one needn't have been
  // discovered.
  if (request.BypassChecks) return GiveForFree(player, request.CreatureUID, answer);
  const Ptr<Creature> discovered = creatures.FindDiscovered(request.CreatureUID);
  if (!discovered) throw Refused(CommandResults::NOT_DISCOVERED);
  // Held in a pointer of its own, because the species is still needed after Add, when the creature
  // is no longer among the discovered ones.
  const Ptr<CreatureStaticData> species = discovered->Data;
  if (!species || !species->IsPlayable()) throw Refused(CommandResults::INPUT_INVALID);

  Payout payout(player);
  // Paid before the creature is added, so too little DNA refuses the request here. With a price of
  // 50, 60 DNA leave 10.
  payout.Take(species->DnaResource()->TypeId, species->Rarity()->UnlockDnaAmount);
  creatures.Add(request.CreatureUID, species->Rarity()->BaseLevel);
  answer.Creatures = {creatures.Find(request.CreatureUID)};
  // These are the amounts that the player has now, not what was taken: 10 in the example, not 50.
  answer.ModifiedResources = payout.Totals();
  answer.Discovered = DiscoverHybridsOf(player, request.CreatureUID);
  JoinTeam(player, request.CreatureUID, answer);
  player.Did(CreatureCreated{request.CreatureUID});
  Track(answer, &TrackingConfiguration::Unlock, FactsOf(*creatures.Find(request.CreatureUID)));
  GainExperience(player, ExperienceForCreature(), answer);
}

// Takes what the next level costs. Answers the DNA among it.
int64_t RaiseLevel(Creature& creature, Payout& payout) {
  // The row of the level to be reached, not of the present one. Without such a row, or at the
  // creature's own maximum, there is nothing to buy.
  const LabEvolutionTable* const next = creature.Data->Rarity()->GetEvoTable(creature.Level + 1);
  if (!next || creature.IsMaxLevel()) throw Refused(CommandResults::MAX_LEVEL);
  // Asked of the creature and not read from the row, since live events lower the price. It has to
  // be kept before Raise, after which the creature would name the price of the level that follows.
  const int64_t dna = creature.GetCurrentNextMaxDnaAmount();
  payout.Take(creature.Data->DnaResource()->TypeId, dna, CommandResults::NOT_ENOUGH_DNA);
  payout.Take(next->Currency.GetOrDefault()->TypeId, creature.GetPriceOfNextLevel());
  Creatures::Raise(creature, creature.Level + 1);
  return dna;
}

void Evolve(Session& session, const EvolveCreature_Request& request, EvolveCreature_Response& answer) {
  Account& player = *session.Player;
  const Ptr<Creature> creature = player.Get<Creatures>().Find(request.CreatureUID);
  if (!creature) throw Refused(CommandResults::CREATURE_NOT_OWNED);
  if (!creature->Data || request.NumberOfEvolution < 1) throw Refused(CommandResults::INPUT_INVALID);
  if (RunningGame::Current().IsInSanctuary(request.CreatureUID))
    throw Refused(CommandResults::CREATURE_IN_SANCTUARY);

  Payout payout(player);
  int64_t dna = 0;
  // Kept for the end of the method, where it shows whether this request has crossed the prestige
  // level.
  const int32_t before = creature->Level;
  // Levels are bought one by one, each at its own price, and the first that fails refuses them
  // all: two levels asked for with 149 DNA leave 149, even though the first cost just 50. A huge
  // number ends at MAX_LEVEL in the same way.
  for (int64_t i = 0; i < request.NumberOfEvolution; i++) dna += RaiseLevel(*creature, payout);
  // Looked up after the payment; clients read from it both the new level and the DNA that is left.
  answer.Creatures = {player.Get<Creatures>().Find(request.CreatureUID)};
  answer.ModifiedResources = payout.Totals();
  TellHybridsOf(session, request.CreatureUID);
  player.Did(CreatureEvolved{request.CreatureUID, creature->Level});
  GainExperience(player, ExperienceForDna(*creature->Data, dna), answer);
  Track(answer, &TrackingConfiguration::Evolve, FactsOf(*creature));
  const int32_t prestige = CreaturePrestigeHelper::GetPrestigeSystemUnlockLevel(*creature->Data);
  // True only for the request that crosses the border. With prestige from level 30, going from 28
  // to 30 is tracked, while 27 to 29 isn't.
  if (before < prestige && creature->Level >= prestige)
    Track(answer, &TrackingConfiguration::PrestigeUnlock, FactsOf(*creature));
}

void TellCreatures(Session& session, const GetCreatureList_Request& request,
                   GetCreatureList_Response& answer) {
  // Must come before the creatures are listed, so that tokens given back now are already in this
  // answer.
  ReturnStatTokens(*session.Player);
  const Creatures& creatures = session.Player->Get<Creatures>();
  for (const Ptr<Creature>& creature : creatures.Owned) {
    // An empty id asks for all of them; otherwise only the named creature is told, or none if he
    // doesn't own it.
    if (!request.CreatureUID.empty() && request.CreatureUID != creature->CreatureDataId) continue;
    answer.Creatures.push_back(creatures.Find(creature->CreatureDataId));
  }
}

void TellDiscovered(Session& session, const GetDiscovered_Request&, GetDiscovered_Response& answer) {
  const Creatures& creatures = session.Player->Get<Creatures>();
  for (const Ptr<Creature>& creature : creatures.Discovered)
    answer.DiscoverList.push_back(creatures.FindDiscovered(creature->CreatureDataId));
}

// Who begins as if he had played for long knows the hybrids, too, and has a team. When he has enough creatures, two aren't
// in it: he can leave them in a sanctuary.
void BeginLater(Account& player, const Beginning&) {
  // A copy, so the loop below has a fixed list while DiscoverHybridsOf works on the same player's
  // creatures.
  const Creatures::List owned = player.Get<Creatures>().Owned;
  const Ptr<CreatureDeck> team = player.Get<Decks>().Main();
  constexpr size_t FREE = 2;
  // If a deck held 8, an owner of 5 creatures would bring all 5, one of 8 would bring 6, and one
  // of 10 or more would fill the deck. The subtraction is only reached when there are at least as
  // many creatures as places, so it can't fall below zero.
  const size_t members = owned.size() < CreatureDeck::MAX_CREATURE_PER_DECK
                             ? owned.size()
                             : std::min(CreatureDeck::MAX_CREATURE_PER_DECK, owned.size() - FREE);
  for (const Ptr<Creature>& creature : owned) {
    DiscoverHybridsOf(player, creature->CreatureDataId);
    // Members that are in the team already count towards the number; the rest join in the order in
    // which they are owned.
    if (team->CreatureList.size() < members) team->CreatureList.push_back(creature->CreatureDataId);
  }
}

}  // namespace

const Area CREATURES([](CommandTable& commands) {
  commands.Add<UnlockCreature_Request>(&Create);
  commands.Add<EvolveCreature_Request>(&Evolve);
  commands.Add<GetCreatureList_Request>(&TellCreatures);
  commands.Add<GetDiscovered_Request>(&TellDiscovered);
});
// Not a command: it runs when the deed Beginning is reported for a player.
const Area LATER_CREATURES([](Deeds& deeds) { deeds.On<Beginning>(&BeginLater); });

}  // namespace Backend
