// The player's level, and how far he is to the next one.
#pragma once
#include "engine/interface/image.h"
#include "ui/widgets/player_level_counter.h"

namespace Zal {

class ExperienceBar : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void ShowExperience();

  Engine::Ref<Engine::Image> _fill;
  Engine::Ref<Engine::Image> _hexagon;
  Engine::Ref<PlayerLevelCounter> _level;
  Engine::Listeners _listeners;
};

}  // namespace Zal
