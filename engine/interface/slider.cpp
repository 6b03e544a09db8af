#include "engine/interface/slider.h"

#include <cmath>

namespace Engine {

void Slider::Describe(Fields& fields) {
  fields("_minValue", _min);
  fields("_maxValue", _max);
  fields("_wholeNumbers", _isWhole);
  fields("_value", _value);
  fields("_direction", Direction);
  fields("_fillRect", Fill, LeftEmpty{});
  fields("_handleRect", Handle, LeftEmpty{});
  Changed.Describe("_onValueChanged", fields);
  Selectable::Describe(fields);
}

float Slider::NormalisedValue() const { return _max == _min ? 0 : Clamp01((_value - _min) / (_max - _min)); }

void Slider::Set(float value, bool notifies) {
  value = Clamp(value, _min, std::max(_min, _max));
  if (_isWhole) value = std::nearbyint(value);
  const bool hasChanged = value != _value;
  _value = value;
  // Also for the same value, which lies elsewhere when the ends have changed.
  ShowValue();
  if (notifies && hasChanged) Changed.Raise(_value);
}

void Slider::ShowValue() {
  const bool isUpright = Direction >= SliderDirection::BottomToTop;
  const bool isReversed =
      Direction == SliderDirection::RightToLeft || Direction == SliderDirection::TopToBottom;
  const float end = isReversed ? 1 - NormalisedValue() : NormalisedValue();
  const auto along = [&](float from, float to) {
    return isUpright ? std::pair(Vector2{0, from}, Vector2{1, to})
                     : std::pair(Vector2{from, 0}, Vector2{to, 1});
  };
  if (Fill) {
    const auto [min, max] = isReversed ? along(end, 1) : along(0, end);
    Fill->SetAnchors(min, max);
  }
  if (Handle) {
    const auto [min, max] = along(end, end);
    Handle->SetAnchors(min, max);
  }
}

void Slider::OnEnabled() {
  Selectable::OnEnabled();
  ShowValue();
}

void Slider::OnPointerDown(const PointerEvent& event) {
  Selectable::OnPointerDown(event);
  FollowPointer(event);
}
void Slider::OnDrag(const PointerEvent& event) { FollowPointer(event); }

void Slider::FollowPointer(const PointerEvent& event) {
  if (!IsActiveAndEnabled() || !IsInteractable()) return;
  const Rectangle area = Rect().LocalRectangle();
  const Vector2 point = Owner().ToLocal(event.Position);
  if (area.Width <= 0 || area.Height <= 0) return;
  const float right = (point.X - area.X) / area.Width, up = (point.Y - area.Y) / area.Height;
  switch (Direction) {
    case SliderDirection::LeftToRight:
      return SetNormalisedValue(right);
    case SliderDirection::RightToLeft:
      return SetNormalisedValue(1 - right);
    case SliderDirection::BottomToTop:
      return SetNormalisedValue(up);
    case SliderDirection::TopToBottom:
      return SetNormalisedValue(1 - up);
  }
}

}  // namespace Engine
