// Where a player stands in tournaments, and what the server works out of all players' standings.
#pragma once
#include "backend/framework/account.h"
#include "commands/creatures/creature.h"
#include "commands/tournaments/tournament_save.h"

namespace Backend {

// A deed: his trophies are others than before a battle of the arena.
struct TrophiesChanged {
  int32_t Trophies = 0;
  std::string Season;  // in which the battle began; empty outside of one
};

// A deed: he has fought for a tournament, which may be the season. The medals that it brings aren't in his score yet.
struct BattleEnded;
struct TournamentBattleEnded {
  const Zal::ITournamentEvent& Tournament;
  Zal::TournamentProgression& Own;
  const BattleEnded& Battle;
};

struct Tournaments : Zal::TournamentSave {
  static constexpr const char* KIND = "tournaments";
};

// All of it, with his present ranks, as clients hear it.
Zal::TournamentSave StandingOf(Account& player);

// Also one that is over, as long as its event runs; none when there is no such tournament.
Engine::Ptr<Zal::ITournamentEvent> FindTournament(World& world, const std::string& trackingId);

// Places him in the tournament's ranking by what he has reached.
void Place(Account& player, const Zal::ITournamentEvent& tournament, const Zal::TournamentProgression& own);
// His place there, from 1 on; 0 before his first battle. Equals share a place.
int64_t RankOf(Account& player, const Zal::ITournamentEvent& tournament);

// The rules that creatures and teams have to follow in it.
Zal::TournamentRules RulesOf(const Zal::ITournamentEvent& tournament);
// The team that he has chosen for it, as it fights there. Refuses one that isn't full, or breaks a rule.
std::vector<Engine::Ptr<Zal::Creature>> TournamentTeamOf(Account& player,
                                                         const Zal::ITournamentEvent& tournament);
// A creature stays with the teams for battles of players, and with that of a tournament that he has entered until it is
// over.
bool IsKeptByTeam(Account& player, const std::string& species);
// As they fight there (commands/tournaments/tournament_creature.h).
void LevelOut(const Zal::ITournamentEvent& tournament, std::vector<Engine::Ptr<Zal::Creature>>& team);

}  // namespace Backend
