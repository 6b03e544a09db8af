// A player reads the news, goes where they lead, and finds them read when he comes back.
#include "engine/interface/dialog_body.h"
#include "engine/interface/toggle.h"
#include "features/news/news_center.h"
#include "features/news/news_list_view.h"
#include "features/news/news_pages.h"
#include "features/news/popup_news_item.h"
#include "tests/journeys/fixtures/game_fixture.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {
namespace {

bool IsCalendar(const Ptr<NewsCenterBaseEvent>& news) { return news->NewsItemName == "week"; }

class NewsJourney : public GameFixture {
 protected:
  void ComeToTheMap() {
    StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5});
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<MapButtons>()); }));
    _world->Step(20, 0.05f);
  }
  void OpenNews() {
    const auto button = [this] { return _world->Find<MapButtons>()->Find(MapButtonPlace::Mail); };
    ASSERT_TRUE(RunUntil([&] { return button() && Engine::WhatBlocksTap(*button()).empty(); }));
    Engine::Tap(*button());
    _world->Step(10, 0.05f);
    Engine::Tap(*Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_newsTab")
                     ->Get<Engine::Toggle>());
    _world->Step(20, 0.05f);
    LeavePicture("News");
  }
};

TEST_F(NewsJourney, WhatHeHasReadLeadsToItsPlaceAndStaysRead) {
  ComeToTheMap();
  const NewsList news = NewsCenter::Instance().GetNews();
  const auto week = std::ranges::find_if(news, &IsCalendar);
  ASSERT_NE(week, news.end()) << "each week has its calendar";
  ASSERT_FALSE((*week)->IsNewsRead());
  OpenNews();
  ASSERT_TRUE(_world->Find<NewsRow>());
  EXPECT_FALSE(_world->Find<NewsCenterStaticLinks>()) << "without pages, its plate would lie over the news";
  PopupNewsItem::Open(news, int32_t(week - news.begin()));
  _world->Step(20, 0.05f);
  LeavePicture("NewsOfTheWeek");
  const auto body = PopupManager::Instance().GetLastPopupOpened()->GetBelow<Engine::DialogBody>();
  body->SetVerticalPosition(0);
  _world->Step(5, 0.05f);
  TapOnPopup("_goButton");
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen()) << "he is on the map";
  LeavePicture("AfterNews");

  ComeToTheMap();
  const NewsList again = NewsCenter::Instance().GetNews();
  const auto read = std::ranges::find_if(again, &IsCalendar);
  ASSERT_NE(read, again.end());
  EXPECT_TRUE((*read)->IsNewsRead()) << "the server remembers it";
  OpenNews();
}

}  // namespace
}  // namespace Zal
