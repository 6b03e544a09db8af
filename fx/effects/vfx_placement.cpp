#include "fx/effects/vfx_placement.h"

#include "base/toolbox/scene_extensions.h"
#include "core/logging/log_wrapper.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Vector3;

void VfxReparent::OnFirstFrame() {
  Engine::SceneObject* const creature = Owner().Parent();
  if (NewParent.empty() || !creature) return;
  if (const auto part = Orvex::FindObject(*creature, NewParent))
    return Owner().SetParent(&*part, Engine::KeepPlace::Local);
  LogWrapper::LogError("Can't find '" + NewParent + "' in '" + creature->Name() + "'; using current parent.");
}

void VfxMoveToGround::Describe(Engine::Fields& fields) { fields("_objects", Objects, Engine::LeftEmpty{}); }

void VfxMoveToGround::OnFirstFrame() {
  for (const auto& object : Objects) {
    if (!object) continue;
    const Vector3 place = object->Position();
    object->SetPosition({place.X, 0, place.Z});
  }
}

void FreezeSceneObject::Describe(Engine::Fields& fields) {
  fields("_timeToFreeze", TimeToFreeze);
  fields("_freezePositionX", Position.X);
  fields("_freezePositionY", Position.Y);
  fields("_freezePositionZ", Position.Z);
  fields("_freezeRotationX", Rotation.X);
  fields("_freezeRotationY", Rotation.Y);
  fields("_freezeRotationZ", Rotation.Z);
}

void FreezeSceneObject::OnFirstFrame() { Start(FreezeLater()); }

Engine::Routine FreezeSceneObject::FreezeLater() {
  co_await Engine::Seconds(TimeToFreeze);
  FreezeInPlace();
}

void FreezeSceneObject::FreezeInPlace() {
  if (std::exchange(_isFrozen, true)) return;
  _place = Owner().Position();
  _turned = Owner().Rotation().Euler();
}

void FreezeSceneObject::OnLateFrame() {
  if (!_isFrozen) return;
  const auto choose = [](const Axes& frozen, Vector3 kept, Vector3 own) {
    return Vector3(frozen.X ? kept.X : own.X, frozen.Y ? kept.Y : own.Y, frozen.Z ? kept.Z : own.Z);
  };
  Owner().SetPosition(choose(Position, _place, Owner().Position()));
  const Vector3 turned = choose(Rotation, _turned, Owner().Rotation().Euler());
  Owner().SetRotation(Engine::Quaternion::FromEuler(turned.X, turned.Y, turned.Z));
}

}  // namespace Zal
