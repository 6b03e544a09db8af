#include "data/records/events/tour_events.h"

namespace Zal {

void TourEvent::Describe(Fields& fields) {
  fields("theme", ThemeLoc);
  fields("banner", BannerImageCdnPath);
}

}  // namespace Zal
