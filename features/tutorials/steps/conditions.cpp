#include "data/records/tutorials/conditions.h"

#include <algorithm>

#include "commands/campaign/campaign_progression.h"
#include "creatures/cards/roster_global_state.h"
#include "data/framework/running_game.h"
#include "data/records/map/campaign_data.h"
#include "features/growth_guide/growth_guide_manager.h"
#include "features/tutorials/step_player.h"
#include "features/tutorials/steps/steps.h"
#include "map/world/gps/location_permissions.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "social/gamer_id_provider.h"

namespace Zal {

namespace {

bool IsOrAny(const DataLink<CreatureStaticData>& species, const Creature& creature) {
  return species.IsEmpty() || species.Guid == creature.CreatureDataId;
}

bool CanCreate(const CanCreateDino& asked) {
  return std::ranges::any_of(PlayerSave::Instance().SeenCreatures(), [&](const auto& creature) {
    return creature->IsUnlockReady() && IsOrAny(asked.Dino, *creature);
  });
}

bool CanEvolve(const CanEvolveDino& asked) {
  return std::ranges::any_of(PlayerSave::Instance().OwnedCreatures(), [&](const auto& creature) {
    return creature->IsEvolveReady() && IsOrAny(asked.Dino, *creature);
  });
}

bool HasCompleted(const HasCompletedCampaignMission& asked) {
  const auto& progression = PlayerSave::Instance().Get<CampaignProgression>();
  const auto campaign = DataLink<CampaignData>(progression.CampaignDataGuid).GetNoWarning();
  const auto chapter = campaign ? campaign->FirstChapter.GetNoWarning() : nullptr;
  if (!chapter || asked.Mission < 0 || asked.Mission >= std::ssize(chapter->Missions))
    throw Engine::InvalidOperation("The tutorial asks for a mission that isn't there.");
  return progression.IsClearedOrCompletedState(chapter->Missions[size_t(asked.Mission)].Guid);
}

bool NeedsName() {
  using State = GamerIdProvider::NameState;
  const State state = GamerIdProvider::Instance().MyNameState();
  return state == State::NotFound || state == State::Refused;
}

// The server knows best, and right after a start the game knows nothing.
Engine::Task<bool> MustAskForName(const GameDoesNeedToPromptForGamerTag&) {
  if (GamerIdProvider::Instance().IsTold() && !NeedsName()) co_return false;
  const Engine::Task<> fetched = GamerIdProvider::Instance().FetchMyGamerInfo();
  try {
    co_await fetched;
  } catch (const std::exception&) {
    co_return false;
  }
  co_return NeedsName();
}

}  // namespace

void DefineConditions(Engine::World& world) {
  using State = LocationPermissionState;
  constexpr auto permission = &LocationPermissions::GetLocationPermissionState;
  DefineTutorialCondition<CanCreateDino>(world, &CanCreate);
  DefineTutorialCondition<CanEvolveDino>(world, &CanEvolve);
  DefineTutorialCondition<HasCompletedCampaignMission>(world, &HasCompleted);
  DefineTutorialCondition<GameDoesNeedToPromptForGamerTag>(world, &MustAskForName);
  // A guide that is switched off has nothing for him: nobody tells him of it.
  DefineTutorialCondition<HasCollectedGuideMission>(world, [](const HasCollectedGuideMission&) {
    return GrowthGuideManager::HasCollectedMission() || GrowthGuideManager::IsSwitchedOff();
  });
  DefineTutorialCondition<HasPlayedDrone>(
      world, [](const HasPlayedDrone& asked) { return PlayerSave::Instance().NbDroneEnd >= asked.Count; });
  DefineTutorialCondition<IsInGameState>(
      world, [](const IsInGameState& asked) { return IsAt(static_cast<GameState>(asked.GameState)); });
  DefineTutorialCondition<IsInRoster>(
      world, [](const IsInRoster&) { return RosterGlobalState::Instance().IsRosterActive; });
  DefineTutorialCondition<HasGpsPermission>(
      world, [](const HasGpsPermission&) { return permission() == State::Granted; });
  DefineTutorialCondition<NotGrantedGpsPermission>(
      world, [](const NotGrantedGpsPermission&) { return permission() == State::NotGranted; });
  DefineTutorialCondition<IsCoppaUnderAge>(
      world, [](const IsCoppaUnderAge&) { return RunningGame::Current().IsChild(); });
  DefineTutorialCondition<IsCoppaOverAge>(
      world, [](const IsCoppaOverAge&) { return !RunningGame::Current().IsChild(); });
}

}  // namespace Zal
