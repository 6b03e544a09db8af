// The gift for a purchase as a part of the store's page: its next reward, and the way to all of it.
#pragma once
#include "engine/interface/image.h"
#include "features/purchase_gift/purchase_gifts.h"
#include "store/screens/store_parts.h"
#include "ui/widgets/timer.h"

namespace Zal {

class FtciStoreBannerController : public StoreSectionUiController {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  bool Show(const StoreSection& section, StoreFront front) override;

 private:
  void OnEnabled() override;
  void ShowGift(const FtciGiftModel& gift, const FtciGiftRewardModel& next);

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<Engine::Text> _title, _description;
  Engine::Ref<Timer> _nextTimer;
  Engine::Ref<Engine::Text> _rewardTitle;
  Engine::Ref<Engine::SceneObject> _rewards;
  Engine::Ref<Engine::Button> _goButton;
};

}  // namespace Zal
