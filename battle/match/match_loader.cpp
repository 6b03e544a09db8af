#include "battle/match/match_loader.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "core/params/parameters.h"
#include "engine/scene/world.h"
#include "events/arena_events.h"
#include "events/game_state_events.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"

namespace Zal {

MatchLoader::MatchLoader() {
  _listeners.Add(Engine::World::Current().Scenes.Loaded, [this](Engine::Scene& scene, Engine::LoadMode) {
    const bool isOurs = std::erase(_loadingScenes, scene.Name()) > 0;
    if (isOurs && _loadingScenes.empty()) EventDelegate::FireArenaBgAssetsPreloadedEvent();
  });
}

void MatchLoader::LoadBattleScene(const std::string& sceneName, const std::string& staticSceneName) {
  _loadingScenes = {sceneName, UI_SCENE};
  const auto parameters = Engine::New<Parameters>();
  if (!staticSceneName.empty()) {
    _loadingScenes.push_back(staticSceneName);
    parameters->addParam(STATIC_SCENE, staticSceneName);
  }
  parameters->addParam(SCENE, sceneName);
  parameters->addParam(INTERFACE_SCENE, UI_SCENE);
  parameters->addParam(GameStateController::USE_INTERSECTION_SCENE, true);
  GameStateController::GoToBattle(parameters);
}

void MatchLoader::LoadAssets(std::vector<AssetIdentifier> assets, Priority priority) {
  if (_batches.empty()) _waited = 0;
  if (!assets.empty()) _batches.push_back({priority, std::move(assets)});
}

void MatchLoader::Update() {
  // On the way there through the intersection, nobody who loads them is there yet.
  const bool isInBattle = IsAt(GameState::Battle) && !GameStateController::Instance().IsInIntersection();
  if (!isInBattle || _batches.empty()) return;
  const double passed = Engine::World::Current().Clock.Delta();
  _waited += passed;
  _pause -= passed;
  if (_isLoading || _pause > 0) return;
  _isLoading = true;
  EventDelegate::FireLoadBattleAssets(_batches.front().Assets,
                                      [this, isAlive = std::weak_ptr(_isAlive)](bool success) {
                                        if (!isAlive.expired()) OnLoaded(success);
                                      });
}

void MatchLoader::OnLoaded(bool success) {
  constexpr double PATIENCE = 5, SECONDS_BETWEEN = 1;
  _isLoading = false;
  _pause = success ? 0 : SECONDS_BETWEEN;
  if (!success && _waited < PATIENCE) return;
  if (!success) LogWrapper::LogError(LogGroup::Battle, "The battle begins without some creatures' content.");
  _batches.pop_front();
}

bool MatchLoader::AreAllAssetsLoaded() const {
  return _loadingScenes.empty() && std::ranges::all_of(_batches, [](const Batch& batch) {
           return batch.Priority == Priority::BackGround;
         });
}

}  // namespace Zal
