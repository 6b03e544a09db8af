/*
 * Lays three buttons in a row and turns a tap on one into the Chosen event with that button's size
 * name.
 */
#include "devtools/viewer/dino_size_selector.h"

#include "engine/interface/label.h"
#include "engine/interface/text.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

void DinoSizeSelector::Describe(Engine::Fields& fields) {
  fields("_small", _small);
  fields("_medium", _medium);
  fields("_large", _large);
}

void DinoSizeSelector::ArrangeTemplate() {
  // Steps of 340 with a width of 320 leave a gap of 20 between neighbours.
  float x = -340;
  for (const auto& button : {_small, _medium, _large}) {
    PutPart(button->Owner(), {x, 0}, {320, 84});
    x += 340;
  }
}

void DinoSizeSelector::OnEnabled() {
  for (const auto& [button, size] : {std::pair(_small, "Small"), {_medium, "Medium"}, {_large, "Large"}}) {
    SetLabel(*button, size);
    _listeners.Add(button->Clicked, [this, name = std::string(size)] { Chosen.Raise(name); });
  }
}

}  // namespace Zal
