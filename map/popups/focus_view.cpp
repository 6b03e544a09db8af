#include "map/popups/focus_view.h"

#include "core/prefs/local_data_manager.h"
#include "core/util/localize.h"
#include "engine/interface/canvas.h"
#include "engine/interface/canvas_group.h"
#include "events/map_events.h"
#include "events/shell_events.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/radar_manager.h"
#include "ui/popups/popup_extension.h"
#include "ui/popups/popup_interface.h"
#include "ui/shell/ui_canvas.h"
#include "ui/widgets/setting_toggle.h"

namespace Zal {

namespace {
constexpr const char* BLOCKER_ID = "Focus view";
}

void AddFocusViewParts(Engine::SceneObject& root) {
  root.Add<Engine::Canvas>().SetSortingLayer("Popup");
  root.Add<Engine::CanvasGroup>();
  root.Add<UiCanvas>();
  root.Add<PopupInterface>();
  root.Add<PopupExtension>();
}

std::string FocusView::TextOfDistance(int32_t metres) {
  const bool isMetric =
      LocalDataManager::Instance().LoadBoolEntry(ToggleMetricSystem::METRIC_SYSTEM_ON, true);
  return isMetric ? Orvex::Format("{0} {1}", metres, Localize("ID_METERS"))
                  : Orvex::Format("{0} {1}", static_cast<int32_t>(GeolocUtils::METER_TO_FEET * float(metres)),
                                  Localize("IDS_FEETS"));
}

void FocusView::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::OnShowHideRadarTopBar(false);
  EventDelegate::OnHideBottomHud(BLOCKER_ID);
  EventDelegate::OnHideTopHud();
}

void FocusView::OnDisabled() {
  Popup::OnDisabled();
  EventDelegate::OnShowHideRadarTopBar(true);
  EventDelegate::OnShowBottomHud(BLOCKER_ID);
  EventDelegate::OnShowTopHud();
}

void FocusView::OnDestroyed() { EventDelegate::OnCloseFocusMapObject(_locationId, _type); }

void FocusView::Follow(const Ref<Engine::Component>& thing, std::string locationId, MapObjectType type) {
  _thing = thing, _locationId = std::move(locationId), _type = type;
}

bool FocusView::CloseWithoutThing() {
  const bool isThere = _thing && RadarManager::IsValid() && RadarManager::Instance().isMapActive();
  if (!isThere) ClosePopup();
  return !isThere;
}

}  // namespace Zal
