// Keeps the target before one of the creature's bones, and moves it to another one when it is told to:
// EventDelegate::targetSwitch. Belongs on the target.
#pragma once
#include <vector>

#include "engine/scene/component.h"

namespace Zal {

class DinoTargetController : public Engine::Component {
 public:
  // The model that AddFigure answers.
  void SetModel(const Engine::SceneObject& model);
  void SwitchTargetLocation();

 private:
  void OnEnabled() override;
  void OnFrame() override;

  std::vector<Engine::Ref<Engine::SceneObject>> _bones;
  size_t _current = 0;
};

}  // namespace Zal
