// The button of the alliance's screen that leads to the sanctuaries which members share. It shows the best one with the
// time that is left, shines until that runs short, and is closed while nobody shares any. A player who comes back from a
// sanctuary of the alliance finds the list open.
#pragma once
#include "engine/interface/image.h"
#include "features/sanctuaries/shared/shared_sanctuary_manager.h"
#include "features/sanctuaries/widgets/sanctuary_level_controller.h"
#include "ui/widgets/badges/call_to_action_notification.h"
#include "ui/widgets/timer.h"

namespace Zal {

class SharedSanctuaryAccessController : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{520, 190};
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // The list begins at the sanctuary from which he comes, if he wants it to.
  static void OnClick(bool scrollToPreviousSanctuary);

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void Show(const SharedSanctuaryManager::Shared& sanctuaries);
  void ShowBest();
  void SwitchOn(bool isOn);

  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Engine::Image> _highlight;
  Engine::Ref<SanctuaryLevelController> _sanctuaryLevel;
  Engine::Ref<Timer> _timer;
  Engine::Ref<Engine::Text> _name, _loading;
  Engine::Ref<CallToActionNotification> _badge;  // of those that he hasn't seen

  SharedSanctuaryManager::Shared _sanctuaries;
  int64_t _timestampCloseToExpire = 0;  // milliseconds since 1970
  bool _triggerSharedSanctuaryPopup = false;
};

}  // namespace Zal
