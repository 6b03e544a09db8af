// A value that the player drags between two ends, where somebody listens to Changed. Otherwise it is a gauge: it only
// shows a value, and leaves touches to what lies under it.
//
// Changed is raised when the value has changed, by the player or by code; SetValueSilently doesn't raise it.
#pragma once
#include "engine/interface/selectable.h"
#include "engine/interface/widget_event.h"

namespace Engine {

enum class SliderDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom };

class Slider : public Selectable, public DragHandler {
 public:
  void Describe(Fields& fields) override;

  float Value() const { return _value; }
  void SetValue(float value) { Set(value, true); }
  void SetValueSilently(float value) { Set(value, false); }
  // From 0 at the lower end to 1 at the upper one.
  float NormalisedValue() const;
  void SetNormalisedValue(float share) { SetValue(_min + (_max - _min) * Clamp01(share)); }
  WidgetEvent<float> Changed;

  // Changing an end keeps the value between them, and raises Changed when that changed it.
  float MinValue() const { return _min; }
  float MaxValue() const { return _max; }
  void SetMinValue(float min) { _min = min, SetValue(_value); }
  void SetMaxValue(float max) { _max = max, SetValue(_value); }
  void SetUsesWholeNumbers(bool whole) { _isWhole = whole, SetValue(_value); }
  SliderDirection Direction = SliderDirection::LeftToRight;

  // The part that grows with the value, and the one that moves with it. Both lie in the slider's rectangle.
  Ref<RectTransform> Fill, Handle;

  bool WantsPress() const override { return Changed.HasHandlers() || Changed.IsWired(); }
  void OnPointerDown(const PointerEvent& event) override;
  bool WantsDrag() const override { return WantsPress(); }
  bool DragsAtOnce() const override { return true; }
  void OnDrag(const PointerEvent& event) override;

 protected:
  void OnEnabled() override;

 private:
  void Set(float value, bool notifies);
  void FollowPointer(const PointerEvent& event);
  void ShowValue();

  float _value = 0, _min = 0, _max = 1;
  bool _isWhole = false;
};

}  // namespace Engine
