#include "map/popups/focus_popup.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/prefs/local_data_manager.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/interface/canvas_group.h"
#include "events/map_events.h"
#include "events/shell_events.h"
#include "features/live_events/map/point_of_interest_event_manager.h"
#include "map/geo/geoloc_utils.h"
#include "map/popups/popup_poi_report.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/places/place_reports.h"
#include "map/world/radar_manager.h"
#include "ui/popups/popup_extension.h"
#include "ui/popups/popup_interface.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/ui_canvas.h"
#include "ui/widgets/setting_toggle.h"

namespace Zal {

void AddFocusPopupParts(Engine::SceneObject& root) {
  root.Add<Engine::Canvas>().SetSortingLayer("Popup");
  root.Add<Engine::CanvasGroup>();
  root.Add<UiCanvas>();
  root.Add<PopupInterface>();
  root.Add<PopupExtension>();
}

std::string FocusPopup::TextOfDistance(int32_t metres) {
  const bool isMetric =
      LocalDataManager::Instance().LoadBoolEntry(ToggleMetricSystem::METRIC_SYSTEM_ON, true);
  return isMetric ? Orvex::Format("{0} {1}", metres, Localize("ID_METERS"))
                  : Orvex::Format("{0} {1}", static_cast<int32_t>(GeolocUtils::METER_TO_FEET * float(metres)),
                                  Localize("IDS_FEETS"));
}

void FocusPopup::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::OnShowHideRadarTopBar(false);
  EventDelegate::OnHideBottomHud(BlockerId());
  EventDelegate::OnHideTopHud();
  if (!_gpsLessButton) return;
  SetLabel(*_vipButton, Localize("IDS_MAP_VIP_REACH"));
  _vipButton->Owner().SetActive(false);
  CloseOnClick(_vipButton, [this] { OpenMembership(); });
  // New players have other things to learn first, and children write no reports.
  SetLabel(*_reportButton, Localize("IDS_MAP_REPORT"));
  _reportButton->Owner().SetActive(RunningGame::Current().IsTutorialComplete() &&
                                   !RunningGame::Current().IsChild());
  _listeners.Add(_reportButton->Clicked, [this] { Report(); });
  SetLabel(*_gpsLessButton, Localize("IDS_GPS_TURN_ON"));
  _gpsLessButton->Owner().SetActive(false);
  CloseOnClick(_gpsLessButton, [] {
    if (GpsLessManager::IsValid()) GpsLessManager::Instance().OnFocusBannerClicked();
  });
}

Engine::Ptr<GeoPointReportParameters> FocusPopup::ReportOf(const FocusableMapObject& object,
                                                           std::string type) {
  if (!object.Location || !object.Location->LocationEntry) return nullptr;
  const auto report = Engine::New<GeoPointReportParameters>();
  report->LocationId = object.Location->LocationId();
  report->Latitude = object.Location->LocationEntry->Latitude();
  report->Longitude = object.Location->LocationEntry->Longitude();
  report->Distance = PlaceReports::KilometresToPlayer({report->Latitude, report->Longitude});
  report->ObjectReportedType = std::move(type);
  report->DistanceState = Distance::GetStringValueFromEnum(object.GetDistanceState());
  report->EventTrackingId = object.EventId();
  return report;
}

void FocusPopup::Report() const {
  const auto report = WhatIsReported();
  if (!report) return;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupPoiReport::PLACE_ID_PARAM_KEY, report->LocationId);
  parameters->addParam(PopupPoiReport::GEO_POINT_REPORT_PARAM_KEY, report);
  PopupManager::Instance().Show(PopupPoiReport::POPUP_ID, parameters);
}

void FocusPopup::SayHint(const Ref<Text>& text, const char* key, bool isFar) const {
  const Ref<Engine::SceneObject> button = _gpsLessButton ? &_gpsLessButton->Owner() : nullptr;
  text->SetText(Localize(key));
  GpsLessManager::SetFarBannerActive(isFar, {.GpsLess = button});
  if (isFar) GpsLessManager::SetFarBannerTextAndButton(text, button);
}

void FocusPopup::HearReach(bool isInReach) {
  if (std::exchange(_wasInReach, isInReach) == isInReach) return;
  AudioManager::Instance().PlayAudioEventOneOff(
      MakeScreenSound(isInReach ? "Sfx_Reach_In" : "Sfx_Reach_Out"));
}

Orvex::TimeSpan FocusPopup::CountDown(Timer& timer, const std::string& eventId) {
  const auto event = PointOfInterestEventManager::IsValid()
                         ? PointOfInterestEventManager::Instance().GetEvent(eventId)
                         : nullptr;
  timer.SetPreTextLocId("IDS_MAP_EVENT_ENDS_IN");
  timer.CountDownTo(event);
  return event ? event->Actual.EndIn().value_or(Orvex::TimeSpan()) : Orvex::TimeSpan();
}

void FocusPopup::OnDisabled() {
  EventDelegate::OnShowHideRadarTopBar(true);
  EventDelegate::OnShowBottomHud(BlockerId());
  EventDelegate::OnShowTopHud();
}

void FocusPopup::OnDestroyed() { EventDelegate::OnCloseFocusMapObject(_locationId, ObjectType()); }

void FocusPopup::OnFrame() {
  const bool isMapShown = RadarManager::IsValid() && RadarManager::Instance().isMapActive();
  if (isMapShown && IsObjectThere()) {
    UpdateView();
  } else {
    ClosePopup();
  }
}

}  // namespace Zal
