#include "fx/interface/gps_accuracy_banner.h"

#include "core/util/localize.h"
#include "events/map_events.h"

namespace Zal {

void ShowGpsAccuracyBannerListener::Describe(Engine::Fields& fields) {
  fields("_gpsAccuracyBanner", _gpsAccuracyBanner);
  fields("_bannerTime", BannerTime);
}

void ShowGpsAccuracyBannerListener::OnEnabled() {
  _wasShown = false;
  _gpsAccuracyBanner->Owner().SetActive(false);
  _listeners.Add(EventDelegate::ShowGpsAccuracyBanner, [this] {
    if (std::exchange(_wasShown, true)) return;
    Start(ShowBanner());
    EventDelegate::OnGpsAccuracyBannerShowed();
  });
}

Engine::Routine ShowGpsAccuracyBannerListener::ShowBanner() {
  _gpsAccuracyBanner->SetText(Localize("IDS_GPS_ACCURACY_LOW"));
  _gpsAccuracyBanner->Owner().SetActive(true);
  co_await Engine::Seconds(BannerTime);
  _gpsAccuracyBanner->Owner().SetActive(false);
}

}  // namespace Zal
