#include "map/tracker/popup_creature_tracker_view.h"

#include <cmath>

#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/records/creatures/creature_static_data.h"
#include "map/popups/focus_popup.h"
#include "map/tracker/creature_tracker_controller.h"

namespace Zal {

void PopupCreatureTrackerView::Describe(Fields& fields) {
  fields("_dinoName", _dinoName);
  fields("_creatureIcon", _creatureIcon);
  fields("_distanceText", _distanceText);
  fields("_timerText", _timerText);
  fields("_hideButton", _hideButton);
  fields("_closeButton", _closeButton);
}

void PopupCreatureTrackerView::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  CloseOnClick(_hideButton, [this] { Hide(); });
  SetLabel(*_hideButton, Localize("IDS_TRACKER_HIDE_ALL"));
}

void PopupCreatureTrackerView::SetPopupParameters(const Parameters& parameters) {
  _dinoController = parameters.getParam(DINO_POINT_CONTROLLER_KEY);
  if (!_dinoController) return LogWrapper::LogError("_dinoController is null in PopupCreatureTrackerView.");
  const auto species = _dinoController->DinoStaticData();
  if (!species) {
    return LogWrapper::LogError(
        "_dinoController.DinoStaticData is null, it probably means _dinoController is "
        "being despawned");
  }
  _dinoName->SetText(Localize(species->LocalizedKeyName));
  _creatureIcon->Initialize(species);
  _timerText->SetPreTextLocId("IDS_STORE_ITEM_ENDS_IN");
  _timerText->NetTimer.SetEndTimestamp(_dinoController->DinoDateOfDeath());
  _listeners.Add(_timerText->Callback, [this] { ClosePopup(); });
  _timerText->StartTimer();
  OnFrame();
}

// The player may walk meanwhile.
void PopupCreatureTrackerView::OnFrame() {
  if (!_dinoController) return;
  const auto metres = static_cast<int32_t>(std::sqrt(_dinoController->GetSqrDistance()));
  _distanceText->SetText(FocusPopup::TextOfDistance(metres));
}

void PopupCreatureTrackerView::Hide() {
  if (_dinoController && CreatureTrackerController::IsValid())
    CreatureTrackerController::Instance().ToggleDinoVisibility(_dinoController->LocationInfo()->DinoGuid);
}

}  // namespace Zal
