#include "data/records/battles/tournament_matchmaking_list.h"

namespace Zal {

void TournamentMatchmakingParameters::Describe(Fields& fields) {
  fields("t", Time);
  fields("d", Distance);
}

void TournamentMatchmaking::Describe(Fields& fields) {
  fields("med", MedalCount);
  fields("ai", Ai);
}

void TournamentMatchmakingData::Describe(Fields& fields) {
  TournamentMatchmaking::Describe(fields);
  fields("parameter", MatchmakingParameters);
}

void TournamentMatchmakingList::Describe(Fields& fields) { fields("bracket", Brackets); }

Ptr<TournamentMatchmaking> ITournamentMatchmakingList::GetBracket(int64_t score) const {
  Ptr<TournamentMatchmaking> reached;
  for (const auto& bracket : GetBrackets()) {
    if (bracket->MedalCount > score) break;
    reached = bracket;
  }
  return reached;
}

}  // namespace Zal
