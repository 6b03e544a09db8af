#include "map/popups/focus_popup.h"

#include "core/prefs/local_data_manager.h"
#include "core/util/localize.h"
#include "engine/interface/canvas_group.h"
#include "events/map_events.h"
#include "events/shell_events.h"
#include "features/live_events/map/point_of_interest_event_manager.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/radar_manager.h"
#include "store/subscription/popup_vip_subscription.h"
#include "ui/popups/popup_extension.h"
#include "ui/popups/popup_interface.h"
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
  SetLabel(_vipButton, Localize("IDS_MAP_VIP_REACH"));
  _vipButton->Owner().SetActive(false);
  CloseOnClick(_vipButton, [context = MembershipContext()] {
    PopupVipSubscription::Open({.Leads = MembershipPerk::Drone, .Context = context});
  });
  SetLabel(_gpsLessButton, Localize("IDS_GPS_TURN_ON"));
  _gpsLessButton->Owner().SetActive(false);
  _listeners.Add(_gpsLessButton->Clicked, [] {
    if (GpsLessManager::IsValid()) GpsLessManager::Instance().OnFocusBannerClicked();
  });
}

void FocusPopup::SayHint(const Ref<Text>& text, const char* key, bool isFar) const {
  const Ref<Engine::SceneObject> button = _gpsLessButton ? &_gpsLessButton->Owner() : nullptr;
  text->SetText(Localize(key));
  GpsLessManager::SetFarBannerActive(isFar, {.GpsLess = button});
  if (isFar) GpsLessManager::SetFarBannerTextAndButton(text, button, false, true);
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
  Popup::OnDisabled();
  EventDelegate::OnShowHideRadarTopBar(true);
  EventDelegate::OnShowBottomHud(BlockerId());
  EventDelegate::OnShowTopHud();
}

void FocusPopup::OnDestroyed() { EventDelegate::OnCloseFocusMapObject(_locationId, ObjectType()); }

void FocusPopup::OnFrame() {
  const bool isMapShown = RadarManager::IsValid() && RadarManager::Instance().isMapActive();
  isMapShown&& IsObjectThere() ? UpdateView() : ClosePopup();
}

}  // namespace Zal
