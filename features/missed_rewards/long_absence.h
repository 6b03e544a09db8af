// The server repeats what it has to tell for an hour. Whoever comes back to his open game later than that has missed what a
// battle has brought, and what he was paid when an event ended: this brings his state up to date, and shows him what he was
// granted. There once, and in every scene.
#pragma once
#include "base/support/monotonic_time.h"
#include "engine/scene/component.h"
#include "engine/scene/routine.h"

namespace Zal {

class LongAbsence : public Engine::Component {
 private:
  void OnCreated() override;
  void OnFrame() override;
  Engine::Routine CatchUp();

  // The last frame with a line, also by a clock that goes on while the computer sleeps.
  Orvex::MonotonicTime _lastThere = Orvex::MonotonicTime::NowWithSleep();
  bool _hasMissedNews = false;
};

}  // namespace Zal
