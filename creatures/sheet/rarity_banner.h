// Says how rare the creature is that the player has just made, and lets light and confetti burst out of it.
#pragma once
#include "core/params/parameters.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "fx/interface/confetti.h"
#include "fx/interface/light_rays.h"

namespace Zal {

class RarityBanner : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void Show(const Ptr<RarityStaticData>& rarity);
  Engine::Routine ShowAndGo();

  Engine::Ref<LightRays> _light;
  Engine::Ref<Confetti> _confetti;
  Engine::Ref<Engine::SceneObject> _banner;
  Engine::Ref<Engine::Text> _rarityName;
};

}  // namespace Zal
