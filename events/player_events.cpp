#include "events/player_events.h"

#include "base/values/numbers.h"

namespace Zal::EventDelegate {

constinit Event<ExperienceReceivedHandler> ExperienceReceived;
constinit Event<ExperienceUpdatedHandler> ExperienceUpdated;
constinit Event<LevelUpHandler> LevelUpOccurred;
constinit Event<PlayerLevelChangedHandler> PlayerLevelChangedEvent;
constinit Event<PlayerLevelUpFlowEndedHandler> PlayerLevelUpFlowEnded;

constinit Event<SetPlayerUILevelHandler> SetPlayerUILevel;
constinit Event<SetLevelAnimatorStateHandler> SetLevelAnimatorState;
constinit Event<StartCollectExpHandler> StartCollectExp;

constinit Event<CurrenciesChangedHandler> CurrenciesChanged;
constinit Event<ResourceTransformationDoneHandler> ResourceTransformationDone;
constinit Event<GetResourcesHandler> ResourcesRetrieved;

constinit Event<PlayerSaveChangedHandler> PlayerSaveChanged;
constinit Event<PlayerStatusRetrievedHandler> PlayerStatusRetrieved;
constinit Event<ResetProfileHandler> ResetProfile;

constinit Event<PlayerTrophiesChangedHandler> PlayerTrophiesChangedEvent;
constinit Event<PlayerHighestTrophiesChangedHandler> PlayerHighestTrophiesChangedEvent;
constinit Event<SetTrophiesHandler> SetTrophies;
constinit Event<TrackTrophyChangedHandler> TrackTrophyChanged;
constinit Event<SetMatchmakingScoreHandler> SetMatchmakingScore;

constinit Event<SetPlayerLevelHandler> SetPlayerLevel;
constinit Event<SetPlayerTitleHandler> SetPlayerTitle;
constinit Event<PlayerTitleChangedHandler> PlayerTitleChangedEvent;
constinit Event<GetPlayerTitleInfoRetrievedHandler> PlayerTitleInfoRetrieved;

constinit Event<UnlockedHandler> UnlockedEvent;
constinit Event<GetUnlockSaveRetrievedHandler> GetUnlockSaveRetrieved;
constinit Event<ToggleUnlockPvpHandler> ToggleUnlockPvp;

constinit Event<FTUECompleteUpdatedHandler> FTUECompleteUpdatedEvent;
constinit Event<GetTutorialsHandler> TutorialsRetrievedEvent;
constinit Event<SetTutorialStateHandler> SetTutorialStateEvent;
constinit Event<RaidTutorialStateChangedHandler> RaidTutorialStateChangedEvent;

namespace {

PlayerExperience* Player = nullptr;

void UpdatePlayerExperience(int64_t experiencePointsToAdd) {
  Player->Experience() = Orvex::AddWrapping(Player->Experience(), experiencePointsToAdd);
  OnExperienceUpdated();
}

void UpdatePlayerLevelAndExperience(int32_t levelUpCount, int64_t newExperience) {
  Player->Experience() = newExperience;
  Player->Level() = Orvex::AddWrapping(Player->Level(), levelUpCount);
  Player->ExperienceToNextLevel() = Player->ExperienceOnCurve(Orvex::AddWrapping(Player->Level(), 1));
  if (levelUpCount >= 1) FirePlayerLevelChangedEvent();
}

}  // namespace

void SetPlayerExperience(PlayerExperience* experience) { Player = experience; }

void OnExperienceReceived(int64_t points) {
  if (Player) UpdatePlayerExperience(points);
  ExperienceReceived.Raise(points);
}

void OnLevelUpOccurred(int32_t levelUpCount, int64_t newExperience) {
  if (Player) UpdatePlayerLevelAndExperience(levelUpCount, newExperience);
  LevelUpOccurred.Raise(levelUpCount, newExperience);
}

}  // namespace Zal::EventDelegate
