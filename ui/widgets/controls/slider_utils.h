// Gauges that change their look with their value, or with who the player is.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/slider.h"
#include "engine/rendering/sprite.h"

namespace Zal {

// Parts of a slider that change when its value reaches a threshold: colours, pictures, and whether something
// is there at all.
class SliderUtils : public Engine::Component {
 public:
  struct SliderColorBehaviourAgent {
    void Describe(Engine::Fields& fields);
    Engine::Ref<Engine::Graphic> Image;
    Engine::Colour IdleColor, ActivatedColor;
    float Threshold = 0;
  };
  struct SliderTextureBehaviourAgent {
    void Describe(Engine::Fields& fields);
    Engine::Ref<Engine::Image> Image;
    Engine::Ptr<Engine::Sprite> IdleSprite, ActivatedSprite;
    float Threshold = 0;
  };
  struct SliderActiveBehaviourAgent {
    void Describe(Engine::Fields& fields);
    Engine::Ref<Engine::SceneObject> Object;
    float Threshold = 0;
  };

  void Describe(Engine::Fields& fields) override;

  std::vector<SliderColorBehaviourAgent> ColorChangeAgents;
  std::vector<SliderTextureBehaviourAgent> TextureChangeAgents;
  std::vector<SliderActiveBehaviourAgent> ActivateChangeAgents;

 private:
  void OnFrame() override;
  Engine::Ref<Engine::Slider> _slider;
};

struct SliderColors {
  void Describe(Engine::Fields& fields);
  Engine::Colour ExpOutColor, ExpInColor, ExpBgColor, ExpFillColor;
};

// The bar of the player's level, which has colours of its own for subscribers.
class PlayerLevelSliderUiController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  SliderColors DefaultColors, VipColors;
  // Each may be none.
  Engine::Ref<Engine::Image> ExpOut, ExpIn, ExpBg, ExpFill;

 private:
  void OnEnabled() override;
  void ApplyColors(bool isSubscribed);
};

}  // namespace Zal
