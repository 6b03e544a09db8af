// The championship in short, where players fight for it: the points and the tier of the alliance, its next reward, and how many
// points are missing for that. It leads to the championship's screen, and who is in no alliance to those that he could join.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/slider.h"
#include "social/championship/alliance_championship_manager.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/previews/resource_preview_loader.h"
#include "ui/widgets/timer.h"

namespace Zal {

class ChampionshipWidget : public Engine::Component {
 public:
  static constexpr float WIDTH = 790, HEIGHT = 222;
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // Hidden while there is no championship, and once the player has his reward. The screen that shows it calls this.
  void Refresh();

 private:
  void OnEnabled() override;
  void ShowPoints(const IAllianceChampionshipEvent& championship);
  void ShowReward(const Engine::Ptr<RewardIncubatorV2Data>& reward);
  void WritePoints(const AllianceChampionshipData& tiers, int64_t points);
  static void Open();

  Engine::Ref<Engine::GradientImage> _surface;
  Engine::Ref<Engine::Text> _name;
  Engine::Ref<Timer> _timerText;
  Engine::Ref<Engine::Text> _points, _next;
  Engine::Ref<RewardPreviewLoader> _reward;
  Engine::Ref<Engine::Slider> _scoreBar;
  Engine::Ref<Engine::Button> _championshipButton;
  RunningNumber _score;
  int32_t _tier = -1;  // that was written last
};

}  // namespace Zal
