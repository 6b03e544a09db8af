// The buttons at the edge of the map that lead to the player's mails and his inventory. They are there with the main menu.
#pragma once
#include "engine/interface/button.h"
#include "engine/scene/component.h"
#include "ui/main_menu/map_hud.h"
#include "ui/shell/ui_canvas.h"
#include "ui/widgets/badges/call_to_action_notification.h"

namespace Zal {

class MenuButtons : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnCreated() override;
  void OpenMails();
  void OpenInventory();
  void OnDestroyed() override;

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Button> _mailButton;
  Engine::Ref<CallToActionNotification> _mailBadge;
  Engine::Ref<Engine::Button> _inventoryButton;
  MapHud _hud;
  Engine::Listeners _listeners;
};

}  // namespace Zal
