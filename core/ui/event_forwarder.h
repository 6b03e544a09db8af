// Passes on what a finger does on its object's collider, so that a component elsewhere can react to it.
#pragma once
#include "engine/core/event.h"
#include "engine/physics/collider.h"

namespace Zal {

class EventForwarder : public Engine::Component, public Engine::IPressListener {
 public:
  void Describe(Engine::Fields& fields) override { fields("_touchArea", _touchArea, Engine::OnSameObject{}); }

  Engine::Event<> OnMouseDownEvent;
  // Wherever the pointer has gone since it was pressed here.
  Engine::Event<> OnMouseDragEvent;
  // Released about where it was pressed.
  Engine::Event<> OnMouseUpAsButtonEvent;

  void OnPressed() override { OnMouseDownEvent.Raise(); }
  void OnDragged() override { OnMouseDragEvent.Raise(); }
  void OnClicked() override { OnMouseUpAsButtonEvent.Raise(); }

 private:
  Engine::Ref<Engine::Collider> _touchArea;
};

}  // namespace Zal
