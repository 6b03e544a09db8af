// Cards as screens show them. PICTURES=FOLDER ./test creatures/cards leaves pictures of them.
#include "creatures/cards/cards_fixture.h"
#include "creatures/cards/creature_filters.h"
#include "creatures/cards/creature_icon_roster_controller.h"
#include "creatures/cards/dna_progress_bar.h"
#include "creatures/cards/fusion_icon_states.h"
#include "creatures/cards/icon_states.h"
#include "creatures/cards/other_icon_controllers.h"
#include "data/framework/authored_json.h"
#include "data/records/creatures/creature_attributes_data.h"
#include "engine/interface/interface_input.h"
#include "engine/rendering/sprite.h"
#include "events/collection_events.h"
#include "events/creature_upgrade_events.h"
#include "events/player_events.h"
#include "events/team_selection_events.h"
#include "ui/main_menu/unfinished_work.h"
#include "ui/popups/generic/popup_leave_conversion.h"
#include "ui/popups/popup_manager.h"
#include "ui/popups/popup_templates.h"
#include "ui/widgets/toaster.h"

namespace Zal {
namespace {

using Engine::New;
using Engine::Ptr;
using RosterCard = CreatureIconRosterController;
using CardsTest = CardsFixture;

std::string RatioOf(const BaseIconController& card) { return card.Card().ExpBar->Slider().Ratio().GetText(); }
std::string LevelOf(const BaseIconController& card) { return card.Card().ExpBar->Slider().Level().GetText(); }
// What the card says can be done with the creature, or nothing.
std::string SignOf(const BaseIconController& card) {
  const Engine::SceneObject& sign = *card.Card().ExpBar->Owner().FindChild("_arrow");
  return sign.IsActive() ? sign.Get<Engine::Image>()->Sprite->Name : "";
}

TEST_F(CardsTest, FiltersMayComeWithTheData) {
  const auto filter =
      ReadRecord<BaseCreatureFilter>(R"({"$type": "CrCF", "CreatureClass": {"guid": "class_lurker"}})");
  ASSERT_TRUE(filter);
  EXPECT_EQ(filter->Kind(), FilterKind::Class);
  EXPECT_EQ(filter.As<CreatureClassFilter>()->CreatureClass.Guid, "class_lurker");
  EXPECT_EQ(ReadRecord<BaseCreatureFilter>(R"({"$type": "CrBF"})")->Kind(), FilterKind::Bookmark);
  EXPECT_EQ(ReadRecord<BaseCreatureFilter>(R"({"$type": "CrDF"})")->Kind(), FilterKind::Discount);
}

TEST_F(CardsTest, ACollectionShowsWhatThePlayerHas) {
  const auto deck = New<CreatureDeck>(CreatureDeckContextId::PVP, "MainDeck");
  deck->CreatureList = {"brambleboar"};
  RosterGlobalState::Instance().RosterCreatureDeck = deck;
  struct Case {
    const char* Species;
    int32_t Level;
    int64_t Dna;
    RosterSection Section;
    int32_t Priority;
    const char *Ratio, *LevelText, *Sign;
  };
  const Case cases[] = {{"brambleboar", 5, 34, RosterSection::Team, 2, "34/250", "5", ""},
                        {"duskhopper", 5, 250, RosterSection::Collection, 2, "250/250", "5", "upgrade"},
                        {"mossback", 30, 70, RosterSection::Collection, 2, "70 / MAX", "30", ""},
                        {"briarkin", 0, 50, RosterSection::Create, 1, "Create", DnaSlider::UNLOCK, "upgrade"},
                        {"siltskim", 0, 49, RosterSection::Undiscovered, 1, "49/50", DnaSlider::LOCK, ""},
                        {"verdantusk", 21, 40, RosterSection::Collection, 2, "40/3500", "21", ""},
                        {"auroryx", 12, 300000, RosterSection::Collection, 2, "250K+/800", "12", "upgrade"}};
  for (const Case& one : cases) {
    Meet(one.Species, one.Level, one.Dna);
    const RosterCard& card = AddCard<RosterCard>(one.Species);
    EXPECT_EQ(card.MySection, one.Section) << one.Species;
    EXPECT_EQ(card.GetSortingPriority(), one.Priority) << one.Species;
    EXPECT_EQ(RatioOf(card), one.Ratio) << one.Species;
    EXPECT_EQ(LevelOf(card), one.LevelText) << one.Species;
    EXPECT_EQ(SignOf(card), one.Sign) << one.Species;
  }
  Meet("firstling", 12, 10)->UnassignedPoints = 1;
  EXPECT_EQ(SignOf(AddCard<RosterCard>("firstling")), "experience");
  const RosterCard& unknown = AddCard<RosterCard>("zephyrill");
  EXPECT_EQ(unknown.MySection, RosterSection::Undiscovered);
  for (const char* other : {"eclipsar", "gloamveil", "noonhorn", "kilnclaw"}) {
    Meet(other, 26, 30);
    AddCard<RosterCard>(other);
  }
  LeavePicture("Cards");
}

TEST_F(CardsTest, ACardIsUsedForOneSpeciesAfterAnother) {
  Meet("mossback", 5, 10);
  Meet("briarkin", 7, 20);
  RosterCard& card = AddCard<RosterCard>("mossback");
  const Engine::Ref<Engine::Image> portrait = card.Owner().FindChild("_image")->Get<Engine::Image>();
  card.Initialize(Species("briarkin"));
  LoadPortraits();
  EXPECT_EQ(portrait->Sprite->Name, Species("briarkin")->DevName) << "not the one that was asked for first";
  EXPECT_EQ(LevelOf(card), "7");
  card.Initialize(Species("siltskim"));
  EXPECT_FALSE(portrait->Owner().IsActive());
  EXPECT_FALSE(card.Card().ExpBar->Owner().IsActive());

  RosterGlobalState::Instance().Sorting = RosterSortingType::Speed;
  card.Initialize(Species("mossback"));
  EXPECT_EQ(card.Card().TextBar->Value().GetText(),
            std::to_string(Species("mossback")->GetAttribute(0)->Speed));
  RosterGlobalState::Instance().Sorting = RosterSortingType::Name;
  card.UpdateIcon();
  EXPECT_EQ(card.Card().TextBar->Owner().GetBelow<Engine::Text>()->GetText(), "Mossback");
}

TEST_F(CardsTest, ATapAndAHeldPressDoDifferentThingsOnceTheTutorialIsDone) {
  Meet("mossback", 5, 10);
  int taps = 0, looks = 0;
  EventDelegate::CreatureCardHoldEvent.Add([&looks](const Ptr<Creature>&, bool, int32_t) { looks++; });
  RosterCard& card = AddCard<RosterCard>("mossback");
  card.Card().TapAndHold->Setup([&taps] { taps++; }, [&card] { card.OpenCreatureToolTip(); });
  _world.Step(2, 0.02f);
  Engine::Tap(card);
  EXPECT_EQ(taps, 1);
  Engine::InterfaceInput& input = Engine::InterfaceInput::Of(_world);
  input.Press(Engine::RectOf(card).WorldRectangle().Centre());
  _world.Step(4, 0.1f);
  EXPECT_EQ(looks, 1);
  input.Release();
  EXPECT_EQ(taps, 1) << "it was held";
  card.EnableTapAndHold(false);
  Engine::Tap(card);
  EXPECT_EQ(taps, 1);
  EventDelegate::FireFTUECompleteUpdatedEvent(true);
  Engine::Tap(card);
  EXPECT_EQ(taps, 2);
}

TEST_F(CardsTest, ATapOnACreatureThatHeHasYetToMeetTellsAboutIt) {
  Ptr<CreatureStaticData> told;
  EventDelegate::StaticCardHoldEvent.Add([&told](const auto& species, bool) { told = species; });
  const RosterCard& card = AddCard<RosterCard>("zephyrill");
  _world.Step(2, 0.02f);
  Engine::Tap(card);
  EXPECT_EQ(told, Species("zephyrill"));
}

TEST_F(CardsTest, IngredientsTellWhetherTheyCanBeFused) {
  const auto bag = New<Parameters>();
  bag->addParam(IconStateBase::RECIPE, DataManager::Instance().Data.Recipe.Find("recipe_briarglim"));
  Meet("briarkin", 9, 400);
  CreateIconController& card = AddCard<CreateIconController>("briarkin", bag);
  EXPECT_EQ(card.Card().LevelText->GetText(), "LVL 10");
  Meet("briarkin", 10, 400);
  card.RefreshIconState();
  const int64_t cost = DataManager::Instance()
                           .Data.Recipe.Find("recipe_briarglim")
                           ->GetDnaCostToUseCreatureInFusion(*Species("briarkin"));
  EXPECT_EQ(RatioOf(card), "400/" + std::to_string(cost));
  EventDelegate::FireMaxFusionTimesChangedEvent(10);
  EXPECT_EQ(RatioOf(card), "400/" + std::to_string(10 * cost));
  EXPECT_EQ(card.Card().Glow->Owner().IsActive(), 400 >= 10 * cost);
}

TEST_F(CardsTest, ATapOnAnIngredientOpensItsSheetOrExplainsOneThatIsMissing) {
  DefinePopup<PopupLeaveConversion>(_world);
  const PopupManager& popups = _world.AddObject("Popups").Add<PopupManager>();
  _world.AddObject("Work").Add<UnfinishedWork>();
  int explained = 0;
  EventDelegate::StaticCardHoldEvent.Add([&explained](const Ptr<CreatureStaticData>&, bool) { explained++; });
  const auto bag = New<Parameters>();
  bag->addParam(IconStateBase::RECIPE, DataManager::Instance().Data.Recipe.Find("recipe_briarglim"));
  Meet("briarkin", 0, 20);
  const CreateIconController& card = AddCard<CreateIconController>("briarkin", bag);
  EventDelegate::FireSetInConversionFlow(true);  // whoever leaves for another sheet is asked first
  _world.Step(2, 0.02f);
  Engine::Tap(card);
  EXPECT_EQ(explained, 1);
  EXPECT_FALSE(popups.IsPopupOpen(PopupLeaveConversion::POPUP_ID));
  Meet("briarkin", 10, 20);
  Engine::Tap(card);
  EXPECT_EQ(explained, 1);
  EXPECT_TRUE(popups.IsPopupOpen(PopupLeaveConversion::POPUP_ID));
}

TEST_F(CardsTest, OtherPlayersCreaturesKeepTheirOwnLevel) {
  Meet("mossback", 5, 10);
  const auto theirs = New<Creature>();
  theirs->CreatureDataId = "mossback";
  theirs->Level = 27;
  theirs->Initialize();
  PlayerProfileIconController& card = AddCard<PlayerProfileIconController>("mossback");
  EXPECT_EQ(card.Card().LevelText->GetText(), "5");
  card.Initialize(theirs, nullptr);
  EXPECT_EQ(card.Card().LevelText->GetText(), "27");
}

TEST_F(CardsTest, ATeamIsEditedByTappingTwoCards) {
  _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
  const auto deck = New<CreatureDeck>(CreatureDeckContextId::PVP, "MainDeck");
  deck->CreatureList = {"mossback", "briarkin"};
  deck->CreatureList.resize(CreatureDeck::MAX_CREATURE_PER_DECK);
  RosterGlobalState::Instance().RosterCreatureDeck = deck;
  std::vector<RosterCard*> cards;
  for (const char* species : {"mossback", "briarkin", "siltskim", "rootram"}) {
    Meet(species, 5, 10);
    cards.push_back(&AddCard<RosterCard>(species));
  }
  RosterCard *chosen = nullptr, *joining = nullptr;
  EventDelegate::HighlightIcon.Add([&](const Engine::Ref<RosterCard>& card) { chosen = card.Get(); });
  EventDelegate::CancelSwap.Add([&] { chosen = nullptr; });
  EventDelegate::StartSwapSwap.Add([&](const Engine::Ref<RosterCard>& card) { joining = card.Get(); });
  RosterGlobalState::Instance().IsEditing = true;
  for (RosterCard* card : cards) card->Swap()->OnEnterEditMode();
  _world.Step(2, 0.02f);

  Engine::Tap(*cards[2]);
  EXPECT_EQ(joining, nullptr) << "one of the team is chosen first";
  Engine::Tap(*cards[0]);
  EXPECT_EQ(chosen, cards[0]);
  Engine::Tap(*cards[1]);
  EXPECT_EQ(chosen, nullptr) << "any of the team takes it back";
  Engine::Tap(*cards[1]);
  Engine::Tap(*cards[3]);
  EXPECT_EQ(chosen, cards[1]);
  EXPECT_EQ(joining, cards[3]);
  LeavePicture("CardsWhileEditing");
  for (RosterCard* card : cards) card->Swap()->OnExitEditMode();
  EXPECT_EQ(cards[2]->Card().Group->Alpha, 1);
}

TEST_F(CardsTest, DnaIsCountedOnWhenTheBarIsFull) {
  DnaProgressBar& bar = Add<DnaProgressBar>("_dnaBar");
  bar.MaxVisual = 200;
  std::string steps;
  bar.GoUp({.Current = 40,
            .Max = 100,
            .FinalValue = 250,
            .WhenDone = [&steps] { steps += "done"; },
            .WhenFull = [&] { steps += TextOf(bar) + " "; }});
  _world.Step(50, 0.1f);
  EXPECT_EQ(steps, "100/100 done");
  EXPECT_EQ(TextOf(bar), "200+/100");
  bar.GoDown(100, [&steps] { steps += " empty"; });
  _world.Step(30, 0.1f);
  EXPECT_EQ(steps, "100/100 done empty");
  EXPECT_EQ(TextOf(bar), "0/100");
  bar.GoDown(100, nullptr, 30);
  _world.Step(30, 0.1f);
  EXPECT_EQ(TextOf(bar), "30/100");
}

}  // namespace
}  // namespace Zal
