// The seconds that are left for a choice, and the turn that it is. What happens when they are over is the server's affair.
#pragma once
#include "core/forward.h"
#include "engine/interface/text.h"

namespace Zal {

class BattleTimer : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  int64_t GetTimerValue() const { return _seconds; }

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { _listeners.Clear(); }

  void OnPhaseTimerChanged(const Parameters& phase);
  void Update();
  void AskForCreature(int64_t elapsed);

  Engine::Ref<Engine::Text> _time;
  int64_t _start = 0, _total = 0;  // milliseconds; no time is running without a total
  int64_t _seconds = 0;
  bool _hasAskedForCreature = false;
  Engine::Listeners _listeners;
};

class TurnCounter : public Engine::Component {
 public:
  static constexpr int32_t LEFT_TURN_WARNING = 5;
  void Describe(Engine::Fields& fields) override {
    fields("_counterText", _counterText, Engine::OnSameObject{});
  }
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void Show();

  Engine::Ref<Engine::Text> _counterText;
  Engine::Listeners _listeners;
};

}  // namespace Zal
