#include "ui/widgets/texts/bend_text_arc.h"

#include <numbers>

#include "base/values/utf8.h"

namespace Zal {

void BendTextArc::Describe(Engine::Fields& fields) {
  fields("_text", _text, Engine::OnSameObject{});
  fields("Radius", Radius);
  fields("Visualize", Visualize);
}

void BendTextArc::OnFrame() {
  if (Visualize) BendText();
}

// Each letter stands for itself, turned to where it looks; the text as a whole isn't seen.
void BendTextArc::BendText() {
  if (!_text) return;  // below what hides before it was ever seen: OnEnabled does it then
  const Engine::TextLayout& layout = _text->Shown();
  const size_t count = layout.Characters.size();
  while (_letters.size() < count) {
    Engine::Text& letter = _text->Owner().AddChild("Letter").Add<Engine::Text>();
    letter.Alignment = Engine::TextAlignment::Centre;
    letter.Font = _text->Font;
    letter.Material = _text->Material;
    letter.Wraps = letter.HasTags = letter.IsRaycastTarget = false;
    _letters.push_back(letter);
  }
  const Engine::Rectangle area = _text->Rect().LocalRectangle();
  const float widest = 2 * std::numbers::pi_v<float> * Radius;
  for (size_t i = 0; i < _letters.size(); i++) {
    Engine::Text& letter = *_letters[i];
    letter.Owner().SetActive(i < count);
    if (i >= count) continue;
    const Engine::PlacedCharacter& character = layout.Characters[i];
    letter.SetText(Orvex::ToUtf8(character.Code));
    letter.FontSize = character.Size;
    letter.IsBold = character.IsBold;
    letter.Colour = _text->Colour.WithAlpha(1);
    letter.Rect().SetSize({character.Width * 2, area.Height});
    // A text that is longer than the way around goes around once.
    const float across = area.X + character.X + character.Width / 2 - area.Centre().X;
    const float angle = across / Radius * std::min(1.0f, widest / std::max(layout.Size.X, 1.0f));
    letter.Owner().LocalPosition = {area.Centre().X + Radius * std::sin(angle), area.Centre().Y,
                                    Radius * (1 - std::cos(angle))};
    letter.Owner().LocalRotation =
        Engine::Quaternion::FromEuler(0, -angle * 180 / std::numbers::pi_v<float>, 0);
  }
  _text->SetAlpha(0);
}

}  // namespace Zal
