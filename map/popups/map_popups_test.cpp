#include "commands/framework/fake_game_server.h"
#include "events/map_events.h"
#include "map/commands/supply_drops.h"
#include "map/popups/popup_challenge_description.h"
#include "map/popups/popup_pve_focus.h"
#include "map/popups/popup_supply_drop_focus_view.h"
#include "map/world/objects/map_objects_fixture.h"
#include "ui/team_selection/pve_team_select_controller.h"

namespace Zal {

class MapPopupsTest : public MapObjectsFixture {
 protected:
  bool IsOpen(std::string_view popup) const { return _popups.IsPopupOpen(popup); }
};

TEST_F(MapPopupsTest, ASupplyDropSaysWhatThePlayerCanDo) {
  const Ref<SDController> drop = MakeObject<SDController>("map_supply_drop");
  const Ref<SDController> other = MakeObject<SDController>("map_supply_drop", "bridge");
  StateAt(*drop, 400);
  drop->ForceFocus();
  SeePopup();
  ASSERT_TRUE(IsOpen(PopupSupplyDropFocusView::POPUP_ID));
  EXPECT_FALSE(other->Owner().IsActive()) << "one is looked at";
  EXPECT_EQ(TextOf("_hintText"), "Get closer to open this.");
  StateAt(*drop, 10);
  EXPECT_EQ(TextOf("_hintText"), "Swipe to open!");

  EventDelegate::StartOnOpenSupplyDrop(drop->SupplyDrop->Id);
  _popups.HandleBackButtonPressedEvent();
  _world.Step();
  EXPECT_TRUE(IsOpen(PopupSupplyDropFocusView::POPUP_ID)) << "it is being opened";
  EventDelegate::EndOnOpenSupplyDrop(false);
  _world.Step(2, 0.1f);
  EXPECT_FALSE(IsOpen(PopupSupplyDropFocusView::POPUP_ID));
  EXPECT_TRUE(other->Owner().IsActive());
}

TEST_F(MapPopupsTest, AChallengeIsExplained) {
  auto description = Engine::New<DescriptionData>();
  description->Description = "IDS_MAP_CHALLENGE_FAR";
  description->Title = "";
  auto difficulty = Engine::New<PveDifficulty>();
  difficulty->Difficulty = PveDifficultyKind::Expert;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupChallengeDesciption::TITLE, std::string("Tower of storms"));
  PopupChallengeDesciption::OpenPopup(parameters);
  EXPECT_FALSE(IsOpen(PopupChallengeDesciption::POPUP_ID)) << "most of it is missing";
  parameters->addParam(PopupChallengeDesciption::DESCRIPTIONS,
                       std::vector<Ptr<IDescriptionData>>{description});
  parameters->addParam(PopupChallengeDesciption::DIFFICULTY, Ptr<IPveDifficulty>(difficulty));
  parameters->addParam(PopupChallengeDesciption::END_TIME, int64_t(60));
  PopupChallengeDesciption::OpenPopup(parameters);
  SeePopup();
  EXPECT_EQ(TextOf("_title"), "Tower of storms");
  const auto lines = _popups.GetLastPopupOpened()->GetAllBelow<DescriptionItem>();
  EXPECT_EQ(lines.size(), 2u) << "the difficulty has a line of its own";
}

TEST_F(MapPopupsTest, ATowerLeadsToTheTeamSelection) {
  const Ref<PvEMapObjectController> tower = MakeObject<PvEMapObjectController>("map_tower_hatchlings");
  StateAt(*tower, 10);
  tower->ForceFocus();
  SeePopup();
  ASSERT_TRUE(IsOpen(PvEFocusPopup::POPUP_ID));
  EXPECT_EQ(TextOf("_title"), "Hatchlings' Tower");
  Tap("_actionButton");
  SeePopup();
  EXPECT_TRUE(IsOpen(PveTeamSelectController::POPUP_ID));
  EXPECT_EQ(_popups.GetLastPopupOpened()->GetAllBelow<TeamSelectIcon>().size(), 2u) << "one against one";
}

}  // namespace Zal
