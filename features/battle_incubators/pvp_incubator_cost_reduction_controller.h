// Says that incubators from battles open for less at the moment, and for how long. It is only to be seen while they do.
#pragma once
#include "data/records/events/creature_events.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PvpIncubatorCostReductionController : public Engine::Component {
 public:
  static constexpr float HEIGHT = 64;

  // The best of the running events, or none.
  static Ptr<PvPIncubatorCostReductionEvent> GetEvent();

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  bool IsShown() const { return _banner->IsActiveSelf(); }

 private:
  void OnEnabled() override;
  void Update();

  Engine::Ref<Engine::SceneObject> _banner;
  Engine::Ref<Engine::Text> _bannerText;
  Engine::Ref<Timer> _bannerTimer;
};

}  // namespace Zal
