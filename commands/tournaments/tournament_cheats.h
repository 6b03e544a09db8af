// How developers change what they have reached in a tournament. A server grants it only when it was started for developers.
#pragma once
#include "commands/framework/messages.h"
#include "commands/tournaments/tournament_save.h"

namespace Zal {

// What isn't set stays as it is.
struct TournamentEdit {
  void Describe(Fields& fields);

  std::optional<bool> IsParticipating;  // false forgets all that he has reached
  std::optional<int64_t> Score, HighScore, MatchmakingScore, BattleCount, Takedowns;
  std::optional<bool> IsRewardCollected, IsAllianceBonusGiven;
};

class Cheat_EditTournamentProgression_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<TournamentSave> Save;
  int32_t PlayerSaveTrophies = 0;  // which are a season's score
};
class Cheat_EditTournamentProgression_Request
    : public CriticalRequest<Cheat_EditTournamentProgression_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string EventId;
  TournamentEdit Modifications;
};

}  // namespace Zal
