// On the map's interface: what the player has used, with the time for which it still works. A tap tells about it.
#pragma once
#include "engine/animation/animator.h"
#include "engine/interface/button.h"
#include "ui/widgets/previews/resource_preview_loader.h"
#include "ui/widgets/timer.h"

namespace Zal {

class ConsumableIcon : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{150, 200};

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  Engine::Button& Button() const { return *_btn; }

  // Shows it for so many seconds; nothing changes below one.
  void Init(int32_t remainingTime, const Engine::Ptr<ResourceTypeData>& resource);
  void Clear();
  void SetTrigger(const std::string& trigger) { _animator->SetTrigger(trigger); }

 private:
  void OnCreated() override;

  Engine::Ref<Engine::Button> _btn;
  Engine::Ref<ResourcePreviewLoader> _img;
  Engine::Ref<Engine::Text> _timerText;
  Engine::Ref<Timer> _timer;
  Engine::Ref<Engine::Animator> _animator;
};

}  // namespace Zal
