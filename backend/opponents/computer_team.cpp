/*
 * Draws a random team for the computer, within the limits of one row of a team generator's table.
 * DrawCreatures finds the row by trophies, gathers the species that the row and the trophies
 * admit, and draws from them without repetition, with a level for each. HoldBack then lowers
 * levels against the player's team, and only after that does Equip make real creatures, so a level
 * is final before its stats are worked out.
 */
#include "backend/opponents/computer_team.h"

#include <algorithm>

#include "backend/framework/refused.h"
#include "creatures/stats/aep_helper.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "creatures/stats/creature_stat_distribution_helper.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"

namespace Backend {

using namespace Zal;

namespace {

// Also a few whom nobody can have, such as the young ones of the first arena.
bool MayCome(const CreatureStaticData& species, int32_t trophies) {
  // The lower limit counts and the upper one doesn't: with 100 and 300, a species comes at 100
  // trophies and no longer at 300.
  return !species.Deprecated && species.IsReleased() && !species.DisabledInAIDeckCreation &&
         species.EnabledInBattle && trophies >= species.TrophiesNeededForAIDeckCreation &&
         trophies < species.TrophiesStopAddingInAIDeckCreation;
}

// The last row that fits is taken, so the table has to ascend by MinTrophies: with rows from 0,
// 100 and 300, 150 trophies give the second. Elite rows are passed over for those who aren't
// elite. If none fits, the first row stands.
Ptr<TeamGeneratorRow> RowFor(const Opposition& opposition, const GameModeStaticData& mode) {
  const Ptr<ITeamGeneratorStatic> generator =
      opposition.Generator ? opposition.Generator : mode.DefaultTeamGenerator.GetNoWarning();
  const auto rows = generator ? generator->GetTeamGeneratorValues() : std::vector<Ptr<TeamGeneratorRow>>();
  if (rows.empty()) throw Refused(CommandResults::FAILED);
  Ptr<TeamGeneratorRow> found = rows.front();
  for (const auto& row : rows) {
    if (row->MinTrophies <= opposition.Trophies && (!row->IsElite || opposition.IsElite)) found = row;
  }
  return found;
}

struct Drawn {
  std::string Species;
  int32_t Level;

  RarityStaticData& Rarity() const { return *DataManager::Instance().GetCreatureData(Species)->Rarity(); }
  int64_t Strength() const { return Rarity().GetMetascore(Level); }
  // The rarity's base level is the floor below which HoldBack lowers nobody.
  int32_t LevelsToSpare() const { return Level - Rarity().BaseLevel; }
};

// Of what they are stronger than the player's team, only a share remains, as far as their levels can sink.
void HoldBack(std::vector<Drawn>& drawn, const std::vector<Ptr<Creature>>& opponents, float share) {
  if (drawn.empty() || opponents.empty()) return;
  int64_t theirs = 0;
  for (const auto& one : opponents) theirs += Drawn{one->CreatureDataId, one->Level}.Strength();
  // Brings the player's sum to the number drawn, so that teams of unequal size compare: three
  // creatures worth 300 count as 200 against two.
  theirs = theirs * std::ssize(drawn) / std::ssize(opponents);
  int64_t ours = 0;
  for (const Drawn& one : drawn) ours += one.Strength();
  // With 200 against 300 and a share of 0.25, 225 is wanted. A team that is weaker already stays
  // as it is, since the loop also asks for ours > theirs.
  const int64_t wanted = theirs + static_cast<int64_t>(share * static_cast<float>(ours - theirs));
  while (ours > theirs && ours > wanted) {
    // Whoever is furthest above his base level sinks first, which spreads the loss over the team.
    // If even he has nothing to spare, nobody has.
    Drawn& highest = *std::ranges::max_element(drawn, {}, &Drawn::LevelsToSpare);
    if (highest.LevelsToSpare() < 1) return;
    ours -= highest.Strength();
    --highest.Level;
    ours += highest.Strength();
  }
}

// With prestige, milestones and boosts as far as the row allows. All points are in one boost.
Ptr<Creature> Equip(World& world, const Drawn& drawn, const TeamGeneratorRow& row) {
  const auto creature = NewOpponent(drawn.Species, drawn.Level);
  creature->MilestoneLevel = std::min(creature->MilestoneLevel, row.MaxMilestoneLevel);
  const int32_t unlocked = CreaturePrestigeHelper::GetPrestigeSystemUnlockLevel(*creature->Data);
  // The upper end of Next is exclusive, hence the + 1 wherever a maximum may be drawn too.
  if (row.MaxPrestigeLevel > 0 && unlocked > 0 && drawn.Level >= unlocked)
    creature->CreaturePrestigeLevel = world.Random.Next(row.MinPrestigeLevel, row.MaxPrestigeLevel + 1);
  if (row.AEPMax <= 0) return creature;
  const auto boost = world.Random.Next(0, static_cast<int32_t>(std::size(AEPHelper::BOOSTED)));
  creature->SetAepPoints(AEPHelper::GetAepResource(AEPHelper::BOOSTED[boost]),
                         world.Random.Next(row.AEPMin, row.AEPMax + 1));
  return creature;
}

}  // namespace

Ptr<Creature> NewOpponent(const std::string& species, int32_t level) {
  const auto creature = New<Creature>();
  creature->CreatureDataId = species;
  creature->Level = level;
  creature->Initialize();
  CreatureStatDistributionHelper::PrepareForComputer(*creature);
  return creature;
}

std::vector<Ptr<Creature>> DrawCreatures(World& world, const Opposition& opposition,
                                         const GameModeStaticData& mode, size_t count) {
  const Ptr<TeamGeneratorRow> found = RowFor(opposition, mode);
  const TeamGeneratorRow& row = *found;
  const int32_t rarest = row.TargetRarity.GetOrDefault()->OrderingPriority;
  std::vector<std::string> species;
  for (const auto& [guid, one] : GetTable<CreatureStaticData>()) {
    const Ptr<RarityStaticData> rarity = one->Rarity();
    // A base level above MaxLevel rules a species out, because the raise to the base level below
    // would carry it past the row's limit.
    const bool fits = rarity->OrderingPriority <= rarest && rarity->BaseLevel <= row.MaxLevel;
    if (fits && MayCome(*one, opposition.Trophies)) species.push_back(guid);
  }
  std::vector<Drawn> drawn;
  // Ends early when the species run out, so the team can be smaller than asked for. AddTournament
  // relies on that and asks for SIZE_MAX to get everyone who fits.
  while (drawn.size() < count && !species.empty()) {
    const auto place = species.begin() + world.Random.Next(0, static_cast<int32_t>(species.size()));
    Drawn one{*place, world.Random.Next(row.MinLevel, row.MaxLevel + 1)};
    // A row from 1 to 5 may draw 2 for a species whose base level is 3; it then comes with 3.
    one.Level = std::max(one.Level, one.Rarity().BaseLevel);
    drawn.push_back(one);
    species.erase(place);
  }
  HoldBack(drawn, opposition.Team, row.GetPercentOfDifferenceInMetascores());
  std::vector<Ptr<Creature>> team;
  for (const Drawn& one : drawn) team.push_back(Equip(world, one, row));
  return team;
}

}  // namespace Backend
