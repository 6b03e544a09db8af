// Lays a text in the world around a pillar, as the numbers on a sanctuary's sign. The text's own rectangle lies
// at the front.
#pragma once
#include "engine/interface/text.h"

namespace Zal {

class BendTextArc : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  float Radius = 100;
  // Bends again every frame, for texts that change all the time.
  bool Visualize = false;

  // To be called after each change of the text, whether it is seen yet or not.
  void BendText();

 private:
  void OnEnabled() override { BendText(); }
  void OnFrame() override;

  Engine::Ref<Engine::Text> _text;
  std::vector<Engine::Ref<Engine::Text>> _letters;
};

}  // namespace Zal
