/*
 * Turns what a milestone or a prestige level gives into rewards that can be shown, with text, icon
 * and, for abilities, a model. The constructor gathers models of the creature's active and passive
 * abilities once. RewardOf first asks FindModel for an ability; if there is none, it builds a
 * plain reward from the node's or benefit's own name and icon, and Explain adds a title and a
 * longer text where it knows the kind. Abilities that the gathered models lack are built by
 * MakeModel with the same attack and health.
 */
#include "creatures/growth/track_abilities.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "base/values/text.h"
#include "commands/creatures/creature.h"
#include "core/util/localize.h"
#include "creatures/abilities/ability_description_utils.h"
#include "creatures/growth/boost_popups.h"
#include "creatures/stats/creature_helper.h"
#include "data/records/creatures/prestige_benefits.h"

namespace Zal {

namespace {

// What a creature resists looks like armour without words.
void Explain(GrowthReward& reward, std::string_view resistance, float value) {
  // An empty name means that the value is no resistance, and the reward stays as it was.
  if (resistance.empty()) return;
  // A value of 1 is full immunity. For "Stun" at 0.5 the title uses IDS_RESISTS_SOME and the
  // explanation IDS_RESISTANCE_STUN_DESC; at 1 they become IDS_RESISTS_ALL and
  // IDS_IMMUNE_STUN_DESC.
  const bool isAll = value >= 1;
  const std::string name = Orvex::ToUpper(resistance);
  reward.Title = Localize(isAll ? "IDS_RESISTS_ALL" : "IDS_RESISTS_SOME", {Localize("IDS_SHORT_" + name)});
  reward.Explanation = Localize((isAll ? "IDS_IMMUNE_" : "IDS_RESISTANCE_") + name + "_DESC");
  // The title goes on a line above the old text, so the text must be filled in before this is
  // called.
  reward.Text = reward.Title + "\n" + reward.Text;
}

// Picks the explanation by the benefit's class. A kind not listed here keeps an empty title and
// explanation.
void Explain(GrowthReward& reward, const PrestigeBenefitData& benefit) {
  if (const auto* const stat = dynamic_cast<const StatsEnhanceBenefitData*>(&benefit)) {
    reward.Title = Localize(NameOfBoost(stat->StatType)) + " " + reward.Text;
    reward.Explanation = Localize("IDS_PRESTIGE_STAT_DESC");
  } else if (const auto* const boosts = dynamic_cast<const AepPointBenefitData*>(&benefit)) {
    reward.Title = reward.Text;
    reward.Explanation = Localize("IDS_PRESTIGE_BOOSTS_DESC", {boosts->BonusAEPPoint});
  } else if (const auto* const resistance = dynamic_cast<const ResistanceBenefitData*>(&benefit)) {
    Explain(reward, resistance->ResistanceName(), resistance->BonusPercentage);
  }
}

}  // namespace

// The constructor calls this before the base class is built, so it may use only its argument, no
// members. Attack and health are rounded down: 120.9 counts as 120.
AbilityModelProvider::Owner TrackAbilities::OwnerOf(const Creature& creature) {
  const Stats stats = CreatureHelper::CalculateStats(creature);
  return {creature.Data, std::floor(stats.AttackStat.Attack), std::floor(stats.HealthStat.Total),
          std::numeric_limits<int32_t>::max()};
}

TrackAbilities::TrackAbilities(const Creature& creature)
    : AbilityModelProvider(OwnerOf(creature), {}),
      _species(creature.Data),
      _attack(OwnerOf(creature).Attack),
      _health(OwnerOf(creature).Health),
      _models(GetActiveAbilities()) {
  // Passives go behind the active abilities, so a search that could match both finds the active
  // one first.
  const std::vector<Ptr<AbilityModel>> passives = GetPassiveAbilities();
  _models.insert(_models.end(), passives.begin(), passives.end());
}

std::vector<GrowthReward> TrackAbilities::RewardsOf(const MilestoneNode& milestone) const {
  std::vector<GrowthReward> rewards;
  for (const Ptr<MilestoneBaseNode>& node : milestone.Nodes) {
    // Empty nodes are skipped, so the result may be shorter than the list of nodes and the
    // positions need not match.
    if (node) rewards.push_back(RewardOf(*node));
  }
  return rewards;
}

GrowthReward TrackAbilities::RewardOf(const MilestoneBaseNode& node) const {
  if (const Ptr<AbilityModel> model = FindModel(node)) return {model->GetLocalizedAbilityName(), {}, model};
  // A node without a GUID is an attribute: its name is shown as it is, while other names are keys
  // to be localized.
  const bool isAttribute = node.GetGuid().empty();
  GrowthReward reward{isAttribute ? node.GetName() : Localize(node.GetName()), node.GetIcon(), nullptr};
  if (const auto* const resistance = dynamic_cast<const MilestoneFloatAttribute*>(&node))
    Explain(reward, resistance->ResistanceName(), resistance->Value);
  return reward;
}

GrowthReward TrackAbilities::RewardOf(const PrestigeBenefitData& benefit) const {
  if (const Ptr<AbilityModel> model = FindModel(benefit)) {
    return {model->GetLocalizedAbilityName(), {}, model};
  }
  GrowthReward reward{benefit.GetBenefitValue(), benefit.GetBenefitIcon(), nullptr};
  Explain(reward, benefit);
  return reward;
}

// Looks among the creature's own models first, then tries to build one from the species' data.
// Null means that the node is shown as a plain reward.
Ptr<AbilityModel> TrackAbilities::FindModel(const MilestoneBaseNode& node) const {
  const auto* const passive = dynamic_cast<const MilestonePassive*>(&node);
  const auto* const reactive = dynamic_cast<const MilestoneReactive*>(&node);
  const auto found = std::ranges::find_if(_models, [&](const Ptr<AbilityModel>& model) {
    // Passives and reactions are compared by the record they point to, other nodes by GUID. The
    // check for null comes first, so that a missing record on both sides doesn't count as a match.
    if (passive) return model->Passive && model->Passive == passive->Passive.GetNoWarning();
    if (reactive) return model->Reactive && model->Reactive == reactive->Reactive.GetNoWarning();
    return !node.GetGuid().empty() && model->AbilityItem && model->AbilityItem->HasAbility(node.GetGuid());
  });
  if (found != _models.end()) return *found;
  // A reaction that none of the creature's passives leads to.
  const Ptr<AbilityItem> item = node.GetGuid().empty() || passive ? nullptr : node.GetAbilityItem(*_species);
  const Ptr<AbilityModel> model = item ? MakeModel(item) : nullptr;
  if (model) {
    // The model was made just above and is not one of the gathered ones, so these marks don't
    // affect other rewards.
    model->IsOnEscape = dynamic_cast<const MilestoneOnOpponentEscape*>(&node);
    model->IsCounterAttack = dynamic_cast<const MilestoneResponse*>(&node);
  }
  return model;
}

// An ability that comes by a swap always gets a model of its own, marked as prestige. Passives and
// reactions are only looked up, never built.
Ptr<AbilityModel> TrackAbilities::FindModel(const PrestigeBenefitData& benefit) const {
  if (const auto* const swap = dynamic_cast<const AbilitySwapBenefitData*>(&benefit)) {
    // Without the ability's record no model can be made, and the caller falls back to the
    // benefit's text and icon.
    if (!swap->BonusAbility.GetNoWarning()) return nullptr;
    const auto item = New<AbilityItem>();
    item->Ability = swap->BonusAbility;
    const Ptr<AbilityModel> model = MakeModel(item);
    model->IsPrestige = true;
    return model;
  }
  const auto* const passive = dynamic_cast<const NewPassiveBenefitData*>(&benefit);
  const auto* const reactive = dynamic_cast<const NewReactivePassiveBenefitData*>(&benefit);
  const auto found = std::ranges::find_if(_models, [&](const Ptr<AbilityModel>& model) {
    if (passive) return model->Passive && model->Passive == passive->PassiveAbility.GetNoWarning();
    // For a benefit that is neither kind both pointers are null, so no model matches and the
    // result is null.
    return reactive && model->Reactive && model->Reactive == reactive->ReactivePassiveAbility.GetNoWarning();
  });
  return found == _models.end() ? nullptr : *found;
}

Ptr<AbilityModel> TrackAbilities::MakeModel(const Ptr<AbilityItem>& item) const {
  const auto model = New<AbilityModel>(item);
  model->IsCreatureSpecific = true;
  model->Attack = _attack;
  model->Health = _health;
  // Comes last, because the description is made from the model and needs attack and health to be
  // set.
  model->DescriptionModel = AbilityDescriptionUtils::GenerateAbilityDescription(*model, false);
  return model;
}

}  // namespace Zal
