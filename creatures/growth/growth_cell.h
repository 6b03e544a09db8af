// One thing that a creature's growth brings or costs: its picture, with a text below it. A tap explains it.
#pragma once
#include "creatures/abilities/ability_icon_controller.h"
#include "creatures/growth/track_abilities.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class GrowthCell : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const GrowthReward& reward);
  // In red when the player has less.
  void ShowCost(const ResourceTypeData& resource, int64_t amount);

 private:
  void OnEnabled() override;
  void Explain() const;

  Engine::Ref<Engine::Button> _button;
  Engine::Ref<AbilityIconController> _ability;
  Engine::Ref<ResourcePreviewLoader> _picture;
  Engine::Ref<Engine::Text> _text;
  Ptr<AbilityModel> _model;
  std::string _title, _explanation;
  std::function<void()> _whenTapped;
};

}  // namespace Zal
