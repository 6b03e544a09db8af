/*
 * Puts together the team for a battle against the computer from the places in the request. The
 * player's creatures are clamped to the battle's rules, then those that the battle brings are set
 * among them. The places may have gaps while the team has none, so each step that walks both moves
 * on in the team just for a filled place. A team that doesn't fit is refused before any milestones
 * are lowered.
 */
#include "backend/opponents/allowed_team.h"

#include <algorithm>
#include <map>

#include "backend/framework/refused.h"
#include "backend/player/teams.h"
#include "commands/creatures/clamped_creature.h"
#include "commands/live_events/forced_creatures.h"
#include "features/constraints/constraints.h"

namespace Backend {

using namespace Zal;

namespace {

bool Allows(const ITeamSelectSlotData& place, const Creature& creature) {
  // Who stands here was set by the battle itself, so the constraints aren't asked.
  if (ForcedCreatureOf(place)) return true;
  return std::ranges::all_of(place.GetConstraints(), [&](const auto& constraint) {
    return constraint->IsCreatureValidForConstraint(creature);
  });
}

// Where only some rarities may stand, omega creatures fight with fewer milestones.
void LowerMilestones(const ITeamSelectSlotData& place, Creature& creature) {
  const auto most = ConstraintHelper::GetHighestMilestoneCreatureLevelAllowed(place.GetConstraints());
  if (most && !ForcedCreatureOf(place)) creature.MilestoneLevel = creature.GetFlooredMilestoneLevel(*most);
}

// The team has those who stand in the places, in their order.
bool FitsPlaces(const TeamPlaces& places, const std::vector<Ptr<Creature>>& team,
                const IPveBattleData& battle) {
  const auto rules = battle.GetPlayerSlots();
  // Without rules for single places, the size of the team alone decides.
  if (rules.empty()) return std::ssize(team) <= battle.GetPlayerCreatureLimit();
  if (places.size() > rules.size()) return false;
  auto creature = team.begin();
  // With the places "a", "", "b" and a team of two, the third place is checked against the second
  // creature.
  for (size_t place = 0; place < places.size(); ++place)
    if (!places[place].empty() && !Allows(*rules[place], **creature++)) return false;
  return MayBegin(places, rules);
}

// Those whom the battle itself brings.
std::map<size_t, Ptr<Creature>> ForcedCreaturesOf(const IPveBattleData& battle) {
  std::map<size_t, Ptr<Creature>> forced;
  const auto rules = battle.GetPlayerSlots();
  for (size_t place = 0; place < rules.size(); ++place) {
    // A place may have no rules at all.
    const auto creature = rules[place] ? ForcedCreatureOf(*rules[place]) : nullptr;
    if (creature) forced[place] = creature;
  }
  return forced;
}

}  // namespace

TeamPlaces ChosenPlaces(const CreateMatch_Request& request) {
  TeamPlaces places;
  for (const auto& one : request.Options->Get<OrvexNet::SessionList>("pdp")) places.push_back(one.ToText());
  return places;
}

std::vector<Ptr<Creature>> AllowedTeam(Account& player, const CreateMatch_Request& request,
                                       const IPveBattleData& battle) {
  TeamPlaces places = ChosenPlaces(request);
  const auto forced = ForcedCreaturesOf(battle);
  // What the player named for such a place is ignored; otherwise his creature would join the team
  // without a place to stand in.
  for (const auto& [place, _] : forced)
    if (place < places.size()) places[place].clear();
  std::vector<std::string> species = places;
  std::erase(species, "");
  // If the battle brings creatures and he chose none, TeamOf isn't asked for an empty team.
  const bool hasNoChoice = species.empty() && !forced.empty();
  const auto chosen = hasNoChoice ? std::vector<Ptr<Creature>>() : TeamOf(player, species);
  auto team = ClampCreatures(chosen, battle.GetModifiersData());
  // A smaller team means that clamping left somebody out, which refuses the whole team below.
  const bool areAllAllowed = team.size() == chosen.size();
  for (const auto& [place, creature] : forced) {
    // The battle's place may lie beyond those in the request: with one place named and a creature
    // forced to index 2, there are three, the middle one empty.
    places.resize(std::max(places.size(), place + 1));
    // Filled places before this one give the position in the team. With "a", "", "b" and a forced
    // creature at index 1 that is 1, between the two. The map goes through the places in ascending
    // order, so forced creatures further ahead are counted already.
    const auto before = std::count_if(places.begin(), places.begin() + static_cast<ptrdiff_t>(place),
                                      [](const auto& one) { return !one.empty(); });
    places[place] = creature->CreatureDataId;
    // If somebody was left out, the count no longer matches the team and could point past its end.
    if (areAllAllowed) team.insert(team.begin() + before, creature);
  }
  if (!areAllAllowed || !FitsPlaces(places, team, battle))
    throw Refused(CommandResults::INVALID_PVE_CREATURES);
  const auto rules = battle.GetPlayerSlots();
  auto creature = team.begin();
  // Without rules there are more places than rules, and nothing is lowered.
  for (size_t place = 0; place < std::min(places.size(), rules.size()); ++place)
    if (!places[place].empty()) LowerMilestones(*rules[place], **creature++);
  return team;
}

}  // namespace Backend
