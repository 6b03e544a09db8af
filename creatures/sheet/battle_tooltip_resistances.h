// Lists what a creature resists, in the sheet and in tooltips. Each resistance is explained while it is held,
// and after a tap where that means nothing else.
//
//   fields("_resistances", _resistances);               // a Ref<BattleTooltipResistances>
//   _separator->SetActive(_resistances->Initialize(*species));
#pragma once
#include "creatures/sheet/resistance_ui_helper.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/rows.h"
#include "ui/widgets/tooltip.h"

namespace Zal {

class BattleTooltipResistanceSlot : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  // Where a battle has changed the value, the colour says in which direction.
  void Initialize(const ShownResistance& resistance);

 private:
  void OnEnabled() override;

  Engine::Ref<TooltipTrigger> _explanation;
  Engine::Ref<PreviewImageLoader> _icon;
  Engine::Ref<Engine::Text> _name;
  Engine::Ref<Engine::Text> _value;
  Engine::Ref<Engine::Image> _prestigeIcon;
};

class BattleTooltipResistances : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  // Both answer whether there is any.
  bool Initialize(const CreatureStaticData& species);
  bool Initialize(const std::vector<ShownResistance>& resistances);

 private:
  Engine::Ref<Engine::SceneObject> _slotRoot;
  Rows<BattleTooltipResistanceSlot> _slots{_slotRoot};
};

}  // namespace Zal
