// Who fights against whom, by what a client asks for. What it asks comes from outside: creatures that the player doesn't
// have, or missions that don't exist, are refused.
#pragma once
#include "backend/battle/match.h"
#include "data/records/battles/pve_battle_data.h"

namespace Backend {

// As a client's request names it. Undefined for another text.
Zal::GameMode ModeOf(std::string_view name);

// Answers the match for a request of "j.cmc" that needs no second player.
MatchSetup AgainstComputer(Account& player, const Zal::CreateMatch_Request& request);
// A friend whom the computer plays: his creatures fight as if they were of about the same level as the player's.
MatchSetup AgainstCompanion(Account& player, Account& companion, const Zal::CreateMatch_Request& request);
// Each with the team for such battles.
MatchSetup BetweenPlayers(Account& one, Account& other, const Zal::CreateMatch_Request& request);

// Parts of them. The opponent fights as the battle's record says; in a brawl, each creature has a seat of its own, and its
// row's gift.
void SetOpponent(MatchSetup& setup, const Zal::IPveBattleData& battle);
void MakeBrawl(MatchSetup& setup, const Zal::BrawlEvent& brawl);

}  // namespace Backend
