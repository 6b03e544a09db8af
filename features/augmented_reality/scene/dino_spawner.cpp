#include "features/augmented_reality/scene/dino_spawner.h"

#include <cmath>
#include <numbers>

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/logging/log_wrapper.h"
#include "engine/physics/collider.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/template.h"
#include "features/augmented_reality/scene/ar_analytics.h"

namespace Zal {

using Engine::SceneObject;
using Engine::Vector3;

namespace {

constexpr float DEGREE = std::numbers::pi_v<float> / 180;

// As the creature stands there: half of its width and depth, and its height.
Vector3 SizeOf(const SceneObject& creature) {
  const auto skin = creature.GetBelow<Engine::SkinnedRenderer>(Engine::Search::All);
  if (!skin || !skin->Mesh) return {0.5f, 1, 0.5f};
  Vector3 size;
  for (const Vector3& corner : skin->Mesh->Vertices)
    size = {std::max(size.X, std::abs(corner.X)), std::max(size.Y, corner.Y),
            std::max(size.Z, std::abs(corner.Z))};
  return size * skin->Owner().Scale().X;
}

// Ahead of the camera, or farther away for one that is long.
Vector3 PlaceForRealSize(Vector3 eye, Vector3 place, Vector3 size) {
  constexpr float CLEARANCE = 3;  // metres
  const Vector3 way(place.X - eye.X, 0, place.Z - eye.Z);
  const float distance = std::max(way.Length(), CLEARANCE + size.Z);
  return Vector3(eye.X, place.Y, eye.Z) + way.Normalised() * distance;
}

}  // namespace

void DinoSpawner::Describe(Engine::Fields& fields) { fields("_sounds", _sounds, Engine::OnSameObject{}); }

void DinoSpawner::Initialize(const Engine::Ptr<CreatureStaticData>& species, SceneObject& model) {
  _species = species;
  _model = model;
}

float DinoSpawner::FittingScale(const Engine::Camera& camera, Vector3 size, float distance) {
  constexpr float MARGIN = 1.25f, SHARE_OF_HEIGHT = 0.36f;  // it stands in the middle
  const float halfHeight = std::tan(camera.FieldOfView * DEGREE / 2) * distance;
  return std::min({halfHeight * camera.Aspect() / (size.X * MARGIN),
                   2 * halfHeight * SHARE_OF_HEIGHT / size.Y, distance / (size.Z * MARGIN), 1.0f});
}

void DinoSpawner::SpawnDino(const Engine::Camera& camera, Vector3 place) {
  DestroyDino();
  if (!_model) return;
  _stand = Owner().AddChild("Stand");
  SceneObject& creature = _stand->AddChild(_species->DevName);
  SceneObject& model = Engine::Instantiate(*_model, &creature);
  if (!FitsIntoView) place = PlaceForRealSize(camera.Owner().Position(), place, SizeOf(creature));
  _stand->SetPosition(place + Vector3(0, HeightAboveFloor, 0));
  const Vector3 towards = camera.Owner().Position() - place;
  const float distance = std::hypot(towards.X, towards.Z);
  const float scale = FitsIntoView ? FittingScale(camera, SizeOf(creature), distance) : 1;
  creature.LocalScale = Vector3(1, 1, 1) * scale;
  constexpr float ASIDE = 24;  // degrees: more of it is seen when it looks past the player
  creature.LocalRotation = Engine::Quaternion::LookRotation({towards.X, 0, towards.Z}) *
                           Engine::Quaternion::FromEuler(0, ASIDE, 0);
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Creature_Appear"));
  ArAnalytics::Instance().Session.Spawns++;

  const auto animator = model.GetBelow<Engine::Animator>();
  if (!animator) return LogWrapper::LogError("The model of " + _species->DevName + " can't move.");
  _creature = creature.Add<SanctuaryDinoController>();
  // Between it and the player: straight ahead of it, they would lie outside the picture.
  _creature->Initialize(_species, animator->Owner(), {-0.45f, 0, 1.1f});
  _sounds->AssignLoadedAudio(_creature->Voice());
  // It is touched through the gestures alone.
  creature.Get<Engine::Collider>()->SetEnabled(false);
}

void DinoSpawner::DestroyDino() {
  if (_stand) {
    _stand->SetActive(false);
    GetWorld().Destroy(*_stand);
  }
  _stand = nullptr;
  _creature = nullptr;
}

float DinoSpawner::ShownScale() const {
  if (!_stand || !_creature) return 1;
  return _creature->Owner().Scale().X * 100 / float(std::max(_species->RealScale, 1));
}

}  // namespace Zal
