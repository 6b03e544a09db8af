// Requirements that drones fulfil: those that players steer, and those that they send on expeditions.
#pragma once
#include "data/records/achievements/counted_requirement.h"
#include "data/records/achievements/drone_score.h"

namespace Zal {

enum class DartHitType { AnyFire, Hit, Direct, Miss };
EnumerationNames NamesOf(DartHitType);

// Counts darts, but is looked at when a drone session ends, not after each dart, because
// EndDroneSession is its trigger. The fields here only say which darts count; how many are needed
// is left to CountedRequirement.
struct DartThrowRequirement : CountedRequirement {
  DartHitType HitType = DartHitType::AnyFire;
  bool SameDroneSession = false;
  Ptr<CreatureCategoryFilterList> DartedCreature;
  // Takes a link to a direct hits step whatever HitType says; no other kind of older step fits the
  // type.
  DataLink<DirectHitsAchievementData> LegacyRetroactive;

  RequirementKind GetKind() const override {
    return {RequirementTriggers::EndDroneSession, "Current Darts: {0}"};
  }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// Works with two numbers that must not be mixed up: HighScoreThreshold is about the score itself,
// while the amount from AmountRequirement is about how many such scores are needed.
struct DroneHighScoreRequirement : AmountRequirement {
  int64_t HighScoreThreshold = 0;
  Ptr<CreatureCategoryFilterList> DronedCreature;

  RequirementKind GetKind() const override {
    return {RequirementTriggers::EndDroneSession, "Current High Scores: {0}"};
  }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct DroneScoreRequirement : AmountRequirement {
  Ptr<CreatureCategoryFilterList> DronedCreature;
  // A set of grades and not a minimum: with Great and Excellent listed, Outstanding has to be
  // listed as well if it is to count.
  std::vector<DroneScore> RequiredDroneScores;  // each of them counts

  RequirementKind GetKind() const override {
    return {RequirementTriggers::EndDroneSession, "Current Creatures: {0}"};
  }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct DroneSessionRequirement : CountedRequirement {
  bool HasToBeDifferentCreatures = false;
  Ptr<CreatureCategoryFilterList> DronedCreature;

  RequirementKind GetKind() const override {
    return {RequirementTriggers::EndDroneSession, "Current Creatures: {0}"};
  }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// What both expedition requirements have.
struct ExpeditionDroneRequirement : AmountRequirement {
  Ptr<CreatureCategoryFilterList> CreatureForExpeditionDrone;

  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;

 protected:
  // Protected, so that only derived requirements can be made. Those add nothing but their trigger
  // and progress text.
  ExpeditionDroneRequirement() = default;
};

struct SendExpeditionDroneRequirement : ExpeditionDroneRequirement {
  RequirementKind GetKind() const override {
    return {RequirementTriggers::SendExpeditionDrone, "Current Darts: {0}"};
  }
};

// Has the same fields and description as SendExpeditionDroneRequirement. Only the trigger tells
// them apart: progress here follows the collecting of DNA, not the sending of the drone.
struct CollectExpeditionDroneDnaRequirement : ExpeditionDroneRequirement {
  RequirementKind GetKind() const override {
    return {RequirementTriggers::CollectExpeditionDroneDna, "Current Darts: {0}"};
  }
};

}  // namespace Zal
