// Events for what a pointer does on this object, for code that is no component of it. Presses, clicks, drags or
// scrolling without any listener go on to the objects above; who listens to a part of a drag takes all of it.
//
//   trigger->On(PointerEventKind::Down).Add({this, &Card::StartHold});
#pragma once
#include "engine/core/event.h"
#include "engine/interface/pointer_event.h"
#include "engine/scene/component.h"

namespace Engine {

enum class PointerEventKind { Enter, Exit, Down, Up, Click, Drag, Scroll, PotentialDrag, BeginDrag, EndDrag };

class PointerTrigger final : public Component,
                             public PressHandler,
                             public ClickHandler,
                             public HoverHandler,
                             public DragHandler,
                             public ScrollHandler {
 public:
  Event<const PointerEvent&>& On(PointerEventKind kind) { return _events[static_cast<int>(kind)]; }

  bool WantsPress() const override { return Has(PointerEventKind::Down) || Has(PointerEventKind::Up); }
  bool WantsClick() const override { return Has(PointerEventKind::Click); }
  bool WantsDrag() const override;
  bool WantsScroll() const override { return Has(PointerEventKind::Scroll); }

  void OnPointerDown(const PointerEvent& event) override { On(PointerEventKind::Down).Raise(event); }
  void OnPointerUp(const PointerEvent& event) override { On(PointerEventKind::Up).Raise(event); }
  void OnPointerClick(const PointerEvent& event) override { On(PointerEventKind::Click).Raise(event); }
  void OnPointerEnter(const PointerEvent& event) override { On(PointerEventKind::Enter).Raise(event); }
  void OnPointerExit(const PointerEvent& event) override { On(PointerEventKind::Exit).Raise(event); }
  void OnPotentialDrag(const PointerEvent& event) override {
    On(PointerEventKind::PotentialDrag).Raise(event);
  }
  void OnBeginDrag(const PointerEvent& event) override { On(PointerEventKind::BeginDrag).Raise(event); }
  void OnDrag(const PointerEvent& event) override { On(PointerEventKind::Drag).Raise(event); }
  void OnEndDrag(const PointerEvent& event) override { On(PointerEventKind::EndDrag).Raise(event); }
  void OnScroll(const PointerEvent& event) override { On(PointerEventKind::Scroll).Raise(event); }

 private:
  bool Has(PointerEventKind kind) const { return _events[static_cast<int>(kind)].HasHandlers(); }
  Event<const PointerEvent&> _events[10];
};

}  // namespace Engine
