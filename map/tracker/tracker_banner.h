// A word over the tracker's button that says what is new behind it: something in the tracker, drones for expeditions, or a
// live event with them. The timer of a drone that is out stands in the same place, and goes first.
#pragma once
#include "engine/interface/text.h"
#include "map/tracker/drone_timer.h"

namespace Zal {

class CreatureTrackerEdBanner : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // For the template of the screen.
  void PutOver(Engine::SceneObject& button, CreatureTrackerEdButtonTimer& timer) {
    _button = button;
    _timer = timer;
  }

 private:
  void OnFirstFrame() override;
  void OnFrame() override;

  Engine::Ref<Engine::Text> _text;
  Engine::Ref<Engine::SceneObject> _button;
  Engine::Ref<CreatureTrackerEdButtonTimer> _timer;
};

}  // namespace Zal
