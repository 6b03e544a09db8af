// Sparks that fly from the creature that was faster to the one that is faster now. Belongs on an object of the arena, and
// hears who wants them:
//
//   EventDelegate::FireStartSpeedTransfer(from, to, SpeedTransferType::Faster, {});
#pragma once
#include <functional>

#include "engine/rendering/particle_system.h"
#include "fx/forward.h"

namespace Zal {

// TransferSpeed: the player loses it; Faster: he gains it.
enum class SpeedTransferType : int32_t { TransferSpeed, Faster };

class VfxSpeedTransfer : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

 private:
  using Place = Engine::Ref<Engine::SceneObject>;
  void OnCreated() override;
  Engine::Routine Fly(Place from, Place to, SpeedTransferType type, std::function<void()> whenSeen);
  void Show(const Place& from, const Place& to, SpeedTransferType type, float share);

  Engine::Ref<Engine::ParticleSystem> _particles;
  float _duration = 0.9f, _delayCallback = 0.05f;  // seconds
  Engine::RoutineHandle _flight;
};

}  // namespace Zal
