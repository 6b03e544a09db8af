/*
 * Raises the tutorial trigger only while the installed predicate says that the tutorial is
 * running.
 */
#include "events/battle_tutorial_events.h"

namespace Zal::EventDelegate {

std::function<bool()> IsBattleTutorial;

void FireBattleTriggerTutorial() {
  // The test for an empty function comes first, because calling an empty std::function throws
  // std::bad_function_call.
  if (IsBattleTutorial && IsBattleTutorial()) BattleTutorialTriggered.Raise();
}

}  // namespace Zal::EventDelegate
