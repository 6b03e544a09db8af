#include "creatures/cards/dna_slider.h"

#include "base/values/text.h"
#include "core/util/number_text.h"
#include "core/util/short_number.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

std::string DnaText(int64_t dna, int64_t visualMax) {
  return dna > visualMax ? TextOfNumber(visualMax) + "+" : TextOfNumber(dna);
}

std::string ShortDnaText(int64_t dna, int64_t visualMax) {
  return dna > visualMax ? TextOfShortNumber(visualMax) + "+" : TextOfShortNumber(dna);
}

void DnaSlider::Describe(Engine::Fields& fields) {
  fields("_filler", _filler, Engine::OnSameObject{});
  fields("_dnaRatio", _dnaRatio);
  fields("_lvl", _lvl);
}

void DnaSlider::ArrangeTemplate() {
  _filler->Type = Engine::ImageType::Filled;
  _filler->IsRaycastTarget = false;
  StyleLabel(*_dnaRatio, 24, Engine::TextAlignment::Centre);
  StyleLabel(*_lvl, 28, Engine::TextAlignment::Centre);
}

void DnaSlider::SetDnaRatio(int64_t current, int64_t max) {
  SetDnaRatio(TextOfNumber(current) + "/" + TextOfNumber(max));
}

}  // namespace Zal
