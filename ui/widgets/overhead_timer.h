// The small timer over a button: how long until something can be collected, and then that it can. Timers of
// features derive from it and tell it the time by UpdateState.
#pragma once
#include "base/values/time.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"

namespace Zal {

class OverheadTimer : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  // In seconds; below 1 it can be collected.
  void UpdateState(int64_t timeRemaining);
  void ForceUpdate() { _changeCollectableState = true; }
  // While a special offer is shown on the same button, there is no button to collect with.
  void SetSpecialOfferState(bool state) { _hasSpecialOffer = state; }

  // Whether the feature has something to show.
  bool IsActive = false;
  bool IsCollectable = false;
  // Offers to collect before the first tutorial is done, too.
  bool IsTutorialDisabled = false;

 protected:
  void OnFrame() override;
  virtual void SetTimeRemainingText(int32_t timeRemaining);
  static std::string GetFormattedString(Orvex::TimeSpan time);

 private:
  void ShowLook();

  Engine::Ref<Engine::Text> _timeText;
  Engine::Ref<Engine::GradientImage> _background;
  Engine::Ref<Engine::SceneObject> _freeItemButton;  // may be none
  int32_t _timeRemaining = 0;
  bool _changeCollectableState = true;
  bool _hasSpecialOffer = false;
};

}  // namespace Zal
