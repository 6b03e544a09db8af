// Live events that change the rules around creatures: cheaper evolution and fusion, cheaper incubators, a free
// one, and the creatures that are put forward.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/events/tournament_creatures_rule_object.h"

namespace Zal {

class StoreItemObject;

// A pool of species, made of several lists.
struct CreatureListObject : Orvex::GlimraObject {
  std::vector<Ptr<CreatureStaticListDataObject>> CreatureList;

  std::vector<DataLink<CreatureStaticData>> CreatureStaticDataList() const {
    return MergeLists(CreatureList);
  }
  // In the same order.
  std::vector<std::string> GetGuidList() const;

  void Describe(Fields& fields) override;
};

struct CreatureNewlyAddedToTrackerEvent : Orvex::GlimraEvent {
  // The tracker shows them in a section of their own.
  std::vector<DataLink<CreatureStaticData>> NewCreaturesList;

  std::string GetDescription() const override {
    return "Creatures that were newly added to the map and can be tracked now. The creature tracker shows them "
           "in its section \"New\".";
  }
  void Describe(Fields& fields) override;
};

struct FreeIncubatorEvent : Orvex::GlimraEvent {
  DataLink<RewardIncubatorV2Data> FreeIncubator;  // the store gives it away

  // Puts it in the place of the usual one. Nothing happens to other items.
  void ChangeItem(StoreItemObject& item) const;
  std::string GetDescription() const override { return "This is a Glimra FreeIncubatorEvent"; }
  void Describe(Fields& fields) override;
};

// Four creatures for players who have just finished the tutorial.
struct PostFTUERequiredDinosEvent : Orvex::GlimraEvent {
  std::array<DataLink<CreatureStaticData>, 4> RequiredDinoLinks;

  // One that doesn't exist is none.
  std::vector<Ptr<CreatureStaticData>> RequiredDinos() const;
  // All four exist.
  bool IsDinoEventValid() const;
  std::string GetDescription() const override { return "This is a Glimra PostFTUERequiredDinosEvent"; }
  void Describe(Fields& fields) override;
};

// In percent.
struct CreatureCostReductionObject : Orvex::GlimraObject {
  DataLink<RarityStaticData> RarityFilter;
  int32_t FusionCoinCostReductionPercentage = 0;
  int32_t EvolutionDnaCostReductionPercentage = 0;
  int32_t EvolutionCoinCostReductionPercentage = 0;

  int32_t GetHighestReductionPercentage() const;
  bool HasCostReduction() const { return GetHighestReductionPercentage() > 0; }

  void Describe(Fields& fields) override;
};

struct CreatureCostReductionEvent : Orvex::GlimraEvent {
  std::vector<Ptr<CreatureCostReductionObject>> CostReductionByRarity;
  // Either the only species with a reduction, or those without one.
  std::vector<DataLink<CreatureStaticData>> CreatureFilterList;
  bool IsCreatureFilterWhitelist = false;

  bool IsCreatureCostReductionEventValid() const;
  // None for a creature without a reduction.
  Ptr<CreatureCostReductionObject> GetCostReductionByCreature(const std::string& creatureGuid) const;
  Ptr<CreatureCostReductionObject> GetCostReductionByCreature(const CreatureStaticData& species) const;
  Ptr<CreatureCostReductionObject> GetCostReductionByRarity(const std::string& rarityGuid) const;
  static bool CheckPercentageValidity(int32_t value) { return value >= 0 && value <= 100; }

  // Of several events, the one that counts: the valid one that ends last, and the first of equals. Or none.
  static Ptr<CreatureCostReductionEvent> Choose(const std::vector<Ptr<CreatureCostReductionEvent>>& running);
  // At least 1: nothing becomes free.
  static int64_t ApplyDiscount(int64_t cost, int32_t percentage);

  std::string GetDescription() const override {
    return "This is a glimra DinoLevelRequirementReductionEvent";
  }
  void Describe(Fields& fields) override;
};

struct PvPIncubatorCostReductionObject : Orvex::GlimraObject {
  int32_t CurrencyCostReductionPercent = 0;
  std::string TitleLoc;  // localisation keys
  std::string DescriptionLoc;

  void Describe(Fields& fields) override;
};

// Incubators from the arena open for less.
class PvPIncubatorCostReductionEvent : public Orvex::GlimraEvent {
 public:
  Ptr<PvPIncubatorCostReductionObject> PvPIncubatorCostReduction;

  int32_t GetEventPercent() const;
  bool IsValid() const { return GetEventPercent() > 0; }
  // Below 0 when this event is the better one: it reduces more, or as much for longer. 0 for equal ones.
  int32_t CompareTo(const PvPIncubatorCostReductionEvent& other) const;

  std::string GetDescription() const override {
    return "Event for PvP Incubator Cost Reduction through Quenlow";
  }
  void Describe(Fields& fields) override;
};

}  // namespace Zal
