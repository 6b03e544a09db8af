// Icons that fly to what they count for, such as the points that fill a pass.
//
//   _icons->Target = _passBar->Owner();
//   _icons->NumberOfItem = 5;
//   _icons->StartDataItemAnimation();
#pragma once
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/scene/template.h"

namespace Zal {

// One of them. It goes by itself.
class DataIconMovement : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  Engine::Vector3 EndPosition;

 private:
  void OnFirstFrame() override;
  void Move(Engine::Vector3 start, float jumpHeight, float progress);

  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::CanvasGroup> _canvasGroup;
};

class DataIconInstantiation : public Engine::Component {
 public:
  struct ExperienceToIconsSpawn {
    void Describe(Engine::Fields& fields);
    int64_t Experience = 0;
    int32_t Icons = 0;
  };
  void Describe(Engine::Fields& fields) override;

  // For Initialize: how many icons fly for more than an amount. The last one that holds counts.
  std::vector<ExperienceToIconsSpawn> Steps;
  int32_t NumberOfItem = 10;
  Engine::Ref<Engine::SceneObject> Target;

  void Initialize(int64_t experienceEarned);
  void StartDataItemAnimation() { Start(SpawnAll()); }

 private:
  Engine::Routine SpawnAll();
  Engine::Template<DataIconMovement> _icon;
};

}  // namespace Zal
