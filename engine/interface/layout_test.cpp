#include <gtest/gtest.h>

#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "engine/interface/size_fitter.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"

namespace Engine {
namespace {

class LayoutTest : public testing::Test {
 protected:
  RectTransform& AddBox(SceneObject& parent, Vector2 size, const char* name = "box") {
    RectTransform& box = RectOf(parent.AddChild(name));
    box.SetSize(size);
    return box;
  }
  World _world;
  SceneObject& _canvas = _world.AddObject("canvas").Add<Canvas>().Owner();
};

TEST_F(LayoutTest, RectanglesFollowTheirAnchors) {
  RectTransform& panel = AddBox(_canvas, {400, 200});
  EXPECT_EQ(panel.WorldRectangle(), Rectangle(340, 1070, 400, 200)) << "in the middle of the screen";
  RectTransform& part = AddBox(panel.Owner(), {0, 0});
  part.SetAnchors({0, 0}, {1, 1});
  part.SetOffsetMin({10, 20});
  part.SetOffsetMax({-30, -40});
  EXPECT_EQ(part.WorldRectangle(), Rectangle(350, 1090, 360, 140));
  panel.SetSize({500, 200});
  EXPECT_EQ(part.WorldRectangle(), Rectangle(300, 1090, 460, 140));
  EXPECT_EQ(part.OffsetMax(), Vector2(-30, -40));

  panel.Owner().LocalPosition = {-100, 50, 0};
  EXPECT_EQ(panel.AnchoredPosition(), Vector2(-100, 50)) << "moving the object moves the rectangle";
  panel.SetAnchors({0, 0}, {0, 0});
  panel.SetAnchoredPosition({250, 100});
  _world.Step();
  EXPECT_EQ(panel.Owner().Position(), Vector3(250, 100, 0));
  panel.Owner().LocalScale = {2, 2, 1};
  EXPECT_EQ(part.WorldRectangle(), Rectangle(-230, -60, 920, 280));
}

TEST_F(LayoutTest, GroupsPlaceTheirChildrenInsideOneAnother) {
  RectTransform& column = AddBox(_canvas, {300, 50}, "column");
  auto& group = column.Owner().Add<VerticalLayoutGroup>();
  group.Padding = {10, 10, 20, 20};
  group.Spacing = 5;
  group.ControlsChildWidth = group.ExpandsChildWidth = group.ControlsChildHeight = true;
  column.Owner().Add<SizeFitter>();

  Text& text = column.Owner().AddChild("text").Add<Text>();
  text.FontSize = 20;
  text.SetText("A text that is far too long for one line of this narrow column, and for two lines as well");
  RectTransform& row = AddBox(column.Owner(), {0, 0}, "row");
  auto& cells = row.Owner().Add<HorizontalLayoutGroup>();
  cells.Spacing = 10;
  cells.ControlsChildWidth = true;
  for (int i = 0; i < 3; i++)
    AddBox(row.Owner(), {40, 60}).Owner().Add<LayoutElement>().FlexibleWidth = float(i);
  AddBox(column.Owner(), {40, 60}).Owner().Add<LayoutElement>().IgnoresLayout = true;
  AddBox(column.Owner(), {40, 60}).Owner().SetActive(false);

  Layout::Rebuild(column);
  EXPECT_EQ(text.Rect().Width(), 280);
  EXPECT_EQ(text.Shown().LineCount, 3);
  EXPECT_EQ(row.Size(), Vector2(280, 60));
  EXPECT_FLOAT_EQ(column.Height(), 20 + text.PreferredSize(280).Y + 5 + 60 + 20);
  EXPECT_FLOAT_EQ(row.WorldRectangle().Bottom(), column.WorldRectangle().Bottom() + 20);
  const Rectangle last = RectOf(row.Owner().Child(2)).WorldRectangle();
  EXPECT_FLOAT_EQ(last.Right(), row.WorldRectangle().Right());
  EXPECT_FLOAT_EQ(last.Width, 40 + 140 * 2 / 3.0f) << "free space is shared as the elements ask";
}

TEST_F(LayoutTest, AGridFillsItsRows) {
  RectTransform& grid = AddBox(_canvas, {350, 400});
  auto& group = grid.Owner().Add<GridLayoutGroup>();
  group.Spacing = {10, 20};
  for (int i = 0; i < 5; i++) AddBox(grid.Owner(), {1, 1});
  const auto cornerOf = [&](int i) {
    const Rectangle cell = RectOf(grid.Owner().Child(i)).WorldRectangle(), whole = grid.WorldRectangle();
    return Vector2(cell.X - whole.X, whole.Top() - cell.Top());
  };
  _world.Step();
  EXPECT_EQ(cornerOf(2), Vector2(220, 0));
  EXPECT_EQ(cornerOf(4), Vector2(110, 120));
  group.Constraint = GridConstraint::FixedColumnCount;
  Layout::Rebuild(grid);
  EXPECT_EQ(cornerOf(4), Vector2(0, 240));
}

TEST_F(LayoutTest, TextsAreSetWithTheirTags) {
  Text& text = _canvas.AddChild("text").Add<Text>();
  text.Rect().SetSize({1000, 100});
  const std::string source =
      "a <b>b</b> 1 < 2 <size=50%>é</size><br><color=#ff0000><link=\"http://x\">go</link></color>";
  text.SetText(source);
  EXPECT_EQ(text.GetText(), source);
  EXPECT_EQ(text.CharacterCount(), 13);
  const TextLayout& shown = text.Shown();
  EXPECT_EQ(shown.LineCount, 2);
  EXPECT_TRUE(shown.Characters[2].IsBold);
  EXPECT_EQ(shown.Characters[10].Code, U'é');
  EXPECT_EQ(shown.Characters[10].Size, 18);
  ASSERT_EQ(shown.Links.size(), 1u);
  EXPECT_EQ(shown.Links[0].Id, "http://x");
  EXPECT_EQ(shown.Links[0].FirstCharacter, 11);

  const PlacedCharacter& link = shown.Characters[12];
  const Rectangle area = text.Rect().WorldRectangle();
  const Vector2 place{area.X + link.X + 3, area.Top() - link.Baseline + 5};
  EXPECT_EQ(text.LinkAt(place), 0);
  EXPECT_EQ(text.LinkAt({area.X + 3, place.Y + 36}), -1);
  EXPECT_EQ(text.CharacterColour(12), Colour(1, 0, 0, 1));
  text.SetCharacterColour(12, {0, 0, 1, 1});
  EXPECT_EQ(text.CharacterColour(12), Colour(0, 0, 1, 1));
  text.SetText("<b>\xff <color=wrong>");
  EXPECT_EQ(text.CharacterCount(), 15) << "what is no tag is shown, damaged bytes as one character each";
}

TEST_F(LayoutTest, TextsShrinkUntilTheyFitTheirPlace) {
  Text& text = _canvas.AddChild("text").Add<Text>();
  const struct {
    const char* Text;
    Vector2 Place;
    int32_t Lines;
    bool Shrinks;
  } CASES[] = {
      {"Reserve", {400, 40}, 1, false},
      {"Reserve", {400, 20}, 1, false},                            // a line may be higher than its place
      {"Schutzgebietsverwaltung", {300, 60}, 1, true},             // one word
      {"The tower of the tides of old", {200, 90}, 2, true},       // three lines in its own size
      {"The tower<br><size=60>of the tides", {300, 90}, 2, true},  // with a size of its own
  };
  for (const auto& test : CASES) {
    SCOPED_TRACE(test.Text);
    text.Rect().SetSize(test.Place);
    text.SetText(test.Text);
    const TextLayout& shown = text.Shown();
    EXPECT_EQ(shown.LineCount, test.Lines);
    EXPECT_EQ(shown.Characters[0].Size < text.FontSize, test.Shrinks);
    if (!test.Shrinks) continue;
    EXPECT_LE(shown.Size.X, test.Place.X + 1);
    EXPECT_LE(shown.Size.Y, test.Place.Y + 1);
    EXPECT_GT(shown.Size.X / test.Place.X + shown.Size.Y / test.Place.Y, 1) << "no smaller than needed";
  }
  text.SetText("Donaudampfschifffahrtsgesellschaftskapitaen");
  text.Rect().SetSize({100, 60});
  EXPECT_FLOAT_EQ(text.Shown().Characters[0].Size, text.FontSize * LEAST_SHARE) << "it must stay readable";
}

}  // namespace
}  // namespace Engine
