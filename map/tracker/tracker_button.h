// The button beside the map that leads to the creature tracker and the expedition drones. It is there as soon as the
// player has one of them.
#pragma once
#include "engine/interface/button.h"
#include "fx/interface/shine_controller.h"
#include "map/tracker/tracker_banner.h"
#include "ui/main_menu/map_hud.h"
#include "ui/shell/ui_canvas.h"
#include "ui/widgets/badges/call_to_action_notification.h"

namespace Zal {

class TrackerButton : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // The player can track creatures, if he plays with GPS.
  static bool HasTracker();

 private:
  void OnCreated() override;
  void OnDestroyed() override;
  void Refresh();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Button> _trackerButton;
  Engine::Ref<CallToActionNotification> _trackerBadge;
  Engine::Ref<CreatureTrackerEdButtonTimer> _droneTimer;
  Engine::Ref<CreatureTrackerEdBanner> _banner;
  Engine::Ref<ShineController> _shine;  // while the map may point out creatures
  MapHud _hud;
};

// Puts the button there with the main menu, and tells of slots that the player's new level opens.
class TrackerNews : public Engine::Component {
 private:
  void OnEnabled() override;
  void OnLevelChanged();

  int32_t _previousPlayerLevel = 0;  // none yet
};

}  // namespace Zal
