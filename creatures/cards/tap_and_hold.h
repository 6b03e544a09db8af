// Tells a tap on a card from a press that is held. Neither does anything before the player has done the first
// tutorial, or while somebody has switched it off.
//
//   _tapAndHold->Setup([this] { OpenCharacterSheet(); }, [this] { OpenCreatureToolTip(); });
#pragma once
#include "ui/widgets/hold_event_trigger.h"

namespace Zal {

class TapAndHold : public Engine::Component {
 public:
  using Action = std::function<void()>;

  void Describe(Engine::Fields& fields) override {
    fields("_holdEventTrigger", _holdEventTrigger, Engine::OnSameObject{});
  }

  // Both may be none.
  void Setup(Action tap, Action hold);
  void SetEnable(bool isEnabled) { _isEnabled = isEnabled; }

 private:
  void OnCreated() override;
  void Do(const Action& action) const;

  Engine::Ref<HoldEventTrigger> _holdEventTrigger;
  Action _onTap, _onHold;
  Engine::Listeners _holding;
  bool _isEnabled = false;
};

}  // namespace Zal
