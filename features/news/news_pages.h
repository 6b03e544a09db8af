// The row of buttons below the news that lead to the game's pages elsewhere: pictures, videos, its forum, as far as it has
// them (SocialUrl.json). Not for those who are too young for social networks.
#pragma once
#include <vector>

#include "engine/interface/button.h"

namespace Zal {

class NewsCenterStaticLinks : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // Without any, the row is switched off: it would still be a plate.
  static bool HasPages();

 private:
  void OnEnabled() override;

  std::vector<Engine::Ref<Engine::Button>> _pageButtons;
};

}  // namespace Zal
