// The extra goals of a trial isle's battles and drone hunts.
#pragma once
#include "data/records/map/special_objective_requirement.h"

namespace Zal {

struct IOTSpecialObjectiveData : Record {
  enum class SpecialObjectiveType { Battle, Drone };

  std::string DevNameKey;
  std::string DescriptionKey;  // a localisation key; the requirement's own when empty
  Ptr<Zal::SpecialObjectiveRequirementData> SpecialObjectiveRequirementData;

  SpecialObjectiveKind GetKind() const;
  SpecialObjectiveType GetSpecialObjectiveType() const;
  // In the player's language; "Error: " and the reason when the text and its values don't fit.
  std::string GetDynamicDescription() const;
  // Both are 0 for objectives of battles; the second also where any number of darts will do.
  int32_t GetDroneRequiredAmount() const;
  int32_t GetDroneMaxDarts() const;

  void Describe(Fields& fields) override;

 private:
  const DroneRequirement* GetDroneRequirement() const;
};
using IOTSpecialObjectiveDataWrapper = AuthoredObjectWrapper<IOTSpecialObjectiveData>;

// Which objectives a drone hunt met, as analytics are told.
struct RequirementJsonObject : Engine::Object {
  bool CollectedDna = false;
  bool CollectedDnaWithinDarts = false;
  bool HitDirectlyInARow = false;
  bool HitDirectly = false;
  bool HitDirectlyWithinDarts = false;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
