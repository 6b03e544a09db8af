#include "fx/interface/gps_accuracy_banner.h"

#include "core/util/localize.h"
#include "events/map_events.h"

namespace Zal {

void ShowGpsAccuracyBannerListener::Describe(Engine::Fields& fields) {
  fields("_plate", _plate);
  fields("_gpsAccuracyBanner", _gpsAccuracyBanner);
  fields("_bannerTime", BannerTime);
}

void ShowGpsAccuracyBannerListener::OnEnabled() {
  _wasShown = false;
  _gpsAccuracyBanner->LineSpacing = 1.6f;
  _plate->IsRaycastTarget = _gpsAccuracyBanner->IsRaycastTarget = false;  // creatures stand below it
  SetShown(false);
  _listeners.Add(EventDelegate::ShowGpsAccuracyBanner, [this] {
    if (std::exchange(_wasShown, true)) return;
    Start(ShowBanner());
    EventDelegate::OnGpsAccuracyBannerShowed();
  });
}

Engine::Routine ShowGpsAccuracyBannerListener::ShowBanner() {
  _gpsAccuracyBanner->SetText(Localize("IDS_GPS_ACCURACY_LOW"));
  SetShown(true);
  co_await Engine::Seconds(BannerTime);
  SetShown(false);
}

void ShowGpsAccuracyBannerListener::SetShown(bool isShown) {
  _plate->Owner().SetActive(isShown);
  _gpsAccuracyBanner->Owner().SetActive(isShown);
}

}  // namespace Zal
