// All classes of creatures, so that it is seen what each is made of: the plain ones stand at the corners, and a mixed one
// in the middle of its parts. One may be shown brighter, with its parts.
#pragma once
#include "creatures/cards/card_icons.h"

namespace Zal {

class ClassChart : public Engine::Component {
 public:
  static constexpr size_t MOST_CLASSES = 7;
  static constexpr float WIDTH = 620, HEIGHT = 530;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // None: all are shown alike.
  void Show(const Engine::Ptr<CreatureClass>& chosen);
  Engine::Event<const Engine::Ptr<CreatureClass>&> Tapped;

 private:
  std::vector<Engine::Ref<CreatureClassIcon>> _icons;
};

}  // namespace Zal
