// Lists the abilities of a creature as its screens show them, each with its description and icon: what the player
// chooses from, and what the creature does or has of its own accord. Every call makes new models.
#pragma once
#include "creatures/abilities/ability_model.h"
#include "data/records/creatures/creature_static_data.h"

namespace Zal {

class Creature;

// How abilities are to be told.
struct AbilityDisplay {
  bool IsTournamentLevel = false;  // prestige doesn't count there
  bool IsOneVsOne = false;
  bool IsInTeamBattle = false;
  ThresholdDisplay Threshold = ThresholdDisplay::Full;
  RevengeDisplay Revenge = RevengeDisplay::Full;
};

class AbilityModelProvider {
 public:
  // A creature, with all that its milestones may yet bring.
  AbilityModelProvider(const Creature& creature, const AbilityDisplay& display);
  // A species: as the player has it, or with its base values.
  AbilityModelProvider(const Ptr<CreatureStaticData>& species, const AbilityDisplay& display);
  virtual ~AbilityModelProvider() = default;

  std::vector<Ptr<AbilityModel>> GetActiveAbilities() const;
  std::vector<Ptr<AbilityModel>> GetPassiveAbilities() const;

 protected:
  using Models = std::vector<Ptr<AbilityModel>>;

  // What the abilities depend on.
  struct Owner {
    Ptr<CreatureStaticData> Species;
    float Attack = 0;
    float Health = 0;  // of all rounds
    int32_t PrestigeLevel = 0;
    int32_t MilestoneLevel = CreatureStaticData::ALL_MILESTONES;
    int32_t RoundIndex = 0;
    int32_t ReplacedAbility = 0;  // by what prestige has brought, from 1 on; 0 for the last one
  };
  // For creatures in a battle, whose provider also knows which half of an ability counts now.
  AbilityModelProvider(Owner owner, const AbilityDisplay& display)
      : _owner(std::move(owner)), _display(display) {}
  virtual ThresholdDisplay GetThresholdDisplay(const AbilityItem&) const { return _display.Threshold; }
  virtual RevengeDisplay GetRevengeDisplay() const { return _display.Revenge; }

 private:
  static Owner OwnerOf(const Creature& creature);
  static Owner OwnerOf(const Ptr<CreatureStaticData>& species);

  Ptr<AbilityModel> NewModel(const Ptr<AbilityItem>& item) const;
  // Describes the model, and composes its icon.
  void Finish(AbilityModel& model) const;
  void AddSwapInAbility(Models& models) const;
  void AddPassiveAbilities(Models& models, const std::vector<DataLink<PassiveStaticData>>& passives,
                           bool isPrestige) const;
  void AddReactivePassiveAbilities(Models& models,
                                   const std::vector<DataLink<ReactivePassiveStaticData>>& reactives,
                                   bool isPrestige) const;
  // The item of what a passive lets the creature do; none for other passives.
  Ptr<AbilityItem> FindReactionItem(const Ptr<PassiveStaticData>& passive) const;

  const Owner _owner;
  const AbilityDisplay _display;
};

}  // namespace Zal
