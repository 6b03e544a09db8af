#include "map/world/objects/map_object_focus_spawner.h"

#include "engine/rendering/camera.h"
#include "engine/scene/template.h"
#include "map/world/spawns/focus_camera.h"

namespace Zal {

using Engine::SceneObject;
using Engine::Vector3;

namespace {

constexpr float DISTANCE = 62, HEIGHT = 24;  // of the camera; metres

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
  camera.SetPosition(parent.Position() + PlaceOfCamera(parent));
  camera.Add<FocusCamera>().LookAt = {0, 12, 0};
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
