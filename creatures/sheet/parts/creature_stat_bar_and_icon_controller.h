// A stat that tokens raise, as a bar in a graph: what it is without tokens, what the creature has, and what the
// pending changes would add. The whole bar is what the stat can reach.
//
//   _bars[i]->Initialize(EAttributeType::Attack, distribution);         // which outlives the bar's use
//   _listeners.Add(_bars[i]->Changed, this, &StatsPopup::RefreshAll);   // raised or lowered by the player
#pragma once
#include "creatures/sheet/parts/stat_distribution.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/widgets/tooltip.h"

namespace Zal {

class CreatureStatBarAndIconController : public Engine::Component {
 public:
  static constexpr const char* NOT_ENOUGH_RESOURCE_TOASTER = "IDS_TOOLTIP_STATS_NO_POINTS";
  static constexpr const char* REACH_CAP = "IDS_TOOLTIP_STATS_INCREAE_LIMIT_REACHED";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  void Initialize(EAttributeType stat, StatDistribution& distribution);
  // Shows the distribution as it is now. The bar glides there.
  void Refresh();
  Engine::Event<> Changed;

 private:
  void OnEnabled() override;

  void Raise();
  void Lower();
  void OpenInfo();
  void ShowValues();
  void ShowBoostAndPrestige(const Creature& creature);
  void SetGraphHeight();
  // As fractions of the stat's highest value.
  float FractionOf(float value) const;
  Engine::Routine Glide(float applied, float upgraded);
  void Fill(float applied, float upgraded);

  Engine::Ref<Engine::Text> _value;
  Engine::Ref<HoldEventTrigger> _graph;
  Engine::Ref<Engine::Image> _upgradeFiller;
  Engine::Ref<Engine::Image> _appliedFiller;
  Engine::Ref<Engine::Image> _baseline;
  Engine::Ref<Engine::Image> _boostBar;  // how much of the next boost the player can pay
  Engine::Ref<Engine::Image> _icon, _prestigeIcon;
  Engine::Ref<TooltipTrigger> _explanation;
  Engine::Ref<Engine::Text> _name;
  Engine::Ref<Engine::Button> _upgradeButton;
  Engine::Ref<Engine::Button> _downgradeButton;
  Engine::Ref<Engine::Image> _callToAction;

  EAttributeType _stat = EAttributeType::None;
  StatDistribution* _distribution = nullptr;
  float _applied = 0, _upgraded = 0;  // as they are shown now
  Engine::RoutineHandle _gliding;
};

}  // namespace Zal
