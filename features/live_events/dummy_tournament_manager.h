// The season that stands in the battle configuration rather than in a live event. When it runs as the game starts, the battle
// tab says so until it is over. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class DummyTournamentManager : public ComponentSingleton<DummyTournamentManager> {
 public:
  // Reads the season's times anew.
  void SetupTournament();
  bool IsTournamentRunning() const;
  bool IsTournamentOver() const;

 private:
  static constexpr const char* BADGE = "Tournament";

  void OnFrame() override;

  int64_t _start = 0, _end = 0;  // milliseconds since 1970
  bool _isShown = false;
};

}  // namespace Zal
