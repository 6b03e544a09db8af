#include "features/news/feature_news_state.h"

#include "events/live_event_events.h"
#include "features/news/featured_news_manager.h"

namespace Zal {

void FeatureNewsState::Begin() {
  if (!FeaturedNewsManager::Instance().CanShowFeaturedNews()) return Done();
  DoneOn(EventDelegate::FeaturedNewsPopupsDone);
  EventDelegate::FireFeaturedNewsStartFlow();
}

}  // namespace Zal
