// An arrow that bobs over what the player should tap next:
//
//   _arrow = BobbingArrow::PutOn(*slot);   // ends with the slot, or with Destroy
#pragma once
#include "engine/interface/text.h"

namespace Zal {

// How an arrow goes up and down, and what is heard of it: when it appears, and softly at each bounce. However many there are,
// they sound like one.
class Bobbing {
 public:
  // Its height after so many more seconds, from -1 to 1.
  float Step(float seconds);

 private:
  float _turn = 0;  // in radians
};

class BobbingArrow : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_arrow", _arrow); }
  void ArrangeTemplate() override;

  static BobbingArrow& PutOn(const Engine::Component& target);

 private:
  void PointAt(const Engine::Component& target);
  void OnFrame() override;

  Engine::Ref<Engine::Text> _arrow;
  Bobbing _bobbing;
};

}  // namespace Zal
