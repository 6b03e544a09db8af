// The screens after a battle.
#pragma once
#include "battle/forward.h"
#include "commands/forward.h"
#include "core/forward.h"
#include "data/forward.h"
#include "data/records/forward.h"
#include "events/event.h"
#include "features/forward.h"

namespace Zal::EventDelegate {

// --- The battle is over: the screen is set up, and each part of it shown in its turn
using InitializeVictoryScreenHandler = Handler<const Ptr<Parameters>&, int32_t, int32_t>;
// constinit makes the event ready before dynamic initialization runs, so a static object elsewhere
// can already use it, and inline makes the source files that include this header share one object.
// Neither makes it const, so its state can still change at run time. The same holds for the events
// below.
inline constinit Event<InitializeVictoryScreenHandler> InitializeVictoryScreen;
// The player's points come first and the opponent's second. Both are int32_t, so a swapped call
// still compiles and would turn a result of 3 to 1 into 1 to 3.
inline void FireInitializeVictoryScreen(const Ptr<Parameters>& parameters, int32_t playerPoints,
                                        int32_t opponentPoints) {
  InitializeVictoryScreen.Raise(parameters, playerPoints, opponentPoints);
}

// Only of a campaign mission.
using ResultLayoutInitializedHandler = Handler<bool, BattleOutcome, const Ptr<CampaignMissionData>&>;
// A recap and an ordinary result come through this same event, so a listener that treats them
// differently must read the flag first.
inline constinit Event<ResultLayoutInitializedHandler> ResultLayoutInitialized;
// The mission is handed on as it comes, with no test for null here.
inline void FireResultLayoutInitialized(bool isRecoveryResultRecap, BattleOutcome outcome,
                                        const Ptr<CampaignMissionData>& mission) {
  ResultLayoutInitialized.Raise(isRecoveryResultRecap, outcome, mission);
}

using ShowTrophyHandler = Handler<>;
inline constinit Event<ShowTrophyHandler> ShowTrophyEvent;
inline void FireShowTrophyEvent() { ShowTrophyEvent.Raise(); }

using ShowRewardHandler = Handler<>;
inline constinit Event<ShowRewardHandler> ShowRewardEvent;
inline void FireShowRewardEvent() { ShowRewardEvent.Raise(); }

using RewardShownHandler = Handler<>;
// The report that answers ShowRewardEvent. Raising the request does not raise the report, so
// whoever shows the reward has to fire this when done, or a listener waiting for it is not told.
inline constinit Event<RewardShownHandler> RewardShownEvent;
inline void FireRewardShownEvent() { RewardShownEvent.Raise(); }

using QueueResultRewardsHandler = Handler<bool>;
// The caller decides whether battle incubators may be awarded. Nothing here checks it, so the
// decision must be made before the call.
inline constinit Event<QueueResultRewardsHandler> QueueResultRewardsEvent;
inline void FireQueueResultRewardsEvent(bool canAwardBattleIncubators) {
  QueueResultRewardsEvent.Raise(canAwardBattleIncubators);
}

// What a place on an isle pays.
using ShowResultRewardItemHandler = Handler<bool, const std::vector<Ptr<IRewardItem>>&>;
// The rewards come along even when isRewardCollected is true, so a listener must read the flag
// before it treats them as still to be collected. An empty list is raised like a full one.
inline constinit Event<ShowResultRewardItemHandler> ShowResultRewardItemEvent;
inline void FireShowResultRewardItemEvent(bool isRewardCollected,
                                          const std::vector<Ptr<IRewardItem>>& rewards) {
  ShowResultRewardItemEvent.Raise(isRewardCollected, rewards);
}

using BattleEndSkippedHandler = Handler<>;
// Does not say which part was skipped, so a listener must know from its own state what it has to
// finish or drop.
inline constinit Event<BattleEndSkippedHandler> BattleEndSkippedEvent;
inline void FireBattleEndSkippedEvent() { BattleEndSkippedEvent.Raise(); }

// --- Points, ranks and records
using ShowNextPlayerPointHandler = Handler<>;
// No index or score comes with it. A listener that shows points one by one must keep its own count
// and take the totals from InitializeVictoryScreen.
inline constinit Event<ShowNextPlayerPointHandler> ShowNextPlayerPointEvent;
inline void FireShowNextPlayerPointEvent() { ShowNextPlayerPointEvent.Raise(); }

using ShowNextOpponentPointHandler = Handler<>;
// The opponent's points have a signal of their own, so the two counts advance independently of
// each other.
inline constinit Event<ShowNextOpponentPointHandler> ShowNextOpponentPointEvent;
inline void FireShowNextOpponentPointEvent() { ShowNextOpponentPointEvent.Raise(); }

using VictoryPointShownHandler = Handler<>;
// Does not say whose point was shown. A listener that needs to know must remember which of the two
// requests it answers.
inline constinit Event<VictoryPointShownHandler> VictoryPointShownEvent;
inline void FireVictoryPointShownEvent() { VictoryPointShownEvent.Raise(); }

using ShowRankHandler = Handler<>;
inline constinit Event<ShowRankHandler> ShowRankEvent;
inline void FireShowRankEvent() { ShowRankEvent.Raise(); }

using ShowTopRankHandler = Handler<>;
// Independent of ShowRankEvent: firing one does not raise the other, so a listener interested in
// both must subscribe twice.
inline constinit Event<ShowTopRankHandler> ShowTopRankEvent;
inline void FireShowTopRankEvent() { ShowTopRankEvent.Raise(); }

using ShowHighScoreHandler = Handler<>;
inline constinit Event<ShowHighScoreHandler> ShowHighScoreEvent;
inline void FireShowHighScoreEvent() { ShowHighScoreEvent.Raise(); }

using RefreshLeaderboardHandler = Handler<const std::string&>;
// The id goes by reference. If a caller passes a string literal, the temporary string lives only
// until the end of the calling statement, so a listener that needs the id later must keep its own
// copy.
inline constinit Event<RefreshLeaderboardHandler> RefreshLeaderboardEvent;
inline void FireRefreshLeaderboardEvent(const std::string& id) { RefreshLeaderboardEvent.Raise(id); }

// --- Campaign missions, challenges and tours
using ShowCampaignResultHandler = Handler<const std::vector<Ptr<Reward>>&>;
// The list holds Reward pointers, while ShowResultRewardItemEvent takes IRewardItem pointers.
// Vectors of different element types do not convert into each other, so a list made for one event
// cannot be passed to the other.
inline constinit Event<ShowCampaignResultHandler> ShowCampaignResult;
inline void FireShowCampaignResult(const std::vector<Ptr<Reward>>& rewards) {
  ShowCampaignResult.Raise(rewards);
}

using CampaignResultShownHandler = Handler<>;
inline constinit Event<CampaignResultShownHandler> CampaignResultShownEvent;
inline void FireCampaignResultShown() { CampaignResultShownEvent.Raise(); }

using QueueCampaignMissionResultHandler = Handler<>;
inline constinit Event<QueueCampaignMissionResultHandler> QueueCampaignMissionResult;
inline void FireQueueCampaignMissionResult() { QueueCampaignMissionResult.Raise(); }

using ResultAnimationIsDoneHandler = Handler<>;
inline constinit Event<ResultAnimationIsDoneHandler> ResultAnimationIsDone;
inline void FireResultAnimationIsDone() { ResultAnimationIsDone.Raise(); }

// By the names of the rewards' records.
using ShowTourRewardHandler = Handler<bool, const std::vector<std::string>&>;
// Only names travel, so a listener must look up the records before it can show them. Order and
// duplicates are kept: a name listed twice is passed on twice.
inline constinit Event<ShowTourRewardHandler> ShowTourRewardEvent;
inline void FireShowTourRewardEvent(bool isRewardCollected,
                                    const std::vector<std::string>& battleNodeRewards) {
  ShowTourRewardEvent.Raise(isRewardCollected, battleNodeRewards);
}

using ShowChallengeProgressionHandler =
    Handler<const Ptr<IPveChallengeData>&, const Ptr<PVEChallengeProgression>&, BattleOutcome>;
// The outcome goes along with the progression, so a listener can tell how the battle ended without
// having to remember an earlier event.
inline constinit Event<ShowChallengeProgressionHandler> ShowChallengeProgressionEvent;
inline void FireShowChallengeProgressionEvent(const Ptr<IPveChallengeData>& challenge,
                                              const Ptr<PVEChallengeProgression>& progression,
                                              BattleOutcome outcome) {
  ShowChallengeProgressionEvent.Raise(challenge, progression, outcome);
}

using ChallengeProgressionResultShownHandler = Handler<>;
inline constinit Event<ChallengeProgressionResultShownHandler> ChallengeProgressionResultShownEvent;
inline void FireChallengeProgressionResultShownEvent() { ChallengeProgressionResultShownEvent.Raise(); }

// --- The hit points with which creatures came out of the battle
// By their species.
using PlayerCreatureHpResultSetup = Handler<const std::vector<std::string>&>;
// In this section the alias has the plain name and the event adds Event to it, so
// PlayerCreatureHpResultSetup is a type and cannot be raised.
inline constinit Event<PlayerCreatureHpResultSetup> PlayerCreatureHpResultSetupEvent;
// No hit points are passed, so a listener must get them elsewhere. Two creatures of one species
// give two equal strings, which only their positions in the list tell apart.
inline void FirePlayerCreatureHpResultSetup(const std::vector<std::string>& creatures) {
  PlayerCreatureHpResultSetupEvent.Raise(creatures);
}

using OpponentCreatureHpResultSetup = Handler<const std::vector<std::string>&, int32_t>;
// nodeIndex is passed on without a range check, so a listener that uses it as an index must check
// it against its own list.
inline constinit Event<OpponentCreatureHpResultSetup> OpponentCreatureHpResultSetupEvent;
inline void FireOpponentCreatureHpResultSetup(const std::vector<std::string>& creatures, int32_t nodeIndex) {
  OpponentCreatureHpResultSetupEvent.Raise(creatures, nodeIndex);
}

using IOTPlayerCreatureHpResultSetup =
    Handler<const std::vector<std::string>&, const std::string&, const std::string&>;
// The event's id comes before the isle's. Both are strings, so the compiler does not notice when
// they are swapped.
inline constinit Event<IOTPlayerCreatureHpResultSetup> IOTPlayerCreatureHpResultSetupEvent;
inline void FireIOTPlayerCreatureHpResultSetup(const std::vector<std::string>& creatures,
                                               const std::string& iotEventId, const std::string& isleId) {
  IOTPlayerCreatureHpResultSetupEvent.Raise(creatures, iotEventId, isleId);
}

// --- Raids: the players and their teams, then the boss
using ShowRaidBossTeamHandler = Handler<const Ptr<RaidData>&>;
inline constinit Event<ShowRaidBossTeamHandler> ShowRaidBossTeamEvent;
inline void FireShowRaidBossTeam(const Ptr<RaidData>& raid) { ShowRaidBossTeamEvent.Raise(raid); }

using ShowRaidPlayersTeamHandler = Handler<const std::vector<Ptr<MatchAccount>>&, int64_t,
                                           const std::vector<Ptr<MatchResultUnit>>&, BattleOutcome, bool>;
// Accounts and units are separate lists, and nothing here compares their lengths or ties their
// entries together. A listener must not pair them by position on the strength of this signature
// alone.
inline constinit Event<ShowRaidPlayersTeamHandler> ShowRaidPlayersTeamEvent;
inline void FireShowRaidPlayersTeam(const std::vector<Ptr<MatchAccount>>& accounts, int64_t ownerId,
                                    const std::vector<Ptr<MatchResultUnit>>& units, BattleOutcome outcome,
                                    bool canRetry) {
  ShowRaidPlayersTeamEvent.Raise(accounts, ownerId, units, outcome, canRetry);
}

using ShowNextPlayerCardHandler = Handler<>;
// Like the points, the cards come without an index, so the listener has to know which card is
// next.
inline constinit Event<ShowNextPlayerCardHandler> ShowNextPlayerCardEvent;
inline void FireShowNextPlayerCard() { ShowNextPlayerCardEvent.Raise(); }

using PlayerCardsShownHander = Handler<>;
inline constinit Event<PlayerCardsShownHander> PlayerCardsShownEvent;
inline void FirePlayerCardsShownEvent() { PlayerCardsShownEvent.Raise(); }

using RaidTeamInfoShownHandler = Handler<>;
inline constinit Event<RaidTeamInfoShownHandler> RaidTeamInfoShownEvent;
inline void FireRaidTeamInfoShownEvent() { RaidTeamInfoShownEvent.Raise(); }

using ShowSpinnersHandler = Handler<>;
inline constinit Event<ShowSpinnersHandler> ShowSpinnersEvent;
inline void FireShowSpinnersEvent() { ShowSpinnersEvent.Raise(); }

// --- Once more
using PlayerShowRestartBtnHandler = Handler<>;
// Not the same event as ShowRestartBtnEvent below. Neither function raises the other's event, so a
// listener must pick the one that its screen fires.
inline constinit Event<PlayerShowRestartBtnHandler> PlayerShowRestartBtnEvent;
inline void FirePlayerShowRestartBtnEvent() { PlayerShowRestartBtnEvent.Raise(); }

using ShowRestartBtnHandler = Handler<>;
inline constinit Event<ShowRestartBtnHandler> ShowRestartBtnEvent;
inline void FireShowRestartBtnEvent() { ShowRestartBtnEvent.Raise(); }

}  // namespace Zal::EventDelegate
