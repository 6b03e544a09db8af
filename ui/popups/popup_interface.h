// Brings a popup what its caller passed to it, and the back button. On every popup.
#pragma once
#include "core/params/parameters.h"
#include "engine/core/event.h"
#include "engine/scene/component.h"

namespace Zal {

class PopupInterface final : public Engine::Component {
 public:
  Engine::Event<const Engine::Ptr<Parameters>&> SetPopupParameters;
  // While this has a listener, the back button doesn't close the popup.
  Engine::Event<> BackButtonPressedEvent;

  void OnSetPopupParameters(const Engine::Ptr<Parameters>& parameters) {
    _popupParameters = parameters;
    SetPopupParameters.Raise(parameters);
  }
  // What came last.
  const Engine::Ptr<Parameters>& PopupParameters() const { return _popupParameters; }

  // Answers whether anybody listened.
  bool FireBackButtonPressedEvent() {
    if (!BackButtonPressedEvent.HasHandlers()) return false;
    BackButtonPressedEvent.Raise();
    return true;
  }

 private:
  Engine::Ptr<Parameters> _popupParameters;
};

}  // namespace Zal
