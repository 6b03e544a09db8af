// Sets the creature on the floor of the player's surroundings, turned to him, and no larger than he can see.
#pragma once
#include "data/records/creatures/creature_static_data.h"
#include "engine/rendering/camera.h"
#include "features/augmented_reality/scene/ar_sound_controller.h"
#include "features/sanctuaries/scene/sanctuary_dino_controller.h"

namespace Zal {

class DinoSpawner : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  // Who is to be set there, as which model.
  void Initialize(const Engine::Ptr<CreatureStaticData>& species, Engine::SceneObject& model);
  bool IsReady() const { return bool(_model); }
  const Engine::Ptr<CreatureStaticData>& Species() const { return _species; }

  // Otherwise it has its real size, and keeps its distance from the player. It may also stand above the floor, or in it.
  bool FitsIntoView = true;
  float HeightAboveFloor = 0;

  // In the place of the one that stands there.
  void SpawnDino(const Engine::Camera& camera, Engine::Vector3 place);
  void DestroyDino();

  // What the player moves, turns and scales; none without a creature.
  const Engine::Ref<Engine::SceneObject>& Stand() const { return _stand; }
  const Engine::Ref<SanctuaryDinoController>& Creature() const { return _creature; }
  // Beside its real size, which is 1.
  float ShownScale() const;

  // So much of a creature's real size fits into the picture at a distance: its width and its height with a margin, and its
  // depth before the player. The size is half of its width and depth, and its whole height.
  static float FittingScale(const Engine::Camera& camera, Engine::Vector3 size, float distance);

 private:
  void OnDisabled() override { DestroyDino(); }

  Engine::Ref<ArSoundController> _sounds;
  Engine::Ptr<CreatureStaticData> _species;
  Engine::Ref<Engine::SceneObject> _model;  // of which each creature is a copy
  Engine::Ref<Engine::SceneObject> _stand;
  Engine::Ref<SanctuaryDinoController> _creature;
};

}  // namespace Zal
