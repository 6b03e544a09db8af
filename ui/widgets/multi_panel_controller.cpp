#include "ui/widgets/multi_panel_controller.h"

#include "core/params/callback.h"
#include "events/shell_events.h"

namespace Zal {

void MultiPanelController::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_panels", _panels);
  fields("_closeButton", _closeButton);
}

void MultiPanelController::OnEnabled() {
  Popup::OnEnabled();
  _listeners.Add(_closeButton->Clicked, [this] { ClosePopup(); });
}

void MultiPanelController::SetPopupParameters(const Parameters& parameters) {
  _overrideCloseAction = parameters.getParam(MULTI_PANEL_OVERRIDEN_CLOSE_ACTION);
}

void MultiPanelController::SetPanelsAndDisplay(const std::vector<Panel>& templates) {
  _panels->ClearItems();
  _shown.clear();
  for (const Panel& original : templates) {
    _shown.push_back(Engine::Instantiate(*original, &_panels->ItemRoot()));
    _panels->AddItem(*_shown.back());
  }
}

void MultiPanelController::ClosePopup() {
  Popup::ClosePopup();
  EventDelegate::OnShowTopHud();
  if (const Action action = std::exchange(_overrideCloseAction, nullptr)) action();
}

}  // namespace Zal
