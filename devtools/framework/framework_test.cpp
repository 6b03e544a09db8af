#include "core/developers/debug_options.h"
#include "devtools/framework/debug_factory.h"
#include "engine/interface/tap.h"
#include "events/debug_menu_events.h"
#include "ui/popups/popup_fixture.h"

namespace Zal {
namespace {

struct Tried {
  int64_t Number = 5, Date = 0;
  std::string Chosen, Typed;
  DebugMenu::TableState Table;
};

void ShowTools(DebugMenu& menu) {
  Tried& tried = menu.Keep<Tried>();
  menu.Keep<std::string>() = "beside it";
  menu.Number("Number", tried.Number, [&tried](int64_t number) { tried.Number = number; }, {-1, 10});
  menu.Number("Amount of DNA", tried.Number, [](int64_t) {}, {-1000, -100, 100, 1000});
  menu.Date("Date", tried.Date, [&tried](int64_t date) { tried.Date = date; });
  menu.Choice(
      "Choice", tried.Chosen,
      [] { return std::vector<DebugOption>{{"Red wolf", "r"}, {"Blue Owl", "o"}, {"Green owl", "g"}}; },
      [&tried](const std::string& key) { tried.Chosen = key; });
  menu.Table(tried.Table, {"Name", "Amount"}, {{"a", {"A", "10"}}, {"b", {"B", "9"}}});
}
void ShowNothing(DebugMenu&) {}

class DebugMenuTest : public PopupFixture {
 protected:
  DebugMenuTest() {
    DefineDebugMenu(_world, DebugMenuId::Cheat, &ShowNothing);
    DefineDebugMenu(_world, DebugMenuId::Tools, &ShowTools);
    _world.Scenes.KeepAcrossScenes(Engine::Instantiate(Engine::Template<DebugFactory>()).Owner());
    DebugFactory::Open(DebugMenuId::Tools);
    _world.Step();
  }
  DebugMenuPage& Page() { return DebugFactory::Instance().Page(); }
  void Press(const std::string& label, size_t action) {
    Engine::Tap(Page().FindRow(label)->ActionButton(action));
    _world.Step(0.6f);
  }
  std::string ValueOf(const std::string& label) { return Page().FindRow(label)->Entry().Value; }
  void Type(const std::string& label, const std::string& text) {
    Engine::InputField& field = Page().FindRow(label)->Field();
    field.SetText(text);
    field.Ended.Raise(text);
    _world.Step(0.6f);
  }

  const DeveloperMode _developer;
};

TEST_F(DebugMenuTest, NumbersAndDatesAreSteppedAndTyped) {
  Press("Number", 1);
  EXPECT_EQ(ValueOf("Number"), "15");
  Type("Number", "-7");
  EXPECT_EQ(ValueOf("Number"), "-7");
  Type("Number", "many");
  EXPECT_EQ(ValueOf("Number"), "-7");
  Type("Date", "2024-02-31 99:5");
  EXPECT_EQ(ValueOf("Date"), "2024-02-29 23:05:00");
  Type("Date", "abc");
  EXPECT_EQ(ValueOf("Date"), "1970-01-01 00:00:00");
}

TEST_F(DebugMenuTest, EveryStepOfANumberCanBeRead) {
  for (const char* const label : {"Number", "Amount of DNA"}) {
    const auto row = Page().FindRow(label);
    std::vector<Engine::Rectangle> taken{row->Field().Rect().WorldRectangle()};
    for (size_t i = 0; i < row->Entry().Actions.size(); i++) {
      const auto text = row->ActionButton(i).Owner().GetBelow<Engine::Text>();
      EXPECT_GE(text->Rect().Width(), text->PreferredSize().X) << text->GetText();
      const Engine::Rectangle place = row->ActionButton(i).Rect().WorldRectangle();
      for (const Engine::Rectangle& other : taken) EXPECT_FALSE(place.Overlaps(other)) << text->GetText();
      taken.push_back(place);
    }
  }
}

TEST_F(DebugMenuTest, AChoiceIsFoundByPlainText) {
  Press("Choice", 0);
  Page().FindRow("Choice")->Field().SetText("OWL");
  _world.Step();
  EXPECT_EQ(Page().RowCount(), 3u);
  Press("Clear", 0);
  EXPECT_EQ(Page().RowCount(), 4u);
  EXPECT_FALSE(Page().FindRow("Clear"));
  EXPECT_EQ(Page().FindRow("Choice")->Field().GetText(), "");
  Press("Green owl", 0);
  EXPECT_EQ(ValueOf("Choice"), "g");
}

TEST_F(DebugMenuTest, ATableSortsNumbersByTheirValue) {
  const auto firstLine = [this] { return Page().Row(Page().RowCount() - 2).Entry().Cells.at(0); };
  Press("Amount", 1);
  EXPECT_EQ(firstLine(), "B");
  Press("Amount", 1);
  EXPECT_EQ(firstLine(), "A");
}

TEST_F(DebugMenuTest, EveryWayBackEndsInTheListOfAllMenus) {
  EventDelegate::FireBackDebugMenu();
  EXPECT_EQ(Page().RowCount(), 0u);
  EXPECT_TRUE(DebugFactory::Instance().IsDebugMenuOpen());
  EventDelegate::FireBackDebugMenu();
  EXPECT_FALSE(DebugFactory::Instance().IsDebugMenuOpen());
}

}  // namespace
}  // namespace Zal
