#include "fx/battle/vfx_speed_transfer.h"

#include "core/tween/easing.h"
#include "engine/scene/world.h"
#include "events/battle_effect_events.h"

namespace Zal {

namespace {

constexpr Engine::Colour PALE{1.2f, 1.3f, 1.7f, 0.9f}, BLUE{0.3f, 0.6f, 1.6f, 0.9f},
    YELLOW{1.7f, 1.4f, 0.3f, 1}, GREEN{0.5f, 1.7f, 0.5f, 1};
constexpr Engine::Vector3 MIDDLE{0, 1, 0};  // of a body
constexpr float BOW = 0.7f;                 // metres that it rises on its way

}  // namespace

void VfxSpeedTransfer::Describe(Engine::Fields& fields) {
  fields("_particles", _particles, Engine::OnSameObject{});
  fields("duration", _duration);
  fields("delayCallback", _delayCallback);
}

void VfxSpeedTransfer::OnCreated() {
  _particles = Sibling<Engine::ParticleSystem>();
  _particles->PlaysOnEnable = false;
  _particles->Loops = true;
  _particles->Rate = 70;
  _particles->Lifetime = 0.5f;
  _particles->ShapeScale = {0.5f, 0.5f, 0.5f};
  _particles->Stop(true);
  _listeners.Add(EventDelegate::StartSpeedTransfer,
                 [this](const Place& from, const Place& to, SpeedTransferType type,
                        const std::function<void()>& whenSeen) {
                   _flight.Stop();
                   _flight = Start(Fly(from, to, type, whenSeen));
                 });
}

Engine::Routine VfxSpeedTransfer::Fly(Place from, Place to, SpeedTransferType type,
                                      std::function<void()> whenSeen) {
  _particles->Play();
  for (float time = 0; time < _duration && from && to; time += GetWorld().Clock.Delta()) {
    Show(from, to, type, time / _duration);
    if (time > _delayCallback && whenSeen) std::exchange(whenSeen, nullptr)();
    co_await Engine::NextFrame();
  }
  if (from && to) Show(from, to, type, 1);
  _particles->Stop();
  if (whenSeen) whenSeen();
}

void VfxSpeedTransfer::Show(const Place& from, const Place& to, SpeedTransferType type, float share) {
  const float way = Easing::SineEaseInOut(share);
  const float rise = BOW * 4 * way * (1 - way);
  Owner().SetPosition(Engine::Lerp(from->Position(), to->Position(), way) + MIDDLE +
                      Engine::Vector3(0, rise, 0));
  _particles->Colour = type == SpeedTransferType::Faster ? Engine::Lerp(YELLOW, GREEN, share)
                                                         : Engine::Lerp(PALE, BLUE, share);
}

}  // namespace Zal
