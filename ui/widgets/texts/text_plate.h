// A dark plate behind a text that lies over the world, where it may be as bright as the letters. It is as large as
// what the text says, and gone while that is nothing.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/text.h"

namespace Zal {

class TextPlate : public Engine::Component {
 public:
  // For the arranging of templates, once the text has its place.
  static void PutBehind(Engine::Text& text);

  void Describe(Engine::Fields& fields) override;

 private:
  void OnLateFrame() override;

  Engine::Ref<Engine::Text> _text;
  Engine::Ref<Engine::Image> _surface;
};

}  // namespace Zal
