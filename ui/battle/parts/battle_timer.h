// The seconds that are left for a choice, and the turn that it is. The last seconds tick. What happens when they are over is
// the server's affair.
#pragma once
#include "content/audio/audio_event.h"
#include "core/forward.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"

namespace Zal {

class BattleTimer : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnFrame() override;

  void OnPhaseTimerChanged(const Parameters& phase);
  void Update();
  void WarnOfEnd();
  void AskForCreature(int64_t elapsed);

  Engine::Ref<Engine::GradientImage> _ground;
  Engine::Ref<Engine::Text> _time;
  Engine::Ptr<AudioEvent> _lowTimeWarningSfx;
  double _start = 0;   // by the world's clock
  int64_t _total = 0;  // milliseconds; no time is running without a total
  int64_t _seconds = 0;
  bool _hasAskedForCreature = false;
  bool _isActionPhase = false;  // as the player sees it
  int32_t _warnings = 0;        // of this choice
  int64_t _lastWarning = 0;     // the second of the last one
};

class TurnCounter : public Engine::Component {
 public:
  static constexpr int32_t LEFT_TURN_WARNING = 5;
  void Describe(Engine::Fields& fields) override {
    fields("_background", _background, Engine::OnSameObject{});
    fields("_counterText", _counterText);
  }
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void Show();

  Engine::Ref<Engine::GradientImage> _background;
  Engine::Ref<Engine::Text> _counterText;
};

}  // namespace Zal
