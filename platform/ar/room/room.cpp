#include "platform/ar/room/room.h"

#include <algorithm>

#include "engine/device/motion.h"
#include "engine/scene/world.h"
#include "platform/ar/room/room_shape.h"

namespace Zal {

using Engine::Vector3;

namespace {

constexpr Vector3 BEGIN{0, 1.45f, -2.7f};
constexpr float TILT = -19;          // he looks at the floor before him
constexpr float WALKS = 1.5f;        // metres a second
constexpr float TIME_TO_FIND = 1;    // seconds until the session knows where it is
constexpr float TIME_TO_SEE = 2.5f;  // until it has recognised everything

}  // namespace

Engine::Task<> Room::CheckAvailability() {
  if (_state == ArSessionState::None) _state = ArSessionState::Ready;
  return Engine::Task<>::Done();
}

void Room::Begin(Engine::Camera& camera) {
  End();
  _camera = camera;
  _eye = BEGIN;
  _turn = 0;
  _tilt = TILT;
  _lookedFor = 0;
  _features = RoomShape::Features();
  _state = ArSessionState::SessionInitializing;
  Engine::SceneObject* const scene = camera.Owner().Parent();
  Engine::SceneObject& room = scene ? scene->AddChild("Room") : camera.Owner().GetScene().AddRoot("Room");
  _room = room.Add<Engine::MeshRenderer>();
  _room->Mesh = RoomShape::Make();
  _room->Material().SetFloat("_GivesLight", 1);
  SetOcclusion(false);
  _world.Get<Engine::DeviceMotion>() = {.IsFollowed = true};
  _listeners.Add(_world.During(Engine::FramePhase::Input), this, &Room::Step);
}

void Room::End() {
  _listeners.Clear();
  if (_room) _world.Destroy(_room->Owner());
  _room = nullptr;
  _camera = nullptr;
  _points.clear();
  _world.Get<Engine::DeviceMotion>() = {};
  if (_state > ArSessionState::Ready) _state = ArSessionState::Ready;
}

// What doesn't hide anything is drawn behind everything.
void Room::SetOcclusion(bool isOn) {
  _hasOcclusion = isOn;
  if (_room) _room->Material().SetFloat("_Behind", isOn ? 0 : 1);
}

void Room::Step() {
  if (!_camera) return End();
  const float seconds = _world.Clock.UnscaledDelta();
  LookAround(seconds);
  Recognise(seconds);
  FrameReceived.Raise(Light());
}

// A clear day behind the window.
LightEstimate Room::Light() const {
  if (WantedLight == LightKnowledge::Basic) return {.Brightness = 0.24f, .ColourTemperature = 5600};
  std::array<Vector3, 9> ambience;
  ambience[0] = {3.55f, 3.5f, 3.4f};
  ambience[1] = {0.6f, 0.65f, 0.7f};  // more of it from above
  return {.MainLightDirection = -RoomShape::LIGHT,
          .MainLightColour = Engine::Colour{3.14f, 2.75f, 2.4f, 1},
          .MainLightLumens = 0.914f,
          .Ambience = ambience};
}

// All at once, as soon as it knows where it is.
std::vector<ArPlane> Room::Planes() const {
  return _state == ArSessionState::SessionTracking ? RoomShape::Planes() : std::vector<ArPlane>();
}

void Room::LookAround(float seconds) {
  auto& motion = _world.Get<Engine::DeviceMotion>();
  _turn += motion.Turned.X;
  _tilt = std::clamp(_tilt + motion.Turned.Y, -80.0f, 70.0f);
  motion.Turned = {};
  const Engine::Quaternion heading = Engine::Quaternion::FromEuler(0, _turn, 0);
  const Vector3 step = heading * Vector3(motion.Way.X, 0, motion.Way.Y).Normalised() * (WALKS * seconds);
  // Along a wall or a table he slides.
  if (RoomShape::IsFree(_eye.X + step.X, _eye.Z)) _eye.X += step.X;
  if (RoomShape::IsFree(_eye.X, _eye.Z + step.Z)) _eye.Z += step.Z;
  _camera->Owner().LocalPosition = _eye;
  _camera->Owner().LocalRotation = Engine::Quaternion::FromEuler(-_tilt, _turn, 0);
}

void Room::Recognise(float seconds) {
  _lookedFor += seconds;
  if (_lookedFor < TIME_TO_FIND) return;
  _state = ArSessionState::SessionTracking;
  const float share = std::min((_lookedFor - TIME_TO_FIND) / TIME_TO_SEE, 1.0f);
  const auto known = size_t(float(_features.size()) * (0.2f + 0.8f * share));
  while (_points.size() < known) _points.push_back(_features[_points.size()]);
}

}  // namespace Zal
