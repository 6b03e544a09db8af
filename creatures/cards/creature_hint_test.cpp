// What a picture of a creature tells besides, and that it stays out of the way of what lies around it.
#include "ui/widgets/previews/creature_hint.h"

#include "creatures/cards/cards_fixture.h"
#include "engine/interface/interface_input.h"
#include "events/creature_sheet_events.h"
#include "events/team_selection_events.h"

namespace Zal {
namespace {

class CreatureHintTest : public CardsFixture {
 protected:
  CreatureHintTest() {
    _listeners.Add(EventDelegate::StaticCardHoldEvent, [this](const auto&, bool) { _log += "tooltip "; });
  }
  static CreatureHint& AddPicture(Engine::SceneObject& place) {
    Engine::SceneObject& picture = place.AddChild("_picture");
    picture.Add<Engine::Image>();
    Engine::RectOf(picture).SetSize({200, 200});
    return picture.Add<CreatureHint>();
  }
  void Touch(const Engine::Component& part, float seconds) {
    _world.Step(1, 0.02f);
    Engine::InterfaceInput& input = Engine::InterfaceInput::Of(_world);
    input.Press(Engine::RectOf(part).WorldRectangle().Centre());
    _world.Step(10, seconds / 10);
    input.Release();
    _world.Step(1, 0.02f);
  }

  std::string _log;
  Engine::Listeners _listeners;
};

TEST_F(CreatureHintTest, HoldingAPictureTellsAboutTheCreatureAndTapsAreTheRows) {
  Engine::Button& row = Add<Engine::Button>("_row");
  row.Owner().Add<Engine::Image>();
  row.Clicked.Add([this] { _log += "row "; });
  CreatureHint& inRow = AddPicture(row.Owner());
  inRow.Show(Species("mossback"));
  for (const float seconds : {0.1f, 0.6f, 0.1f}) Touch(inRow, seconds);
  EXPECT_EQ(_log, "row tooltip row ");
  inRow.Show(nullptr);
  Touch(inRow, 0.6f);
  EXPECT_EQ(_log, "row tooltip row row ") << "it shows something else now";

  _log.clear();
  row.Owner().SetActive(false);
  CreatureHint& alone = AddPicture(_canvas);
  alone.Show(Species("mossback"));
  for (const float seconds : {0.1f, 0.6f}) Touch(alone, seconds);
  EXPECT_EQ(_log, "tooltip tooltip ");
}

TEST_F(CreatureHintTest, ABookmarkIsSeenAsSoonAsItIsPinned) {
  const Engine::Ptr<Creature> creature = Meet("mossback", 12, 40);
  CreatureHint& picture = AddPicture(_canvas);
  picture.Show(creature->Data);
  const auto mark = picture.Owner().GetBelow<BookmarkIcon>()->Owner().Get<Engine::Image>();
  EXPECT_EQ(mark->Colour.A, 0);
  creature->CreatureBookmarkIndex = 2;
  EventDelegate::FireCreatureBookmarkChanged(creature->Data);
  EXPECT_EQ(mark->Colour.A, 1);
}

}  // namespace
}  // namespace Zal
