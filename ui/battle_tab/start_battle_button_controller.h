// The large button that begins a battle. It can look ready and still take no taps, as for a player who may
// not fight yet.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "ui/widgets/badges/call_to_action_notification.h"
#include "ui/widgets/timer.h"

namespace Zal {

class StartBattleButtonController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Nobody is called any more, and the button looks as if it couldn't be used.
  void Reset();
  void SetButtonEnable(bool enable);
  void SetButtonInteractible(bool interactible) { _isInteractible = interactible; }
  void SetText(const std::string& locId);
  // How long the live event runs to which the button leads, below its label; none for no such event.
  void ShowEnd(const Engine::Ptr<Orvex::GlimraEvent>& event) { _timer->CountDownTo(event); }
  // Takes the place of the former one.
  void SetCallBack(std::function<void()> callback) { _callback = std::move(callback); }

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::Button> _startBattleButton;
  Engine::Ref<CallToActionNotification> _badge;  // for those who haven't fought for days
  Engine::Ref<Timer> _timer;
  std::function<void()> _callback;
  bool _isInteractible = true;
};

}  // namespace Zal
