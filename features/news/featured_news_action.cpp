#include "features/news/featured_news_action.h"

#include "core/params/parameters.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/analytics_events.h"
#include "events/settings_events.h"
#include "features/news/news_links.h"
#include "ui/button_click_parameters.h"
#include "ui/popups/generic/popup_web_link.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

void OpenPage(const FeaturedNewsEvent& news) {
  if (!news.InGameBrowser)
    return Engine::World::Current().Get<Engine::Device>().Requests.OpenAddress(news.Url);
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupWebLink::URL_KEY, news.Url);
  PopupManager::Instance().Show(PopupWebLink::POPUP_ID, parameters);
}

std::string Follow(const NewsPlace& place) {
  EventDelegate::OnClosePlayerInfo();
  place.Open();
  return place.Destination();
}

}  // namespace

// Featured news that lead to themselves would never end.
bool FeaturedNewsAction::IsThere(const FeaturedNewsEvent& news) {
  const ButtonActionType action = news.ButtonAction;
  return action == ButtonActionType::ShopSection || action == ButtonActionType::ExpeditionDrone ||
         (action == ButtonActionType::OpenUrl && !news.Url.empty());
}

bool FeaturedNewsAction::IsClosed(const FeaturedNewsEvent& news) {
  return news.ButtonAction == ButtonActionType::ExpeditionDrone &&
         !NewsPlace(DeeplinkLocation::ExpeditionDrone, {}).IsOpen();
}

void FeaturedNewsAction::Perform(const FeaturedNewsEvent& news) {
  const auto click = Engine::New<ButtonClickParameters>("FeaturedNews", "featured_news", 0);
  switch (news.ButtonAction) {
    case ButtonActionType::OpenUrl:
      OpenPage(news);
      click->featureNewsDestination = news.Url;
      break;
    case ButtonActionType::ShopSection:
      click->featureNewsDestination = Follow({DeeplinkLocation::Store, news.ShopSection});
      break;
    case ButtonActionType::ExpeditionDrone:
      click->featureNewsDestination = Follow({DeeplinkLocation::ExpeditionDrone, {}});
      break;
    case ButtonActionType::None:
    case ButtonActionType::OpenNewsPopup:
      return;
  }
  EventDelegate::FireButtonClick(click);
}

}  // namespace Zal
