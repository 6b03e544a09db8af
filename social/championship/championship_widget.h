// The championship in short, where players fight for it: how many points the alliance has, and how many are missing for its
// next reward. It leads to the championship's screen, and who is in no alliance to those that he could join.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/slider.h"
#include "social/championship/alliance_championship_manager.h"
#include "ui/widgets/timer.h"

namespace Zal {

class ChampionshipWidget : public Engine::Component {
 public:
  static constexpr float WIDTH = 790, HEIGHT = 184;
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // Hidden while there is no championship, and once the player has his reward. The screen that shows it calls this.
  void Refresh();

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void ShowPoints(const IAllianceChampionshipEvent& championship);
  static void Open();

  Engine::Ref<Engine::GradientImage> _surface;
  Engine::Ref<Engine::Text> _name;
  Engine::Ref<Timer> _timerText;
  Engine::Ref<Engine::Text> _points;
  Engine::Ref<Engine::Slider> _scoreBar;
  Engine::Ref<Engine::Button> _championshipButton;
  Engine::Listeners _listeners;
};

}  // namespace Zal
