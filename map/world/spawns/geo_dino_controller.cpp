#include "map/world/spawns/geo_dino_controller.h"

#include <algorithm>

#include "engine/physics/collider.h"
#include "engine/rendering/camera.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "map/world/objects/focus_camera.h"

namespace Zal {

void GeoDinoController::OnCreated() {
  _listeners.Add(
      EventDelegate::OpenFocusMapObjectEvent,
      [this](const std::string& id, MapObjectType type, const Engine::Ref<Engine::SceneObject>& sender) {
        OnMapObjectFocusViewEvent(id, type, sender, false);
      });
  _listeners.Add(EventDelegate::CloseFocusMapObjectEvent, [this](const std::string& id, MapObjectType type) {
    OnMapObjectFocusViewEvent(id, type, nullptr, true);
  });
}

void GeoDinoController::Show(std::string locationId, Ptr<CreatureStaticData> species) {
  _locationId = std::move(locationId);
  _dinoStaticData = std::move(species);
  _animators = Owner().GetAllBelow<Engine::Animator>();
}

void GeoDinoController::SetFocusView() {
  const auto camera = Engine::Camera::Main(GetWorld());
  Engine::Vector3 toCamera =
      camera ? camera->Owner().Position() - Owner().Position() : Engine::Vector3(0, 0, 1);
  toCamera.Y = 0;
  _targetRotation = Engine::Quaternion::LookRotation(toCamera);
  if (!_focusCamera) {
    _focusCamera = Owner().AddChild("FocusCamera");
    _focusCamera->SetActive(false);
    _focusCamera->Add<FocusCamera>();
  }
  // On the side from which the player looks, to which the creature turns, and so far away that he sees all of it.
  constexpr float USUAL_HEIGHT = 40;
  const auto body = FindSibling<Engine::Collider>();
  const float height = body ? body->Size.Y / TORSO * Owner().Scale().Y : 0;
  const float size = std::clamp(height / USUAL_HEIGHT, 1.0f, 3.0f);
  _focusCamera->SetPosition(Owner().Position() + toCamera.Normalised() * (76 * size) +
                            Engine::Vector3(0, 40 * size, 0));
  _focusCamera->Get<FocusCamera>()->LookAt = {0, 16 * size, 0};
  _focusCamera->SetActive(true);
}

void GeoDinoController::ResetFocusView() {
  if (_focusCamera) _focusCamera->SetActive(false);
}

void GeoDinoController::UpdateRotation() {
  if (!_targetRotation) return;
  const Engine::Vector3 now = Owner().Forward(), wanted = *_targetRotation * Engine::Vector3(0, 0, 1);
  const float part = std::min(1.0f, GetWorld().Clock.Delta() * 5);
  const Engine::Vector3 next = now + (wanted - now) * part;
  if (next.X * next.X + next.Z * next.Z < 1e-6f) return Owner().SetRotation(*_targetRotation);
  Owner().SetRotation(Engine::Quaternion::LookRotation(next));
}

void GeoDinoController::SetBool(const std::string& trigger, bool value) const {
  for (const auto& animator : _animators) animator->SetBool(trigger, value);
}
void GeoDinoController::SetTrigger(const std::string& trigger) const {
  for (const auto& animator : _animators) animator->SetTrigger(trigger);
}
void GeoDinoController::Play(const std::string& state, float from) const {
  for (const auto& animator : _animators) animator->Play(state, from);
}

}  // namespace Zal
