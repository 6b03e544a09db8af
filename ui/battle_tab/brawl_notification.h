// Says that a brawl runs, and how long. A tap leads into it, or back to the arena while the brawl is chosen.
#pragma once
#include "engine/interface/button.h"
#include "ui/widgets/timer.h"

namespace Zal {

class BrawlNotification : public Engine::Component {
 public:
  static constexpr float WIDTH = 210, HEIGHT = 184;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  Engine::Event<> Tapped;
  // Only while a brawl runs for the player.
  void Refresh(bool isBrawlChosen);

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Timer> _timer;
};

}  // namespace Zal
