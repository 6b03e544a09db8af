#include "map/drone/compass_controller.h"

#include "data/framework/assets_manager.h"
#include "data/records/creatures/drone_configuration.h"
#include "events/drone_events.h"

namespace Zal {

using Engine::Vector3;

void CompassController::OnEnabled() {
  const auto configuration = GetConfiguration<DroneConfigurationManager>();
  if (configuration && configuration->DefaultDroneConfiguration)
    _boundary = float(configuration->DefaultDroneConfiguration->OuterBoundaryRadius);
  _listeners.Add(EventDelegate::DroneUiArrowDisable, [this] {
    _isArrowDisabled = true;
    ShowArrow(false);
  });
}

void CompassController::Follow(const Engine::Ref<Engine::SceneObject>& creature,
                               const Engine::Ref<Engine::Camera>& camera,
                               const Engine::Ref<Engine::SceneObject>& arrow) {
  _creature = creature;
  _skin = creature->GetBelow<Engine::SkinnedRenderer>();
  _camera = camera;
  _arrow = arrow;
  const Vector3 way = creature->Position() - Owner().Position();
  _offset = {way.X, way.Z};
}

void CompassController::ShowArrow(bool shows) {
  if (!_arrow || _arrow->IsActiveSelf() == shows) return;
  _arrow->SetActive(shows);
  if (shows) {
    EventDelegate::FireDroneSpawnArrow();
  } else {
    EventDelegate::FireDestroyDroneArrow();
  }
}

// The part of the creature that is nearest to the middle of the view: of a tall one, the player may see the head alone.
Vector3 CompassController::SeenBest() const {
  const auto fromMiddle = [](Vector3 seen) {
    return seen.Z > 0 ? std::max(std::fabs(seen.X - 0.5f), std::fabs(seen.Y - 0.5f))
                      : std::numeric_limits<float>::max();
  };
  Vector3 best = _camera->WorldToView(_creature->Position());
  for (const auto& bone : _skin->Bones) {
    const Vector3 seen = _camera->WorldToView(bone->Position());
    if (fromMiddle(seen) < fromMiddle(best)) best = seen;
  }
  return best;
}

void CompassController::OnFrame() {
  if (!_creature || !_skin || !_camera || !_arrow) return;
  // From where the drone sees the creature best.
  const Vector3 way = _creature->Position() - Owner().Position() - Vector3(_offset.X, 0, _offset.Y);
  const auto isInView = [](Vector3 seen) {
    return seen.Z > 0 && seen.X >= 0 && seen.X <= 1 && seen.Y >= 0 && seen.Y <= 1;
  };
  const bool isSeen = isInView(SeenBest());
  const bool isFar = std::hypot(way.X, way.Z) > _boundary;
  if (isFar && !isSeen && !std::exchange(_isOutOfBound, true)) EventDelegate::FireDroneIsOutOfBound();
  // At the view's edge it would be lost again at once, and so would one of which only the tail is in the middle.
  const Vector3 body = _camera->WorldToView(_creature->Position());
  const bool isWellSeen = isInView(body) && std::fabs(body.X - 0.5f) < 0.15f;
  if (isWellSeen && std::exchange(_isOutOfBound, false)) EventDelegate::FireDroneCanSeeDino();
  ShowArrow(!isSeen && !_isArrowDisabled);
  // Ahead is up, also while the creature is behind the camera; one below the drone is seen by flying back.
  const float angle = std::atan2(way.X, way.Z) * 57.29578f;
  _arrow->LocalRotation = Engine::Quaternion::FromEuler(0, 0, -angle);
}

}  // namespace Zal
