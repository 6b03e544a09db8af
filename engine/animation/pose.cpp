#include "engine/animation/pose.h"

#include "engine/core/log.h"
#include "engine/rendering/renderer.h"
#include "engine/scene/scene_object.h"

namespace Engine {

namespace {

constexpr float EASING = 0.16f;  // seconds from one motion to the next

SceneObject* FindBelow(const SceneObject& object, const std::string& name) {
  for (SceneObject* child : object.Children()) {
    if (child->Name() == name) return child;
    if (SceneObject* below = FindBelow(*child, name)) return below;
  }
  return nullptr;
}

}  // namespace

size_t Pose::PartOf(const SceneObject& model, const std::string& name) {
  for (size_t i = 0; i < _parts.size(); i++) {
    if (_parts[i].Name == name) return i;
  }
  Part& part = _parts.emplace_back();
  part.Name = name;
  if (SceneObject* object = FindBelow(model, name)) {
    part.Object = *object;
    part.Place = object->LocalPosition;
    part.Rotation = object->LocalRotation;
    part.Scale = object->LocalScale;
  }
  return _parts.size() - 1;
}

void Pose::SetMaterial(const Part& part, const std::string& name, float value) {
  const Ref<Renderer> renderer = part.Object ? part.Object->Get<Renderer>() : nullptr;
  if (renderer) renderer->Material().SetFloat(name, value);
}

void Pose::Begin(const SceneObject& model, const Ptr<Motion>& motion) {
  for (size_t i = 0; i < _moved.size(); i++) {
    const MotionTrack& left = _motion->Tracks[i];
    if (left.Moves == MotionTrack::Way::Material) SetMaterial(_parts[_moved[i]], left.Value, 0);
  }
  // The first pose is taken up at once.
  _sinceChange = _motion ? 0 : EASING;
  _motion = motion;
  _moved.clear();
  for (const MotionTrack& track : motion->Tracks) _moved.push_back(PartOf(model, track.Part));
  for (Part& part : _parts) part.Before = part.Now;
}

void Pose::Follow(const SceneObject& model, const Ptr<Motion>& motion, float time, float seconds) {
  if (motion != _motion) Begin(model, motion);
  _sinceChange += seconds;
  // What the motion doesn't mention goes back to where it stands.
  for (Part& part : _parts) part.Now = {};
  for (size_t i = 0; i < _moved.size(); i++) {
    const MotionTrack& track = motion->Tracks[i];
    Part& part = _parts[_moved[i]];
    const float value = motion->At(track, time);
    if (track.Moves != MotionTrack::Way::Material) {
      part.Now.Ways[static_cast<int>(track.Moves)] += value;
    } else {
      SetMaterial(part, track.Value, value);
    }
  }
  for (Part& part : _parts) {
    for (int i = 0; i < WAYS; i++)
      part.Now.Ways[i] = Lerp(part.Before.Ways[i], part.Now.Ways[i], _sinceChange / EASING);
    if (part.Object) Place(part);
  }
}

void Pose::Place(const Part& part) {
  const auto& [side, up, forward, pitch, yaw, roll, size] = part.Now.Ways;
  part.Object->LocalPosition = part.Place + part.Rotation * Vector3(side, up, forward);
  part.Object->LocalRotation = part.Rotation * Quaternion::FromEuler(pitch, yaw, roll);
  part.Object->LocalScale = part.Scale * (1 + size);
}

}  // namespace Engine
