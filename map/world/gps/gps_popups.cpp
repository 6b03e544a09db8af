#include "map/world/gps/gps_popups.h"

#include "core/util/localize.h"
#include "engine/scene/routine.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "events/shell_events.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/gps/location_permissions.h"
#include "session/login/support_ways.h"
#include "ui/popups/let_read.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

// The introduction

void GpsIntroductionPopup::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_body", _body);
  fields("_continueButton", _continueButton);
}

void GpsIntroductionPopup::ArrangeTemplate() {
  _continueButton->Clicked.Wire(*this, [](GpsIntroductionPopup& self) { self.Done.Raise(); });
}

void GpsIntroductionPopup::SetPopupParameters(const Parameters& parameters) {
  _title->SetText(parameters.getParam(TITLE_KEY));
  _body->SetText(parameters.getParam(BODY_KEY));
  SetLabel(*_continueButton, parameters.getParam(DONE_KEY));
}

void GpsIntroductionPopup::OnFirstFrame() { Start(LetReadFirst(_continueButton)); }

// With one thing to do

void GpsPopup::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_actionButton", _actionButton);
  fields("_closeButton", _closeButton);
}

void GpsPopup::ArrangeTemplate() {
  _actionButton->Clicked.Wire(*this, &GpsPopup::Act);
  _closeButton->Clicked.Wire(*this, &GpsPopup::ClosePopup);
}

void GpsPopup::OnEnabled() {
  Popup::OnEnabled();
  const auto [title, message, label] = Texts();
  _title->SetText(Localize(title));
  _message->SetText(Localize(message));
  SetLabel(*_actionButton, Localize(label));
}

std::array<const char*, 3> GpsDeepLinkPopup::Texts() const {
  return {"IDS_GPS_SETTINGS_TITLE", "IDS_GPS_SETTINGS_DESC", "IDS_GPS_OPEN_SETTINGS"};
}

void GpsDeepLinkPopup::Act() {
  LocationPermissions::OpenSettingLocation();
  ClosePopup();
}

std::array<const char*, 3> GpsActivatePopup::Texts() const {
  return {"IDS_GPS_TURN_ON_TITLE", "IDS_GPS_TURN_ON_DESC", "IDS_GPS_TURN_ON"};
}

void GpsActivatePopup::Act() {
  if (GpsLessManager::AreGpsPermissionsGranted()) {
    GpsLessManager::Instance().SetGpsLessModeOverride(false);
  } else {
    PopupManager::Instance().Show(GpsDeepLinkPopup::POPUP_ID);
  }
  ClosePopup();
}

// The permission is missing

void PopupGpsDisconnected::Describe(Fields& fields) {
  GpsPopup::Describe(fields);
  fields("_elsewhereButton", _elsewhereButton);
  fields("_supportButton", _supportButton);
}

void PopupGpsDisconnected::ArrangeTemplate() {
  GpsPopup::ArrangeTemplate();
  _elsewhereButton->Clicked.Wire(*this,
                                 [](PopupGpsDisconnected&) { LocationPermissions::OpenSettingLocation(); });
  _supportButton->Clicked.Wire(
      *this, [](PopupGpsDisconnected& self) { self.GetWorld().Get<SupportWays>().ShowConversation(); });
}

std::array<const char*, 3> PopupGpsDisconnected::Texts() const {
  return {"IDS_GPS_DISCONNECTED_TITLE", "IDS_GPS_PERMISSION_DESC", "IDS_GPS_ASK_AGAIN"};
}

void PopupGpsDisconnected::OnEnabled() {
  GpsPopup::OnEnabled();
  SetLabel(*_elsewhereButton, Localize("IDS_GPS_OPEN_SETTINGS"));
  SetLabel(*_supportButton, Localize("IDS_SUPPORT_WRITE"));
  _supportButton->Owner().SetActive(GetWorld().Get<SupportWays>().AreOpen());
}

void PopupGpsDisconnected::Act() {
  if (!LocationPermissions::IsRequestingPermissionInProgress())
    LocationPermissions::RequestLocationPermissions(false);
}

// The device's settings may lie over the game without pausing it.
void PopupGpsDisconnected::OnFrame() {
  const LocationPermissionState state = LocationPermissions::GetLocationPermissionState();
  if (state == LocationPermissionState::Granted) return ClosePopup();
  // Who has refused can only change it in the settings.
  ActionButton()->SetInteractable(state != LocationPermissionState::Denied &&
                                  state != LocationPermissionState::NotEnabled);
}

// Far places

void MapObjectOutOfRangePopup::Describe(Fields& fields) {
  fields("_titleText", _titleText);
  fields("_adresseText", _adresseText);
  fields("_closeButton", _closeButton);
}

void MapObjectOutOfRangePopup::ArrangeTemplate() {
  _closeButton->Clicked.Wire(*this, &MapObjectOutOfRangePopup::ClosePopup);
}

void MapObjectOutOfRangePopup::SetPopupParameters(const Parameters& parameters) {
  _titleText->SetText(parameters.getParam(TITLE_KEY));
  _adresseText->SetText(parameters.getParam(ADDRESS_KEY));
}

void MapObjectOutOfRangePopup::OnCreated() { EventDelegate::OnOpenFocusOutOfRangeObjectPopUp(); }

void MapObjectOutOfRangePopup::OnEnabled() {
  Popup::OnEnabled();
  SetLabel(*_closeButton, Localize("IDS_CLOSE"));
  EventDelegate::OnShowHideRadarTopBar(false);
  EventDelegate::OnHideBottomHud("");
}

void MapObjectOutOfRangePopup::OnDisabled() {
  EventDelegate::OnShowHideRadarTopBar(true);
  EventDelegate::OnShowBottomHud("");
}

void MapObjectOutOfRangePopup::OnDestroyed() { EventDelegate::OnCloseFocusOutOfRangeObjectPopUp(); }

}  // namespace Zal
