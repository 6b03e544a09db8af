// The base of popups. A popup lists its texts and buttons in Describe, and fills them in SetPopupParameters;
// popup_info.h is the one to copy. DefinePopup (popup_templates.h) makes it known to the PopupManager.
#pragma once
#include <functional>

#include "core/params/parameters.h"
#include "engine/interface/button.h"
#include "engine/interface/label.h"
#include "engine/interface/text.h"
#include "engine/scene/component.h"

namespace Zal {

using Engine::Button;
using Engine::Fields;
using Engine::Ref;
using Engine::Text;

class Popup : public Engine::Component {
 public:
  // As callers pass it. May be none, but not for AnswerByItself.
  using Action = std::function<void()>;

  virtual void ClosePopup();

 protected:
  // Called with what the caller passed to PopupManager::Show, before the popup is seen. Not called when that
  // was nothing.
  virtual void SetPopupParameters(const Parameters& /*parameters*/) {}

  // The action may be none. It outlives the popup.
  void CloseThen(Action action);
  // The button runs the action, then closes the popup.
  void CloseOnClick(const Ref<Button>& button, Action action = nullptr);
  // The back button runs the action instead of closing the popup. With none, it closes it again.
  void SetBackAction(Action action);
  // Neither the back button nor going elsewhere closes the popup: whoever has opened it does.
  void Stay();
  // The same for one that the player must answer. Until then, nothing keeps him from that: blocks of his input are set aside,
  // and whatever only tells something stays away (PopupManager::IsPlayerAsked).
  void RequireAnswer();
  // Runs the action after a while where nobody is at the device to answer.
  void AnswerByItself(Action answer, double seconds = 2);

  // Subclasses that override it call it, too.
  void OnEnabled() override;

 private:
  void Receive(const Engine::Ptr<Parameters>& parameters);
  void GoBack() { _backAction(); }

  Action _backAction;
};

}  // namespace Zal
