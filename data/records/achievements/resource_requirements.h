// Requirements about resources, incubators, scents and supply drops.
#pragma once
#include "data/records/achievements/counted_requirement.h"

namespace Zal {

// Counts one resource in one of three ways, chosen by TargetAmountType. Its kind names a trigger
// and no text, whereas the other requirements in this header add one with a {0} placeholder.
struct CollectResourceRequirement : OptionalRetroactiveRequirementData {
  enum class AmountType { TotalCollected, TotalExpended, CurrentValue };

  DataLink<ResourceTypeData> ResourceType;
  AmountType TargetAmountType = AmountType::TotalCollected;
  // Links to a record of the older achievement kind, a different type from the requirement itself.
  DataLink<CollectCoinsAchievementData> LegacyRetroactive;

  // The key of the resource's name as descriptions of requirements use it.
  static std::string GetLocId(const Ptr<ResourceTypeData>& resource);

  RequirementKind GetKind() const override { return {RequirementTriggers::ResourceTransformation}; }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(CollectResourceRequirement::AmountType);

struct ScentsUseRequirement : CountedRequirement {
  std::vector<DataLink<PheromoneResourceData>> RequiredScents;  // any, when there are none

  RequirementKind GetKind() const override {
    return {RequirementTriggers::ScentsUsed, "Current Creatures: {0}"};
  }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct SupplyDepotCollectionRequirement : CountedRequirement {
  bool TargetIsEventSD = false;
  bool InSameSession = false;

  // Names a second trigger after the text, StartBootstrap, which no other requirement in this
  // header does.
  RequirementKind GetKind() const override {
    return {RequirementTriggers::SupplyDropCollected, "Current Creatures: {0}",
            RequirementTriggers::StartBootstrap};
  }
  void Describe(Fields& fields) override;
};

// --- Incubators

struct IncubatorRequirement : CountedRequirement {
  // The member has the name of its type, so the type needs the Zal:: prefix; inside this struct
  // the bare name means the member.
  Ptr<Zal::IncubatorCategoryFilterList> IncubatorCategoryFilterList;

  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;

 protected:
  // Protected, so that this type serves only as a base. The derived requirements supply the
  // trigger and share the filter and its text.
  IncubatorRequirement() = default;
  std::string GetIncubatorText() const;
};

// Adds nothing but its trigger; fields, substrings and description are inherited.
struct ActivateIncubatorRequirement : IncubatorRequirement {
  RequirementKind GetKind() const override {
    return {RequirementTriggers::ActivateIncubator, "Current Creatures: {0}"};
  }
};

struct SpeedupIncubatorRequirement : IncubatorRequirement {
  RequirementKind GetKind() const override {
    return {RequirementTriggers::SpeedupIncubator, "Current Creatures: {0}"};
  }
};

// Has a field of its own besides the inherited filter, hence its own overrides of
// GetDynamicSubstrings and Describe.
struct CollectingIncubatorRequirement : IncubatorRequirement {
  enum class IncubatorType {
    Any,
    DailyBattle,
    PVP,
    Championship,
    AllianceMissions,
    Store,
    Free,
    Raid,
    Tte,
    PveChallenge
  };

  // Any is the first enumerator, so a zero value means no restriction, too.
  IncubatorType RequiredIncubatorType = IncubatorType::Any;

  RequirementKind GetKind() const override {
    return {RequirementTriggers::CollectingIncubator, "Current Creatures: {0}"};
  }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(CollectingIncubatorRequirement::IncubatorType);

}  // namespace Zal
