// Judges the player's team for a tournament by its rules: the eight creatures that he has chosen for it.
//
//   const TournamentTeam team(tournament);
//   if (!team.IsValid()) Say(team.GetFault());
#pragma once
#include "commands/creatures/creature.h"
#include "commands/tournaments/tournament_event.h"

namespace Zal {

class TournamentTeam {
 public:
  using Creatures = std::vector<Ptr<Creature>>;
  using Rule = Ptr<IBaseTournamentData>;

  // The player's own. While the tournament isn't over, he is given one when he has none.
  explicit TournamentTeam(const ITournamentEvent& tournament);
  TournamentTeam(const ITournamentEvent& tournament, Creatures creatures);

  const Creatures& GetCreatures() const { return _creatures; }
  const std::vector<Rule>& GetRules() const { return _rules; }
  bool IsMet(const Rule& rule) const { return GetInvalidCreatures(rule).empty(); }
  bool IsFull() const;
  bool IsValid() const;
  // Breaks a rule, or takes a place that a rule gives to others.
  bool IsInvalid(const Creature& creature) const;
  // What is wrong first, in the player's language; empty when nothing is.
  std::string GetFault() const;

 private:
  std::vector<const ICreature*> GetInvalidCreatures(const Rule& rule) const;

  std::vector<Rule> _rules;
  Creatures _creatures;
};

}  // namespace Zal
