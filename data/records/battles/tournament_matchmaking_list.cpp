#include "data/records/battles/tournament_matchmaking_list.h"

#include "base/values/numbers.h"

namespace Zal {

void TournamentMatchmakingParameters::Describe(Fields& fields) {
  fields("t", Time);
  fields("d", Distance);
}

void TournamentMatchmakingData::Describe(Fields& fields) {
  fields("med", MedalCount);
  fields("ai", Ai);
  fields("parameter", MatchmakingParameters);
}

void TournamentMatchmakingList::Describe(Fields& fields) { fields("bracket", Brackets); }

int32_t TournamentMatchmakingParameters::GetTime() const { return Orvex::ToInteger<int32_t>(Time); }

Ptr<ITournamentMatchmaking> ITournamentMatchmakingList::GetBracket(int64_t score) const {
  Ptr<ITournamentMatchmaking> reached;
  for (const auto& bracket : GetBrackets()) {
    if (bracket->GetMedalCount() > score) break;
    reached = bracket;
  }
  return reached;
}

}  // namespace Zal
