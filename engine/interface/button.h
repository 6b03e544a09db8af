// A button. A tap on it raises Clicked while it may be used; code does so at any time, by Clicked.Raise().
//
//   _listeners.Add(_okButton->Clicked, this, &PopupOk::ClosePopup);
#pragma once
#include "engine/interface/selectable.h"
#include "engine/interface/widget_event.h"

namespace Engine {

class Button : public Selectable, public ClickHandler {
 public:
  void Describe(Fields& fields) override;

  WidgetEvent<> Clicked;

  void OnPointerClick(const PointerEvent& event) override;
};

}  // namespace Engine
