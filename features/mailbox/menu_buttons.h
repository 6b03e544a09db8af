// The buttons at the edge of the map that lead to the player's mails and his inventory. They are there with the main menu.
#pragma once
#include "engine/interface/button.h"
#include "engine/scene/component.h"
#include "session/main_menu_scene.h"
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
  void ShowInventory();
  void OnDestroyed() override { _listeners.Clear(); }

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Button> _mailButton;
  Engine::Ref<CallToActionNotification> _mailBadge;
  Engine::Ref<Engine::Button> _inventoryButton;
  bool _hasInventory = false, _canOpenInventory = true;
  Engine::Listeners _listeners;
};

}  // namespace Zal
