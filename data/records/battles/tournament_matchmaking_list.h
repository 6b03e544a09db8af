// Whom players can meet, in a tournament or in the arenas: brackets by score, each with steps that widen the
// search as time passes. Those of live events (data/records/events/tournament_data_object.h) are the same, with
// lists of their own.
#pragma once
#include "data/records/battles/ai_name.h"
#include "data/records/record.h"

namespace Zal {

struct TournamentMatchmakingParameters : Record {
  float Time = 10;       // in seconds; all steps but the last take as long as the first
  int32_t Distance = 0;  // in medals or trophies, up and down

  void Describe(Fields& fields) override;
};

struct TournamentMatchmaking : Record {
  int32_t MedalCount = 0;  // the lowest score of the bracket
  AIName Ai = AIName::Toto;

  // The steps, in order.
  virtual std::vector<Ptr<TournamentMatchmakingParameters>> GetMatchmakingParameters() const = 0;

  void Describe(Fields& fields) override;
};

struct ITournamentMatchmakingList {
  virtual ~ITournamentMatchmakingList() = default;
  // By rising score.
  virtual std::vector<Ptr<TournamentMatchmaking>> GetBrackets() const = 0;
  // None for a score below the first bracket.
  Ptr<TournamentMatchmaking> GetBracket(int64_t score) const;
};

struct TournamentMatchmakingData : TournamentMatchmaking {
  std::vector<Ptr<TournamentMatchmakingParameters>> MatchmakingParameters;

  std::vector<Ptr<TournamentMatchmakingParameters>> GetMatchmakingParameters() const override {
    return MatchmakingParameters;
  }

  void Describe(Fields& fields) override;
};

struct TournamentMatchmakingList : Record, ITournamentMatchmakingList {
  std::vector<Ptr<TournamentMatchmakingData>> Brackets;

  std::vector<Ptr<TournamentMatchmaking>> GetBrackets() const override {
    return {Brackets.begin(), Brackets.end()};
  }

  void Describe(Fields& fields) override;
};
using TournamentMatchmakingListWrapper = AuthoredObjectWrapper<TournamentMatchmakingList>;

}  // namespace Zal
