// A developer changes his collection, and looks at what abilities read and look like.
#include "creatures/sheet/actions/character_sheet_create.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "creatures/sheet/model/character_sheet_util.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/files/directories.h"
#include "events/creature_upgrade_events.h"
#include "events/debug_menu_events.h"
#include "tests/journeys/fixtures/developer_fixture.h"

namespace Zal {
namespace {

class CreatureMenusJourney : public DeveloperFixture {
 protected:
  void GoToSheet(const std::string& guid) {
    const auto species = DataManager::Instance().GetCreatureData(guid);
    GameStateController::GoToCharacterSheet(species, CharacterSheetUtil::GetSceneNameByCreature(*species));
    ASSERT_TRUE(RunUntilState(GameState::CharacterSheet));
    ASSERT_TRUE(RunUntil(
        [] { return CharacterSheetModel::IsValid() && CharacterSheetModel::Instance().CreatureStaticData; }));
    _world->Step(10, 0.05f);
  }
  void Type(const std::string& label, const std::string& text) {
    Menu().FindRow(label)->Field().Ended.Raise(text);
    _world->Step();
  }
  void Switch(const std::string& label, bool isOn) {
    Menu().FindRow(label)->Entry().Take(isOn ? "on" : "");
    Menu().Refresh();
  }
  bool HasFile(const std::string& path) const {
    return _world->Get<Engine::Directories>().Persistent.Has(path);
  }
  static std::string ValueOf(const std::string& label) { return Menu().FindRow(label)->Entry().Value; }
  static int32_t LevelOf(const std::string& species) {
    const auto creature = PlayerSave::Instance().GetOwnedCreature(species);
    return creature ? creature->Level : 0;
  }

  const DeveloperMode _developer;
};

TEST_F(CreatureMenusJourney, ACreatureOfLevel20StandsAfterARestart) {
  ASSERT_NO_FATAL_FAILURE(Play());
  OpenMenu(DebugMenuId::Roster);
  Choose("Creature", "Noonhorn");
  ASSERT_EQ(ValueOf("State"), "Undiscovered");
  Press("Unlock");
  EXPECT_EQ(LevelOf("noonhorn"), 0) << "it wasn't discovered";
  Press("Unlock for free");
  ASSERT_TRUE(RunUntil([] { return LevelOf("noonhorn") > 0; }));
  Type("Level", "20");
  ASSERT_TRUE(RunUntil([] { return LevelOf("noonhorn") == 20; }));
  Menu().Refresh();
  LeavePicture("CreatureOfLevel20");
  const auto areReleaseDatesOff = [] { return RunningGame::Current().AreReleaseDatesSwitchedOff(); };
  EXPECT_FALSE(areReleaseDatesOff());
  Switch("Bypass Release Date", true);
  ASSERT_TRUE(RunUntil(areReleaseDatesOff));
  ASSERT_NO_FATAL_FAILURE(Play());
  EXPECT_EQ(LevelOf("noonhorn"), 20);
  EXPECT_TRUE(areReleaseDatesOff());

  // It leaves as well.
  OpenMenu(DebugMenuId::Roster);
  Choose("Creature", "Noonhorn");
  Press("Remove");
  ASSERT_TRUE(RunUntil([] { return LevelOf("noonhorn") == 0; }));
}

TEST_F(CreatureMenusJourney, TheHybridOfTheSheetIsFusedAndBoosted) {
  ASSERT_NO_FATAL_FAILURE(Play(Backend::Beginning{.Level = 20, .Fortune = Backend::Fortune::Rich}));
  ASSERT_NO_FATAL_FAILURE(GoToSheet("briarglim"));
  OpenMenu(DebugMenuId::Roster);
  Press("No DNA");
  ASSERT_TRUE(RunUntil([] { return PlayerSave::Instance().GetCreature("briarglim")->Dna == 0; }));
  OpenMenu(DebugMenuId::MultiFusion);
  Press("Fusions", "+1");
  Press("Fuse");
  ASSERT_TRUE(RunUntil([] { return PlayerSave::Instance().GetCreature("briarglim")->Dna > 0; }));
  Menu().Refresh();
  LeavePicture("FusedTwice");
  EXPECT_EQ(ValueOf("Fusions made"), "2");

  OpenMenu(DebugMenuId::AEPs);
  Press("Level", "+5");
  ASSERT_TRUE(RunUntil([] { return Menu().Refresh(), ValueOf("Level") == "5"; }));
  LeavePicture("Boosted");
}

TEST_F(CreatureMenusJourney, ADryRunShowsAFusionThatTakesNothing) {
  ASSERT_NO_FATAL_FAILURE(Play(Backend::Beginning{.Level = 20, .Fortune = Backend::Fortune::Rich}));
  ASSERT_NO_FATAL_FAILURE(GoToSheet("briarglim"));
  OpenMenu(DebugMenuId::Roster);
  Press("No DNA");
  ASSERT_TRUE(RunUntil([] { return PlayerSave::Instance().GetCreature("briarglim")->Dna == 0; }));
  for (const std::string run : {"Dry run, failure", "Dry run, success"}) {
    OpenMenu(DebugMenuId::Fusion);
    Switch(run, true);
    LeavePicture("FusionMenu");
    EventDelegate::FireClickCloseDebugMenu();
    _world->Step(5, 0.05f);
    bool isOver = false;
    Engine::Listeners listeners;
    listeners.Add(EventDelegate::ConversionFlowEndedEvent, [&isOver] { isOver = true; });
    TapPart(_world->Find<CharacterSheetCreate>()->Owner(), "_fuseButton");
    EXPECT_TRUE(RunUntil([&isOver] { return isOver; })) << run;
    _world->Step(5, 0.05f);
    EXPECT_FALSE(UIManager::Instance().IsInputsAllBlocked()) << run;
  }
  EXPECT_EQ(PlayerSave::Instance().GetCreature("briarglim")->Dna, 0);
  OpenMenu(DebugMenuId::Fusion);
  Switch("Dry run, success", false);
}

TEST_F(CreatureMenusJourney, AbilitiesAreSavedAsPicturesAndInAllLanguages) {
  ASSERT_NO_FATAL_FAILURE(Play());
  OpenMenu(DebugMenuId::Roster);
  Choose("Creature", "Noonhorn");
  Press("Save icons");
  LeavePicture("AbilityIcons");
  const std::string icons = "GeneratedAbilityIcons/Noonhorn_" + ValueOf("Ability");
  EXPECT_TRUE(RunUntil([&] { return HasFile(icons + "_Generated.png") && HasFile(icons + "_old.png"); }));

  OpenMenu(DebugMenuId::AbilityDescriptions);
  LeavePicture("AbilityText");
  Switch("As on the sheet", true);
  _world->Step(5, 0.05f);
  LeavePicture("AbilityAsOnTheSheet");
  Choose("Creature", "Noonhorn");
  Press("Save creature");
  const std::string texts = "GeneratedAbilityDescriptions/ByCreature/text/";
  EXPECT_TRUE(RunUntil([&] { return HasFile(texts + "German/Noonhorn.txt"); }));
  const Engine::Folder& files = _world->Get<Engine::Directories>().Persistent;
  EXPECT_NE(files.Read(texts + "German/Noonhorn.txt"), files.Read(texts + "English/Noonhorn.txt"));
}

}  // namespace
}  // namespace Zal
