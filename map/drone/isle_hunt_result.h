// How a hunt on a trial isle has ended: which of its objectives the player has met. Who has failed can ask to try again.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "map/drone/drone_objectives.h"
#include "ui/shell/open_panel.h"

namespace Zal {

class IsleHuntResult : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // EventDelegate::ResultAnimationCompleted follows when he has seen it.
  void Show(const std::vector<DroneObjectiveResult>& objectives);
  bool IsRetrying() const { return _isRetrying; }

  // A line for each objective, in green or red once it is decided.
  static std::string Describe(const std::vector<DroneObjectiveResult>& objectives);

 private:
  void OnEnabled() override;
  void OnDisabled() override { _open = {}; }

  Engine::Ref<Engine::Text> _title, _objectives;
  Engine::Ref<Engine::Button> _retryButton, _continueButton;
  bool _isRetrying = false;
  OpenPanel _open;
};

}  // namespace Zal
