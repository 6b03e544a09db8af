// One of a mission's special objectives: what it asks for, what it brings, and whether it is reached.
#pragma once
#include "data/records/map/campaign_data.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"

namespace Zal {

class SpecialObjectiveRow : public Engine::Component {
 public:
  static constexpr float WIDTH = 800, HEIGHT = 124;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const CampaignSpecialObjectiveData& objective, bool isCompleted);

 private:
  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<Engine::Text> _description;
  Engine::Ref<Engine::SceneObject> _rewards;
};

}  // namespace Zal
