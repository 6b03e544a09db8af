#include "ui/main_menu/main_menu_screen.h"

#include <gmock/gmock.h>

#include "base/toolbox/scene_extensions.h"
#include "content/audio/global_music_player.h"
#include "content/audio/play_level_music.h"
#include "core/device/low_memory_handler.h"
#include "core/setup/definitions.h"
#include "engine/core/contains.h"
#include "engine/device/device.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/tap.h"
#include "engine/testing/expected_mistake.h"
#include "events/collection_events.h"
#include "events/game_state_events.h"
#include "events/live_event_events.h"
#include "events/map_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "session/player/game_answers.h"
#include "session/player/resource_manager.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/coming_soon_screen.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/main_menu/main_menu_state.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/main_menu/over_tabs.h"
#include "ui/main_menu/screen_sequence_controller.h"
#include "ui/popups/english_pictures.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/popup_manager.h"
#include "ui/popups/popup_templates.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {
namespace {

// A page that a feature has brought.
struct RosterPage : Engine::Component {
  void Describe(Engine::Fields& fields) override { fields("_canvas", _canvas, Engine::OnSameObject{}); }
  Engine::Ref<UiCanvas> _canvas;
};

// Something to collect over the tab of battles.
struct ReadyTimer : TabTimer {
  CallToActionId::IdType Category() const override { return CallToActionId::Battle; }
  std::optional<int64_t> SecondsLeft() override { return Left; }
  static inline int64_t Left = 0;
};

class MainMenuScreenTest : public WidgetFixture {
 protected:
  MainMenuScreenTest() {
    Engine::InterfaceSystem::Start(_world);
    DefineGameState<MainMenu_State>(_world, GameState::MainMenu);
    _world.Scenes.Define(MainMenu_State::SCENE, &MainMenuScreen::BuildScene);
    Keep<GameStateController>();
    _world.Scenes.KeepAcrossScenes(_texts.Owner());
    _listeners.Add(EventDelegate::SceneSelected, [this](MainMenuScene page, bool, const std::string& from) {
      _turns.push_back(std::to_string(static_cast<int>(page)) + " " + from);
    });
  }
  template <class Manager>
  void Keep() {
    Engine::SceneObject& object = _world.AddObject("Manager");
    _world.Scenes.KeepAcrossScenes(object);
    object.Add<Manager>();
  }
  void Open() {
    bool isOpen = false;
    _listeners.Add(EventDelegate::MainMenuEntered, [&isOpen] { isOpen = true; });
    GameStateController::Instance().ChangeState(GameState::MainMenu);
    for (int i = 0; i < 20 && !isOpen; i++) _world.Step();
    ASSERT_TRUE(isOpen);
    Step(3);
    _turns.clear();
  }
  void Step(int frames) {
    for (int i = 0; i < frames; i++) _world.Step(0.1f);
  }
  void TapTab(int32_t index) {
    Engine::Tap(*BottomBarController::Instance().GetToggle(index));
    Step(12);
  }
  std::string ShownTitle() const {
    const auto screen = _world.Find<ComingSoonScreen>();
    return screen ? screen->Owner().FindChild("_title")->Get<Engine::Text>()->GetText() : "";
  }
  int LitTab() const {
    for (int i = 0; i < 5; i++) {
      if (BottomBarController::Instance().GetToggle(i)->IsOn()) return i;
    }
    return -1;
  }

  Engine::Listeners _listeners;
  std::vector<std::string> _turns;
};

TEST_F(MainMenuScreenTest, TabsTurnToTheirPages) {
  DefineScene<RosterPage>(_world, MainMenuSceneManager::ROSTER_SCENE_NAME);
  Open();
  EXPECT_EQ(LitTab(), 2);
  EXPECT_EQ(ShownTitle(), "Map");
  EnglishPictures::Save(_world, "MainMenuMap");
  for (const int tab : {0, 3, 4}) {
    TapTab(tab);
    EXPECT_EQ(LitTab(), tab);
    EXPECT_EQ(ShownTitle(), (std::vector<std::string>{"Store", "", "", "Battle", "Social"})[tab]);
    EnglishPictures::Save(_world, "MainMenu" + ShownTitle());
  }
  TapTab(1);
  EXPECT_TRUE(_world.Find<RosterPage>());
  EXPECT_EQ(ShownTitle(), "");
  EXPECT_THAT(_turns, testing::ElementsAre("0 bottom_bar", "3 bottom_bar", "4 bottom_bar", "1 bottom_bar"));
}

TEST_F(MainMenuScreenTest, WhatCanBeCollectedIsSeenInPlaceOfABanner) {
  DefineOverTab<ReadyTimer>(_world, MainMenuIndexes::BATTLE_INDEX);
  Open();
  CallToActionHelper::DispatchSeasonalTournament("season");
  const auto tab = BottomBarController::Instance().GetToggle(MainMenuIndexes::BATTLE_INDEX);
  const auto badge = tab->Owner().GetBelow<BannerCallToActionNotification>(Engine::Search::All);
  for (const int64_t left : {0, 60}) {
    ReadyTimer::Left = left;
    Step(3);
    EXPECT_EQ(_world.Find<ReadyTimer>()->Owner().LocalScale.X, left == 0 ? 1 : 0);
    EXPECT_EQ(badge->Banner().Owner().IsActiveSelf(), left > 0);
  }
}

// A second tap closes what covers the page.
TEST_F(MainMenuScreenTest, WhatHangsOverATabIsTappedAsTheTabIs) {
  DefineOverTab<ReadyTimer>(_world, MainMenuIndexes::BATTLE_INDEX);
  ReadyTimer::Left = 0;
  Open();
  int taps = 0;
  _listeners.Add(EventDelegate::BottomToggleValueChangedEvent, [&taps](bool isOn) { taps += isOn; });
  for (const int expected : {1, 2}) {
    Step(3);
    Engine::Tap(*_world.Find<ReadyTimer>());
    Step(12);
    EXPECT_EQ(LitTab(), MainMenuIndexes::BATTLE_INDEX);
    EXPECT_EQ(taps, expected);
  }
}

TEST_F(MainMenuScreenTest, TheMapsMenuFoldsWhenThePlayerTurnsToTheMapAgain) {
  int opened = 0;
  DefineMapButton(_world, MapButtonPlace::Mail, {.TextKey = "IDS_MAIL", .Open = [&opened] { opened++; }});
  Open();
  const Engine::Ref<MapButtons> buttons = _world.Find<MapButtons>();
  const auto unfold = [&] {
    const auto mail = buttons->Find(MapButtonPlace::Mail);
    Step(10);
    return mail;
  };
  Engine::Tap(*unfold());
  EXPECT_EQ(opened, 1);
  unfold();
  ASSERT_TRUE(OpenPanel::IsAnyOpen());
  Engine::Tap(Engine::InterfaceSystem::Of(_world).ScreenSize / 2);
  EXPECT_FALSE(OpenPanel::IsAnyOpen()) << "what waits for a free map would never come";
}

TEST_F(MainMenuScreenTest, SwipesTurnToTheNextPage) {
  Open();
  TapTab(3);
  const auto swipe = [this](float from, float to) {
    Engine::Drag({from, 1200}, {to, 1180});
    Step(12);
    return LitTab();
  };
  EXPECT_EQ(swipe(900, 300), 4);
  EXPECT_EQ(ShownTitle(), "Social");
  EXPECT_EQ(swipe(900, 300), 4) << "there is no further page";
  EXPECT_EQ(swipe(300, 900), 3);
  EXPECT_EQ(swipe(500, 540), 3) << "that was too short";
  EXPECT_EQ(swipe(300, 900), 2);
  EXPECT_EQ(swipe(300, 900), 1) << "from the map, too, while it takes no drags";
  EXPECT_EQ(ShownTitle(), "Collection");
}

TEST_F(MainMenuScreenTest, WhatOpensByItselfWaitsForTheSystemsAnswer) {
  Engine::SystemQuestions& questions = _world.Get<Engine::Device>().Questions;
  questions.UsualAnswer = nullptr;
  questions.Ask({"May the game know where you are?", "", {"Yes", "No"}}).Forget();
  Open();
  EXPECT_TRUE(MainMenuSequencer::IsUnderWay());
  questions.Answer(0);
  Step(2);
  EXPECT_FALSE(MainMenuSequencer::IsUnderWay());
}

TEST_F(MainMenuScreenTest, WhoHasBegunSomethingIsAskedBeforeHeLeaves) {
  DefinePopup<PopupConfirmation>(_world);
  Keep<PopupManager>();
  Open();
  TapTab(1);
  EventDelegate::FireRecyclingNotEmpty();
  TapTab(0);
  EXPECT_EQ(LitTab(), 1) << "the page is still there";
  ASSERT_TRUE(PopupManager::Instance().IsPopupOpen(PopupConfirmation::POPUP_ID));
  EXPECT_EQ(ShownTitle(), "Collection");
  Engine::Tap(*Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_confirmButton")
                   ->Get<Engine::Button>());
  Step(12);
  EXPECT_EQ(LitTab(), 0);
  EXPECT_EQ(ShownTitle(), "Store");

  EventDelegate::FireRecyclingEmpty();
  TapTab(1);
  EventDelegate::FireRecyclingNotEmpty();
  Engine::Tap(*Orvex::FindObject(_world.Find<TopBarButtons>()->Owner(), "_hardCashButton")
                   ->GetBelow<Engine::Button>());
  Step(12);
  EXPECT_EQ(ShownTitle(), "Collection") << "so do the counters of the top bar, which lead to the store";
}

TEST_F(MainMenuScreenTest, TheBottomBarIsHiddenWhileAnybodyWantsIt) {
  Open();
  const Engine::RectTransform& bar = Engine::RectOf(BottomBarController::Instance());
  const auto isOnScreen = [&] {
    Step(5);
    return bar.WorldRectangle().Top() > 0;
  };
  EXPECT_TRUE(isOnScreen());
  EventDelegate::OnHideBottomHud("gift");
  EventDelegate::OnHideBottomHud("level");
  EXPECT_FALSE(isOnScreen());
  EventDelegate::OnShowBottomHud("gift");
  EXPECT_FALSE(isOnScreen());
  EXPECT_EQ(BottomBarController::GetHiderCount(), 1);
  EventDelegate::OnShowBottomHud("level");
  EXPECT_TRUE(isOnScreen());
  TapTab(0);
  EXPECT_EQ(LitTab(), 0) << "it can be used again";
}

TEST_F(MainMenuScreenTest, TheTopBarCountsWhatThePageIsAboutAndLeadsToTheStore) {
  Keep<PopupManager>();
  Open();
  GivePlayer(SorvelResourceType::Softcash, 1500);
  Step(12);
  const auto pill = [this](const std::string& name) {
    return Orvex::FindObject(*_world.FindObject("TopBarTranslator"), name);
  };
  EXPECT_EQ(TextOf(*pill("_softCashButton")->Get<CurrencyPill>()), "1500");
  EventDelegate::FireSetTopBarLayout(TopBarLayout::BrawlCurrencies, nullptr);
  EXPECT_TRUE(pill("_brawlCoinButton")->IsActive());
  EXPECT_FALSE(pill("_dartButton")->IsActive());
  EventDelegate::FireSetTopBarLayout(TopBarLayout::Currencies, nullptr);
  Step(1);

  const auto tapCoins = [&pill] { Engine::Tap(*pill("_softCashButton")->Get<Engine::Button>()); };
  EventDelegate::OnHideTopHud();
  tapCoins();
  Step(12);
  EXPECT_EQ(ShownTitle(), "Map") << "the bar was sliding away";
  EventDelegate::OnShowTopHud();
  Step(12);
  tapCoins();
  Step(12);
  EXPECT_EQ(ShownTitle(), "Store");
  EXPECT_EQ(LitTab(), 0);
  EXPECT_EQ(EventDelegate::RequestedShopCategory, ShopCategory::SoftCash);
  EXPECT_TRUE(_world.FindObject("/Root/TopCanvas/TopHudBar/TopBarTranslator/ExpSlider/ExpFill"))
      << "the bar has a gauge of the player's experience";
}

TEST_F(MainMenuScreenTest, OnSmallDevicesOnePageIsLoadedAtATime) {
  _world.Get<Engine::Device>().Memory.SetFigures({uint64_t(2048) << 20, uint64_t(1024) << 20, 100 << 20});
  Keep<LowMemoryHandler>();
  Open();
  TapTab(0);
  TapTab(3);
  EXPECT_EQ(ShownTitle(), "Battle");
  EXPECT_EQ(LitTab(), 3);
  std::vector<std::string> scenes;
  for (const Engine::Scene* scene : _world.Scenes.All()) scenes.push_back(scene->Name());
  EXPECT_THAT(scenes, testing::ElementsAre("MainMenu", "Battle"));
  EXPECT_THAT(_turns, testing::ElementsAre("0 bottom_bar", "3 bottom_bar"));
  for (const int32_t page : {0, 1}) ScrollRectSnap::Instance().GoToScreen(page, "led");
  Step(12);
  EXPECT_EQ(ShownTitle(), "Collection") << "whoever is led on while a page is being loaded";
  EXPECT_EQ(LitTab(), 1);
  ScrollRectSnap::Instance().GoToScreen(1, "led");
  ScrollRectSnap::Instance().GoToScreen(3, ScrollRectSnap::ENTRY_POINT_ARRIVAL);
  Step(12);
  EXPECT_EQ(ShownTitle(), "Battle") << "he comes back from a battle while the first page still opens";
}

TEST_F(MainMenuScreenTest, ScreensThatAreDueComeOneAfterTheOther) {
  using Screen = SequencedScreen;
  using State = SequencedScreenState;
  std::map<Screen, State> states;
  _listeners.Add(EventDelegate::ChangeScreenSequenceState,
                 [&states](Screen screen, State state) { states[screen] = state; });
  auto& questions = _world.Get<SequencedScreens>().IsDue;
  questions[Screen::PopupNews] = questions[Screen::BattleResultRecap] = [] { return true; };
  Open();
  EXPECT_EQ(states[Screen::PopupNews], State::ReadyToShow);
  EXPECT_EQ(states[Screen::BattleResultRecap], State::WaitOthersDone);
  EventDelegate::FireFeaturedNewsPopupsStart();
  EXPECT_EQ(states[Screen::PopupNews], State::Running);
  EventDelegate::FireFeaturedNewsPopupsDone();
  EXPECT_EQ(states[Screen::PopupNews], State::Done);
  EXPECT_EQ(states[Screen::BattleResultRecap], State::ReadyToShow);
  TapTab(0);
  TapTab(2);
  EXPECT_EQ(states[Screen::PopupNews], State::Done) << "once in a visit";
}

TEST_F(MainMenuScreenTest, TheGamesOpeningSoundIsHeardOnceAndMusicFollowsAndThenTheSun) {
  const auto isHeard = [](const char* clip) {
    return Engine::Contains(AudioManager::Instance().ListActiveSources(), clip);
  };
  DayMoment moment = DayMoment::Day;
  Answer<&RunningGame::CurrentDayMoment>([&moment] { return moment; });
  GlobalMusicPlayer::Instance().PlayMusic(MakeMusic("Music_Title"), 0);
  Open();
  EventDelegate::OnMapCreated();
  EXPECT_TRUE(isHeard("Sfx_Game_Opening"));
  Step(40);
  EXPECT_TRUE(isHeard("Music_Map_Day"));
  EventDelegate::OnMapCreated();
  EXPECT_FALSE(isHeard("Sfx_Game_Opening"));
  moment = DayMoment::Night;
  _world.Step(12, 1.0f);
  EXPECT_TRUE(isHeard("Music_Map_Night"));
  Answer<&RunningGame::CurrentDayMoment>(nullptr);
}

// The menu opens on the map, and turns to the page of battles a moment later.
TEST_F(MainMenuScreenTest, WhoComesBackFromABattleToItsPageHardlyHearsTheMapsMusic) {
  const auto loudnessOf = [this](std::string_view clip) {
    float loudness = 0;
    for (const auto& source : _world.FindAll<Engine::AudioSource>())
      if (source->IsPlaying() && source->Clip->Name.starts_with(clip)) loudness = source->Volume;
    return loudness;
  };
  Answer<&RunningGame::CurrentDayMoment>([] { return DayMoment::Day; });
  Open();
  EventDelegate::OnMapCreated();
  GlobalMusicPlayer::Instance().StopMusic(0);  // as the result does when it is left
  EventDelegate::OnSceneSelected(MainMenuScene::Radar, true, "");
  _world.Step(2, 0.05f);
  EventDelegate::OnSceneSelected(MainMenuScene::Battle, true, "");
  EXPECT_LT(loudnessOf("Music_Map"), 0.2f);
  _world.Step(25, 0.05f);
  EXPECT_EQ(loudnessOf("Music_Map"), 0);
  EXPECT_EQ(loudnessOf("Music_Menu"), 1);
  Answer<&RunningGame::CurrentDayMoment>(nullptr);
}

}  // namespace
}  // namespace Zal
