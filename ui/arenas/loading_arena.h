// The arena to which the loading screen leads.
#pragma once
#include "ui/widgets/images/arena_backdrop.h"
#include "ui/widgets/images/arena_icon.h"

namespace Zal {

class LoadingArena : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Of the battle that comes. Answers whether it is known where that will be.
  static bool ShowAt(Engine::SceneObject& place);

 private:
  void Show(const ShownArena& arena);

  Engine::Ref<ArenaBackdrop> _land;
  Engine::Ref<ArenaIcon> _icon;
};

}  // namespace Zal
