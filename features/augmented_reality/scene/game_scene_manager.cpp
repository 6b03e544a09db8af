#include "features/augmented_reality/scene/game_scene_manager.h"

#include <algorithm>
#include <numbers>

#include "engine/rendering/mesh_builder.h"
#include "platform/ar/ar_setup.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

using Engine::Vector3;

namespace {

constexpr float VIEW = 62;  // degrees
// Where the creature is set when the player looks too far up, or too far away.
constexpr float USUAL_DISTANCE = 3, FARTHEST = 5.5f, NEAREST = 1.2f;

Engine::Ptr<Engine::Mesh> MakeRing() {
  constexpr int PIECES = 48;
  constexpr float RADIUS = 0.42f, WIDTH = 0.045f;
  const Engine::Colour light = Engine::Hex(0x7CF2C8), faint = Engine::Hex(0x7CF2C8, 0.25f);
  Engine::MeshBuilder builder;
  const auto at = [](int piece, float radius) {
    const float angle = 2 * std::numbers::pi_v<float> * float(piece) / PIECES;
    return Vector3(std::sin(angle) * radius, 0.02f, std::cos(angle) * radius);
  };
  for (int i = 0; i < PIECES; i++) {
    if (i % 12 >= 10) continue;  // four arcs
    builder.AddPlate({at(i, RADIUS - WIDTH), at(i, RADIUS), at(i + 1, RADIUS), at(i + 1, RADIUS - WIDTH)},
                     light);
  }
  builder.AddDisc({0, 0.015f, 0}, RADIUS - WIDTH, faint, faint.WithAlpha(0.08f), PIECES);
  return builder.Build("Ring");
}

}  // namespace

void GameSceneManager::Describe(Engine::Fields& fields) {
  fields("_camera", _camera);
  fields("_pointCloud", _pointCloud);
  fields("_planes", _planes);
  fields("_progressIndicator", _progressIndicator);
  fields("_lighting", _lighting, Engine::OnSameObject{});
  fields("_spawner", _spawner, Engine::OnSameObject{});
  fields("_interaction", _interaction, Engine::OnSameObject{});
  fields("_sounds", _sounds, Engine::OnSameObject{});
}

void GameSceneManager::ArrangeTemplate() {
  _camera->Owner().Tag = Engine::Camera::MAIN_TAG;
  _camera->FieldOfView = VIEW;
  _camera->NearPlane = 0.05f;
  _progressIndicator->Owner().SetActive(false);
  _progressIndicator->Material().SetFloat("_GivesLight", 1);
}

void GameSceneManager::OnFirstFrame() {
  _progressIndicator->Mesh = MakeRing();
  ArSetup::Instance().Begin(*_camera);
}

void GameSceneManager::OnDisabled() { ArSetup::Instance().End(); }

GameSceneManager::ArFrameTrackingState GameSceneManager::TrackingState() const {
  const ArService* const service = ArSetup::Instance().Service();
  if (service && service->State() == ArSessionState::SessionTracking) return ArFrameTrackingState::Valid;
  return _hasTracked ? ArFrameTrackingState::Invalid : ArFrameTrackingState::Initializing;
}

void GameSceneManager::Enter(State state) {
  _state = state;
  if (state == State::PointDetection) {
    _pointCloud->StartPointCloud();
  } else {
    _pointCloud->StopPointCloud();
  }
  _progressIndicator->Owner().SetActive(false);
  Changed.Raise();
}

void GameSceneManager::OnFrame() {
  if (_state == State::Connecting) {
    if (!ArSetup::Instance().IsConnected() || !_spawner->IsReady()) return;
    if (LoadingScreenManager::IsValid()) LoadingScreenManager::Instance().CloseLoadingScreen();
    Enter(State::PointDetection);
  }
  _hasTracked |= TrackingState() == ArFrameTrackingState::Valid;
  if (IsScanning()) FollowFloor();
}

void GameSceneManager::ResetScene() {
  _spawner->DestroyDino();
  Enter(State::PointDetection);
}

// The recognised point nearest to where the player looks tells how high the floor is there.
void GameSceneManager::FollowFloor() {
  const std::optional<Vector3> point = _pointCloud->GetPointCloseToScreenCenter();
  _progressIndicator->Owner().SetActive(point.has_value());
  if (!point) return;
  const Vector3 eye = _camera->Owner().Position(), way = _camera->Owner().Forward();
  const float height = eye.Y - point->Y, across = std::hypot(way.X, way.Z);
  const float distance = way.Y < -0.01f ? height * across / -way.Y : FARTHEST + 1;
  const float shown = distance > FARTHEST ? USUAL_DISTANCE : std::max(distance, NEAREST);
  const Vector3 ahead = Vector3(way.X, 0, way.Z).Normalised();
  const Vector3 place(eye.X + ahead.X * shown, point->Y, eye.Z + ahead.Z * shown);
  _progressIndicator->Owner().SetPosition(ArPointCloud::IsKnown(place) ? place : *point);
}

void GameSceneManager::SelectPoint() {
  if (!IsScanning() || !_progressIndicator->Owner().IsActive()) return;
  _place = _progressIndicator->Owner().Position();
  _spawner->SpawnDino(*_camera, _place);
  Enter(State::SetupComplete);
}

void GameSceneManager::SetCreatureAgain() {
  if (_state == State::SetupComplete) _spawner->SpawnDino(*_camera, _place);
}

// Who comes back may hold his device in another way: a fresh creature stands where the other one was, and looks at him.
void GameSceneManager::OnPauseChanged(bool isPaused) {
  if (_state != State::SetupComplete) return;
  if (isPaused) {
    if (const auto& stand = _spawner->Stand())
      _place = stand->Position() - Vector3(0, _spawner->HeightAboveFloor, 0);
    return _spawner->DestroyDino();
  }
  SetCreatureAgain();
  Changed.Raise();
}

}  // namespace Zal
