// The player's state: level and experience, resources, unlocked features, title and trophies.
#pragma once
#include "commands/forward.h"
#include "events/event.h"
#include "ui/forward.h"

namespace Zal::EventDelegate {

// The parts of the player's status that the hub keeps up to date.
class PlayerExperience {
 public:
  // Lets an implementation be deleted through this base, though the hub itself only borrows it.
  virtual ~PlayerExperience() = default;
  // This and the next two give out references through which the hub writes, so an implementation
  // has to return its lasting variables.
  virtual int32_t& Level() = 0;
  virtual int64_t& Experience() = 0;
  // Stored, not worked out on reading. OnLevelUpOccurred sets it from the curve, so code that
  // changes the level in another way has to set it as well.
  virtual int64_t& ExperienceToNextLevel() = 0;
  // What the experience curve asks for at a level; 0 for a level that it doesn't have.
  virtual int64_t ExperienceOnCurve(int32_t level) const = 0;
};
// The player's state puts itself here, and takes itself back with none before it ends.
void SetPlayerExperience(PlayerExperience* experience);

// --- Experience and levels
// Each is in the player's status before anybody hears of it: the experience comes first, then the levels that it brought.
using ExperienceReceivedHandler = Handler<int64_t>;
inline constinit Event<ExperienceReceivedHandler> ExperienceReceived;
// Adds the points to the experience. While a status is set, ExperienceUpdated is raised first and
// ExperienceReceived after it.
void OnExperienceReceived(int64_t points);

using ExperienceUpdatedHandler = Handler<>;
// Carries no number, so handlers read the experience from the status. A level-up doesn't raise it,
// although that changes the experience too.
inline constinit Event<ExperienceUpdatedHandler> ExperienceUpdated;
inline void OnExperienceUpdated() { ExperienceUpdated.Raise(); }

using LevelUpHandler = Handler<int32_t, int64_t>;
inline constinit Event<LevelUpHandler> LevelUpOccurred;
// The new experience replaces the old. At 90, for example, OnExperienceReceived(20) makes 110, and
// OnLevelUpOccurred(1, 10) then leaves 10. PlayerLevelChangedEvent comes before LevelUpOccurred,
// if a status is set and the count is at least 1.
void OnLevelUpOccurred(int32_t levelUpCount, int64_t newExperience);

using PlayerLevelChangedHandler = Handler<>;
// When a level-up raises this, the level, the experience and the need for the next level are all
// written already.
inline constinit Event<PlayerLevelChangedHandler> PlayerLevelChangedEvent;
inline void FirePlayerLevelChangedEvent() { PlayerLevelChangedEvent.Raise(); }

using PlayerLevelUpFlowEndedHandler = Handler<>;
inline constinit Event<PlayerLevelUpFlowEndedHandler> PlayerLevelUpFlowEnded;
inline void FirePlayerLevelUpFlowEnded() { PlayerLevelUpFlowEnded.Raise(); }

// --- The experience meter on its way up
using SetPlayerUILevelHandler = Handler<int32_t>;
// Leaves the player's status alone: the level goes only to the handlers, so what is shown may
// differ from the real level for a while.
inline constinit Event<SetPlayerUILevelHandler> SetPlayerUILevel;
inline void OnSetPlayerLevelUI(int32_t level) { SetPlayerUILevel.Raise(level); }

using SetLevelAnimatorStateHandler = Handler<const std::string&>;
// The state is named by a string, so a misspelt name compiles.
inline constinit Event<SetLevelAnimatorStateHandler> SetLevelAnimatorState;
inline void OnSetLevelAnimatorState(const std::string& stateName) { SetLevelAnimatorState.Raise(stateName); }

using StartCollectExpHandler = Handler<const std::function<void(bool)>&>;
// The callback is lent by reference, so a handler that calls it after an animation has to copy it.
// Without a handler nothing here calls it, and with several it may be called more than once.
inline constinit Event<StartCollectExpHandler> StartCollectExp;
inline void OnStartCollectExp(const std::function<void(bool)>& whenDone) { StartCollectExp.Raise(whenDone); }

// --- Resources that the player holds: the types that changed, or all of them anew
using CurrenciesChangedHandler = Handler<const std::vector<int32_t>&>;
// The numbers are types of resources and not amounts, so a handler has to look up the amounts
// itself.
inline constinit Event<CurrenciesChangedHandler> CurrenciesChanged;
inline void OnCurrenciesChanged(const std::vector<int32_t>& changedResourceTypes) {
  CurrenciesChanged.Raise(changedResourceTypes);
}

using ResourceTransformationDoneHandler = Handler<>;
inline constinit Event<ResourceTransformationDoneHandler> ResourceTransformationDone;
inline void OnResourceTransformationDone() { ResourceTransformationDone.Raise(); }

// Also when the server hasn't told them.
using GetResourcesHandler = Handler<>;
// Code that waits for the resources can go on after a failure too, but mustn't take this as proof
// that the amounts are fresh.
inline constinit Event<GetResourcesHandler> ResourcesRetrieved;
inline void FireResourcesRetrieved() { ResourcesRetrieved.Raise(); }

// --- The client's copy of the player's state
using PlayerSaveChangedHandler = Handler<>;
inline constinit Event<PlayerSaveChangedHandler> PlayerSaveChanged;
inline void OnPlayerSaveChanged() { PlayerSaveChanged.Raise(); }

using PlayerStatusRetrievedHandler = Handler<const Ptr<GetPlayerStatus_Response>&>;
inline constinit Event<PlayerStatusRetrievedHandler> PlayerStatusRetrieved;
inline void FirePlayerStatusRetrieved(const Ptr<GetPlayerStatus_Response>& response) {
  PlayerStatusRetrieved.Raise(response);
}

using ResetProfileHandler = Handler<const Ptr<ResetProfile_Response>&>;
inline constinit Event<ResetProfileHandler> ResetProfile;
inline void FireProfileReset(const Ptr<ResetProfile_Response>& response) { ResetProfile.Raise(response); }

// --- Trophies and matchmaking score
using PlayerTrophiesChangedHandler = Handler<>;
inline constinit Event<PlayerTrophiesChangedHandler> PlayerTrophiesChangedEvent;
inline void FirePlayerTrophiesChangedEvent() { PlayerTrophiesChangedEvent.Raise(); }

using PlayerHighestTrophiesChangedHandler = Handler<int32_t, int32_t>;
// The old value comes first: a rise from 1200 to 1260 arrives as 1200, 1260. Both have the same
// type, so swapped ones would compile.
inline constinit Event<PlayerHighestTrophiesChangedHandler> PlayerHighestTrophiesChangedEvent;
inline void FirePlayerHighestTrophiesChangedEvent(int32_t oldTrophies, int32_t newTrophies) {
  PlayerHighestTrophiesChangedEvent.Raise(oldTrophies, newTrophies);
}

using SetTrophiesHandler = Handler<const Ptr<SetTrophies_Response>&>;
// Brings the response only. PlayerTrophiesChangedEvent isn't raised along with it.
inline constinit Event<SetTrophiesHandler> SetTrophies;
inline void OnSetTrophies(const Ptr<SetTrophies_Response>& response) { SetTrophies.Raise(response); }

using TrackTrophyChangedHandler = Handler<int32_t>;
// A difference and not a total. It is signed, so a loss of 8 can be passed as -8.
inline constinit Event<TrackTrophyChangedHandler> TrackTrophyChanged;
inline void FireTrackTrophyChanged(int32_t delta) { TrackTrophyChanged.Raise(delta); }

using SetMatchmakingScoreHandler = Handler<const Ptr<SetMatchmakingScore_Response>&>;
inline constinit Event<SetMatchmakingScoreHandler> SetMatchmakingScore;
inline void FireSetMatchmakingScore(const Ptr<SetMatchmakingScore_Response>& response) {
  SetMatchmakingScore.Raise(response);
}

// --- Level and title, set by a command
using SetPlayerLevelHandler = Handler<const Ptr<SetPlayerLevel_Response>&>;
// Unlike OnLevelUpOccurred, this doesn't write into PlayerExperience: storing the level is left to
// others.
inline constinit Event<SetPlayerLevelHandler> SetPlayerLevel;
inline void OnSetPlayerLevel(const Ptr<SetPlayerLevel_Response>& response) { SetPlayerLevel.Raise(response); }

using SetPlayerTitleHandler = Handler<const Ptr<SetPlayerTitle_Response>&>;
inline constinit Event<SetPlayerTitleHandler> SetPlayerTitle;
inline void OnSetPlayerTitle(const Ptr<SetPlayerTitle_Response>& response) { SetPlayerTitle.Raise(response); }

using PlayerTitleChangedHandler = Handler<>;
// Doesn't carry the title, so a handler has to read the current one. OnSetPlayerTitle doesn't
// raise this event.
inline constinit Event<PlayerTitleChangedHandler> PlayerTitleChangedEvent;
inline void FirePlayerTitleChangedEvent() { PlayerTitleChangedEvent.Raise(); }

using GetPlayerTitleInfoRetrievedHandler = Handler<const Ptr<GetPlayerTitle_Response>&>;
inline constinit Event<GetPlayerTitleInfoRetrievedHandler> PlayerTitleInfoRetrieved;
inline void OnPlayerTitleInfoRetrieved(const Ptr<GetPlayerTitle_Response>& response) {
  PlayerTitleInfoRetrieved.Raise(response);
}

// --- Features that open as the player advances
using UnlockedHandler = Handler<Unlockable>;
// Names one feature at a time, so two that open together need two raises.
inline constinit Event<UnlockedHandler> UnlockedEvent;
inline void FireUnlockedEvent(Unlockable unlockable) { UnlockedEvent.Raise(unlockable); }

using GetUnlockSaveRetrievedHandler = Handler<>;
// Has no data and isn't a sign that something new has opened; UnlockedEvent tells that.
inline constinit Event<GetUnlockSaveRetrievedHandler> GetUnlockSaveRetrieved;
inline void FireGetUnlockSaveRetrieved() { GetUnlockSaveRetrieved.Raise(); }

using ToggleUnlockPvpHandler = Handler<const Ptr<ToggleUnlockPvp_Response>&>;
inline constinit Event<ToggleUnlockPvpHandler> ToggleUnlockPvp;
inline void OnToggleUnlockPvp(const Ptr<ToggleUnlockPvp_Response>& response) {
  ToggleUnlockPvp.Raise(response);
}

// --- The first-time tutorial
using FTUECompleteUpdatedHandler = Handler<bool>;
// The state can be false as well, so a handler has to test it before it takes the tutorial as
// complete.
inline constinit Event<FTUECompleteUpdatedHandler> FTUECompleteUpdatedEvent;
inline void FireFTUECompleteUpdatedEvent(bool state) { FTUECompleteUpdatedEvent.Raise(state); }

using GetTutorialsHandler = Handler<>;
inline constinit Event<GetTutorialsHandler> TutorialsRetrievedEvent;
inline void FireTutorialsRetrievedEvent() { TutorialsRetrievedEvent.Raise(); }

using SetTutorialStateHandler = Handler<const Ptr<SetTutorialState_Response>&>;
// Passes the response for a handler to examine, while TutorialsRetrievedEvent comes with no data
// at all.
inline constinit Event<SetTutorialStateHandler> SetTutorialStateEvent;
inline void FireSetTutorialStateEvent(const Ptr<SetTutorialState_Response>& response) {
  SetTutorialStateEvent.Raise(response);
}

using RaidTutorialStateChangedHandler = Handler<bool>;
// The raid tutorial has a state of its own: FTUECompleteUpdatedEvent says nothing of it, and both
// values of the flag can arrive.
inline constinit Event<RaidTutorialStateChangedHandler> RaidTutorialStateChangedEvent;
inline void FireRaidTutorialStateChangedEvent(bool state) { RaidTutorialStateChangedEvent.Raise(state); }

}  // namespace Zal::EventDelegate
