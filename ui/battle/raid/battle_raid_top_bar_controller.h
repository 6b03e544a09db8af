// The boss of a raid at the top of the battle: the health of his present round, which round it is, and that nothing can harm
// him until the next one begins. A banner announces each round.
#pragma once
#include "ui/battle/health_bars/health_bar.h"

namespace Zal {

class BattleRaidTopBarController : public Engine::Component {
 public:
  static constexpr int32_t MOST_ROUNDS = 6;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnLateFrame() override;

  void SetBoss(const Engine::Ref<Unit>& boss);
  void ShowRounds();
  void Announce(int32_t round);
  Engine::Routine ShowBanner(int32_t round, bool hasMinions);

  Engine::Ref<HealthBar> _health;
  std::vector<Engine::Ref<Engine::GradientImage>> _rounds;
  Engine::Ref<Engine::Text> _immune, _banner;
  Engine::Ref<Unit> _boss;
  Engine::RoutineHandle _announcement;
};

}  // namespace Zal
