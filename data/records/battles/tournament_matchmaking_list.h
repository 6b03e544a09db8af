// Whom a tournament's players can meet: brackets by score, each with steps that widen the search as time
// passes. Authored tournaments and those of live events answer the same interfaces.
#pragma once
#include "data/records/battles/ai_name.h"
#include "data/records/record.h"

namespace Zal {

struct ITournamentMatchmakingParameters {
  virtual ~ITournamentMatchmakingParameters() = default;
  virtual int32_t GetTime() const = 0;      // how long the step takes, in seconds
  virtual int32_t GetDistance() const = 0;  // in medals, up and down
};

struct ITournamentMatchmaking {
  virtual ~ITournamentMatchmaking() = default;
  virtual int32_t GetMedalCount() const = 0;
  virtual AIName GetAi() const = 0;
  virtual std::vector<Ptr<ITournamentMatchmakingParameters>> GetMatchmakingParameters() const = 0;
};

struct ITournamentMatchmakingList {
  virtual ~ITournamentMatchmakingList() = default;
  virtual std::vector<Ptr<ITournamentMatchmaking>> GetBrackets() const = 0;
  // None for a score below the first bracket.
  Ptr<ITournamentMatchmaking> GetBracket(int64_t score) const;
};

struct TournamentMatchmakingParameters : Record, ITournamentMatchmakingParameters {
  float Time = 10;
  int32_t Distance = 0;

  int32_t GetTime() const override;
  int32_t GetDistance() const override { return Distance; }

  void Describe(Fields& fields) override;
};

struct TournamentMatchmakingData : Record, ITournamentMatchmaking {
  int32_t MedalCount = 0;  // the lowest score of the bracket
  AIName Ai = AIName::Toto;
  std::vector<Ptr<TournamentMatchmakingParameters>> MatchmakingParameters;  // the steps, in order

  int32_t GetMedalCount() const override { return MedalCount; }
  AIName GetAi() const override { return Ai; }
  std::vector<Ptr<ITournamentMatchmakingParameters>> GetMatchmakingParameters() const override {
    return {MatchmakingParameters.begin(), MatchmakingParameters.end()};
  }

  void Describe(Fields& fields) override;
};

struct TournamentMatchmakingList : Record, ITournamentMatchmakingList {
  std::vector<Ptr<TournamentMatchmakingData>> Brackets;  // by rising score

  std::vector<Ptr<ITournamentMatchmaking>> GetBrackets() const override {
    return {Brackets.begin(), Brackets.end()};
  }

  void Describe(Fields& fields) override;
};
using TournamentMatchmakingListWrapper = AuthoredObjectWrapper<TournamentMatchmakingList>;

}  // namespace Zal
