#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/news/block_views.h"
#include "features/news/calendar_view.h"
#include "features/news/feature_news_state.h"
#include "features/news/featured_news_manager.h"
#include "features/news/news_center.h"
#include "features/news/popup_news.h"
#include "features/news/popup_news_item.h"
#include "ui/main_menu/main_menu_step.h"
#include "ui/main_menu/screen_sequence_controller.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

// The templates are those of the news configuration.
const Setup NEWS([](Engine::World& world) {
  DefineManager<NewsCenter>(world);
  DefineManager<FeaturedNewsManager>(world);
  DefinePopup<PopupNewsItem>(world);
  DefinePopup<PopupNews>(world);
  DefineMainMenuStep<FeatureNewsState>(world);
  world.Get<SequencedScreens>().IsDue[SequencedScreen::PopupNews] = [] {
    return FeaturedNewsManager::Instance().CanShowFeaturedNews();
  };

  auto& templates = world.Get<Engine::Templates>();
  templates.Define<FeatureNewsInterface>("FeaturedNews");
  templates.Define<NewsTextView>("NewsBodyText");
  templates.Define<NewsSubtitleView>("NewsSubtitle");
  templates.Define<NewsTitleBarView>("NewsTitleBar");
  templates.Define<NewsImageView>("NewsImage");
  templates.Define<NewsCardsView>("NewsCards");
  templates.Define<NewsLinkView>("NewsLink");
  templates.Define<NewsCalendarView>("NewsCalendar");
  templates.Define<NewsStrikesView>("NewsStrikes");
  templates.Define<NewsAbilityView>("NewsAbility");
  templates.Define<NewsIconTextView>("NewsIconText");
});

}  // namespace Zal
