#include "events/challenge_events.h"

namespace Zal::EventDelegate {

constinit Event<PVEChallengeBattleStartedHandler> PVEChallengeBattleStartedEvent;
constinit Event<ChallengeBeginTrackedHandler> ChallengeBeginTrackedEvent;
constinit Event<ChallengeEntryBoughtHandler> ChallengeEntryBought;
constinit Event<ContinueBoughtHandler> ContinueBought;
constinit Event<PlayPvESoundHandler> PlayPvESound;

constinit Event<UpdatePanelHandler> UpdatePanel;
constinit Event<ContinueSequenceHandler> ContinueSequence;
constinit Event<PlayRewardChallengeAudioHandler> PlayRewardChallengeAudio;

constinit Event<EndPveChallengesHandler> EndPveChallenges;

}  // namespace Zal::EventDelegate
