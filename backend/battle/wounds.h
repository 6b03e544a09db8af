// Creatures that keep their wounds from one battle to the next, as in tours and on trial isles. Whoever keeps them has a
// list by species for each side that does:
//
//   BringWounds(setup.Seats[0].Deck, save.MyCreatureHps);   // when a battle is made
//   KeepWounds(battle.Match, 0, save.MyCreatureHps);                // when it is over
//   Revive(payout, config->RestoreCost, species, save.MyCreatureHps);
#pragma once
#include "backend/battle/match.h"
#include "backend/rewards/payout.h"
#include "creatures/stats/restores.h"

namespace Backend {

using Team = std::vector<Engine::Ptr<Zal::Creature>>;

// Refuses a team with somebody who is dead, or away in a sanctuary.
void BringWounds(const Team& team, const Zal::CreatureHpStates& wounds);

// Of everybody who was in it, also of those who stayed in the hand.
void KeepWounds(const Match& match, int32_t side, Zal::CreatureHpStates& wounds);

// Where several of one species fight together, they have these names, in the order in which they came. Who had fallen before
// stayed away.
void KeepWounds(const Battlefield& field, int32_t side, std::vector<std::string> names,
                Zal::CreatureHpStates& wounds);

// Takes the price of the creature's next revival. Refuses one that isn't dead, or has come back too often.
void Revive(Payout& payout, const Zal::RestoreCosts& costs, const std::string& species,
            Zal::CreatureHpStates& wounds);

// How strong opponents are that fit the player: the level of the best of these creatures, on average.
int32_t ScalingLevelOf(const Team& creatures, int32_t count);

}  // namespace Backend
