// News come by live events, are read once, and lead to their places.
#include <gmock/gmock.h>
#include <set>

#include "analytics/hub/recorded_analytics.h"
#include "base/liveops/glimra_types.h"
#include "base/liveops/serialization_parser.h"
#include "base/values/text.h"
#include "commands/framework/fake_session.h"
#include "commands/news/news_commands.h"
#include "commands/returning/welcome_back_save.h"
#include "content/cdn/cdn_asset_downloader.h"
#include "data/records/map/map_layer_data.h"
#include "engine/device/device.h"
#include "engine/interface/dialog_body.h"
#include "engine/tasks/repeat_until.h"
#include "events/game_state_events.h"
#include "events/live_event_events.h"
#include "events/reward_events.h"
#include "events/session_events.h"
#include "events/shell_events.h"
#include "features/live_events/fake_live_events.h"
#include "features/news/block_views.h"
#include "features/news/featured_news_manager.h"
#include "features/news/news_center.h"
#include "features/news/popup_news.h"
#include "features/news/popup_news_item.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {
namespace {

using testing::ElementsAre;

class NewsTest : public GamePopupFixture {
 protected:
  NewsTest() { _world.AddObject("Content network").Add<CdnAssetDownloader>(); }

  // As the server has it, from the game's own schedule.
  void AddSample(const std::string& file, FakeLiveEvents::Window window = {}) {
    const auto json = Orvex::JsonValue::Parse(Engine::Folder("assets").Read("live_events/" + file + ".json"));
    const auto type = Orvex::Guid::Parse(*json.Find("type")->As<std::string>());
    const auto event = Orvex::GlimraHelper::CreateEvent(*type, file, *json.Find("data"));
    ASSERT_TRUE(event) << file;
    if (const auto week = event.As<NewsCenterWeeklyCalendarEvent>())
      for (const auto& day : week->CalendarDays->Days) day->CalDayNum = 7;
    _events.Schedule(event, file, window);
  }
  void Fetch() {
    _events.Fetch();
    _world.Step();
    ASSERT_TRUE(Engine::RepeatUntil([] { return !AssetBundleManager::Instance().HasOperationsInProgress(); },
                                    [this] { _world.Step(); }));
  }
  // The content network has none, so that code makes them.
  void HaveNoPictures() {
    for (const char* name :
         {"arena_02.png", "arena_03.png", "arena_04.png", "arena_05.png", "arena_06.png", "arena_07.png",
          "mistlurk.png", "briarglim.png", "kilnclaw.png", "boost.png", "incubator.png", "chest.png",
          "calendar.png", "trophy.png", "friends.png", "battle.png"}) {
      EventDelegate::FireOnAssetLoaded(false, name, nullptr);
    }
    _world.Step(4, 0.1f);
  }
  std::vector<std::string> Listed() const {
    std::vector<std::string> ids;
    for (const auto& news : NewsCenter::Instance().GetNews()) ids.push_back(news->TrackingId);
    return ids;
  }
  std::vector<std::string> Featured() const {
    std::vector<std::string> ids;
    for (const auto& news : FeaturedNewsManager::Instance().NewsToShow()) ids.push_back(news->TrackingId);
    return ids;
  }

  FakeLiveEvents _events{_world};
  NewsCenter& _center = _world.AddObject("News").Add<NewsCenter>();
  FeaturedNewsManager& _featured = _world.AddObject("Featured news").Add<FeaturedNewsManager>();
};

constexpr const char* SAMPLES[] = {"news_week",       "news_pursuit",   "news_creature", "news_sale",
                                   "news_tournament", "news_alliances", "news_battles"};

TEST_F(NewsTest, EveryKindIsShownInFull) {
  for (const char* sample : SAMPLES) AddSample(sample);
  for (const char* sample : {"returner_guide", "returner_recap"}) AddSample(sample);
  Fetch();
  EXPECT_EQ(_center.GetNews().size(), std::size(SAMPLES)) << "the others are for those who come back";
  auto& returning = PlayerSave::Instance().Get<WelcomeBackSave>().FeatureMap;
  returning[WelcomeBackSave::NEWS_RECAP].QuenlowCampaignId = "recap";
  returning[WelcomeBackSave::NEWS_GUIDE].QuenlowCampaignId = "guide";
  const NewsList news = _center.GetNews();
  ASSERT_EQ(news.size(), std::size(SAMPLES) + 2);
  EXPECT_EQ(news[0]->TrackingId, "returner_recap") << "they come first";
  EXPECT_EQ(news[1]->TrackingId, "returner_guide");
  for (size_t i = 0; i < news.size(); i++) {
    PopupNewsItem::Open(news, int32_t(i));
    _world.Step(5, 0.1f);
    SCOPED_TRACE(news[i]->TrackingId);
    HaveNoPictures();
    EXPECT_EQ(TextOf("_title"), news[i]->GetTitle());
    SeePopup();
    if (const char* folder = std::getenv("PICTURES"))
      SavePng(Engine::Painter::Paint(_world), std::string(folder) + "/" + news[i]->TrackingId + ".png");
    Tap("_closeButton");
  }
}

TEST_F(NewsTest, UnreadNewsComeFirstAndLeadToTheirPlaces) {
  AddSample("news_creature", {-5, 20});
  AddSample("news_battles", {-3, 20});
  AddSample("news_tournament", {-1, 2});
  Fetch();
  EXPECT_THAT(Listed(), ElementsAre("news_tournament", "news_battles", "news_creature"));
  EXPECT_EQ(CallToActionHelper::GetUnreadCount(CallToActionId::NewsCenter2), 3);

  Engine::Listeners listeners;
  const FakeSession session(_world);
  EXPECT_TRUE(CallToActionHelper::HasUnread(CallToActionId::NewsCenter)) << "the map tells of them";
  NewsCenter::TellThatHeLooks();
  session.Server->Latest<UpdateSeenNewsTimestamp_Request>();
  session.Server->Sent.clear();
  EXPECT_FALSE(CallToActionHelper::HasUnread(CallToActionId::NewsCenter));
  std::vector<std::string> opened;
  listeners.Add(EventDelegate::OpenMainMenuEvent,
                [&](auto, const std::string& tab) { opened.push_back(tab); });
  const RecordedAnalytics reported;
  PopupNewsItem::Open(_center.GetNews(), 1);
  Tap("_previousButton");
  Tap("_nextButton");
  std::vector<std::string> read;
  for (const auto& sent : session.Server->Sent)
    read.push_back(sent.As<AddReadEvent_Request>()->EventIds.at(0));
  EXPECT_THAT(read, ElementsAre("news_battles", "news_tournament")) << "each of them once";
  EXPECT_THAT(Listed(), ElementsAre("news_creature", "news_tournament", "news_battles"));
  EXPECT_EQ(CallToActionHelper::GetUnreadCount(CallToActionId::NewsCenter2), 1);

  SeePopup();
  _popups.GetLastPopupOpened()->GetBelow<Engine::DialogBody>()->SetVerticalPosition(0);
  Tap("_goButton");
  EXPECT_THAT(opened, ElementsAre("PvPBattlesTabStart"));
  EXPECT_FALSE(_popups.IsPopupOpen());
  EXPECT_EQ(reported->Latest("news_read")["deep_link_context"], "BattleMenu");

  _events.Pass(3);
  EXPECT_THAT(Listed(), ElementsAre("news_creature", "news_battles")) << "the tournament is over";
}

TEST_F(NewsTest, WhatIsIncompleteIsNotNews) {
  const auto broken = [this](const std::string& id, const std::string& json) {
    const auto event = New<NewsCenterGenericEvent>();
    Orvex::SerializationParser::FromJsonOverwrite(Orvex::JsonValue::Parse(json), *event);
    _events.Schedule(event, id, {});
  };
  const std::string head =
      R"({"t": {"t": "IDS_NEWS_READ"}, "sd": {"t": "IDS_NEWS_READ"}, "pico": "a.png", "bico": "a.png")";
  broken("whole", head + R"(, "nc": [{"ct": "bt", "ncbt": {"t": "IDS_NEWS_READ"}}]})");
  broken("with a block that lacks its text", head + R"(, "nc": [{"ct": "bt"}]})");
  broken("without blocks", head + R"(, "nc": []})");
  broken("without a list", head + "}");
  broken("without a text",
         R"({"t": {"t": "IDS_NOBODY_WROTE_THIS"}, "nc": [{"ct": "bt", "ncbt": {"t": "IDS_NEWS_READ"}}]})");
  Fetch();
  EXPECT_THAT(Listed(), ElementsAre("whole", "with a block that lacks its text"));
}

TEST_F(NewsTest, FeaturesAreNewsWhenTheyOpenAndOneLevelBefore) {
  Status().Level = 6;
  PlayerSave::Instance().UnlockSave["MissionV2"] = _events.At(-24 * 3);
  std::set<std::string> titles;
  for (const auto& news : _center.GetNews()) {
    titles.insert(news->Title->GetText() + ": " + news->ShortDescription->GetText());
    EXPECT_TRUE(news->IsValid());
  }
  EXPECT_TRUE(titles.contains("Missions: Open for you now"));
  EXPECT_TRUE(titles.contains("Raids: Opens with your next ranger level"));
}

// --- Featured news

TEST_F(NewsTest, ChestsAndBasketsAreOnTheMapOfEverybodyWhoReadsOfThem) {
  for (const Layer layer : {Layer::Base, Layer::Coppa, Layer::GpsLess}) {
    const MapLayerData shown = GetConfiguration<MapLayerSystemConfig>()->GetLayerByLevel(layer, 10);
    EXPECT_TRUE(shown.IsLiveopsEventActive && shown.IsPartnerEventActive) << int(layer);
  }
}

TEST_F(NewsTest, NoNewsLeadToWhatIsClosedForThePlayer) {
  AddSample("featured_flights");
  AddSample("news_tournament");
  Fetch();
  const auto hasButton = [this] {
    PopupNewsItem::Open(_center.GetNews(), 0);
    _world.Step(5, 0.1f);
    const auto link = _popups.GetLastPopupOpened()->GetBelow<NewsLinkView>();
    _popups.CloseAllPopup();
    _world.Step(5, 0.1f);
    return bool(link);
  };
  EXPECT_THAT(Featured(), ElementsAre());
  EXPECT_FALSE(hasButton()) << "he has no team for a tournament";
  PlayerSave::Instance().AddUnlockFeature("ExpeditionDrone", 5);
  EXPECT_THAT(Featured(), ElementsAre("featured_flights"));
}

TEST_F(NewsTest, TheLatestFeaturedNewsOpenUntilTheyWereSeen) {
  const auto add = [this](const std::string& id, double begin, int32_t cooldown) {
    const auto event = _events.Add<FeaturedNewsEvent>(id, {begin, 100});
    event->ContentPrefab = TemplateLink("FeaturedNews.object");
    event->CooldownHours = cooldown;
    event->TitleLoc = event->DescLoc = "IDS_FEATURED_FLIGHTS";
    return event;
  };
  add("oldest", -5, 24), add("old", -4, 24), add("new", -3, 0), add("newer", -2, 24);
  Fetch();
  EXPECT_THAT(Featured(), ElementsAre("newer", "new", "old"));

  int done = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::FeaturedNewsPopupsDone, [&done] { done++; });
  Engine::Permissions& permissions = _world.Get<Engine::Device>().Permissions;
  permissions.UsualAnswer.reset();
  permissions.Request({"place"});
  EventDelegate::FireFeaturedNewsStartFlow();
  _world.Step(10, 0.1f);
  EXPECT_FALSE(_popups.IsPopupOpen()) << "the system's question would lie over them";
  permissions.Answer(Engine::PermissionStatus::Allowed);
  _world.Step(2);
  Tap("_closeButton");
  Tap("_closeButton");
  EXPECT_EQ(done, 0) << "one is still open";
  Tap("_closeButton");
  EXPECT_EQ(done, 1);
  EXPECT_THAT(Featured(), ElementsAre("oldest"));

  // The game is started again.
  _featured.SetEnabled(false);
  auto& next = _world.AddObject("Featured news").Add<FeaturedNewsManager>();
  EventDelegate::FireUserLoggedIn(true);
  const auto idsOf = [&next] {
    std::vector<std::string> ids;
    for (const auto& news : next.NewsToShow()) ids.push_back(news->TrackingId);
    return ids;
  };
  EXPECT_THAT(idsOf(), ElementsAre("new", "oldest"));
  _events.Pass(24);
  EXPECT_THAT(idsOf(), ElementsAre("newer", "new", "old"));
}

}  // namespace
}  // namespace Zal
