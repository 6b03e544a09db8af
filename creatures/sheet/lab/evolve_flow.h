// Shows on the sheet that a creature has gained a level: its DNA is used up, its stats rise, and the player gets his
// experience. Begins with EventDelegate::StartEvolveFlowEvent and always ends with EvolveFlowEndedEvent. A tap hurries it,
// and so does the back button.
#pragma once
#include <functional>

#include "commands/creatures/creature.h"
#include "core/params/parameters.h"
#include "engine/scene/component.h"

namespace Zal {

struct EvolveFlowParameters {
  static constexpr Key<Ptr<Creature>> CREATURE_DATA_ID = "ctr";  // as it is now
  // Only for the stats (StatsUpdateEvent)
  static constexpr Key<std::function<void()>> WHEN_COUNTED = "Callback";
  static constexpr Key<bool> IS_NEW = "UnlockFlow";
};

// What the steps of the sheet's flows have in common.
struct SheetFlow {
  using Action = std::function<void()>;
  // The DNA bar empties, and fills. The action follows.
  static void EmptyDnaBar(int64_t start, Action whenDone);
  static void FillDnaBar(int64_t start, int64_t end, int64_t max, Action whenDone);
  // The stats section shows the creature as it is now; without such a section, the flow goes on at once.
  static void UpdateStats(const Ptr<Creature>& creature, bool isNew, Action whenDone);
};

class EvolveFlow : public Engine::Component {
 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;
  void StartFlow(const Ptr<Parameters>& parameters);
  void LevelUp();
  void Hurry();
  void StopHurrying();
  void End(bool hasLevelUp);

  Ptr<Creature> _creature;
  bool _isGrowing = false;
};

}  // namespace Zal
