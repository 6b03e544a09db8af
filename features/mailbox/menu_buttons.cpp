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
}

void MenuButtons::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("MenuOverlay");
  _mailBadge->PutOn(*_mailButton, {CallToActionId(CallToActionId::MessageCenter)});
  _mailButton->Clicked.Wire(*this, &MenuButtons::OpenMails);
}

// The other pages have no room for them.
void MenuButtons::OnCreated() {
  _mailButton->Owner().GetBelow<Engine::Text>()->SetText(Localize("IDS_MAIL_TAB"));
  _listeners.Add(EventDelegate::SceneSelected, [this](MainMenuScene page, bool, const std::string&) {
    Owner().SetActive(page == MainMenuScene::Radar);
  });
  _listeners.Add(EventDelegate::SetMailNewsButtonInteractable,
                 [this](bool isThere) { _mailButton->Owner().SetActive(isThere); });
}

void MenuButtons::OpenMails() { EventDelegate::FireClickMailNewsButtonHandler(PlayerInfoTab::None); }

}  // namespace Zal
