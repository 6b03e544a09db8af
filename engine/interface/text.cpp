#include "engine/interface/text.h"

#include "engine/fonts/fonts.h"
#include "engine/interface/arrange_part.h"
#include "engine/interface/interface_system.h"
#include "engine/rendering/font.h"

namespace Engine {

// The latest layout, and what it was made for.
struct Text::Cache {
  std::string Text;
  TextStyle ShownStyle, MeasuredStyle;
  Vector2 ShownArea;
  float MeasuredWidth = 0;
  bool HasShown = false, HasMeasured = false;
  TextLayout Shown;
  Vector2 Measured;
};

Text::Text() = default;
Text::~Text() = default;

void Text::Describe(Fields& fields) {
  fields("_text", _text);
  fields("_wasSet", _wasSet);
  fields("_font", Font);
  fields("_fontSize", FontSize);
  fields("_alignment", Alignment);
  fields("_wraps", Wraps);
  fields("_hasTags", HasTags);
  fields("_isBold", IsBold);
  fields("_lineSpacing", LineSpacing);
  Graphic::Describe(fields);
}

void Text::SetText(std::string text) {
  _wasSet = true;
  if (text == _text) return;
  // Empty texts take no room.
  const bool appearsOrGoes = text.empty() || _text.empty();
  _text = std::move(text);
  _characterColours.clear();
  if (!IsActiveAndEnabled()) return;
  if (!Rect().Automatic.IsPlaced) {
    // One that was empty so far has no place yet.
    if (appearsOrGoes && MayPlace(Rect())) InterfaceSystem::Of(GetWorld()).HasChanged = true;
    return;
  }
  const Vector2 room = Rect().SizeDelta(), needed = PreferredSize(room.X);
  if (appearsOrGoes || needed.X > room.X || needed.Y > room.Y)
    InterfaceSystem::Of(GetWorld()).HasChanged = true;
}

Text::Cache& Text::FreshCache() const {
  if (!_cache || _cache->Text != _text) {
    _cache = std::make_unique<Cache>();
    _cache->Text = _text;
  }
  return *_cache;
}

TextStyle Text::Style() const {
  const int32_t font = Font ? FontNumber(Font->Name) : 0;
  return {FontSize, Alignment, Wraps, HasTags, IsBold, LineSpacing, font};
}

const TextLayout& Text::Shown() const {
  const TextStyle style = Style();
  const Vector2 area = Rect().Size();
  Cache& cache = FreshCache();
  if (!cache.HasShown || cache.ShownStyle != style || cache.ShownArea != area) {
    cache.Shown = LayOutFittingText(_text, style, area);
    cache.ShownStyle = style;
    cache.ShownArea = area;
    cache.HasShown = true;
  }
  return cache.Shown;
}

Vector2 Text::PreferredSize(float width) const {
  const TextStyle style = Style();
  Cache& cache = FreshCache();
  if (!cache.HasMeasured || cache.MeasuredStyle != style || cache.MeasuredWidth != width) {
    cache.Measured = LayOutText(_text, style, {width, UNLIMITED}).Size;
    cache.MeasuredStyle = style;
    cache.MeasuredWidth = width;
    cache.HasMeasured = true;
  }
  return cache.Measured;
}

LayoutSizes Text::SizesAlong(Axis axis) const {
  // A rounding error must not push the last word to the next line.
  if (axis == Axis::Horizontal) return {-1, std::ceil(PreferredSize().X), -1};
  return {-1, PreferredSize(Rect().Width()).Y, -1};
}

int32_t Text::LinkAt(Vector2 point) const {
  const Rectangle area = Rect().LocalRectangle();
  const Vector2 local = Owner().ToLocal(point);
  const Vector2 place{local.X - area.X, area.Top() - local.Y};
  for (const PlacedCharacter& character : Shown().Characters) {
    const float top = character.Baseline - character.Size,
                bottom = character.Baseline + character.Size * 0.25f;
    if (character.Link >= 0 && place.X >= character.X && place.X < character.X + character.Width &&
        place.Y >= top && place.Y < bottom) {
      return character.Link;
    }
  }
  return -1;
}

Colour Text::CharacterColour(int32_t index) const {
  if (index >= 0 && size_t(index) < _characterColours.size() && _characterColours[index].A >= 0) {
    return _characterColours[index];
  }
  const Engine::Colour set = Shown().Characters.at(index).Colour;
  return {Colour.R * set.R, Colour.G * set.G, Colour.B * set.B, Colour.A * set.A};
}

void Text::SetCharacterColour(int32_t index, Engine::Colour colour) {
  if (index < 0 || index >= CharacterCount()) return;
  _characterColours.resize(CharacterCount(), {0, 0, 0, -1});
  _characterColours[index] = colour;
}

}  // namespace Engine
