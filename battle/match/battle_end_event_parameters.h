// What analytics learns of a battle that has ended: the result as the server told it, with the match and the creatures
// that fought. BattleEndTracking brings it once for each battle whose end the player sees.
#pragma once
#include "battle/match/match_datas.h"
#include "battle/match/unit.h"
#include "battle/model/match_ended.h"
#include "data/records/battles/game_mode.h"

namespace Zal {

class BattleEndEventParameters : public Engine::Object {
 public:
  using Units = std::vector<Ref<Unit>>;

  // The result has the keys of MatchUpdateParameters; what it lacks keeps its default. The start is in milliseconds of
  // server time.
  BattleEndEventParameters(const Parameters& result, int64_t startTime);

  std::string BattleId;
  bool IsMatchCanceled = false;
  int64_t Duration = 0;  // in seconds
  Zal::GameMode GameMode = Zal::GameMode::Undefined;
  MatchDatas MatchData;
  Units PlayerUnits;
  Units OpponentUnits;

  int32_t WinnerTeamIndex = 0;
  KeyedNumbers FinalScores;     // by seat
  KeyedNumbers ActionCounters;  // by side
  int32_t TurnCounter = 0;
  bool HasSurrender = false;
  int64_t FirstMovePlayer = 0;
  std::vector<Ptr<MatchResultUnit>> MatchResultUnits;

  int32_t TrophiesInit = 0;
  int32_t TrophiesChanges = 0;
  bool ArenaFloorHit = false;
  int64_t AlliancePointsChanges = 0;
  bool IsContainerFull = false;
  std::vector<Ptr<Reward>> MatchRewards;

  std::string AiName;
  bool OptionalAi = false;
  bool MercyAi = false;
  std::string MatchmakingUid;  // of the account and the time at which it began to search
  std::string UpiPvpMatchUuid;
  int64_t PlayerPowerScore = 0;
  int64_t PowerScoreDiff = 0;  // 0 when the opponent's score is unknown
  int64_t PlayerLifetimeScore = 0;
  int64_t OpponentLifetimeScore = 0;

  // --- What the battle belonged to
  std::string TournamentTrackingId;
  std::string ChampionshipTrackingId;
  std::string BrawlTrackingId;
  std::string RaidId;
  std::string CampaignMissionId;
  Ptr<CampaignProgression> Campaign;  // as it is now: the save has it once the player has seen the result
  Ptr<PVEChallengeProgression> ChallengeProgression;
  Ptr<GameServerMap> TourMatchResult;
  Ptr<GameServerMap> IOTMatchResult;

  // The points of these seats together.
  int32_t GetTeamFinalScore(const std::vector<int64_t>& playerSeatIds) const;
};

}  // namespace Zal
