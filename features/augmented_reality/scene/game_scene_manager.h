// The player's surroundings, with one of his creatures in them. First the camera looks for the floor; when the player then
// taps, the creature is set where he looks.
#pragma once
#include "core/singleton/component_singleton.h"
#include "features/augmented_reality/scene/ar_interaction.h"
#include "features/augmented_reality/scene/ar_lighting.h"
#include "platform/ar/ar_plane_manager.h"
#include "platform/ar/ar_point_cloud.h"

namespace Zal {

class GameSceneManager : public ComponentSingleton<GameSceneManager> {
 public:
  static constexpr const char* SCENE = "VaVezerode";
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // --- Looking for the floor
  enum class ArFrameTrackingState { Initializing, Valid, Invalid };
  ArFrameTrackingState TrackingState() const;
  bool IsScanning() const { return _state == State::PointDetection; }
  // Anew, without the creature.
  void ResetScene();
  // Sets the creature where the player looks.
  void SelectPoint();
  // Where it was set, the way the spawner does it now.
  void SetCreatureAgain();

  // The surroundings are seen, the floor is looked for, or the creature is set.
  Engine::Event<> Changed;
  bool IsConnected() const { return _state != State::Connecting; }

  DinoSpawner& Spawner() const { return *_spawner; }
  ARInteraction& Interaction() const { return *_interaction; }
  ARLighting& Lighting() const { return *_lighting; }
  ArSoundController& Sounds() const { return *_sounds; }
  ArPlaneManager& Planes() const { return *_planes; }

 private:
  enum class State { Connecting, PointDetection, SetupComplete };

  void OnFirstFrame() override;
  void OnFrame() override;
  void OnDisabled() override;
  void OnPauseChanged(bool isPaused) override;
  void Enter(State state);
  void FollowFloor();

  Engine::Ref<Engine::Camera> _camera;
  Engine::Ref<ArPointCloud> _pointCloud;
  Engine::Ref<ArPlaneManager> _planes;
  Engine::Ref<Engine::MeshRenderer> _progressIndicator;  // where the creature would be set
  Engine::Ref<ARLighting> _lighting;
  Engine::Ref<DinoSpawner> _spawner;
  Engine::Ref<ARInteraction> _interaction;
  Engine::Ref<ArSoundController> _sounds;
  State _state = State::Connecting;
  Engine::Vector3 _place;  // on the floor, where the creature was set
  bool _hasTracked = false;
};

}  // namespace Zal
