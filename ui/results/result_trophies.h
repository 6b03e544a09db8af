// Counts the player's trophies up or down to what the battle has left him.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/text.h"

namespace Zal {

class ResultTrophies : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{620, 110};

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(int64_t before, int32_t change);

 private:
  void OnFrame() override;

  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<Engine::Image> _trophyIcon;
  Engine::Ref<Engine::Text> _total, _change;
  int64_t _before = 0;
  int32_t _difference = 0;
  float _time = 0;  // since the counting began
};

}  // namespace Zal
