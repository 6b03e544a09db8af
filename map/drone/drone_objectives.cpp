#include "map/drone/drone_objectives.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "engine/core/contains.h"

namespace Zal {

namespace {

int32_t ValueOf(SpecialObjectiveKind kind, const DroneObjectives::Numbers& numbers) {
  using enum SpecialObjectiveKind;
  switch (kind) {
    case DroneCollectDna:
    case DroneCollectDnaLimitedDarts:
      return numbers.Dna;
    case DroneConsecutiveDirectHits:
      return numbers.DirectHitsInARow;
    case DroneDirectHits:
    case DroneDirectHitsLimitedDarts:
      return numbers.DirectHits;
    default:
      return 0;
  }
}

}  // namespace

void DroneObjectives::Begin(const std::vector<Ptr<IOTSpecialObjectiveData>>& objectives) {
  _objectives.clear();
  for (const auto& objective : objectives) {
    if (_objectives.size() == DroneNodeTierData::MAX_REQUIREMENTS)
      return LogWrapper::LogWarning("Warning: Ignoring drone node invalid objective.");
    if (!objective) continue;
    _objectives.push_back({.Objective = objective,
                           .RequiredAmount = objective->GetDroneRequiredAmount(),
                           .MaxDarts = objective->GetDroneMaxDarts()});
  }
}

bool DroneObjectives::Update(const Numbers& numbers) {
  for (DroneObjectiveResult& objective : _objectives) {
    const SpecialObjectiveKind kind = objective.Objective->GetKind();
    objective.RemainingDarts = objective.MaxDarts < 1 ? -1 : objective.MaxDarts - numbers.DartsFired;
    objective.Value = ValueOf(kind, numbers);
    // A row that was long enough stays so when the next dart misses.
    const bool wasMet = objective.Success == true;
    if (kind == SpecialObjectiveKind::DroneConsecutiveDirectHits && wasMet)
      objective.Value = std::max(objective.Value, objective.RequiredAmount);
    const bool isMet = objective.Value >= objective.RequiredAmount;
    if (isMet && !wasMet) objective.DartsWhenMet = numbers.DartsFired;
    objective.Success = isMet || objective.RemainingDarts == 0 ? std::optional(isMet) : std::nullopt;
  }
  return AreAllMet() || Engine::Contains(_objectives, false, &DroneObjectiveResult::Success);
}

RequirementJsonObject DroneObjectives::Met() const {
  using enum SpecialObjectiveKind;
  RequirementJsonObject met;
  for (const DroneObjectiveResult& objective : _objectives) {
    const SpecialObjectiveKind kind = objective.Objective->GetKind();
    const bool isMet = objective.Success == true;
    met.CollectedDna |= isMet && kind == DroneCollectDna;
    met.CollectedDnaWithinDarts |= isMet && kind == DroneCollectDnaLimitedDarts;
    met.HitDirectlyInARow |= isMet && kind == DroneConsecutiveDirectHits;
    met.HitDirectly |= isMet && kind == DroneDirectHits;
    met.HitDirectlyWithinDarts |= isMet && kind == DroneDirectHitsLimitedDarts;
  }
  return met;
}

bool DroneObjectives::AreAllMet() const {
  return std::ranges::all_of(_objectives, [](const auto& objective) { return objective.Success == true; });
}

}  // namespace Zal
