#include "ui/widgets/vertical_scroll_with_slider.h"

#include <algorithm>

#include "data/framework/running_game.h"
#include "engine/scene/world.h"
#include "events/shell_events.h"

namespace Zal {

namespace {
constexpr float SHOWN = 1.5f, FADE = 0.25f;  // seconds
}

void VerticalScrollWithSlider::Describe(Engine::Fields& fields) {
  fields("_scrollRect", _scrollRect, Engine::LeftEmpty{});
  fields("_slider", _slider, Engine::OnSameObject{});
  fields("_sliderCanvasGroup", _sliderCanvasGroup, Engine::OnSameObject{});
}

void VerticalScrollWithSlider::ArrangeTemplate() {
  _slider->Direction = Engine::SliderDirection::TopToBottom;
  _sliderCanvasGroup->Alpha = 0;
}

void VerticalScrollWithSlider::OnEnabled() {
  _listeners.Add(_slider->Changed, [this](float place) {
    _scrollRect->SetVerticalPosition(1 - place);
    FadeIn();
  });
  _listeners.Add(EventDelegate::SetScrollBarVisibilityEvent, [this](bool isDragged) {
    if (isDragged && _scrollRect->IsDragged()) FadeIn();
  });
  _listeners.Add(EventDelegate::EnableScrollBarOnSortingEvent, [this](bool isThere) {
    if (!isThere) _visibleFor = 0;
  });
}

// New players learn to move the list first.
void VerticalScrollWithSlider::FadeIn() {
  if (RunningGame::Current().IsTutorialComplete()) _visibleFor = SHOWN;
}

void VerticalScrollWithSlider::OnFrame() {
  const float passed = GetWorld().Clock.Delta();
  _visibleFor = std::max(_visibleFor - passed, 0.0f);
  const float step = (_visibleFor > 0 ? passed : -passed) / FADE;
  _sliderCanvasGroup->Alpha = std::clamp(_sliderCanvasGroup->Alpha + step, 0.0f, 1.0f);
  _sliderCanvasGroup->BlocksRaycasts = _sliderCanvasGroup->Alpha > 0;
  if (_scrollRect->IsDragged() && _visibleFor > 0) _visibleFor = SHOWN;
  _slider->SetValueSilently(std::clamp(1 - _scrollRect->VerticalPosition(), 0.0f, 1.0f));
}

}  // namespace Zal
