// The match enters another phase. What is to be seen in that phase comes with it, as a list of actions.
#pragma once
#include "battle/model/match_phase.h"
#include "battle/model/match_update.h"

namespace Zal {

class MatchUpdate_MatchPhaseChanged : public MatchUpdate {
 public:
  MatchUpdate_MatchPhaseChanged() : MatchUpdate(MatchUpdateParameters::MATCH_PHASE_CHANGED) {}
  void Describe(Fields& fields) override;
  void Read(const GameServerMap& map) override;
  // Tells of the phase first, then of each action.
  void Execute() override;
  std::string ToString() const;

  MatchPhase CurrentMatchPhase = MatchPhase::Unknown;
  MatchPhase PreviousMatchPhase = MatchPhase::Unknown;
  int64_t PhaseEnd = 0;  // in milliseconds of server time; 0 for a phase without a time
  std::vector<Ptr<PhaseAction>> PhaseActions;
};

}  // namespace Zal
