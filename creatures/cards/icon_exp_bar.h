// The bar of a card for one of the player's creatures: its level, or a lock for a species that he doesn't own yet, and how
// much of the DNA for the next step is there. When there is enough, light runs over the bar. A sign above the level says what
// can be done: an arrow stands for the next step, a star for what an omega creature can learn, the third one for a fusion.
#pragma once
#include "commands/creatures/creature.h"
#include "creatures/cards/dna_slider.h"

namespace Zal {

class IconExpBar : public Engine::Component {
 public:
  // The bar while DNA is gathered, and when there is enough.
  static constexpr Engine::Colour NORMAL_BAR = Engine::Hex(0x4FA8F5), READY_BAR = Engine::Hex(0x6FDC3C);

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // An increase that is only played begins without DNA.
  void Refresh(const Creature& creature, bool isFakeIncrease = false);
  // Shows another amount than the creature's own, and leaves the rest.
  void SetExpRatio(int64_t dna);
  // Against another need than that of the next step.
  void SetExpRatio(int64_t dna, int64_t needed);
  void ResetAnimation();
  DnaSlider& Slider() const { return *_slider; }

  // Whether a species for which there is enough DNA says so in place of the amounts.
  bool ShowsCreateText = true;

 private:
  void OnFrame() override;
  bool IsReady() const { return _current >= _max && !_isMaxLevel; }
  void SetupIcon();
  void RefreshAnimation();
  void SetFillerColor();

  Engine::Ref<DnaSlider> _slider;
  Engine::Ref<Engine::GradientImage> _lightSweep;
  Engine::Ref<Engine::GradientImage> _iconImage;  // behind the level
  Engine::Ref<Engine::Image> _arrow;              // or another sign

  bool _isOwned = false, _isHybrid = false, _hasOmegaUpgrade = false, _isMaxLevel = false;
  bool _canCreateDna = false;  // by a fusion
  int64_t _current = 0, _max = 0, _maxVisual = 0;
  int32_t _level = 0;
};

}  // namespace Zal
