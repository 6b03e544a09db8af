// Challenges against the computer that stand on the map.
#pragma once
#include "commands/forward.h"
#include "data/forward.h"
#include "events/event.h"
#include "map/forward.h"

namespace Zal::EventDelegate {

// --- The popup of a challenge: a battle starts, an entry or another try is bought
using PVEChallengeBattleStartedHandler =
    Handler<const Ref<PvEMapObjectController>&, const Ref<MapObjectLocation>&>;
inline constinit Event<PVEChallengeBattleStartedHandler> PVEChallengeBattleStartedEvent;
inline void FirePVEChallengeBattleStartedEvent(const Ref<PvEMapObjectController>& controller,
                                               const Ref<MapObjectLocation>& location) {
  PVEChallengeBattleStartedEvent.Raise(controller, location);
}

using ChallengeBeginTrackedHandler =
    Handler<const Ref<PvEMapObjectController>&, const Ref<MapObjectLocation>&>;
inline constinit Event<ChallengeBeginTrackedHandler> ChallengeBeginTrackedEvent;
inline void FireChallengeBeginTrackedEvent(const Ref<PvEMapObjectController>& pveController,
                                           const Ref<MapObjectLocation>& location) {
  ChallengeBeginTrackedEvent.Raise(pveController, location);
}

using ChallengeEntryBoughtHandler = Handler<const Ptr<BuyEnterChallenge_Response>&>;
inline constinit Event<ChallengeEntryBoughtHandler> ChallengeEntryBought;
inline void FireChallengeEntryBought(const Ptr<BuyEnterChallenge_Response>& response) {
  ChallengeEntryBought.Raise(response);
}

using ContinueBoughtHandler = Handler<const Ptr<BuyContinueChallenge_Response>&>;
inline constinit Event<ContinueBoughtHandler> ContinueBought;
inline void FireContinueBought(const Ptr<BuyContinueChallenge_Response>& response) {
  ContinueBought.Raise(response);
}

using PlayPvESoundHandler = Handler<PvEFocusPopupSound>;
inline constinit Event<PlayPvESoundHandler> PlayPvESound;
inline void FirePlayPvESound(PvEFocusPopupSound sound) { PlayPvESound.Raise(sound); }

// --- The progress that it and the result of a battle show
using UpdatePanelHandler = Handler<bool, int32_t>;
inline constinit Event<UpdatePanelHandler> UpdatePanel;
inline void FireUpdatePanel(bool isVictory, int32_t wins) { UpdatePanel.Raise(isVictory, wins); }

using ContinueSequenceHandler = Handler<>;
inline constinit Event<ContinueSequenceHandler> ContinueSequence;
inline void FireContinueSequence() { ContinueSequence.Raise(); }

using PlayRewardChallengeAudioHandler = Handler<BattleProgressSound>;
inline constinit Event<PlayRewardChallengeAudioHandler> PlayRewardChallengeAudio;
inline void FirePlayRewardChallengeSound(BattleProgressSound audio) { PlayRewardChallengeAudio.Raise(audio); }

// --- The player's progress in all challenges
using PVEChallengeProgressionsReceivedHandler = Handler<>;
inline constinit Event<PVEChallengeProgressionsReceivedHandler> PVEChallengeProgressionsReceivedEvent;
inline void FirePVEChallengeProgressionsReceivedEvent() { PVEChallengeProgressionsReceivedEvent.Raise(); }

using EndPveChallengesHandler = Handler<const std::vector<Ptr<PVEChallengeProgression>>&>;
inline constinit Event<EndPveChallengesHandler> EndPveChallenges;
inline void FireEndPveChallengesEvent(const std::vector<Ptr<PVEChallengeProgression>>& progressions) {
  EndPveChallenges.Raise(progressions);
}

}  // namespace Zal::EventDelegate
