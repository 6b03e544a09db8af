// One ability of a creature as screens show it: active, a reaction, or a passive. It bundles the records that
// tell about the ability with the creature's present state, and keeps the description and the icon that were
// made for it. AbilityModelProvider makes the models of a creature.
#pragma once
#include "creatures/abilities/ability_description_model.h"
#include "creatures/abilities/ability_icon_visual_component.h"
#include "data/records/abilities/ability_item.h"

namespace Zal {

class AbilityModel : public Engine::Object {
 public:
  AbilityModel() = default;
  // Without the numbers of a creature.
  explicit AbilityModel(Ptr<Zal::AbilityItem> ability, Ptr<ReactivePassiveStaticData> reactive = nullptr)
      : AbilityItem(std::move(ability)), Reactive(std::move(reactive)) {}

  // Passives that are no abilities come with their description.
  static Ptr<AbilityModel> CreateTinyPassiveModel();
  static Ptr<AbilityModel> CreateStandalonePassiveModel(const Ptr<PassiveStaticData>& passive);

  Ptr<Zal::AbilityItem> AbilityItem;         // none for a passive that is no ability
  Ptr<ReactivePassiveStaticData> Reactive;   // only for reactive abilities, whose item is AbilityItem
  Ptr<PassiveStaticData> Passive;            // of a counter-attack, or of an escape; or one by itself
  Zal::ThresholdDisplay ThresholdDisplay{};  // which half of the ability counts now
  Zal::RevengeDisplay RevengeDisplay{};
  bool IsTinyPassive = false;  // what keeps tiny creatures safe
  bool IsStandalonePassive = false;
  bool IsSwapIn = false;  // acts when the creature is swapped in
  bool IsCounterAttack = false;
  bool IsOnEscape = false;          // acts when the opponent leaves
  bool IsPrestige = false;          // an ability gained by prestige
  bool IsInTeamBattle = false;      // where an ability may meet several, or others than the player thinks
  bool IsCreatureSpecific = false;  // has the numbers of one creature, which are these
  float Attack = 0;
  float Health = 0;  // of all rounds

  Ptr<AbilityDescriptionModel> DescriptionModel;
  Ptr<AbilityIconVisualComponent> IconVisualComponent;  // only when the icon is composed

  bool IsThreshold() const { return bool(AbilityItem.As<ThresholdAbilityItem>()); }
  bool IsRevenge() const { return bool(AbilityItem.As<RevengeAbilityItem>()); }
  // Anything that the player doesn't choose himself.
  bool IsPassive() const {
    return IsTinyPassive || IsStandalonePassive || IsSwapIn || IsCounterAttack || IsOnEscape || Reactive ||
           Passive;
  }
  // The item's first ability, or none.
  Ptr<AbilityStaticData> GetAbility() const;

  std::string GetAbilityNameLocId() const;
  std::string GetLocalizedAbilityName() const;
};

}  // namespace Zal
