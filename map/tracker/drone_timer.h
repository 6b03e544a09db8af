// The small timer over the tracker's button: how long until the next expedition drone is back, and then that it can be
// collected. It is only to be seen while one is out.
#pragma once
#include "ui/widgets/overhead_timer.h"

namespace Zal {

class CreatureTrackerEdButtonTimer : public OverheadTimer {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // For the template of the screen.
  void PutOver(Engine::SceneObject& button) { _button = button; }

 private:
  void OnFirstFrame() override;
  void OnFrame() override;

  Engine::Ref<Engine::SceneObject> _button;
};

}  // namespace Zal
