// A side of the battle on the screen with its result: its name, and its points, which come one by one.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/text.h"

namespace Zal {

class ResultScore : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{470, 130};

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const std::string& name, int32_t points, const Engine::Colour& colour);
  // Tells whether there was one left.
  bool ShowNextPoint();

 private:
  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<Engine::Text> _name, _points;
  int32_t _shown = 0, _won = 0;
};

}  // namespace Zal
