#include "map/world/objects/map_object_focus_spawner.h"

#include <algorithm>

#include "engine/physics/collider.h"
#include "engine/rendering/camera.h"
#include "engine/scene/template.h"
#include "map/world/objects/focus_camera.h"

namespace Zal {

using Engine::SceneObject;
using Engine::Vector3;

namespace {

constexpr float DISTANCE = 62, HEIGHT = 24;  // of the camera; metres

// How much farther away the camera stands for what is high, so that its top stays below the popup's title.
float ShareFor(const SceneObject& parent) {
  constexpr float USUAL_HEIGHT = 28;
  const auto body = parent.Get<Engine::Collider>();
  return body ? std::clamp(body->Size.Y / USUAL_HEIGHT, 1.0f, 1.65f) : 1;
}

// On the side from which the player looks.
Vector3 PlaceOfCamera(const SceneObject& parent) {
  const auto camera = Engine::Camera::Main(parent.GetWorld());
  Vector3 way = camera ? camera->Owner().Position() - parent.Position() : Vector3(0, 0, -1);
  way.Y = 0;
  return way.Normalised() * DISTANCE + Vector3(0, HEIGHT, 0);
}

}  // namespace

SceneObject& MapObjectFocusSpawner::Spawn(SceneObject& parent) {
  Despawn();
  const auto view = GetWorld().Get<Engine::Templates>().Find(FocusView);
  _instance = view ? Engine::Instantiate(*view, &parent) : parent.AddChild("Focus view");
  SceneObject& camera = parent.AddChild("Focus camera");
  const float share = ShareFor(parent);
  camera.SetPosition(parent.Position() + PlaceOfCamera(parent) * share);
  camera.Add<FocusCamera>().LookAt = Vector3(0, 12, 0) * share;
  _camera = camera;
  return *_instance;
}

void MapObjectFocusSpawner::Despawn() {
  for (auto* shown : {&_instance, &_camera}) {
    if (!*shown) continue;
    // The camera goes back at once.
    (*shown)->SetActive(false);
    GetWorld().Destroy(**shown);
    *shown = nullptr;
  }
}

}  // namespace Zal
