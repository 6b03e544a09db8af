// When an effect is seen, and on whom.
#pragma once
#include "content/audio/audio_event.h"
#include "engine/scene/scene_object.h"

namespace Zal {

// Shows an effect again and again, with another pause each time, and a sound that is never quite the same.
class VfxActivator : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_vfx", Effect, Engine::LeftEmpty{}); }

  Engine::Ref<Engine::SceneObject> Effect;
  RangedFloat Pause{4, 14};  // seconds
  RangedFloat Loudness{0.01f, 0.03f};
  Ptr<RandomizedAudioEvent> Sound;  // may be none

 private:
  void OnFrame() override;
  float _left = 0;  // seconds until it comes again
};

// Leaves parts of an effect out on some creatures.
class VFXSceneObjectDisabler : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  std::vector<std::string> BlacklistNames;  // a species is meant when its name contains one of them
  std::vector<Engine::Ref<Engine::SceneObject>> ObjectsToDisable;

 private:
  void OnFirstFrame() override;
};

}  // namespace Zal
