#include "features/mailbox/menu_buttons.h"

#include "core/util/localize.h"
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

void MenuButtons::OnCreated() {
  _mailButton->Owner().GetBelow<Engine::Text>()->SetText(Localize("IDS_MAIL_TAB"));
  _hud.Watch([this] { Owner().SetActive(_hud.IsShown()); });
  _listeners.Add(EventDelegate::SetMailNewsButtonInteractable,
                 [this](bool canOpen) { _mailButton->SetInteractable(canOpen); });
  // Until the main menu says so.
  _inventoryButton->Owner().SetActive(false);
  _inventoryButton->Owner().GetBelow<Engine::Text>(Engine::Search::All)->SetText(Localize("IDS_INVENTORY"));
  _listeners.Add(EventDelegate::EnableInventory,
                 [this](bool isThere) { _inventoryButton->Owner().SetActive(isThere); });
  _listeners.Add(EventDelegate::SetInventoryButtonInteractable,
                 [this](bool canOpen) { _inventoryButton->SetInteractable(canOpen); });
}

void MenuButtons::OnDestroyed() {
  _hud.Stop();
  _listeners.Clear();
}

void MenuButtons::OpenInventory() { EventDelegate::FireOpenInventory(); }
void MenuButtons::OpenMails() { EventDelegate::FireClickMailNewsButtonHandler(PlayerInfoTab::None); }

}  // namespace Zal
