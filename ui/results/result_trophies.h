// Counts the player's trophies or medals up or down to what the battle has left him.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/results/battle_result.h"
#include "ui/results/counting_sound.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class ResultTrophies : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{620, 110};

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // The counting begins after so many seconds.
  void Show(const BattleResult& result, float delay);

 private:
  void OnFrame() override;

  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<Engine::Image> _trophyIcon, _medalIcon;
  Engine::Ref<PreviewImageLoader> _ownMedal;  // of a tournament that has one
  Engine::Ref<Engine::Text> _total, _change;
  int64_t _before = 0;
  int32_t _difference = 0;
  float _delay = 0, _time = 0;
  CountingSound _sound;
};

}  // namespace Zal
