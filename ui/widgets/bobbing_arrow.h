// An arrow that bobs over what the player should tap next:
//
//   _arrow = BobbingArrow::PutOn(*slot);   // ends with the slot, or with Destroy
#pragma once
#include "engine/interface/text.h"

namespace Zal {

class BobbingArrow : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_arrow", _arrow); }
  void ArrangeTemplate() override;

  static BobbingArrow& PutOn(const Engine::Component& target);

 private:
  void PointAt(const Engine::Component& target);
  void OnFrame() override;

  Engine::Ref<Engine::Text> _arrow;
  float _time = 0;
};

}  // namespace Zal
