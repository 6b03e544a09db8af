#include "analytics/service/creature_items.h"

#include <algorithm>
#include <cmath>

#include "analytics/hub/properties.h"
#include "analytics/reports/reports.h"
#include "analytics/service/player_state.h"
#include "creatures/stats/creature_helper.h"
#include "creatures/stats/creature_stat_distribution_helper.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/family_static_data.h"
#include "data/records/creatures/rarity_static_data.h"

namespace Zal {

using namespace Kestova::Analytics;
using Tokens = CreatureStatDistributionHelper;

namespace {

// In the order in which they are told.
constexpr std::pair<EAttributeType, const char*> OMEGA_STATS[] = {
    {EAttributeType::Attack, "omega_attack"},
    {EAttributeType::Health, "omega_health"},
    {EAttributeType::Speed, "omega_speed"},
    {EAttributeType::Defense, "omega_armor"},
    {EAttributeType::CriticalHitChance, "omega_crit_chance"},
    {EAttributeType::CriticalHitMultiplier, "omega_crit_damage"},
};

int32_t Percent(float fraction) { return int32_t(std::nearbyint(fraction * 100)); }

CreatureLevels LevelsOf(const Creature& creature, int32_t level, int32_t prestige) {
  return {level, prestige, creature.MilestoneLevel};
}

}  // namespace

std::vector<UniquePlayerItemResource> ResourcesOf(const Creature& creature, int32_t level, Moment moment) {
  const Stats stats =
      CreatureHelper::CalculateStats(creature, LevelsOf(creature, level, creature.CreaturePrestigeLevel));
  const auto change = [moment](const std::string& resource) {
    return moment == Moment::AfterAnswer ? ChangesOfAnswer::Present().Of(resource) : 0;
  };
  const std::string& species = creature.Data->DevName;
  std::vector<UniquePlayerItemResource> resources = {
      {"aep", "ae_attack", stats.AttackStat.Level + change("aep_attack")},
      {"aep", "ae_health", stats.HealthStat.Level + change("aep_health")},
      {"aep", "ae_speed", stats.SpeedStat.Level + change("aep_speed")},
      {"dna", species, int32_t(creature.Dna) + change(species)},
      {"stat_tokens", "remaining_stat_tokens", creature.UnassignedPoints}};
  if (!creature.Data->IsOmega()) return resources;
  for (const auto& [type, name] : OMEGA_STATS)
    resources.push_back({"stat_tokens", name, Tokens::GetTokenSpentOnAttribute(creature, type)});
  return resources;
}

std::map<std::string, int32_t> StatsOf(const Creature& creature, int32_t level, int32_t prestige) {
  const Stats stats = CreatureHelper::CalculateStats(creature, LevelsOf(creature, level, prestige));
  return {{"aep_health", int32_t(stats.HealthStat.Total)},
          {"aep_attack", int32_t(stats.AttackStat.Attack)},
          {"aep_speed", int32_t(stats.SpeedStat.Speed)},
          {"aep_armor", Percent(stats.Defense)},
          {"aep_crit_chance", Percent(stats.CriticalChance)},
          {"aep_crit_damage", Percent(stats.CriticalMultiplier)}};
}

std::map<std::string, std::string> PropertiesOf(const CreatureStaticData& species, const std::string& guid,
                                                const Creature* creature, std::optional<bool> hasFought) {
  const auto skin = creature ? creature->GetSkinData() : nullptr;
  const auto number = [creature](int32_t value) { return creature ? std::to_string(value) : NOT_AVAILABLE; };
  std::map<std::string, std::string> properties = {
      {"creature_id", guid},
      {"creature_class", species.CreatureClass()->DevName},
      {"creature_family", species.Family()->DevName},
      {"creature_skin", skin ? skin->DevName : NOT_AVAILABLE},
      {"prestige_level", number(creature ? creature->CreaturePrestigeLevel : 0)},
      {"new_milestone_unlock_order", number(creature ? creature->MilestoneLevel + 1 : 0)},
      {"new_milestone_level", "0"}};
  if (hasFought) properties["participated_in_battle"] = *hasFought ? "True" : "False";
  return properties;
}

UniquePlayerItem ItemOf(const Creature& creature, int32_t level, Moment moment) {
  const CreatureStaticData& species = *creature.Data;
  return {.UpiUUID = ItemUuid(creature.CreatureDataId),
          .UpiType = species.DevName,
          .UpiSubtype = species.Rarity()->DevName,
          .Level = level,
          .Resources = ResourcesOf(creature, level, moment),
          .Stats = StatsOf(creature, level, creature.CreaturePrestigeLevel),
          .Properties = PropertiesOf(species, creature.CreatureDataId, &creature)};
}

int32_t& BalanceOf(UniquePlayerItem& item, const std::string& resource) {
  const auto found = std::ranges::find_if(*item.Resources, [&](const UniquePlayerItemResource& one) {
    return one.ResourceType == resource || one.ResourceSubtype == resource;
  });
  if (found == item.Resources->end()) throw Engine::InvalidOperation("No creature has " + resource);
  return found->Balance;
}

void TakeBackTokens(UniquePlayerItem& item, const Properties& spent) {
  for (const auto& [type, resource] : OMEGA_STATS) {
    const auto* const stat = std::ranges::find(Tokens::ORDERED_STATS, type, &Tokens::Stat::Type);
    const int32_t tokens = GetProperty<int32_t>(spent, std::string(stat->Name)).value_or(0);
    if (tokens == 0) continue;
    BalanceOf(item, resource) -= tokens;
    BalanceOf(item, "remaining_stat_tokens") += tokens;
  }
}

UniquePlayerItemUsage UsageOf(UniquePlayerItemChangeType change, std::optional<UniquePlayerItem> before,
                              std::optional<UniquePlayerItem> after) {
  const Uuid id = before ? before->UpiUUID : after->UpiUUID;
  return {id, change, std::move(before), std::move(after)};
}

}  // namespace Zal
