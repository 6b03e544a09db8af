// What a row of a brawl gives to those who stand in it. A tap tells about it, and so does a press, for as long as it is held.
#pragma once
#include "creatures/abilities/ability_icon_controller.h"
#include "data/records/battles/brawl_data.h"
#include "ui/widgets/hold_event_trigger.h"

namespace Zal {

class BrawlPerkView : public Engine::Component {
 public:
  static constexpr float SIDE = 88;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // An empty place without a perk.
  void SetupBrawlPerkIcon(const Ptr<IBrawlPosPassive>& perk);

 private:
  void OnEnabled() override;
  void ShowTooltip() const;

  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<HoldEventTrigger> _hold;
  Engine::Ref<AbilityIconApplier> _perkIconApplier;
  Ptr<IBrawlPosPassive> _perk;
};

}  // namespace Zal
