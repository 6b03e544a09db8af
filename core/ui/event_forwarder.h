// Passes on what a pointer does on its object, so that a component elsewhere can react to touches of it.
#pragma once
#include "engine/core/event.h"
#include "engine/interface/pointer_event.h"
#include "engine/scene/component.h"

namespace Zal {

class EventForwarder : public Engine::Component,
                       public Engine::PressHandler,
                       public Engine::DragHandler,
                       public Engine::ClickHandler {
 public:
  Engine::Event<> OnMouseDownEvent;
  // Wherever the pointer has gone since it was pressed here.
  Engine::Event<> OnMouseDragEvent;
  // Released over the object on which it was pressed.
  Engine::Event<> OnMouseUpAsButtonEvent;

  void OnPointerDown(const Engine::PointerEvent&) override { OnMouseDownEvent.Raise(); }
  void OnDrag(const Engine::PointerEvent&) override { OnMouseDragEvent.Raise(); }
  void OnPointerClick(const Engine::PointerEvent&) override { OnMouseUpAsButtonEvent.Raise(); }
};

}  // namespace Zal
