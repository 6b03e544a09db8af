/*
 * Collects a creature's abilities from its species record and makes a finished model of each. The
 * constructors reduce a creature or a species to an Owner, whose numbers are taken once, so later
 * changes to the creature need a new provider. For most abilities NewModel fills in the common
 * state, the caller sets the flags of the kind, and Finish derives the description and the icon
 * from them, in that order.
 */
#include "creatures/abilities/ability_model_provider.h"

#include <cmath>

#include "commands/creatures/creature.h"
#include "creatures/abilities/ability_description_utils.h"
#include "creatures/abilities/ability_icon_utils.h"
#include "creatures/stats/creature_helper.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "data/records/battles/passive_behavior.h"
#include "data/records/battles/passive_static_data.h"
#include "data/records/battles/reactive_passive_static_data.h"
#include "session/player/player_save.h"

namespace Zal {

AbilityModelProvider::Owner AbilityModelProvider::OwnerOf(const Creature& creature) {
  const Stats stats = CreatureHelper::CalculateStats(creature);
  // Fractions are dropped, so an attack of 153.9 counts as 153. MilestoneLevel keeps its default
  // of ALL_MILESTONES, not the creature's own level, so that abilities still locked are listed
  // too.
  Owner owner{creature.Data, std::floor(stats.AttackStat.Attack), std::floor(stats.HealthStat.Total),
              creature.CreaturePrestigeLevel};
  owner.ReplacedAbility = creature.PrestigeAbilitySwapIndex;
  return owner;
}

AbilityModelProvider::Owner AbilityModelProvider::OwnerOf(const Ptr<CreatureStaticData>& species) {
  if (const auto owned = PlayerSave::Instance().GetOwnedCreature(*species)) return OwnerOf(*owned);
  // Without an owned creature, the attack is that of the first round, and prestige stays at 0.
  return {species, static_cast<float>(species->GetAttribute(0)->MaxAttackPower),
          static_cast<float>(species->GetTotalHp())};
}

AbilityModelProvider::AbilityModelProvider(const Creature& creature, const AbilityDisplay& display)
    : AbilityModelProvider(OwnerOf(creature), display) {}

AbilityModelProvider::AbilityModelProvider(const Ptr<CreatureStaticData>& species,
                                           const AbilityDisplay& display)
    : AbilityModelProvider(OwnerOf(species), display) {}

// The item is dereferenced, so callers rule out null first. The displays come from virtual
// methods, which lets a battle provider choose per item.
Ptr<AbilityModel> AbilityModelProvider::NewModel(const Ptr<AbilityItem>& item) const {
  const auto model = New<AbilityModel>(item);
  model->ThresholdDisplay = GetThresholdDisplay(*item);
  model->RevengeDisplay = GetRevengeDisplay();
  model->IsCreatureSpecific = true;
  model->IsInTeamBattle = _display.IsInTeamBattle;
  model->Attack = _owner.Attack;
  model->Health = _owner.Health;
  return model;
}

// Must come after the flags are set: the icon depends on IsPassive and the marks of the kind, and
// wouldn't follow a later change. IconVisualComponent stays null for abilities whose icon isn't
// composed.
void AbilityModelProvider::Finish(AbilityModel& model) const {
  model.DescriptionModel = AbilityDescriptionUtils::GenerateAbilityDescription(model, _display.IsOneVsOne);
  const Ptr<AbilityStaticData> ability = model.GetAbility();
  if (ability && ability->ShouldAutoGenerateAbilityIcon()) {
    model.IconVisualComponent = AbilityIconUtils::GenerateAbilityIcon(model);
  }
}

AbilityModelProvider::Models AbilityModelProvider::GetActiveAbilities() const {
  using Prestige = CreaturePrestigeHelper;
  const CreatureStaticData& species = *_owner.Species;
  // Level 0 stands in for the creature's own prestige in both the swap lookup and the list of
  // abilities, so the two agree.
  const int32_t prestige = _display.IsTournamentLevel ? 0 : _owner.PrestigeLevel;
  const std::string swap = Prestige::GetPrestigeSwapAbilityGuid(species, prestige);
  Models models;
  for (const auto& item : Prestige::GetAbilities(species, _owner.RoundIndex, _owner.MilestoneLevel, prestige,
                                                 _owner.ReplacedAbility)) {
    models.push_back(NewModel(item));
    // An empty swap means that prestige has replaced nothing, and then no ability is marked.
    models.back()->IsPrestige = !swap.empty() && item->Ability.Guid == swap;
    Finish(*models.back());
  }
  return models;
}

AbilityModelProvider::Models AbilityModelProvider::GetPassiveAbilities() const {
  using Prestige = CreaturePrestigeHelper;
  const CreatureStaticData& species = *_owner.Species;
  const bool hasPrestige = !_display.IsTournamentLevel;
  Models models;
  AddSwapInAbility(models);
  AddPassiveAbilities(models, species.GetPassiveListData(_owner.RoundIndex, _owner.MilestoneLevel), false);
  if (hasPrestige) {
    AddPassiveAbilities(models, Prestige::GetPrestigeBonusPassiveList(species, _owner.PrestigeLevel), true);
  }
  AddReactivePassiveAbilities(
      models, species.GetReactivePassiveList(_owner.RoundIndex, _owner.MilestoneLevel), false);
  if (hasPrestige) {
    AddReactivePassiveAbilities(
        models, Prestige::GetPrestigeBonusReactivePassiveList(species, _owner.PrestigeLevel), true);
  }
  // Comes with its description already, so it doesn't go through Finish, which would replace it.
  if (species.IsTiny) models.push_back(AbilityModel::CreateTinyPassiveModel());
  return models;
}

void AbilityModelProvider::AddSwapInAbility(Models& models) const {
  const auto item = _owner.Species->GetSwapInAbilityData(_owner.RoundIndex, _owner.MilestoneLevel);
  if (!item) return;
  models.push_back(NewModel(item));
  models.back()->IsSwapIn = true;
  Finish(*models.back());
}

Ptr<AbilityItem> AbilityModelProvider::FindReactionItem(const Ptr<PassiveStaticData>& passive) const {
  Ptr<AbilityItem> item;
  switch (FindReaction(passive)) {
    case PassiveReaction::CounterAttack:
      item = _owner.Species->GetAbilityResponseData(_owner.RoundIndex, _owner.MilestoneLevel);
      break;
    case PassiveReaction::OnOpponentEscape:
      item = _owner.Species->GetAbilityOnOpponentEscapeData(_owner.RoundIndex, _owner.MilestoneLevel);
      break;
    case PassiveReaction::None:
      break;
  }
  // An item that names no ability counts as none, so AddPassiveAbilities shows its passive as a
  // standalone one instead of an ability without content.
  return item && !item->Ability.IsEmpty() ? item : nullptr;
}

void AbilityModelProvider::AddPassiveAbilities(Models& models,
                                               const std::vector<DataLink<PassiveStaticData>>& passives,
                                               bool isPrestige) const {
  for (const DataLink<PassiveStaticData>& link : passives) {
    const Ptr<PassiveStaticData> passive = link.GetNoWarning();
    // A passive whose record or behaviour is missing is left out of the list without a log entry.
    if (!passive || !passive->Behavior.GetNoWarning()) continue;
    const Ptr<AbilityItem> item = FindReactionItem(passive);
    if (!item) {
      models.push_back(AbilityModel::CreateStandalonePassiveModel(passive));
      continue;
    }
    const Ptr<AbilityModel> model = NewModel(item);
    model->Passive = passive;
    model->IsCounterAttack = FindReaction(passive) == PassiveReaction::CounterAttack;
    // FindReactionItem gives an item for two reactions only, so what isn't a counter-attack is an
    // escape here. A third reaction added there would be taken for an escape too.
    model->IsOnEscape = !model->IsCounterAttack;
    model->IsPrestige = isPrestige;
    Finish(*model);
    models.push_back(model);
  }
}

void AbilityModelProvider::AddReactivePassiveAbilities(
    Models& models, const std::vector<DataLink<ReactivePassiveStaticData>>& reactives,
    bool isPrestige) const {
  for (const DataLink<ReactivePassiveStaticData>& link : reactives) {
    const Ptr<ReactivePassiveStaticData> reactive = link.GetNoWarning();
    // The ability is checked here because NewModel dereferences it.
    if (!reactive || !reactive->Ability) continue;
    const Ptr<AbilityModel> model = NewModel(reactive->Ability);
    model->Reactive = reactive;
    model->IsPrestige = isPrestige;
    Finish(*model);
    models.push_back(model);
  }
}

}  // namespace Zal
