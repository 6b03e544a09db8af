// A made-up room, for players without a phone: it stands behind the same interface as the service of a real one. The mouse
// turns his head, and the arrow keys let him walk (engine/device/motion.h).
#pragma once
#include "engine/core/listeners.h"
#include "engine/rendering/mesh_renderer.h"
#include "platform/ar/ar_service.h"

namespace Zal {

class Room : public ArService {
 public:
  explicit Room(Engine::World& world) : _world(world) {}

  ArSessionState State() const override { return _state; }
  Engine::Task<> CheckAvailability() override;
  Engine::Task<> Install() override { return Engine::Task<>::Done(); }
  void Begin(Engine::Camera& camera) override;
  void End() override;
  const std::vector<Engine::Vector3>& Points() const override { return _points; }
  std::vector<ArPlane> Planes() const override;
  bool KnowsDepth() const override { return true; }
  void SetOcclusion(bool isOn) override;
  bool HasOcclusion() const override { return _hasOcclusion; }

 private:
  void Step();
  void LookAround(float seconds);
  void Recognise(float seconds);
  LightEstimate Light() const;

  Engine::World& _world;
  ArSessionState _state = ArSessionState::None;
  Engine::Ref<Engine::Camera> _camera;
  Engine::Ref<Engine::MeshRenderer> _room;
  Engine::Vector3 _eye;
  bool _hasOcclusion = false;
  float _turn = 0, _tilt = 0;  // degrees to the right and up
  float _lookedFor = 0;        // seconds
  std::vector<Engine::Vector3> _features, _points;
  Engine::Listeners _listeners;
};

}  // namespace Zal
