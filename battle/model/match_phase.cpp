/*
 * Translates match phases to and from the server's short texts, and to names for logs, through one
 * table whose row numbers are the values of the enum.
 */
#include "battle/model/match_phase.h"

#include <array>

namespace Zal {

namespace {

struct PhaseName {
  std::string_view Text;
  std::string_view Name;
};
// The rows must keep the order of MatchPhase, since they are found by position: ActionChoice is 5,
// and row 5 holds "ac". A new phase needs its row at the same place.
constexpr std::array<PhaseName, 10> PHASES = {{{"", "Unknown"},
                                               {"sm", "StartMatch"},
                                               {"i", "Intro"},
                                               {"pac", "PreActionChoice"},
                                               {"pte", "PreTurnEffects"},
                                               {"ac", "ActionChoice"},
                                               {"ar", "ActionResolution"},
                                               {"rc", "ReplacementChoice"},
                                               {"me", "MatchEnd"},
                                               {"roc", "RoundChange"}}};

}  // namespace

MatchPhase MatchPhaseStringToEnum(std::string_view text) {
  // Row 0 is passed over because Unknown is the fallback anyway.
  for (size_t i = 1; i < PHASES.size(); i++) {
    if (PHASES[i].Text == text) return static_cast<MatchPhase>(i);
  }
  return MatchPhase::Unknown;
}

std::string_view TextOf(MatchPhase phase) { return PHASES.at(static_cast<size_t>(phase)).Text; }
std::string_view NameOf(MatchPhase phase) { return PHASES.at(static_cast<size_t>(phase)).Name; }

}  // namespace Zal
