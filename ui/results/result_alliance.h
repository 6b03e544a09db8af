// What a battle in a tournament has brought the player's alliance in its championship, counted up to all that he has given; or
// why it has brought nothing.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/results/battle_result.h"
#include "ui/results/counting_sound.h"

namespace Zal {

class ResultAlliance : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{820, 92};

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // Hidden after battles that count for no championship.
  void Show(const BattleResult& result);

 private:
  void Explain(const char* why);
  Engine::Routine CountUp(int64_t from, int64_t to);

  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<Engine::Text> _label, _total, _change;
  CountingSound _sound;
};

}  // namespace Zal
