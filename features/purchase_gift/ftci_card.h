// A reward of a gift for a purchase: what it holds, and when it opens or whether it has been collected.
#pragma once
#include <functional>

#include "engine/interface/image.h"
#include "features/purchase_gift/purchase_gifts.h"
#include "features/rewards/lists/reward_cell.h"
#include "fx/interface/light_rays.h"
#include "ui/widgets/timer.h"

namespace Zal {

class FtciCard : public Engine::Component {
 public:
  static constexpr float WIDTH = 268, HEIGHT = 330;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const FtciGiftRewardModel& reward);
  std::function<void()> OnCollect;

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<LightRays> _light;  // behind something special
  Engine::Ref<Engine::Text> _dayText;
  Engine::Ref<Timer> _nextTimer;
  Engine::Ref<Engine::SceneObject> _rewards;
  Engine::Ref<Engine::Button> _collectButton;
  Engine::Ref<Engine::Image> _doneIcon;
  const void* _shown = nullptr;  // whose contents are there
};

}  // namespace Zal
