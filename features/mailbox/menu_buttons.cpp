#include "features/mailbox/menu_buttons.h"

#include "core/util/localize.h"
#include "events/game_state_events.h"
#include "events/reward_events.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

void MenuButtons::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_mailButton", _mailButton);
  fields("_mailBadge", _mailBadge);
  fields("_inventoryButton", _inventoryButton);
}

void MenuButtons::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("MenuOverlay");
  _mailBadge->PutOn(*_mailButton, {CallToActionId(CallToActionId::MessageCenter)});
  _mailButton->Clicked.Wire(*this, &MenuButtons::OpenMails);
  _inventoryButton->Clicked.Wire(*this, &MenuButtons::OpenInventory);
}

// The other pages have no room for them.
void MenuButtons::OnCreated() {
  _mailButton->Owner().GetBelow<Engine::Text>()->SetText(Localize("IDS_MAIL_TAB"));
  _listeners.Add(EventDelegate::SceneSelected, [this](MainMenuScene page, bool, const std::string&) {
    Owner().SetActive(page == MainMenuScene::Radar);
  });
  _listeners.Add(EventDelegate::SetMailNewsButtonInteractable,
                 [this](bool isThere) { _mailButton->Owner().SetActive(isThere); });
  // Until the main menu says so.
  _inventoryButton->Owner().SetActive(false);
  _inventoryButton->Owner().GetBelow<Engine::Text>(Engine::Search::All)->SetText(Localize("IDS_INVENTORY"));
  _listeners.Add(EventDelegate::EnableInventory, [this](bool isThere) {
    _hasInventory = isThere;
    ShowInventory();
  });
  _listeners.Add(EventDelegate::SetInventoryButtonInteractable, [this](bool canOpen) {
    _canOpenInventory = canOpen;
    ShowInventory();
  });
}

// Not while the player looks closely at something on the map.
void MenuButtons::ShowInventory() { _inventoryButton->Owner().SetActive(_hasInventory && _canOpenInventory); }

void MenuButtons::OpenInventory() { EventDelegate::FireOpenInventory(); }
void MenuButtons::OpenMails() { EventDelegate::FireClickMailNewsButtonHandler(PlayerInfoTab::None); }

}  // namespace Zal
