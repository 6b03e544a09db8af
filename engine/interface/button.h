// A button. A tap on it raises Clicked while it may be used; so does Clicked.Raise() from code.
//
//   _listeners.Add(_okButton->Clicked, this, &PopupOk::Close);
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
