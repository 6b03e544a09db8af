// What a special objective asks of the player. The server judges it; the client words it, and counts along
// during a hunt with the drone.
#pragma once
#include "data/records/record.h"

namespace Zal {

enum class SpecialObjectiveKind {
  Other,
  DamageTakenDuringBattle,
  DealDamageDuringBattle,
  DinoLostDuringBattle,
  HasCreatureOfLevelInTeam,
  HasCreaturesInTeam,
  UseAbilityDuringBattle,
  UseExactNumberOfCreature,
  UseOnlyCreatureOfLevel,
  UseOnlySpecificCreatures,
  UseSwapDuringBattle,
  DroneCollectDna,
  DroneCollectDnaLimitedDarts,
  DroneConsecutiveDirectHits,
  DroneDirectHits,
  DroneDirectHitsLimitedDarts
};

struct SpecialObjectiveRequirementData : Record {
  virtual SpecialObjectiveKind GetKind() const { return SpecialObjectiveKind::Other; }
  // The values for the places in the objective's text.
  virtual std::vector<std::string> GetDynamicSubstrings() const { return {}; }
  // A localisation key, for objectives without a text of their own.
  virtual std::string GetDescriptionKey() const { return ""; }
  // Whether a mission of the campaign may ask for it.
  virtual bool IsValid() const { return false; }

  // The text of this key with the values in their places; "Error: " and the reason when they don't fit.
  std::string Word(const std::string& textKey) const;

 protected:
  SpecialObjectiveRequirementData() = default;
};

// What must be done in one hunt with the drone.
struct DroneRequirement : SpecialObjectiveRequirementData {
  virtual int32_t GetRequiredAmount() const = 0;
  virtual int32_t GetMaxDarts() const { return 0; }  // 0 for any number
  std::vector<std::string> GetDynamicSubstrings() const override;
};

struct DroneCollectDnaRequirement : DroneRequirement {
  int32_t DnaAmount = 0;

  SpecialObjectiveKind GetKind() const override { return SpecialObjectiveKind::DroneCollectDna; }
  std::string GetDescriptionKey() const override { return "IDS_IOT_DRONE_OBJ_COLLECT_POINTS"; }
  int32_t GetRequiredAmount() const override { return DnaAmount; }
  void Describe(Fields& fields) override;
};

struct DroneCollectDnaLimitedDartsRequirement : DroneRequirement {
  int32_t DnaAmount = 0;
  int32_t MaxDarts = 0;

  SpecialObjectiveKind GetKind() const override { return SpecialObjectiveKind::DroneCollectDnaLimitedDarts; }
  std::string GetDescriptionKey() const override { return "IDS_IOT_DRONE_OBJ_COLLECT_POINTS_WITHIN_SHOTS"; }
  int32_t GetRequiredAmount() const override { return DnaAmount; }
  int32_t GetMaxDarts() const override { return MaxDarts; }
  void Describe(Fields& fields) override;
};

struct DroneConsecutiveDirectHitsRequirement : DroneRequirement {
  int32_t ConsecutiveDirectHits = 0;

  SpecialObjectiveKind GetKind() const override { return SpecialObjectiveKind::DroneConsecutiveDirectHits; }
  std::string GetDescriptionKey() const override { return "IDS_IOT_DRONE_OBJ_DIRECT_HITS_IN_ROW"; }
  int32_t GetRequiredAmount() const override { return ConsecutiveDirectHits; }
  void Describe(Fields& fields) override;
};

struct DroneDirectHitsRequirement : DroneRequirement {
  int32_t DirectHits = 0;

  SpecialObjectiveKind GetKind() const override { return SpecialObjectiveKind::DroneDirectHits; }
  std::string GetDescriptionKey() const override { return "IDS_IOT_DRONE_OBJ_DIRECT_HITS"; }
  int32_t GetRequiredAmount() const override { return DirectHits; }
  void Describe(Fields& fields) override;
};

struct DroneDirectHitsLimitedDartsRequirement : DroneRequirement {
  int32_t DirectHits = 0;
  int32_t MaxDarts = 0;

  SpecialObjectiveKind GetKind() const override { return SpecialObjectiveKind::DroneDirectHitsLimitedDarts; }
  std::string GetDescriptionKey() const override { return "IDS_IOT_DRONE_OBJ_DIRECT_HITS_WITHIN_SHOTS"; }
  int32_t GetRequiredAmount() const override { return DirectHits; }
  int32_t GetMaxDarts() const override { return MaxDarts; }
  void Describe(Fields& fields) override;
};

}  // namespace Zal
