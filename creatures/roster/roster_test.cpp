// The collection, played by taps. PICTURES=FOLDER ./test creatures/roster leaves pictures of it.
#include <gmock/gmock.h>

#include "analytics/hub/recorded_analytics.h"
#include "commands/account/emote_deck.h"
#include "commands/creatures/decks.h"
#include "commands/framework/define_command.h"
#include "commands/framework/fake_session.h"
#include "commands/recycling/recycling_messages.h"
#include "core/setup/setup.h"
#include "core/util/localize.h"
#include "creatures/cards/cards_fixture.h"
#include "creatures/roster/recycling_info_controller.h"
#include "creatures/roster/roster_screen.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/interface/interface_input.h"
#include "events/collection_events.h"
#include "events/game_state_events.h"
#include "ui/main_menu/unfinished_work.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/generic/popup_yes_no.h"
#include "ui/popups/popup_manager.h"
#include "ui/popups/popup_templates.h"
#include "ui/widgets/toaster.h"

namespace Zal {
namespace {

using testing::ElementsAre;

class RosterTest : public CardsFixture {
 protected:
  RosterTest() { _world.AddObject("Toasters").Add<ToasterNotificationCenter>(); }

  void Open(const std::vector<std::string>& team) {
    const auto deck = Engine::New<CreatureDeck>(CreatureDeckContextId::PVP, "MainDeck");
    deck->CreatureList = team;
    PlayerSave::Instance().AddCreatureDeck(deck);
    _screen = Engine::Instantiate(Engine::Template<CollectibleTeamToggleController>());
    _page = _screen->Owner().GetBelow<RosterSectionController>();
    _world.Step(3, 0.02f);
  }
  void Tap(const Engine::SceneObject& part) {
    Engine::Tap(*part.Get<Engine::Selectable>());
    _world.Step(3, 0.02f);
  }
  Engine::SceneObject& Part(const std::string& path) const { return *_page->Owner().FindChild(path); }
  std::vector<std::string> Shown() const {
    std::vector<std::string> names;
    for (const auto& card : _page->GetCurrentlyActiveIconControllers())
      names.push_back(card->StaticData->DevName);
    return names;
  }
  std::vector<std::string> ShownOwned() const {
    std::vector<std::string> names = Shown();
    std::erase_if(
        names, [](const std::string& name) { return !PlayerSave::Instance().IsCreatureOwned(*Named(name)); });
    return names;
  }
  static Engine::Ptr<CreatureStaticData> Named(const std::string& name) {
    return Species(Orvex::ToLower(name));
  }
  CreatureIconRosterController& Card(const std::string& species) const {
    for (const auto& card : _page->GetCurrentlyActiveIconControllers()) {
      if (card->StaticData == Species(species)) return *card;
    }
    throw std::runtime_error("no card of " + species);
  }

  Engine::Ref<CollectibleTeamToggleController> _screen;
  Engine::Ref<RosterSectionController> _page;
};

TEST_F(RosterTest, ShowsWhatThePlayerHasInSections) {
  for (const char* species : {"mossback", "duskhopper", "kilnclaw", "fenhorn", "auroryx", "noonhorn",
                              "briarkin", "rootram", "anvilmaw", "glimmertail", "mistlurk"}) {
    Meet(species, 26, 40);
  }
  Meet("siltskim", 0, 60);
  Meet("emberfin", 0, 20);
  Open({"mossback", "duskhopper", "kilnclaw", "fenhorn", "auroryx", "noonhorn"});
  EXPECT_THAT(Shown(), ElementsAre("Mossback", "Duskhopper", "Kilnclaw", "Fenhorn", "Auroryx", "Noonhorn",
                                   "Siltskim", "Anvilmaw", "Mistlurk", "Glimmertail", "Rootram", "Briarkin"))
      << "and what is yet to be found is out of view";
  EXPECT_EQ(Card("siltskim").MySection, RosterSection::Create);
  LeavePicture("Roster");

  Tap(_page->Owner().FindChild("_creatures")->Get<VirtualCanvasView>()->Title(1).Owner());
  EXPECT_THAT(Shown(), testing::Not(testing::Contains("Siltskim"))) << "its section was folded";
  EventDelegate::FireRosterSnapToEvent(RosterSection::Create);
  EXPECT_THAT(Shown(), testing::Contains("Siltskim")) << "he was led there to create";
}

TEST_F(RosterTest, TheTeamSaysThatItCannotFightYet) {
  Meet("mossback", 12, 40);
  Open({"mossback"});
  const auto title = [this] { return Part("_creatures").Get<VirtualCanvasView>()->Title(0).GetText(); };
  EXPECT_THAT(title(), testing::HasSubstr(Localize("IDS_TOASTER_TTE_PVP_NOT_UNLOCKED")));
  LeavePicture("RosterLocked");
  PlayerSave::Instance().AddUnlockFeature("Pvp", 1);
  EventDelegate::FireReloadRosterEvent();
  _world.Step();
  EXPECT_EQ(title(), "");
}

TEST_F(RosterTest, TheSliderLeadsToTheEndOfTheList) {
  for (const char* species : {"mossback", "briarkin", "kilnclaw", "auroryx"}) Meet(species, 12, 40);
  Open({"mossback"});
  Part("_scrollSlider").Get<Engine::Slider>()->SetValue(1);
  _world.Step(5, 0.1f);
  LeavePicture("RosterSlider");
  EXPECT_NEAR(Part("_creatures").Get<VirtualCanvasView>()->VerticalPosition(), 0, 0.05f);
}

TEST_F(RosterTest, WhoSearchesSeesWhatHeHas) {
  Meet("mossback", 12, 40);
  Open({"mossback"});
  Tap(Part("_search/_creatureSearchInput"));
  _world.Step(30, 0.05f);
  EXPECT_THAT(Shown(), testing::Contains("Mossback")) << "all that he has is in his team";
}

TEST_F(RosterTest, IsSortedFilteredAndSearched) {
  for (const char* species : {"mossback", "briarkin", "kilnclaw", "auroryx"}) Meet(species, 12, 40);
  Meet("rootram", 20, 0);
  Open({"mossback"});
  const auto collection = [this] {
    std::vector<std::string> shown = Shown();
    shown.resize(5);
    shown.erase(shown.begin());
    return shown;
  };
  EXPECT_THAT(collection(), ElementsAre("Rootram", "Auroryx", "Kilnclaw", "Briarkin"))
      << "by level, then by rarity";
  Tap(Part("_order/_sortingButton"));
  LeavePicture("RosterSorting");
  Tap(*_screen->Owner().FindChild("_sortingMenu/_sortTabs 4"));
  EXPECT_THAT(collection(), ElementsAre("Auroryx", "Briarkin", "Kilnclaw", "Rootram")) << "by name";
  Tap(Part("_order/_sortingButton"));
  Tap(*_screen->Owner().FindChild("_sortingMenu/_cancelButton"));
  EXPECT_FALSE(_screen->Owner().FindChild("_sortingMenu")->IsActive());

  Tap(Part("_order/_filterButton"));
  for (const auto& toggle : _screen->Owner().GetAllBelow<RosterFilterToggle>()) {
    if (TextOf(*toggle) == "Warden") Tap(toggle->Owner());
  }
  LeavePicture("RosterFilters");
  Tap(*_screen->Owner().FindChild("_filterMenu/_closeButton"));
  EXPECT_TRUE(Part("_order/_filterBadge").IsActive()) << "something is filtered out";
  EXPECT_THAT(ShownOwned(), ElementsAre("Mossback", "Auroryx", "Rootram"))
      << "the team is never filtered, and classes match by their elements";
  EXPECT_TRUE(Card("auroryx").Card().ClassIcon->Owner().IsActive()) << "cards tell what is filtered by";

  Part("_search/_creatureSearchInput").Get<Engine::InputField>()->SetText("kIlN");
  _world.Step(3, 0.02f);
  EXPECT_THAT(Shown(), ElementsAre("Mossback", "Kilnclaw")) << "the filter rests";
  const VirtualCanvasView& list = *_page->Owner().FindChild("_creatures")->Get<VirtualCanvasView>();
  const auto saysNoMatch = [&list](int32_t section) {
    return Engine::Contains(list.Title(section).GetText(), Localize("IDS_ROSTER_NO_MATCH"));
  };
  EXPECT_TRUE(saysNoMatch(3)) << "nobody whom he has yet to find is called so";
  EXPECT_FALSE(saysNoMatch(2));
  Part("_search/_creatureSearchInput").Get<Engine::InputField>()->SetText("moss");
  _world.Step(3, 0.02f);
  for (const int32_t section : {2, 3}) EXPECT_FALSE(saysNoMatch(section)) << "it was found, in the team";
  Tap(Part("_search/_exitButton"));
  EXPECT_THAT(ShownOwned(), ElementsAre("Mossback", "Auroryx", "Rootram"));
  Meet("noonhorn", 0, 5000);
  EventDelegate::FireReloadRosterEvent();
  _world.Step();
  LeavePicture("RosterFilteredOut");
  EXPECT_TRUE(saysNoMatch(1)) << "it could be created, but isn't a warden";
}

TEST_F(RosterTest, ASearchEndsWithAnotherPage) {
  for (const char* species : {"mossback", "briarkin", "kilnclaw"}) Meet(species, 12, 40);
  Open({"mossback"});
  auto& search = *Part("_search/_creatureSearchInput").Get<Engine::InputField>();
  search.SetText("kiln");
  const auto returnFrom = [this](MainMenuScene page) {
    _screen->Owner().SetActive(false);
    EventDelegate::OnSceneSelected(page, true, "");
    _screen->Owner().SetActive(true);
    _world.Step(3, 0.02f);
  };
  returnFrom(MainMenuScene::Roster);
  EXPECT_THAT(Shown(), ElementsAre("Mossback", "Kilnclaw")) << "he has looked at a creature";
  returnFrom(MainMenuScene::Radar);
  EXPECT_THAT(Shown(), testing::Contains("Briarkin"));
  EXPECT_EQ(search.GetText(), "");
}

TEST_F(RosterTest, WhoFiltersIsNotToldThatNobodyFitsBelowATeamThatDoes) {
  Meet("mossback", 12, 40);
  Open({"mossback"});
  Tap(Part("_order/_filterButton"));
  const auto tapFilter = [this](const char* name) {
    for (const auto& toggle : _screen->Owner().GetAllBelow<RosterFilterToggle>())
      if (TextOf(*toggle) == name) Tap(toggle->Owner());
    _world.Step(3, 0.02f);
  };
  const auto saysNoMatch = [this] {
    const auto& list = *_page->Owner().FindChild("_creatures")->Get<VirtualCanvasView>();
    return Engine::Contains(list.Title(2).GetText(), Localize("IDS_ROSTER_NO_MATCH"));
  };
  tapFilter("Warden");
  EXPECT_FALSE(saysNoMatch());
  tapFilter("Warden");
  tapFilter("Striker");
  EXPECT_TRUE(saysNoMatch());
  Tap(Part("_order/_filterButton"));
  EXPECT_FALSE(_screen->Owner().FindChild("_filterMenu")->IsActive());
}

TEST_F(RosterTest, AnEditedTeamReachesTheServerOnce) {
  for (const char* species : {"mossback", "briarkin", "kilnclaw", "auroryx"}) Meet(species, 12, 40);
  Open({"mossback", "briarkin"});
  DefineCommand<UpdateDeckList_Request>(_world);
  const FakeSession session(_world);
  Tap(Part("_editMode/_editButton"));
  EXPECT_FALSE(Part("_friendlyDeckTab").Get<Engine::Toggle>()->IsInteractable());
  for (const auto& [out, in] : {std::pair("mossback", "kilnclaw"), std::pair("briarkin", "auroryx")}) {
    Engine::Tap(Card(out));
    _world.Step(10, 0.02f);
    Engine::Tap(Card(in));
    _world.Step(10, 0.02f);
  }
  Engine::Tap(Card("briarkin"));  // there is room for him
  _world.Step(10, 0.02f);
  EXPECT_EQ(Card("briarkin").Card().Group->Alpha, 1);
  Engine::Tap(Card("mossback"));  // who could be exchanged then?
  _world.Step(10, 0.02f);
  LeavePicture("RosterEditing");
  EXPECT_THAT(Shown(), ElementsAre("Kilnclaw", "Auroryx", "Briarkin", "Mossback"));
  EXPECT_THAT(session.Server->Sent, testing::IsEmpty());
  _screen->Owner().SetActive(false);
  ASSERT_EQ(session.Server->Sent.size(), 1u) << "also when the player goes elsewhere";
  EXPECT_THAT(session.Server->Latest<UpdateDeckList_Request>().Decks.front()->CreatureList,
              ElementsAre("kilnclaw", "auroryx", "briarkin"));
  EXPECT_FALSE(RosterGlobalState::Instance().IsEditing);
  _screen->Owner().SetActive(true);
  EXPECT_TRUE(Part("_friendlyDeckTab").Get<Engine::Toggle>()->IsInteractable());
}

// On devices with little memory, the collection is loaded only when the player turns to it.
TEST_F(RosterTest, AWishToEditTheTeamWaitsForTheCollection) {
  Setup::RunAll(_world);
  for (const char* species : {"mossback", "briarkin", "kilnclaw"}) Meet(species, 12, 40);
  EventDelegate::FireForceEditMode();
  Open({"mossback", "briarkin"});
  EXPECT_FALSE(RosterGlobalState::Instance().IsEditing);
  EventDelegate::OnSceneSelected(MainMenuScene::Roster, true, "");
  EXPECT_TRUE(RosterGlobalState::Instance().IsEditing);
  Tap(Part("_editMode/_doneButton"));
  EventDelegate::OnSceneSelected(MainMenuScene::Roster, true, "");
  EXPECT_FALSE(RosterGlobalState::Instance().IsEditing) << "it was granted once";
}

TEST_F(RosterTest, AWishToEditTheTeamMeansTheOneForBattles) {
  for (const char* species : {"mossback", "duskhopper", "kilnclaw", "fenhorn", "auroryx", "noonhorn",
                              "briarkin", "rootram", "anvilmaw"}) {
    Meet(species, 12, 40);
  }
  PlayerSave::Instance().AddUnlockFeature("Pvp", 1);
  Open({"mossback"});
  const auto team = [] { return RosterGlobalState::Instance().RosterCreatureDeck->DeckContext; };
  Tap(Part("_friendlyDeckTab"));
  ASSERT_EQ(team(), "FRIENDLYBATTLE");
  _screen->Owner().SetActive(false);
  EventDelegate::FireForceEditMode();
  _screen->Owner().SetActive(true);
  EXPECT_EQ(team(), "PVP");
  EXPECT_FALSE(Part("_friendlyDeckTab").Get<Engine::Toggle>()->IsOn());
}

TEST_F(RosterTest, SkinsTellWhatTheyWaitFor) {
  Meet("mossback", 12, 40);
  Meet("kilnclaw", 0, 10);
  CollectibleSave& collectibles = PlayerSave::Instance().CollectibleSave;
  collectibles.AddCollectibles({CollectibleSave::GetCollectibleDataFrom("kilnclaw_skin", "skn")});
  Open({"mossback"});
  Tap(*_screen->Owner().FindChild("_mySkinsTab"));
  const auto cards = _screen->Owner().GetAllBelow<SkinIconController>();
  ASSERT_EQ(cards.size(), 3u);
  LeavePicture("Skins");
  std::string said;
  const auto tap = [&](size_t card) {
    Engine::Tap(*cards[card]);
    _world.Step(1, 0.02f);
    said = _world.Find<ToasterNotificationCenter>()->Owner().GetAllBelow<Engine::Text>().back()->GetText();
  };
  tap(0);
  EXPECT_EQ(said, "Create Kilnclaw first to use this skin.");
  tap(2);
  EXPECT_EQ(said, "You haven't met this creature yet.");
}

TEST_F(RosterTest, AFullTankIsRecycled) {
  _world.AddObject("Popups").Add<PopupManager>();
  DefinePopup<PopupYesNo>(_world);
  DefinePopup<RecyclingInfoController>(_world);
  DefineCommand<GetRecyclingSave_Request>(_world);
  DefineCommand<SetHasSeenRecyclingPopup_Request>(_world);
  DefineCommand<Recycling_Request>(_world);
  const auto server = Engine::New<FakeGameServer>();
  const DefinedCommandManager commands({.GameServer = server, .GetServerTime = [] { return int64_t(1); }},
                                       _world.Get<DefinedCommands>());
  PlayerSave::Instance().PlayerStatus->CanSeeRecombine = true;
  Meet("mossback", 20, 4999);
  Meet("kilnclaw", 21, 800);
  Meet("briarkin", 12, 9000);
  GivePlayer(SorvelResourceType::Softcash, 1000);
  Open({"mossback"});
  Tap(*_screen->Owner().FindChild("_recyclingTab"));
  _world.Step(10, 0.1f);
  LeavePicture("RecyclingInfo");
  PopupManager::Instance().CloseAllPopup();
  _world.Step(10, 0.1f);
  const Engine::SceneObject& page = *_screen->Owner().FindChild("_recyclingPage");
  const Engine::SceneObject& tooltip = *_screen->Owner().FindChild("_recycleTooltip");
  const auto fill = [&](size_t card) {
    Tap(page.GetAllBelow<CreatureIconRosterController>().at(card)->Owner());
    Tap(*tooltip.FindChild("_stepTabs 5"));
    LeavePicture("RecyclingTooltip");
    Tap(*tooltip.FindChild("_collectButton"));
  };
  const auto cards = page.GetAllBelow<CreatureIconRosterController>();
  ASSERT_EQ(cards.size(), 3u);
  Tap(cards[2]->Owner());
  const auto said = _world.Find<ToasterNotificationCenter>()->Owner().GetAllBelow<Engine::Text>();
  EXPECT_EQ(said.back()->GetText(), "DNA of this creature can be recycled from level 15 on.");
  fill(0);
  EXPECT_EQ(page.FindChild("_tankFillText")->Get<Engine::Text>()->GetText(), "4999/5000");
  EXPECT_FALSE(page.FindChild("_startButton")->GetBelow<Engine::Button>()->IsInteractable());
  fill(1);
  EXPECT_EQ(page.FindChild("_tankFillText")->Get<Engine::Text>()->GetText(), "5002/5000");
  LeavePicture("Recycling");
  const auto agree = [this] {
    _world.Step(10, 0.1f);
    for (const auto& button : PopupManager::Instance().GetLastPopupOpened()->GetAllBelow<Engine::Button>()) {
      if (button->Name() == "_yesButton") Engine::Tap(*button);
    }
    _world.Step(10, 0.1f);
  };
  const RecordedAnalytics reported;
  Tap(*page.FindChild("_clearButton"));
  agree();
  EXPECT_EQ(page.FindChild("_tankFillText")->Get<Engine::Text>()->GetText(), "0/5000");
  EXPECT_EQ(reported->CountOf("recycling_cleared"), 1);
  fill(0);
  fill(1);
  Engine::Tap(*page.FindChild("_startButton")->GetBelow<Engine::Button>());
  agree();
  EXPECT_EQ(server->Latest<Recycling_Request>().DnaInTank.size(), 2u);
  Engine::Tap(*page.FindChild("_startButton")->GetBelow<Engine::Button>());
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen()) << "the server hasn't answered yet";

  // In other orders, cards show other lines elsewhere. Here, it's the level and the DNA in all of them.
  EventDelegate::FireSortingMethodChanged(RosterSortingType::Name);
  _world.Step();
  const auto first = page.GetAllBelow<CreatureIconRosterController>().front();
  ASSERT_EQ(first->StaticData, Species("kilnclaw"));
  EXPECT_EQ(first->Card().ExpBar->Slider().Level().GetText(), "21");
}

TEST_F(RosterTest, WhoeverLeavesAFilledTankIsAskedOnce) {
  _world.AddObject("Popups").Add<PopupManager>();
  _world.AddObject("Menu").Add<UnfinishedWork>();
  DefinePopup<PopupConfirmation>(_world);
  Open({"mossback"});
  const auto& popups = PopupManager::Instance();
  const auto isShown = [this](const char* page) { return _screen->Owner().FindChild(page)->IsActive(); };
  EventDelegate::FireRecyclingNotEmpty();
  Tap(*_screen->Owner().FindChild("_mySkinsTab"));
  EXPECT_TRUE(popups.IsPopupOpen(PopupConfirmation::POPUP_ID));
  EXPECT_FALSE(isShown("_mySkinsPage"));
  PopupManager::Instance().CloseAllPopup();
  _world.Step(20, 0.1f);

  // The tank is emptied as the whole page goes.
  _screen->Owner().SetActive(false);
  EventDelegate::FireRecyclingEmpty();
  _screen->Owner().SetActive(true);
  _world.Step(3, 0.02f);
  Tap(*_screen->Owner().FindChild("_mySkinsTab"));
  EXPECT_FALSE(popups.IsPopupOpen(PopupConfirmation::POPUP_ID));
  EXPECT_TRUE(isShown("_mySkinsPage"));
}

TEST_F(RosterTest, EmotesForBattlesAreExchanged) {
  CollectibleSave& collectibles = PlayerSave::Instance().CollectibleSave;
  for (const char* emote : {"emote_heart", "emote_star", "emote_fire", "emote_gift"}) {
    collectibles.AddCollectibles({CollectibleSave::GetCollectibleDataFrom(emote, "emt")});
  }
  PlayerSave::Instance().Set(EmoteDeck{{"emote_star", "emote_heart"}});
  Open({"mossback"});
  Tap(*_screen->Owner().FindChild("_myEmotesTab"));
  const Engine::SceneObject& page = *_screen->Owner().FindChild("_myEmotesPage");
  const auto tap = [&](size_t icon) { Tap(page.GetAllBelow<EmoteIconRosterController>().at(icon)->Owner()); };
  LeavePicture("Emotes");
  Tap(*page.FindChild("_editButton"));
  tap(0);
  LeavePicture("EmotesEditing");
  tap(9);  // the eight places for battles come first, most of them empty
  DefineCommand<UpdateEmoteDeck_Request>(_world);
  const FakeSession session(_world);
  Tap(*page.FindChild("_doneButton"));
  EXPECT_THAT(session.Server->Latest<UpdateEmoteDeck_Request>().EmoteDeck,
              ElementsAre("emote_gift", "emote_heart"));
}

}  // namespace
}  // namespace Zal
