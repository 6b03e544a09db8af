#include "map/tracker/creature_tracker_object.h"

#include <algorithm>

#include "creatures/figure/figure.h"
#include "engine/interface/automatic_layout.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "map/tracker/popup_creature_tracker_view.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

constexpr float HEIGHT = 45;  // above the ground, over the roofs
constexpr const char* LIGHT = "Light";

float Share(float value, float from, float to) {
  return to == from ? 0 : std::clamp((value - from) / (to - from), 0.0f, 1.0f);
}

}  // namespace

void CreatureTrackerObject::Describe(Engine::Fields& fields) {
  fields("_icon", _icon);
  fields("_pointer", _pointer);
  fields("_minDistance", _minDistance);
  fields("_maxDistance", _maxDistance);
  fields("_minSize", _minSize);
  fields("_maxSize", _maxSize);
  fields("_minDistanceAlpha", _minDistanceAlpha);
  fields("_maxDistanceAlpha", _maxDistanceAlpha);
}

void CreatureTrackerObject::ArrangeTemplate() {
  _icon->Owner().LocalPosition = {0, HEIGHT, 0};
  // Tells it from a creature that is there, and shows the place on the ground.
  Engine::MeshBuilder pointer;
  pointer.AddCone({0, HEIGHT - _minSize / 2, 0}, {0, 2, 0}, 5, Engine::Hex(0x5FD0FF), 8);
  _pointer->Mesh = pointer.Build("Pointer");
  // At night, dark creatures would be lost before the town.
  Engine::SceneObject& light = _icon->Owner().AddChild(LIGHT);
  light.LocalPosition = {0, 0, 0.05f};
  light.LocalRotation = Engine::Quaternion::FromEuler(90, 0, 0);
  Engine::MeshBuilder disc;
  disc.AddDisc({}, 0.56f, Engine::Hex(0x9CCBEA), Engine::Hex(0xF2FAFF), 24);
  const Engine::Ptr<Engine::Mesh> shining = disc.Build("Light");
  shining->Normals.clear();
  light.Add<Engine::MeshRenderer>().Mesh = shining;
  light.Get<Engine::MeshRenderer>()->Shadows = Engine::ShadowCasting::Off;
  Engine::Collider& body = Owner().Add<Engine::Collider>();
  body.Shape = Engine::ColliderShape::Sphere;
  body.Centre = {0, HEIGHT, 0}, body.Size = {_minSize, _minSize, _minSize};
}

void CreatureTrackerObject::OnCreated() {
  MapObjectControllerBase::OnCreated();
  using Object = const Engine::Ref<Engine::SceneObject>&;
  _listeners.Add(EventDelegate::OpenFocusMapObjectEvent,
                 [this](const std::string&, MapObjectType, Object) { SetFocusViewOpen(true); });
  _listeners.Add(EventDelegate::CloseFocusMapObjectEvent,
                 [this](const std::string&, MapObjectType) { SetFocusViewOpen(false); });
}

// It comes back only if this has hidden it.
void CreatureTrackerObject::SetFocusViewOpen(bool isOpen) {
  if (isOpen && !Owner().IsActiveSelf()) return;
  if (isOpen || std::exchange(_hasBeenDeactivatedByFocusMap, false)) Owner().SetActive(!isOpen);
  if (isOpen) _hasBeenDeactivatedByFocusMap = true;
}

void CreatureTrackerObject::SetDinoPoint(const Engine::Ref<DinoPointController>& point) {
  _dinoController = point;
  _hasBeenDeactivatedByFocusMap = false;
  Owner().SetActive(bool(point));
  if (!point) return;
  Owner().SetPosition(point->Owner().Position());
  _icon->Sprite = GetWorld().Get<Portraits>().Of(*point->DinoStaticData());
  const float width = _icon->Sprite ? _icon->Sprite->Piece.Width / _icon->Sprite->PixelsPerUnit : 0;
  _spriteSize = width > 0 ? width : 1;
  _icon->Owner().FindChild(LIGHT)->LocalScale = Engine::Vector3(1, 1, 1) * _spriteSize;
}

// Far away, the roofs are seen at the edge of the map, where buttons hang below the top bar. What is seen lower comes
// nearer, or it would sink into them.
void CreatureTrackerObject::KeepBelowTopBar(const Engine::Camera& camera) const {
  constexpr float HIGHEST = 1 - Engine::TOP_BAR_SHARE - 0.135f;
  Engine::SceneObject& icon = _icon->Owner();
  const Engine::Vector3 place = icon.Position(), seen = camera.WorldToView(place);
  const Engine::Ray sight = camera.ViewRay({seen.X, HIGHEST});
  if (seen.Z <= 0 || seen.Y <= HIGHEST || sight.Direction.Y >= 0) return;
  icon.SetPosition(sight.Origin + sight.Direction * ((place.Y - sight.Origin.Y) / sight.Direction.Y));
}

void CreatureTrackerObject::OnLateFrame() {
  const auto camera = Engine::Camera::Main(GetWorld());
  if (!camera) return;
  const Engine::SceneObject& eye = camera->Owner();
  Engine::SceneObject& icon = _icon->Owner();
  icon.SetRotation(eye.Rotation());
  icon.LocalPosition = {0, HEIGHT, 0};
  const auto distanceToEye = [&] { return (eye.Position() - icon.Position()).Length(); };
  const float distance = distanceToEye();
  const float size = _minSize + Share(distance, _minDistance, _maxDistance) * (_maxSize - _minSize);
  KeepBelowTopBar(*camera);
  // Wherever it hangs, it looks as far away as the creature is, and is touched where it is seen.
  const Engine::Vector3 seenSize = Engine::Vector3(1, 1, 1) * (size * distanceToEye() / distance);
  icon.LocalScale = seenSize * (1 / _spriteSize);
  _icon->Colour = {1, 1, 1, 1 - Share(distance, _minDistanceAlpha, _maxDistanceAlpha)};
  icon.FindChild(LIGHT)->Get<Engine::MeshRenderer>()->Material().SetColour(Engine::Material::MAIN_COLOUR,
                                                                           _icon->Colour);
  const auto body = Owner().Get<Engine::Collider>();
  body->Centre = icon.LocalPosition;
  body->Size = seenSize;
  body->SetEnabled(_icon->Colour.A > 0);
  if (!_dinoController || _dinoController->IsDead()) Owner().SetActive(false);
}

void CreatureTrackerObject::Click() {
  if (!_dinoController || !_dinoController->IsDinoChosen() || _dinoController->IsDead()) return;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupCreatureTrackerView::DINO_POINT_CONTROLLER_KEY, _dinoController);
  PopupManager::Instance().Show(PopupCreatureTrackerView::POPUP_ID, parameters);
}

}  // namespace Zal
