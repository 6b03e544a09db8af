// What a hunt on a trial isle is for: at most two objectives. The hunt is over when all are met, or one can't be met any
// more.
#pragma once
#include <optional>
#include <vector>

#include "data/records/map/isle_node_data.h"
#include "data/records/map/isle_objective.h"

namespace Zal {

struct DroneObjectiveResult {
  Ptr<IOTSpecialObjectiveData> Objective;
  int32_t RequiredAmount = 0;
  int32_t MaxDarts = 0;         // below 1: any number
  std::optional<bool> Success;  // none while it is undecided
  int32_t Value = 0;            // how much of the amount there is
  int32_t RemainingDarts = -1;  // -1: any number
  int32_t DartsWhenMet = 0;     // how many it has taken; 0 until then
};

class DroneObjectives {
 public:
  struct Numbers {
    int32_t Dna = 0, DirectHits = 0, DirectHitsInARow = 0, DartsFired = 0;
  };

  void Begin(const std::vector<Ptr<IOTSpecialObjectiveData>>& objectives);
  // After each dart; answers whether the hunt is over.
  bool Update(const Numbers& numbers);
  bool AreAllMet() const;
  // By kind, for the records.
  RequirementJsonObject Met() const;
  const std::vector<DroneObjectiveResult>& Results() const { return _objectives; }

 private:
  std::vector<DroneObjectiveResult> _objectives;
};

}  // namespace Zal
