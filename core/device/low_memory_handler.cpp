#include "core/device/low_memory_handler.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/device/android_helper.h"
#include "engine/core/contains.h"
#include "engine/device/device.h"
#include "engine/rendering/light.h"

namespace Zal {

namespace {

// No scene is called so: the map's is "Map", and has no lights whose shadows could be switched off.
constexpr std::string_view MAP_SCENE = "RadarMB";

// Parts of the names of scenes that come and go often, and of those that replace all others.
constexpr std::string_view SCENENAME_INSTANCE[] = {"fusion", "charactersheet", "battle_victoryscreen"};
constexpr std::string_view SCENENAME_SINGLE_MODE[] = {"mainmenu", "drone", "battle_", "sanctuaryui",
                                                      "sagamap"};
constexpr std::string_view KEYWORD_UISCENE = "ui";
constexpr std::string_view SCENENAME_CRUCIAL[] = {"radar", "reward", "shop", "battle", "social"};

uint16_t MemoryPointsOf(LowMemoryHandler::SceneKind kind) {
  switch (kind) {
    case LowMemoryHandler::SceneKind::SINGLEMODE:
      return 20;
    case LowMemoryHandler::SceneKind::INSTANT:
      return 4;
    default:
      return 0;
  }
}

}  // namespace

void LowMemoryHandler::Describe(Engine::Fields& fields) {
  fields("IS_SINGLESCENEMODE_ON", _isSingleSceneModeOn);
  fields("EnableOptimizeShadow", _optimizesShadows);
  fields("EnableThresholdRelease", EnableThresholdRelease);
}

void LowMemoryHandler::OnCreated() {
  _systemMemory = static_cast<int32_t>(AndroidHelper::TotalMemory());
  Engine::Device& device = GetWorld().Get<Engine::Device>();
  LogWrapper::LogFormat(
      LogGroup::All, "LowMemoryHandler is starting: Platform: {0} , OSVersion: {1} , MemSize: {2} MB",
      device.Identity.OperatingSystem, AndroidHelper::GetAndroidSdkVersion(), _systemMemory);
  _listeners.Add(GetWorld().Scenes.Loaded, this, &LowMemoryHandler::OnSceneLoaded);
  _listeners.Add(device.Memory.Warned, this, &LowMemoryHandler::OnLowMemoryWarning);
}

// --- Scenes

LowMemoryHandler::SceneKind LowMemoryHandler::GetSceneKind(std::string_view sceneName) {
  const auto contains = [sceneName](std::string_view keyword) {
    return Orvex::ContainsIgnoringCase(sceneName, keyword);
  };
  const auto equals = [sceneName](std::string_view keyword) {
    return Orvex::EqualsIgnoringCase(sceneName, keyword);
  };
  if (std::ranges::any_of(SCENENAME_INSTANCE, contains)) return SceneKind::INSTANT;
  const bool isSingle = contains(KEYWORD_UISCENE) ? std::ranges::any_of(SCENENAME_SINGLE_MODE, equals)
                                                  : std::ranges::any_of(SCENENAME_SINGLE_MODE, contains);
  return isSingle ? SceneKind::SINGLEMODE : SceneKind::ADDITIVEMODE;
}

int32_t LowMemoryHandler::CountSceneKind(SceneKind kind) const {
  int32_t count = 0;
  for (const auto& [name, loads] : _loads) count += GetSceneKind(name) == kind ? loads : 0;
  return count;
}

bool LowMemoryHandler::IsCrucialSceneForMemory(std::string_view sceneName) {
  return Engine::Contains(SCENENAME_CRUCIAL, sceneName);
}

void LowMemoryHandler::OnSceneLoaded(Engine::Scene& scene, Engine::LoadMode) {
  _loads[scene.Name()]++;
  if (EnableThresholdRelease) {
    _memoryPoints += MemoryPointsOf(GetSceneKind(scene.Name()));
    if (IsRequiredToReleaseResources(_memoryPoints)) ReleaseResources();
  }
  if (_optimizesShadows && IsLowMemoryDevice()) {
    _shadowRoutine.Stop();
    _shadowRoutine = Start(SwitchShadowsOff(scene.Name()));
  }
}

bool LowMemoryHandler::IsRequiredToReleaseResources(uint16_t memoryPoints) const {
  return InitialLeftMemory() >= 1 && static_cast<float>(memoryPoints) / InitialLeftMemory() >= ThresholdRate;
}

Engine::Routine LowMemoryHandler::SwitchShadowsOff(std::string sceneName) {
  if (!Orvex::EqualsIgnoringCase(sceneName, MAP_SCENE)) co_return;
  bool isDone = false;
  while (!isDone) {
    co_await Engine::NextFrame();
    const Engine::Scene* scene = GetWorld().Scenes.Find(sceneName);
    if (!scene) co_return;
    for (const Engine::SceneObject* root : scene->Roots()) {
      for (const auto& light : root->GetAllBelow<Engine::Light>(Engine::Search::All)) {
        isDone |= std::exchange(light->Shadows, Engine::LightShadows::None) != Engine::LightShadows::None;
      }
    }
  }
}

// --- Memory

void LowMemoryHandler::OnLowMemoryWarning() {
  _wasWarned = true;
  ReleaseResources();
  LogWrapper::LogError("LowMemoryWarning!!");
}

bool LowMemoryHandler::IsLowMemory() {
  return std::exchange(_wasWarned, false) || AndroidHelper::IsLowMemory() ||
         AndroidHelper::AvailableMemory() <= AndroidHelper::ThresholdMemory() + AdditionalMemoryThreshold();
}

void LowMemoryHandler::ReleaseResources(std::function<void(bool)> callback) {
  if (_isReleasing) {
    if (callback) callback(false);
    return;
  }
  _memoryPoints = 0;
  _isReleasing = true;
  Start(Release(std::move(callback)));
}

Engine::Routine LowMemoryHandler::Release(std::function<void(bool)> callback) {
  if (UnloadUnusedAssets) {
    try {
      co_await UnloadUnusedAssets();
    } catch (...) {
      LogWrapper::LogException();
    }
  }
  _isReleasing = false;
  if (callback) callback(true);
}

}  // namespace Zal
