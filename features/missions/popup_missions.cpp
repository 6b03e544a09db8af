#include "features/missions/popup_missions.h"

#include "core/util/localize.h"
#include "events/shell_events.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupMissions::Open() { PopupManager::Instance().Show(POPUP_ID); }

void PopupMissions::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_missions", _missions);
  fields("_closeButton", _closeButton);
}

void PopupMissions::ArrangeTemplate() {
  _missions->CollectAllButton->Owner().SetParent(_missions->Owner().Parent(), Engine::KeepPlace::Local);
}

void PopupMissions::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::OnHideBottomHud(std::string(POPUP_ID));
  _title->SetText(Localize("IDS_MISSIONS"));
  CloseOnClick(_closeButton);
}

void PopupMissions::OnDisabled() { EventDelegate::OnShowBottomHud(std::string(POPUP_ID)); }

}  // namespace Zal
