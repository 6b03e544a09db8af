// A creature that stands on the map. While the player looks at it closely, it turns to him, and the camera comes near.
// Main thread only.
#pragma once
#include "data/records/forward.h"
#include "engine/animation/animator.h"
#include "engine/core/event.h"
#include "map/forward.h"

namespace Zal {

using Engine::Ptr;

class GeoDinoController : public Engine::Component {
 public:
  // The player sends his drone, with so many percent left in its battery.
  Engine::Event<int32_t> IntentLaunchDrone;
  // The drone stays here after all.
  Engine::Event<> LaunchFailed;

  const std::string& LocationId() const { return _locationId; }
  const Ptr<CreatureStaticData>& DinoStaticData() const { return _dinoStaticData; }

  void SetFocusView();
  void ResetFocusView();
  // To be called each frame while the player looks at it.
  void UpdateRotation();
  // For all animals of a flock.
  void SetBool(const std::string& trigger, bool value) const;
  void SetTrigger(const std::string& trigger) const;
  // From this part of a state's length on, 0 to 1.
  void Play(const std::string& state, float from) const;

 protected:
  // The share of its box that taps reach. Horns and tails would keep them from what stands behind.
  static constexpr float TORSO = 0.7f;

  // The model hangs below this object, as one animal or a flock.
  void Show(std::string locationId, Ptr<CreatureStaticData> species);
  void OnCreated() override;
  // Of any object on the map; without a sender when the view closes.
  virtual void OnMapObjectFocusViewEvent(const std::string& /*locationId*/, MapObjectType /*type*/,
                                         const Engine::Ref<Engine::SceneObject>& /*sender*/,
                                         bool /*isClosed*/) {}

 private:
  std::string _locationId;
  Ptr<CreatureStaticData> _dinoStaticData;
  std::vector<Engine::Ref<Engine::Animator>> _animators;
  Engine::Ref<Engine::SceneObject> _focusCamera;
  std::optional<Engine::Quaternion> _targetRotation;
};

}  // namespace Zal
