// The land of an arena, with what floats in its air: leaves, snow or sparks, as in the battle itself.
#pragma once
#include "engine/interface/image.h"

namespace Zal {

class ArenaBackdrop : public Engine::Component {
 public:
  static constexpr float SIDE = 1080;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // By the name of its scene. Nothing is shown without one.
  void Show(const std::string& scene);

 private:
  void OnFrame() override;

  Engine::Ref<Engine::Image> _picture;
  std::vector<Engine::Ref<Engine::Image>> _air;
  bool _doesAirFall = false;
};

}  // namespace Zal
