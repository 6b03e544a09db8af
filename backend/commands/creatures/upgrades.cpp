// Stat tokens, milestones and prestige: what makes a creature stronger beyond its levels.
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/player/creatures.h"
#include "backend/rewards/payout.h"
#include "backend/tracking/tracking.h"
#include "commands/roster/creature_tracks.h"
#include "commands/roster/stat_points.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "creatures/stats/creature_stat_distribution_helper.h"
#include "data/records/creatures/creature_attributes_distribution_data.h"
#include "data/records/creatures/creature_milestone_data.h"
#include "data/records/creatures/creature_prestige_config_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/prestige_benefits.h"
#include "data/records/resources/resource_kinds.h"

namespace Backend {

using namespace Zal;
using Tokens = CreatureStatDistributionHelper;

namespace {

// Every command in this file gets its creature here. As Data is checked too, they can follow
// creature->Data without a check of their own.
Ptr<Creature> FindOwned(Session& session, const std::string& species) {
  const Ptr<Creature> creature = session.Player->Get<Creatures>().Find(species);
  if (!creature) throw Refused(CommandResults::CREATURE_NOT_OWNED);
  if (!creature->Data) throw Refused(CommandResults::INPUT_INVALID);
  return creature;
}

// --- Stat tokens

// Takes what it costs besides tokens to raise one stat. Answers the tokens.
int32_t PayForRaise(Creature& creature, const std::string& name, int32_t offset, Payout& payout) {
  const auto stat = std::ranges::find(Tokens::ORDERED_STATS, name, &Tokens::Stat::Name);
  // A creature never has more tokens than this, and each level takes one at least.
  constexpr int32_t MOST = 1000;
  // Offsets below 1 are refused, so nobody can lower a stat to get tokens back this way.
  // RaiseStats leaves out zeros before it calls. The upper bound keeps level + offset small,
  // whatever number the client sends.
  if (stat == Tokens::ORDERED_STATS.end() || offset < 1 || offset > MOST)
    throw Refused(CommandResults::INPUT_INVALID);
  if (Tokens::GoBeyondAttributeCapByUpgrading(creature, offset, stat->Type))
    throw Refused(CommandResults::OVER_ATTRIBUTE_CAP);
  const int32_t level = creature.GetAttributePoints(name).value_or(0);
  // Both costs cover the whole way up: a stat at 4 with an offset of 3 pays for going from 4 to 7.
  // A stat without points yet counts as 0.
  payout.Take(Tokens::GetTotalResourceCostFromOriginalToNewLevel(creature, level, level + offset));
  return Tokens::GetTotalStatTokensCostFromOriginalToNewLevel(creature, level, level + offset);
}

// Goes over the offsets twice. The first pass checks and prices every stat while the creature is
// still unchanged, and the second writes the new levels. A refusal at the last stat therefore
// leaves the attributes of the earlier ones as they were.
void RaiseStats(Session& session, const SetCreatureStatsLevel_Request& request,
                SetCreatureStatsLevel_Response& answer) {
  const Ptr<Creature> creature = FindOwned(session, request.CreatureUniqueID);
  if (!creature->Data->Distribution.GetNoWarning()) throw Refused(CommandResults::INPUT_INVALID);
  Payout payout(*session.Player);
  int32_t tokens = 0;
  for (const auto& [name, offset] : request.StatOffsetsMap) {
    if (offset != 0) tokens += PayForRaise(*creature, name, offset, payout);
  }
  // Compares the sum, since each raise may be affordable alone but not together: with 5 unassigned
  // points, raises for 3 and 4 tokens are refused.
  if (tokens > creature->UnassignedPoints) throw Refused(CommandResults::NOT_ENOUGH_RESOURCES);
  for (const auto& [name, offset] : request.StatOffsetsMap) {
    if (offset != 0) creature->Attributes[name] = creature->GetAttributePoints(name).value_or(0) + offset;
  }
  creature->UnassignedPoints -= tokens;
  answer.CreatureUniqueId = request.CreatureUniqueID;
  answer.Attributes = creature->Attributes;
  answer.UnassignedPoints = creature->UnassignedPoints;
  answer.ModifiedResources = payout.Totals();
}

void ResetStats(Session& session, const ResetCreatureStatsLevels_Request& request,
                ResetCreatureStatsLevels_Response& answer) {
  const Ptr<Creature> creature = FindOwned(session, request.CreatureUniqueID);
  const auto distribution = creature->Data->Distribution.GetNoWarning();
  // A creature without a distribution and a distribution without a cost table both end up as null
  // here, and are refused before anything is paid.
  const auto costs = distribution ? distribution->TokenCostPerPointSpent.GetNoWarning() : nullptr;
  if (!costs) throw Refused(CommandResults::INPUT_INVALID);
  Payout payout(*session.Player);
  // Paid before the creature is touched, so if the payment is refused it keeps its stats and its
  // auto-assign setting.
  payout.Take(costs->ResetAllCost);
  // Or they would be spent again, at once and with the next level.
  creature->AutoAssignEnabled = false;
  Creatures::ReturnTokens(*creature);
  answer.CreatureUniqueId = request.CreatureUniqueID;
  // Has to be read after ReturnTokens, so that the client sees the returned tokens in the count.
  answer.UnassignedPoints = creature->UnassignedPoints;
  answer.ModifiedResources = payout.Totals();
}

void SetAutoAssign(Session& session, const SetCreatureAutoAssign_Request& request,
                   SetCreatureAutoAssign_Response& answer) {
  const Ptr<Creature> creature = FindOwned(session, request.CreatureUniqueID);
  // Only stores the setting; this command spends no tokens itself.
  creature->AutoAssignEnabled = answer.AutoAssignEnabled = request.AutoAssignEnabled;
  answer.CreatureUniqueId = request.CreatureUniqueID;
}

// --- Milestones and prestige

void BuyMilestone(Session& session, const PurchaseCreatureMilestone_Request& request,
                  PurchaseCreatureMilestone_Response& answer) {
  const Ptr<Creature> creature = FindOwned(session, request.CreatureGuid);
  const auto track = creature->Data->Milestone.GetNoWarning();
  // MilestoneLevel is the index of the last milestone reached, counted from 0, so the next one is
  // also the index into Milestones.
  const int32_t next = creature->MilestoneLevel + 1;
  // Milestones are bought one by one and in order. A request that arrives twice is refused the
  // second time, because MilestoneLevel has moved on. The check against the size also guards the
  // index used for the cost below.
  if (!track || request.MilestoneIndex != next || next >= std::ssize(track->Milestones))
    throw Refused(CommandResults::INPUT_INVALID);
  if (next > track->GetMilestoneLevel(creature->Level)) throw Refused(CommandResults::NOT_ENOUGH_LEVEL);
  Payout payout(*session.Player);
  payout.Take(track->Milestones[static_cast<size_t>(next)].UnlockCost);
  creature->MilestoneLevel = answer.CurrentMilestoneLevel = next;
  answer.CreatureUID = request.CreatureGuid;
  answer.NewResourcesValues = payout.Totals();
  auto report = FactsOf(*creature);
  // The index counts from 0 but the report from 1: index 2 is reported as 3.
  report["new_milestone_unlock_order"] = next + 1;
  Track(answer, &TrackingConfiguration::MilestoneUnlock, std::move(report));
}

using PrestigeLevels = std::vector<Ptr<CreaturePrestigeLevelData>>;

// A creature without a prestige track gets an empty list, so callers can rely on its size and need
// no case for null.
PrestigeLevels PrestigeLevelsOf(const Creature& creature) {
  const auto track = creature.Data->PrestigeConfig.GetNoWarning();
  return track ? track->GetCreaturePrestigeLevelDatas() : PrestigeLevels();
}

void BuyPrestige(Session& session, const PurchasePrestigeLevel_Request& request,
                 PurchasePrestigeLevel_Response& answer) {
  const Ptr<Creature> creature = FindOwned(session, request.CreatureUniqueID);
  const auto track = creature->Data->PrestigeConfig.GetNoWarning();
  const PrestigeLevels levels = PrestigeLevelsOf(*creature);
  // The number of levels bought is also the index of the next one: with 2 bought, the target must
  // be 3 and its data is levels[2].
  const int32_t place = creature->CreaturePrestigeLevel;
  if (request.TargetPrestigeLevel != place + 1 || place >= std::ssize(levels))
    throw Refused(CommandResults::INPUT_INVALID);
  const CreaturePrestigeLevelData& next = *levels[static_cast<size_t>(place)];
  // Without a track the list is empty and the check above has already refused, so track can be
  // used here. Both requirements must be met, hence the higher one: with 20 for the track and 25
  // for the level, the creature needs 25.
  if (creature->Level < std::max(track->PrestigeUnlockLevel, next.UnlockLevel))
    throw Refused(CommandResults::PRESTIGE_LOCKED);
  Payout payout(*session.Player);
  payout.Take(next.UnlockCost);
  const auto [dna, amount] = next.GetDnaResourceCost(*creature->Data);
  // The DNA comes on top of UnlockCost, and only for levels that ask for it.
  if (dna) payout.Take(dna->TypeId, amount);
  creature->CreaturePrestigeLevel = answer.TargetPrestigeLevel = place + 1;
  answer.CreatureUniqueId = request.CreatureUniqueID;
  answer.ModifiedResources = payout.Totals();
}

// Which of the creature's own abilities gives way to the one that prestige has brought.
void SwapAbility(Session& session, const PrestigeAbilitySwap_Request& request,
                 PrestigeAbilitySwap_Response& answer) {
  const Ptr<Creature> creature = FindOwned(session, request.CreatureUniqueID);
  PrestigeLevels levels = PrestigeLevelsOf(*creature);
  // Keeps just the levels that were bought: of 5 levels with 2 bought, the first two stay. The
  // minimum prevents resize from growing the list, which would add null pointers that the search
  // below would follow.
  levels.resize(std::min(levels.size(), static_cast<size_t>(creature->CreaturePrestigeLevel)));
  const bool isOffered = std::ranges::any_of(levels, [](const Ptr<CreaturePrestigeLevelData>& level) {
    return bool(level->PrestigeBenefitData.As<AbilitySwapBenefitData>());
  });
  if (!isOffered) throw Refused(CommandResults::PRESTIGE_LOCKED);
  const auto own = creature->Data->GetAbilityListData(0, creature->MilestoneLevel);
  // The last position is included: with four abilities, 4 is accepted and 5 is not. The bounds
  // also make sure that the index fits into the int32_t it is cast to below.
  if (request.ReplacementIndex < CreaturePrestigeHelper::FIRST_REPLACEABLE ||
      request.ReplacementIndex > std::ssize(own))
    throw Refused(CommandResults::INPUT_INVALID);
  creature->PrestigeAbilitySwapIndex = static_cast<int32_t>(request.ReplacementIndex);
  answer.CreatureUniqueId = request.CreatureUniqueID;
  answer.ReplacementIndex = creature->PrestigeAbilitySwapIndex;
}

}  // namespace

const Area UPGRADES([](CommandTable& commands) {
  commands.Add<SetCreatureStatsLevel_Request>(&RaiseStats);
  commands.Add<ResetCreatureStatsLevels_Request>(&ResetStats);
  commands.Add<SetCreatureAutoAssign_Request>(&SetAutoAssign);
  commands.Add<PurchaseCreatureMilestone_Request>(&BuyMilestone);
  commands.Add<PurchasePrestigeLevel_Request>(&BuyPrestige);
  commands.Add<PrestigeAbilitySwap_Request>(&SwapAbility);
});

}  // namespace Backend
