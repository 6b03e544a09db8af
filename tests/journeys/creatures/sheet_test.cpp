// A player looks at his creatures, one by one: he raises one, and makes another out of its DNA.
#include "backend/framework/account.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/deeds.h"
#include "backend/framework/login.h"
#include "backend/player/creatures.h"
#include "backend/player/resources.h"
#include "backend/player/status.h"
#include "base/toolbox/scene_extensions.h"
#include "commands/creatures/fusion_rules.h"
#include "commands/roster/grow_creature.h"
#include "core/util/localize.h"
#include "creatures/cards/creature_ways.h"
#include "creatures/cost_reduction/creature_cost_reduction_manager.h"
#include "creatures/growth/boost_menu.h"
#include "creatures/growth/boost_popups.h"
#include "creatures/growth/popup_prestige_track.h"
#include "creatures/growth/track_step.h"
#include "creatures/roster/recycling_info_controller.h"
#include "creatures/sheet/actions/character_sheet_create.h"
#include "creatures/sheet/character_sheet_screen.h"
#include "creatures/sheet/hybrid_creation.h"
#include "creatures/sheet/parts/sheet_stats.h"
#include "creatures/sheet/skin_section.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/debug_menu_events.h"
#include "events/game_state_events.h"
#include "events/reward_events.h"
#include "events/session_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/states/current_state.h"
#include "tests/journeys/fixtures/collection_fixture.h"
#include "tests/journeys/fixtures/each_device.h"
#include "ui/main_menu/bottom_bar_controller.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/main_menu/top_bar_buttons.h"
#include "ui/popups/progression/level_up_tally_screen.h"
#include "ui/popups/progression/popup_multi_unlock_feature.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/shell/ui_manager.h"

// Players of these levels begin with enough to fuse hybrids: those that they don't have yet, and their own.
constexpr int32_t FUSING_LEVEL = 10, LATER_FUSING_LEVEL = 13;
// These have enough DNA to create all hybrids that they know.
constexpr int32_t CREATING_LEVEL = 15;
// These reach the next level with the next creature that they raise.
constexpr int32_t RISING_LEVEL = 9;

static const Backend::Area DNA_TO_FUSE([](Backend::Deeds& deeds) {
  deeds.On<Backend::Beginning>([](Backend::Account& player, const Backend::Beginning& beginning) {
    if (beginning.Level == CREATING_LEVEL) {
      player.Get<Backend::Resources>().Amounts[680] = 100;  // DNA of any common creature
      for (const auto& [_, species] : Zal::GetTable<Zal::CreatureStaticData>()) {
        player.Get<Backend::Resources>().Amounts[species->DnaResource()->TypeId] = 2000;
      }
    }
    auto& status = player.Get<Backend::Status>();
    if (beginning.Level == RISING_LEVEL) status.Experience = status.ExperienceToNextLevel - 1;
    if (beginning.Level != FUSING_LEVEL && beginning.Level != LATER_FUSING_LEVEL) return;
    std::map<int32_t, int64_t>& amounts = player.Get<Backend::Resources>().Amounts;
    for (const auto& creature : player.Get<Backend::Creatures>().Owned) {
      if (!creature->Data->IsHybrid()) amounts[creature->Data->DnaResource()->TypeId] = 20'000;
    }
    amounts[static_cast<int32_t>(Zal::SorvelResourceType::Softcash)] = 500'000;
  });
});

namespace Zal {
namespace {

class SheetTest : public CollectionFixture {
 protected:
  void OpenSheet(const std::function<void()>& open) {
    bool isOpen = false;
    Engine::Listeners listeners;
    listeners.Add(EventDelegate::CharacterSheetLoadingEndedEvent, [&isOpen] { isOpen = true; });
    open();
    ASSERT_TRUE(RunUntil([&isOpen] { return isOpen; }));
    ASSERT_TRUE(RunUntil([] { return !LoadingScreenManager::Instance().IsLoadingScreenActive(); }));
    _world->Step(20, 0.05f);
  }
  void OpenSheetOf(const Ptr<CreatureStaticData>& species) {
    OpenSheet([&species] { CreatureWays::OpenSheet(species); });
  }
  void Press(const char* button) {
    Engine::Tap(
        *Orvex::FindObject(_world->Find<CharacterSheetScreen>()->Owner(), button)->Get<Engine::Button>());
  }
  static Ptr<Creature> FindHybridToFuse() {
    for (const Ptr<Creature>& creature : PlayerSave::Instance().AllCreatures()) {
      const auto recipes = DataManager::Instance().GetRecipeFor(*creature->Data);
      if (!recipes.empty() && FusionRules::Check(*recipes.front(), 1) == std::string(CommandResults::OK))
        return creature;
    }
    return nullptr;
  }
  // The evolution may have brought the player to his next level.
  void CloseLevelUp() {
    EXPECT_TRUE(Engine::RepeatUntil([] { return !PopupManager::Instance().IsPopupOpen(); },
                                    [this] {
                                      const auto popup = PopupManager::Instance().GetLastPopupOpened();
                                      const auto button = popup->GetBelow<Engine::Button>();
                                      if (button && Engine::WhatBlocksTap(*button).empty())
                                        Engine::Tap(*button);
                                      _world->Step(0.05f);
                                    }));
  }
  template <class Event>
  void RunUntilRaised(Event& event) {
    bool isRaised = false;
    Engine::Listeners listeners;
    listeners.Add(event, [&isRaised](const auto&...) { isRaised = true; });
    ASSERT_TRUE(Engine::RepeatUntil([&] { return isRaised; }, [this] { _world->Step(0.05f); }));
    _world->Step(3, 0.05f);
  }
};

TEST_F(SheetTest, ACreatureIsRaised) {
  OpenCollection({.Level = 5, .Fortune = Backend::Fortune::Rich});
  OpenSheet([this] { Engine::Tap(FirstOf(RosterSection::Team)); });
  LeavePicture("Sheet");
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  const int32_t level = sheet.FindCreature()->Level;
  Press("_evolveButton");
  RunUntilRaised(EventDelegate::StartEvolveFlowEvent);
  Engine::PressBackButton();
  EXPECT_GT(_world->Clock.Scale, 1) << "as after a tap";
  RunUntilRaised(EventDelegate::EvolveFlowEndedEvent);
  EXPECT_EQ(_world->Clock.Scale, 1);
  EXPECT_EQ(sheet.FindCreature()->Level, level + 1);
  LeavePicture("SheetEvolved");
  CloseLevelUp();
  EXPECT_FALSE(UIManager::Instance().IsInputsAllBlocked());
  Press("_backButton");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  _world->Step(10, 0.05f);
  LeavePicture("SheetLeft");
  EXPECT_FALSE(Cards().empty());
}

// News and missions lead to a creature wherever the player is.
TEST_F(SheetTest, AnotherSheetOpensOverOneAndLeadsBack) {
  OpenCollection({.Level = 5});
  const auto open = [this](const char* species) {
    OpenSheetOf(PlayerSave::Instance().GetOwnedCreature(species)->Data);
  };
  open("mossback");
  open("briarkin");
  EXPECT_EQ(CharacterSheetModel::Instance().CreatureStaticData->DevName, "Briarkin");
  OpenSheet([this] { Press("_backButton"); });
  EXPECT_EQ(CharacterSheetModel::Instance().CreatureStaticData->DevName, "Mossback");
  Press("_backButton");
  EXPECT_TRUE(RunUntilState(GameState::MainMenu));
}

TEST_F(SheetTest, WhatCantBeRaisedSaysWhyAndLocksNothing) {
  OpenCollection({.Level = 5, .Fortune = Backend::Fortune::Rich});
  const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature("mossback");
  OpenSheetOf(creature->Data);
  const auto expectMessage = [this] {
    _world->Step(5, 0.05f);
    const auto message = Orvex::FindObject(_world->Find<CharacterSheetScreen>()->Owner(), "_errorMessage");
    EXPECT_EQ(message->GetBelow<Engine::Text>()->GetText(), Localize("IDS_NOT_ENOUGH_DNA"));
    message->GetBelow<Engine::Text>()->SetText("");
    EXPECT_FALSE(UIManager::Instance().IsInputsAllBlocked());
  };
  Backend().AddCommands([](Backend::CommandTable& commands) {
    commands.Add<EvolveCreature_Request>(
        [](Backend::Session&, const EvolveCreature_Request&, EvolveCreature_Response&) {
          throw Backend::Refused(CommandResults::NOT_ENOUGH_DNA);
        });
  });
  Press("_evolveButton");
  RunUntilRaised(EventDelegate::EvolveFlowEndedEvent);
  expectMessage();

  creature->Dna = 0;
  EventDelegate::OnDebugRefreshCharacterSheet();
  for (int i = 0; i < 2; i++) {
    Press("_evolveButton");
    expectMessage();
  }
  Press("_backButton");
  EXPECT_TRUE(RunUntilState(GameState::MainMenu));
}

// A hybrid's DNA is won until there is enough to create it.
TEST_F(SheetTest, AFusionBringsDnaOfAHybrid) {
  OpenCollection({.Level = FUSING_LEVEL});
  const Ptr<Creature> hybrid = FindHybridToFuse();
  ASSERT_TRUE(hybrid);
  OpenSheetOf(hybrid->Data);
  LeavePicture("SheetHybrid");
  const int64_t before = hybrid->Dna;
  Press("_fuseButton");
  // A live event with lower prices begins before the answer is there, and he has enough to create the hybrid by then.
  hybrid->Dna = hybrid->Data->Rarity()->UnlockDnaAmount;
  CreatureCostReductionManager::Instance().OnCreatureCostReductionUpdate.Raise({});
  EventDelegate::FireRewardCollectFinished();
  _world->Step(30, 0.05f);
  LeavePicture("SheetFusing");
  RunUntilRaised(EventDelegate::ConversionFlowEndedEvent);
  EXPECT_GT(CharacterSheetModel::Instance().FindCreature()->Dna, before);
  EXPECT_FALSE(UIManager::Instance().IsInputsAllBlocked());
}

TEST_F(SheetTest, AHologramBecomesACreature) {
  OpenCollection({.Level = CREATING_LEVEL});
  const PlayerSave::Creatures known = PlayerSave::Instance().SeenCreatures();
  ASSERT_FALSE(known.empty());
  const Ptr<CreatureStaticData> species = known.front()->Data;
  OpenSheetOf(species);
  Press("_unlockButton");
  RunUntilRaised(EventDelegate::TriggerRarityBanner);
  _world->Step(16, 0.05f);
  LeavePicture("SheetUnlocking");
  RunUntilRaised(EventDelegate::UnlockFlowEndedEvent);
  CloseLevelUp();
  LeavePicture("SheetUnlocked");
  EXPECT_TRUE(PlayerSave::Instance().IsCreatureOwned(*species));
  EXPECT_FALSE(UIManager::Instance().IsInputsAllBlocked());
  Press("_photoButton");
  EXPECT_TRUE(RunUntilState(GameState::VaVezerode)) << "he can take a picture of it at once";
}

// He has put the game away meanwhile: with the session that comes back, he can leave before it is over.
TEST_F(SheetTest, WhoLeavesWhileACreatureIsMadeHasHisTabs) {
  OpenCollection({.Level = CREATING_LEVEL});
  OpenSheetOf(PlayerSave::Instance().SeenCreatures().at(0)->Data);
  Press("_unlockButton");
  RunUntilRaised(EventDelegate::TriggerRarityBanner);
  UIManager::Instance().FreeAllInputs();
  Press("_backButton");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  _world->Step(80, 0.05f);  // his experience arrives
  EXPECT_EQ(
      Engine::WhatBlocksTap(*_world->Find<BottomBarController>()->GetToggle(MainMenuIndexes::MAP_INDEX)), "");
}

// He puts the game away for a moment meanwhile, and leaves when he is back.
TEST_F(SheetTest, ANewLevelIsToldAlsoWhenHeHasLeftTheCreatureThatHasBroughtIt) {
  OpenCollection({.Level = RISING_LEVEL, .Fortune = Backend::Fortune::Rich});
  OpenSheetOf(PlayerSave::Instance().GetOwnedCreature("mossback")->Data);
  Press("_evolveButton");
  RunUntilRaised(EventDelegate::CreatureEvolveVfxEvent);
  bool isBack = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::UserReconnected, [&isBack] { isBack = true; });
  EventDelegate::FireApplicationPausedChangedEvent(true);
  EventDelegate::FireApplicationPausedChangedEvent(false);
  ASSERT_TRUE(Engine::RepeatUntil([&isBack] { return isBack; }, [this] { _world->Step(0.0001f); }));
  Press("_backButton");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_EQ(SeePopup(LevelUpTallyScreenController::POPUP_ID), "10");
  TapPopup();
  EXPECT_NE(SeePopup(PopupMultiUnlockFeature::POPUP_ID), "") << "what has opened with it";
}

// The connection drops before the answer comes: the server is asked again, and takes the price once.
TEST_F(SheetTest, AnEvolutionSurvivesALostConnection) {
  OpenCollection({.Level = 5, .Fortune = Backend::Fortune::Rich});
  const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature("mossback");
  OpenSheetOf(creature->Data);
  const int64_t dna = creature->Dna, price = creature->GetDnaNeededBetweenLevels(5, 6);
  Press("_evolveButton");
  Backend().Switch(LocalBackend::State::Stopped);
  _world->Step(10, 0.05f);
  Backend().Switch(LocalBackend::State::Live);
  RunUntilRaised(EventDelegate::EvolveFlowEndedEvent);
  CloseLevelUp();
  const Ptr<Creature> evolved = PlayerSave::Instance().GetOwnedCreature("mossback");
  EXPECT_EQ(evolved->Level, 6);
  EXPECT_EQ(evolved->Dna, dna - price);
  EXPECT_FALSE(UIManager::Instance().IsInputsAllBlocked());
}

TEST_F(SheetTest, DnaOfARarityBecomesThatOfACreature) {
  OpenCollection({.Level = CREATING_LEVEL});
  const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature("mossback");
  const auto resource = DataManager::Instance().GetGenericDnaResourceForRarity(*creature->Data->Rarity());
  const int64_t before = creature->Dna;
  const int64_t held = ResourceManager::Instance().GetCurrencyAmount(resource->TypeId);
  const int64_t used = creature->GetGenericDnaToConvert(held);
  ASSERT_GT(used, 0);
  OpenSheetOf(PlayerSave::Instance().GetOwnedCreature("briarkin")->Data);  // to which Back will lead
  OpenSheetOf(creature->Data);
  Press("_applyButton");
  _world->Step(5, 0.05f);
  LeavePicture("SheetConversion");
  const std::function<void()> leaves[] = {
      [this] { Press("_backButton"); },
      [this] { Engine::Tap(_world->Find<CharacterSheetStatsContainer>()->Touch()); }};
  for (const auto& leave : leaves) {
    leave();
    EXPECT_NE(SeePopup("PopupLeaveConversion"), "") << "he is asked first";
    Engine::Tap(*Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_closeButton")
                     ->Get<Engine::Button>());
    _world->Step(5, 0.05f);
  }
  Press("_confirmButton");
  RunUntilRaised(EventDelegate::GenericDnaConversionAnimDone);
  EXPECT_EQ(PlayerSave::Instance().GetOwnedCreature("mossback")->Dna, before + used);
  EXPECT_EQ(ResourceManager::Instance().GetCurrencyAmount(resource->TypeId), held - used);
  EXPECT_FALSE(UIManager::Instance().IsInputsAllBlocked());
}

TEST_F(SheetTest, AnOmegaCreatureIsTrained) {
  OpenCollection({.Level = CREATING_LEVEL, .Fortune = Backend::Fortune::Rich});
  const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature("auroryx");
  ASSERT_GT(creature->UnassignedPoints, 0);
  OpenSheetOf(creature->Data);
  EventDelegate::FireCharacterSheetSnapToEvent(CharacterSheetSection::OmegaEnhancement);
  _world->Step(20, 0.05f);
  LeavePicture("SheetTraining");
  Press("_trainButton");
  SeePopup("PopupCreatureStatDistribution");
  const auto popup = PopupManager::Instance().GetLastPopupOpened();
  for (const char* button : {"_autoAssignButton", "_confirmButton"})
    Engine::Tap(*Orvex::FindObject(*popup, button)->Get<Engine::Button>());
  RunUntilRaised(EventDelegate::CreatureAttributeStatLevelChanged);
  EXPECT_EQ(PlayerSave::Instance().GetOwnedCreature("auroryx")->UnassignedPoints, 0);
}

TEST_F(SheetTest, AnOmegaCreatureReachesAMilestone) {
  OpenCollection({.Level = CREATING_LEVEL, .Fortune = Backend::Fortune::Rich});
  const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature("auroryx");
  OpenSheetOf(creature->Data);
  LeavePicture("SheetStats");
  EventDelegate::FireOpenCharactersheetAepEvent(AepAttributeType{});
  _world->Step(5, 0.05f);
  LeavePicture("SheetBoosts");
  Engine::PressBackButton();
  EventDelegate::FireOpenMilestoneTrackButtonClickEvent(0);
  SeePopup("PopupOmegaInfo");
  Engine::Tap(
      *Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_okButton")->Get<Engine::Button>());
  SeePopup("PopupMilestoneTrack");
  const auto next = PopupManager::Instance().GetLastPopupOpened()->GetBelow<TrackStep>();
  Engine::Tap(next->BuyButton());
  RunUntilRaised(EventDelegate::MilestoneLevelPurchased);
  EXPECT_EQ(creature->MilestoneLevel, 0);
}

TEST_F(SheetTest, AnOmegaCreatureIsBoostedAndTakesItBack) {
  OpenCollection({.Level = CREATING_LEVEL, .Fortune = Backend::Fortune::Rich});
  OpenSheetOf(PlayerSave::Instance().GetOwnedCreature("auroryx")->Data);
  const auto points = [] {
    return PlayerSave::Instance().GetOwnedCreature("auroryx")->GetAepAmount(
        static_cast<int32_t>(SorvelResourceType::AEP_Attack));
  };
  EventDelegate::FireOpenCharactersheetAepEvent(AepAttributeType{});
  _world->Step(20, 0.05f);
  LeavePicture("SheetBoosts");
  Engine::SceneObject& menu = _world->Find<CharacterSheetAep>()->Owner();
  const auto tap = [this](Engine::SceneObject& below, const char* button) {
    Engine::Tap(*Orvex::FindObject(below, button)->Get<Engine::Button>());
    _world->Step(5, 0.05f);
  };
  tap(menu, "_continueButton");
  tap(menu, "_upgradeButton");
  ASSERT_TRUE(RunUntil([&points] { return points() > 0; }));
  _world->Step(5, 0.05f);
  tap(menu, "_refundButton");
  SeePopup(AepRefundController::POPUP_ID);
  tap(*PopupManager::Instance().GetLastPopupOpened(), "_refundButton");
  EXPECT_TRUE(RunUntil([&points] { return points() == 0; }));

  // A tab leads away from the open menu.
  PopupManager::Instance().CloseAllPopup();
  ASSERT_TRUE(menu.IsActive());
  std::optional<TopBarLayout> layout;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::SetTopBarLayout, [&layout](TopBarLayout next, const auto&) { layout = next; });
  ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::MAP_INDEX, "bottom_bar");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  _world->Step(10, 0.05f);
  EXPECT_EQ(layout, TopBarLayout::Currencies) << "the map counts no DNA";
}

TEST_F(SheetTest, AnOwnHybridIsFusedTenTimesAtOnce) {
  OpenCollection({.Level = LATER_FUSING_LEVEL});
  const Ptr<Creature> hybrid = FindHybridToFuse();
  ASSERT_TRUE(hybrid);
  OpenSheetOf(hybrid->Data);
  const int64_t before = hybrid->Dna;
  Press("_multiFusionButton");
  _world->Step(5, 0.05f);
  const auto menu = _world->Find<CharacterSheetMultiFusion>();
  Engine::Tap(*menu->Owner().GetAllBelow<Engine::Toggle>().back());
  _world->Step(5, 0.05f);
  LeavePicture("SheetMultiFusion");
  Engine::Tap(*menu->Owner().FindChild("_fuseButton")->Get<Engine::Button>());
  _world->Step(50, 0.05f);
  LeavePicture("SheetMultiFusing");
  RunUntilRaised(EventDelegate::ConversionFlowEndedEvent);
  const Ptr<Creature> fused = CharacterSheetModel::Instance().FindCreature();
  EXPECT_GE(fused->Dna, before + 100) << "ten wins of ten or more";
  EXPECT_FALSE(UIManager::Instance().IsInputsAllBlocked());
  while (!fused->IsMaxLevel()) fused->Level++;
  EventDelegate::OnDebugRefreshCharacterSheet();
  EXPECT_TRUE(_world->Find<CharacterSheetCreate>()) << "its DNA still pays for milestones and prestige";
}

TEST_F(SheetTest, WhoTurnsToAnotherPageSeesIt) {
  OpenCollection({.Level = 5});
  OpenSheetOf(PlayerSave::Instance().GetOwnedCreature("mossback")->Data);
  EventDelegate::OnSnapToElement(MainMenuIndexes::STORE_INDEX, "inventory");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu)) << "the sheet lies over the page";
  _world->Step(10, 0.05f);
  LeavePicture("SheetLeftForStore");
  EXPECT_EQ(MainMenuSceneManager::Instance().CurrentPage(), MainMenuScene::Store);
  EXPECT_FALSE(_world->Find<CharacterSheetScreen>());
}

// From the map. A device with little memory loads the collection only then.
TEST_F(SheetTest, HisCatalystsLeadToWhereHeGetsMore) {
  const DeviceMemory memory(DeviceKind::Small);
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = CREATING_LEVEL});
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature("mossback");
  OpenSheetOf(creature->Data);
  PopupPrestigeTrack::OpenFor(*creature);
  TapOnPopup("_catalystsButton");
  EXPECT_FALSE(SeePopup(RecyclingInfoController::POPUP_ID).empty()) << "it explains itself";
}

TEST_F(SheetTest, ABookmarkStaysAfterARestart) {
  OpenCollection({.Level = 5});
  OpenSheetOf(PlayerSave::Instance().GetOwnedCreature("mossback")->Data);
  Press("_bookmarkButton");
  _world->Step(5, 0.05f);
  LeavePicture("SheetBookmarks");
  const auto bookmarks = _world->Find<BookmarkVisualManager>()->Owner().GetAllBelow<Engine::Button>();
  ASSERT_EQ(bookmarks.size(), 4u) << "one to choose, and three kinds";
  Engine::Tap(*bookmarks[2]);
  EXPECT_EQ(PlayerSave::Instance().GetOwnedCreature("mossback")->CreatureBookmarkIndex, 2);
  RunUntilRaised(EventDelegate::ReloadRosterEvent);

  Press("_bookmarkButton");
  Engine::PressBackButton();
  _world->Step(5, 0.05f);
  EXPECT_FALSE(bookmarks[2]->IsActiveAndEnabled()) << "the back button closes the choice";
  EXPECT_TRUE(IsAt(GameState::CharacterSheet));

  // In a battle, after which he closes the game at once.
  CreatureBookmarkController::Instance().AddToRequestList(
      *PlayerSave::Instance().GetOwnedCreature("puddlefang")->Data, 3,
      CreatureBookmarkController::When::AfterBattle);
  OpenCollection({});
  EXPECT_EQ(PlayerSave::Instance().GetOwnedCreature("puddlefang")->CreatureBookmarkIndex, 3);
  EXPECT_EQ(PlayerSave::Instance().GetOwnedCreature("mossback")->CreatureBookmarkIndex, 2);
  LeavePicture("CollectionBookmarks");
}

TEST_F(SheetTest, WhatIsMarkedWithoutALineStaysAfterARestart) {
  const auto creatures = [] { return PlayerSave::Instance().OwnedCreatures(); };
  const auto mark = [&](size_t creature, int32_t bookmark) {
    CreatureBookmarkController::Instance().AddToRequestList(*creatures()[creature]->Data, bookmark);
    _world->Step(20, 1.0f);  // until it is sent
  };
  OpenCollection({.Level = 5});
  Backend().Switch(LocalBackend::State::Stopped);
  ASSERT_TRUE(RunUntil([] { return !LoginManager::Instance().IsConnected(); }));
  mark(0, 2);
  mark(1, 3);
  mark(0, 1);
  Backend().Switch(LocalBackend::State::Live);
  OpenCollection({});
  EXPECT_EQ(creatures()[0]->CreatureBookmarkIndex, 1);
  EXPECT_EQ(creatures()[1]->CreatureBookmarkIndex, 3);
}

TEST_F(SheetTest, ASkinThatIsOnlyTriedOnComesOff) {
  OpenCollection({.Level = 5});
  OpenSheetOf(PlayerSave::Instance().GetOwnedCreature("mossback")->Data);
  const auto section = _world->Find<CharacterSheetSkinController>();
  const auto skins = section->Owner().GetAllBelow<SheetSkinIcon>();
  ASSERT_EQ(skins.size(), 2u);
  EXPECT_FALSE(skins[1]->IsCollected());
  EventDelegate::FireChangeSkinInLabEvent(skins[1]->SkinId());
  _world->Step(60, 0.05f);
  LeavePicture("SheetSkin");
  Press("_backButton");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  _world->Step(10, 0.05f);
  EXPECT_EQ(PlayerSave::Instance().GetOwnedCreature("mossback")->SkinId, "");
}

TEST_F(SheetTest, AHybridWithinReachIsAnnouncedOnce) {
  OpenCollection({.Level = FUSING_LEVEL});
  EventDelegate::FireRewardFlowEnded();
  EXPECT_NE(SeePopup(PopupHybridCreation::POPUP_ID), "");
  const auto popup = PopupManager::Instance().GetLastPopupOpened();
  EventDelegate::FireRewardFlowEnded();
  _world->Step(5, 0.05f);
  EXPECT_EQ(PopupManager::Instance().GetLastPopupOpened(), popup);
  Engine::Tap(*Orvex::FindObject(*popup, "_createButton")->Get<Engine::Button>());
  RunUntilRaised(EventDelegate::CharacterSheetLoadingEndedEvent);
  EXPECT_TRUE(CharacterSheetModel::Instance().IsHybrid);
}

}  // namespace
}  // namespace Zal
