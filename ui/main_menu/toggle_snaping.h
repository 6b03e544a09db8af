// A tab of the bottom bar: turns to its page of the main menu, and is lit when something else has turned to
// it. Before the player leaves something unfinished on a page, he is asked (unfinished_work.h).
#pragma once
#include "data/records/forward.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/interface/toggle.h"
#include "ui/main_menu/tab_timer.h"
#include "ui/widgets/badges/banner_call_to_action_notification.h"
#include "ui/widgets/conditional_action.h"

namespace Zal {

class ToggleSnaping : public Engine::Component, public Engine::PressHandler, public Engine::ClickHandler {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // For the template of the bar. The page's name tells its symbol and its texts.
  void SetPage(int32_t index, const std::string& page, const std::vector<CallToActionId>& badges);

  // The page, counted from the left.
  int32_t SnapIndex = 0;
  Engine::Toggle& GetToggle() const { return *_toggle; }
  // While something covers the page, its tab closes that.
  void SetCloseMark(bool isShown);
  // Once it says that something can be collected, it takes the place of the badge's banner. May be none.
  void SetTimer(const Engine::Ref<TabTimer>& timer) { _timer = timer; }

  // What switching the tab on or off does.
  void TriggerToggle(bool isOn);

  void OnPointerDown(const Engine::PointerEvent& event) override;
  void OnPointerClick(const Engine::PointerEvent& event) override;

 private:
  void OnEnabled() override;
  void OnFrame() override;

  void TurnToPage();
  void PointAtPage();
  void KeepBannerOnScreen();
  static void LightCurrentTab();

  Engine::Ref<ConditionalToggle> _toggle;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Image> _closeIcon;
  Engine::Ref<Engine::Text> _label;
  Engine::Ref<BannerCallToActionNotification> _badge;
  Engine::Ref<Engine::Text> _arrow;  // to what is new on the page, until he has been there
  Engine::Ref<TabTimer> _timer;
  std::string _page;
  Engine::Ptr<AudioEvent> _navTabAudioEvent;  // may be none
  float _shine = -1;                          // from 0, another page is shown, to 1
  bool _wasOn = false;                        // when it was pressed
};

}  // namespace Zal
