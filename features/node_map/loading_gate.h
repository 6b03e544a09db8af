// Two doors that hide a map while it loads. They close for a map that takes the place of another one, are shut already for the
// first one, and open when the map is there. On the page that has maps behind it.
// EventDelegate::LoadingGateAnimationExitedEvent says that they have closed, LoadingGateAnimationEnteredEvent that
// nothing is seen of them any more.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/scene/component.h"
#include "features/node_map/campaign_sfx_controller.h"

namespace Zal {

class LoadingGate : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Something of them is seen.
  bool IsShut() const { return _opening < 1; }

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnLoadingStarted(bool isReplacing);
  Engine::Routine Close();
  Engine::Routine Open();
  void Show(float opening);

  Engine::Ref<Engine::Image> _leftDoor, _rightDoor;
  Engine::Ref<Engine::Text> _label;
  float _opening = 1;  // 0 when they are closed
  Engine::RoutineHandle _movement;
  CampaignSfxController::Loop _sound;  // while they are shut
};

}  // namespace Zal
