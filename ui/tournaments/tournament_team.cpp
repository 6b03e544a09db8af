#include "ui/tournaments/tournament_team.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

TournamentTeam::Creatures OwnTeam(const ITournamentEvent& tournament) {
  PlayerSave& save = PlayerSave::Instance();
  constexpr auto KIND = CreatureDeckContextId::TOURNAMENT;
  if (!tournament.IsOver()) save.GetCreatureDeck(KIND, tournament.TrackingId);
  TournamentTeam::Creatures team = save.GetCreaturesInDeck(KIND, tournament.TrackingId);
  // Before he enters, its creatures can go elsewhere.
  if (!tournament.IsSubscribed())
    std::erase_if(team, [](const auto& creature) {
      return RunningGame::Current().IsInSanctuary(creature->CreatureDataId);
    });
  return team;
}

}  // namespace

TournamentTeam::TournamentTeam(const ITournamentEvent& tournament)
    : TournamentTeam(tournament, OwnTeam(tournament)) {}

TournamentTeam::TournamentTeam(const ITournamentEvent& tournament, Creatures creatures)
    : _rules(tournament.GetAllRules()), _creatures(std::move(creatures)) {}

std::vector<const ICreature*> TournamentTeam::GetInvalidCreatures(const Rule& rule) const {
  std::vector<const ICreature*> invalid;
  if (const auto forTeams = rule.As<ITournamentTeamRuleData>()) {
    for (const auto& creature : forTeams->GetInvalidCreatures({_creatures.begin(), _creatures.end()}))
      invalid.push_back(creature.Get());
  } else if (const auto forCreatures = rule.As<ITournamentRuleData>()) {
    for (const auto& creature : forCreatures->GetInvalidCreatures(_creatures))
      invalid.push_back(creature.Get());
  }
  return invalid;
}

bool TournamentTeam::IsFull() const { return _creatures.size() == CreatureDeck::MAX_CREATURE_PER_DECK; }

bool TournamentTeam::IsValid() const {
  return IsFull() && std::ranges::all_of(_rules, [this](const Rule& rule) { return IsMet(rule); });
}

bool TournamentTeam::IsInvalid(const Creature& creature) const {
  return std::ranges::any_of(_rules, [&](const Rule& rule) {
    return Engine::Contains(GetInvalidCreatures(rule), static_cast<const ICreature*>(&creature));
  });
}

std::string TournamentTeam::GetFault() const {
  for (const Rule& rule : _rules) {
    if (!IsMet(rule)) return Localize("IDS_TOURNAMENT_TEAM_BREAKS_RULE", {rule->Title()});
  }
  const auto missing = static_cast<int64_t>(CreatureDeck::MAX_CREATURE_PER_DECK - _creatures.size());
  return IsFull() ? "" : Localize("IDS_TOURNAMENT_TEAM_TOO_SMALL", {missing});
}

}  // namespace Zal
