#include "features/news/feature_news_state.h"

#include "events/live_event_events.h"
#include "features/news/featured_news_manager.h"
#include "features/news/popup_news.h"
#include "features/raids/invites/raid_invite_manager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void FeatureNewsState::Begin() {
  const bool isInvited =
      RaidInviteManager::IsValid() && RaidInviteManager::Instance().HasOnEnterGameRaidInvite();
  // The map may have opened them already.
  if (PopupManager::Instance().IsPopupOpen(PopupNews::POPUP_ID))
    return DoneOn(EventDelegate::FeaturedNewsPopupsDone);
  if (isInvited || !FeaturedNewsManager::Instance().CanShowFeaturedNews()) return Done();
  DoneOn(EventDelegate::FeaturedNewsPopupsDone);
  EventDelegate::FireFeaturedNewsStartFlow();
}

}  // namespace Zal
