// The bar below a creature's portrait, with its texts: the level, and the DNA that is there and that is
// needed. IconExpBar fills it for a creature.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/text.h"

namespace Zal {

// What is more than the greatest amount that players read stands as that amount and a plus.
std::string DnaText(int64_t dna, int64_t visualMax);
// The same on cards, which have little room.
std::string ShortDnaText(int64_t dna, int64_t visualMax);

class DnaSlider : public Engine::Component {
 public:
  static constexpr const char* LOCK = "<sprite=0>";
  static constexpr const char* UNLOCK = "<sprite=5>";

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetLevel(const std::string& level) { _lvl->SetText(level); }
  void SetDnaRatio(int64_t current, int64_t max);
  void SetDnaRatio(const std::string& ratio) { _dnaRatio->SetText(ratio); }
  // From 0 to 1; other values are cut to that.
  void SetDnaSliderValue(float share) { _filler->SetFillAmount(share); }
  float GetDnaSliderValue() const { return _filler->FillAmount(); }
  void SetTextColor(const Engine::Colour& colour) { _lvl->Colour = _dnaRatio->Colour = colour; }
  void SetFillerColor(const Engine::Colour& colour) { _filler->Colour = colour; }
  void SetLockStateIcon(bool isLocked) { SetLevel(isLocked ? LOCK : UNLOCK); }

  Engine::Text& Level() const { return *_lvl; }
  Engine::Text& Ratio() const { return *_dnaRatio; }

 private:
  Engine::Ref<Engine::Image> _filler;  // the bar itself, filled in part
  Engine::Ref<Engine::Text> _dnaRatio;
  Engine::Ref<Engine::Text> _lvl;
};

}  // namespace Zal
