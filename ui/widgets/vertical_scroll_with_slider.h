// A slider beside a long list, by which the player gets through it in one go. It comes up while he drags the list, and goes a
// moment later.
//
//   fields("_scrollSlider", _scrollSlider);        // a Ref<VerticalScrollWithSlider>
//   _scrollSlider->Follow(*_creatures);            // in ArrangeTemplate; a ScrollRectNested
#pragma once
#include "engine/interface/canvas_group.h"
#include "engine/interface/slider.h"
#include "ui/widgets/scroll_rect_nested.h"

namespace Zal {

class VerticalScrollWithSlider : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Follow(ScrollRectNested& list) { _scrollRect = list; }

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void FadeIn();

  Engine::Ref<ScrollRectNested> _scrollRect;
  Engine::Ref<Engine::Slider> _slider;
  Engine::Ref<Engine::CanvasGroup> _sliderCanvasGroup;
  float _visibleFor = 0;  // seconds, before it fades out
};

}  // namespace Zal
