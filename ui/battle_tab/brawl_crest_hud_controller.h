// How many crests the player has won in brawls today, of those that a day brings, and when the next day begins.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/scene/routine.h"
#include "ui/widgets/timer.h"

namespace Zal {

class BrawlCrestHudController : public Engine::Component {
 public:
  static constexpr float WIDTH = 488, HEIGHT = 112;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetBrawlCrestProgress(int64_t amountWon);

 private:
  void OnEnabled() override;
  void AskForLimits();
  void ShowLimits();
  Engine::Routine CountUp(int64_t from, int64_t to);

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<Engine::Text> _dailyBrawlCrestProgress;
  Engine::Ref<Engine::Image> _progressBarFillImage;
  Engine::Ref<Timer> _dailyResetTimer;
  Engine::Ref<Engine::Button> _infoButton;
  int64_t _shown = 0;
  Engine::RoutineHandle _count;
};

}  // namespace Zal
