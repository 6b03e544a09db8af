// How a match ended: who won, what each account gets and loses, and what it meant for the campaign, the tour or the
// challenge that it belonged to.
//
// Progress of tours and of isles stays as the server sent it; their folders read it.
#pragma once
#include "battle/model/match_update.h"
#include "commands/campaign/campaign_progression.h"
#include "data/forward.h"

namespace Zal {

// An entry of a list that goes by seat, side or account.
template <class T>
struct Keyed {
  int64_t Key = 0;
  T Value{};
  void Describe(Fields& fields) {
    fields("k", Key);
    fields("v", Value);
  }
};
using KeyedNumbers = std::vector<Keyed<int64_t>>;
using KeyedTexts = std::vector<Keyed<std::string>>;

// What the end of a match does for one account.
class MatchReward : public Engine::Object {
 public:
  void Describe(Fields& fields) override;
  int64_t AccountId = 0;
  bool IsSlotsFull = false;  // there was no place for an incubator
  int64_t TrophiesInit = 0;  // before the match; in tournaments medals, like the next
  int32_t TrophiesChanged = 0;
  std::vector<Ptr<GameServerMap>> Rewards;
  std::vector<Ptr<GameServerMap>> DailyIncubators;
  int32_t VictoryPoint = 0;
  int64_t AlliancePoints = 0;
};

class MatchPveProgress : public Engine::Object {
 public:
  void Describe(Fields& fields) override;
  int64_t AccountId = 0;
  Ptr<PVEChallengeProgression> Progression;
};

class MatchUpdate_MatchEnded : public MatchUpdate {
 public:
  static constexpr int32_t DRAW = -1;

  MatchUpdate_MatchEnded() : MatchUpdate(MatchUpdateParameters::MATCH_ENDED) {}
  void Describe(Fields& fields) override;
  // Tells of the player's trophies at once, before anybody plays the end.
  void Read(const GameServerMap& map) override;
  void Execute() override;
  // The result for the player of this client, by the keys of MatchUpdateParameters. The screens after the battle read it.
  Ptr<Parameters> GetResult() const;

  std::string MatchId;
  int64_t EndTime = 0;
  int32_t WinnerTeamIndex = 0;  // or DRAW
  std::vector<Ptr<MatchTeam>> Teams;
  std::vector<Ptr<MatchAccount>> MatchAccounts;
  std::vector<Ptr<Creature>> DiscoveredCreatures;
  std::vector<Ptr<MatchReward>> MatchRewards;
  KeyedNumbers FinalScores;  // points by seat
  std::string AiName;
  int32_t TurnCounter = 0;
  KeyedNumbers ActionCounters;  // by side
  int32_t TimeOutCode = 0;      // 0 unless the time was over
  int64_t RetryVoteEndTime = 0;
  bool HasSurrender = false;
  bool CanRetry = false;
  KeyedNumbers PowerScores;       // by side
  KeyedTexts PlayersProfileName;  // by side
  KeyedNumbers PlayerGamerIcons;  // by account
  bool OptionalAi = false;
  bool MercyAi = false;
  KeyedNumbers TotalLifetimeScore;  // by account
  std::string GameMode;
  int64_t MatchOwnerId = 0;
  int64_t SlotPoints = 0;
  std::vector<Ptr<MatchResultUnit>> MatchResultUnits;
  std::string UpiPvpMatchUuid;
  int64_t FirstMovePlayer = 0;
  KeyedNumbers BrawlDailyVictoryCounts;  // by account
  bool HasHitFloor = false;              // the arena lets nobody fall lower

  // --- Progress, and what the match belonged to
  std::vector<Ptr<MatchPveProgress>> PveProgress;
  std::vector<Ptr<CampaignProgression>> CampaignProgressions;  // only the first counts
  std::vector<Ptr<GameServerMap>> TourMatchResults;            // with the account under "aid", like the next
  std::vector<Ptr<GameServerMap>> IotMatchResults;
  std::string TournamentEventId;
  std::string RaidId;
  std::string BrawlEventId;
  std::string IOTEventId;
  std::string IsleId;
  std::string ChampionshipEventId;
  std::string CampaignMissionId;

  // --- For the player of this client
  // His entry; one without anything when there is none.
  Ptr<MatchReward> GetMyReward() const;
  std::vector<int64_t> GetMyPlayerSeatIds() const;
  // None when the match had nothing to do with a challenge.
  Ptr<PVEChallengeProgression> GetMyPveProgression() const;

 private:
  void AddProgress(Parameters& parameters) const;
  void AddScores(Parameters& parameters) const;
};

}  // namespace Zal
