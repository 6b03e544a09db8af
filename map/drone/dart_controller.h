// A dart in flight. It counts once, for the first thing that it meets: the target, the creature, or the ground. One that
// meets nothing is a miss, too, so that every dart has an end.
#pragma once
#include <optional>

#include "engine/scene/component.h"

namespace Zal {

class DroneDinoController;

// Premium ones are golden: they are surer, and bring more.
enum class DartKind { Common, Premium };

class DartController : public Engine::Component {
 public:
  static Engine::SceneObject& Fire(Engine::World& world, Engine::Vector3 from, Engine::Vector3 towards,
                                   float speed, const Engine::Ref<DroneDinoController>& creature,
                                   DartKind kind = DartKind::Common);

 private:
  void OnFrame() override;
  void Fly(Engine::Vector3 from, Engine::Vector3 to);
  std::optional<Engine::Vector3> MeetTarget(Engine::Vector3 from, Engine::Vector3 to);
  void End(Engine::Vector3 place, Engine::Colour spark);

  Engine::Vector3 _velocity;
  Engine::Vector3 _target;  // where it was in the last frame
  float _age = 0;           // seconds
  Engine::Ref<DroneDinoController> _creature;
};

}  // namespace Zal
