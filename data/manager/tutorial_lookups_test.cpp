/*
 * Ships a handful of small JSON records, loads them as a package and follows the links from a
 * tutorial to its steps and dialogs through the manager's lookups. The path before the slash names
 * a table and the rest is the GUID by which links find the record. One dialog lies outside the
 * dialogs' table, to tell lookups by table from lookups by link.
 */
#include "data/manager/data_manager_fixture.h"
#include "data/records/map/tutorial_battle_data.h"
#include "data/records/tutorials/tutorial_data.h"

namespace Zal {
namespace {

class TutorialLookupsTest : public DataManagerFixture {};

TEST_F(TutorialLookupsTest, TutorialsLeadToTheirStepsAndDialogs) {
  Ship("TutorialData/first", R"({"$type": "TuDa", "tss": [{"guid": "look"}, {"guid": "tap"}]})");
  Ship("TutorialStepData/look", R"({"$type": "TuStDa"})");
  Ship("TutorialStepData/tap", R"({"$type": "TuStDa", "tdl": [{"guid": "hello"}]})");
  Ship("TutorialBattleData/duel", R"({"$type": "TuBaDa", "vtbsdl": [{"guid": "cheer"}]})");
  Ship("TutorialDialogData/hello", R"({"$type": "TuDiDa", "tdb": "HELLO"})");
  Ship("elsewhere/cheer", R"({"$type": "TuDiImDa", "it": "CHEER"})");
  DataManager& manager = LoadPackage();

  const auto tutorials = manager.GetAllTutorials();
  ASSERT_EQ(tutorials.size(), 1u);
  EXPECT_EQ(manager.GetTutorialId(*tutorials[0]), "first");
  // "tap" is the second of the two linked steps, so the order of the list decides which one is
  // last.
  const Ptr<TutorialStepData> last = tutorials[0]->GetLastStep().Get();
  EXPECT_EQ(manager.GetTutorialStepId(*last), "tap");
  // A step that was made on the spot is in no table, and its id is empty.
  EXPECT_EQ(manager.GetTutorialStepId(TutorialStepData()), "");
  // The step's link and the manager's lookup must lead to one and the same object, not to two
  // copies.
  EXPECT_EQ(last->Dialogs[0].Get(), manager.GetTutorialBattleDialog("hello"));

  const auto victory = manager.GetBattleTutorial("duel")->VictoryDialogGuids();
  ASSERT_EQ(victory.size(), 1u);
  const auto cheer = manager.GetTutorialBattleDialog(victory[0]).As<TutorialDialogImageData>();
  ASSERT_TRUE(cheer) << "Dialogs needn't be in the dialogs' table.";
  EXPECT_EQ(cheer->ImageTitle, "CHEER");
  // "hello" exists, but as a dialog: the battle lookup searches its own table and finds none.
  EXPECT_FALSE(manager.GetBattleTutorial("hello"));
}

}  // namespace
}  // namespace Zal
