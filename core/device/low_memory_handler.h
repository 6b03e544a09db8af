// Keeps the game inside the device's memory: frees what is unused when the system warns or enough scenes have
// been loaded. Others ask it what the device can bear.
#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>

#include "core/singleton/component_singleton.h"

namespace Zal {

class LowMemoryHandler : public ComponentSingleton<LowMemoryHandler> {
 public:
  enum class SceneKind : uint32_t { NONE = 0, SINGLEMODE = 1, ADDITIVEMODE = 2, INSTANT = 4, ALL = ~0u };

  void Describe(Engine::Fields& fields) override;

  // --- What the device can bear
  bool IsLowMemoryDevice() const { return _systemMemory <= MEMORY_OF_LOWRAM_DEVICE_ANDROID; }
  // Whether only one main scene is loaded at a time.
  bool IsInSingleSceneMode() const { return IsLowMemoryDevice() && _isSingleSceneModeOn; }
  // Whether memory is short now. A warning of the system counts for one query.
  bool IsLowMemory();
  // MB that must be free above the system's threshold. The application sets it to ask the game settings.
  std::function<int32_t()> AdditionalMemoryThreshold = [] { return 200; };
  // In MB.
  int32_t SystemMemory() const { return _systemMemory; }
  int32_t InitialLeftMemory() const { return _systemMemory - NORMAL_MEM_USAGE_BY_APP; }

  // --- Freeing what is unused
  // Calls back with true when it is done, or at once with false when another release is under way.
  void ReleaseResources(std::function<void(bool)> callback = nullptr);
  bool IsOperating() const { return _isReleasing; }
  // How assets that nothing uses are unloaded. The application sets it; without it there are none.
  std::function<Engine::Task<>()> UnloadUnusedAssets;

  // --- Scenes
  static SceneKind GetSceneKind(std::string_view sceneName);
  // How often scenes of this kind have been loaded.
  int32_t CountSceneKind(SceneKind kind) const;
  static bool IsCrucialSceneForMemory(std::string_view sceneName);

  // --- What the developer menu may change
  bool EnableThresholdRelease = true;
  // The share of the left memory, as points for loaded scenes, from which unused assets are freed.
  float ThresholdRate = 0.2f;
  // Seconds that the intersection scene waits after a release.
  int32_t IntersectionDelayTime = 0;

 private:
  static constexpr int32_t NORMAL_MEM_USAGE_BY_APP = 600;
  static constexpr int32_t MEMORY_OF_LOWRAM_DEVICE_ANDROID = 3072;

  void OnCreated() override;
  void OnSceneLoaded(Engine::Scene& scene, Engine::LoadMode mode);
  void OnLowMemoryWarning();
  bool IsRequiredToReleaseResources(uint16_t memoryPoints) const;
  Engine::Routine Release(std::function<void(bool)> callback);
  Engine::Routine SwitchShadowsOff(std::string sceneName);

  bool _isSingleSceneModeOn = true;
  bool _optimizesShadows = true;
  int32_t _systemMemory = 0;
  uint16_t _memoryPoints = 0;
  bool _wasWarned = false;
  bool _isReleasing = false;
  std::unordered_map<std::string, int32_t> _loads;
  Engine::RoutineHandle _shadowRoutine;
};

}  // namespace Zal
