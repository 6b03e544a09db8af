#include "engine/device/device.h"
#include "engine/interface/interface_input.h"
#include "ui/widgets/texts/bend_text_arc.h"
#include "ui/widgets/texts/hyperlinks_text.h"
#include "ui/widgets/texts/message_button.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {
namespace {

using Engine::Colour;
using Engine::Vector2;

class TextsTest : public WidgetFixture {};

TEST_F(TextsTest, ALinkIsColouredUnderThePointerAndOpensItsAddress) {
  HyperlinksText& links = Add<HyperlinksText>("_news");
  const auto text = links.Owner().Get<Engine::Text>();
  text->Rect().SetSize({800, 80});
  text->SetText("<link=https://a.test>Rules</link> and <link=https://b.test>prizes</link>");
  _world.Step();
  const auto placeOf = [&](int32_t character) {
    const Engine::PlacedCharacter& placed = text->Shown().Characters[size_t(character)];
    const Engine::Rectangle area = text->Rect().LocalRectangle();
    return Vector2(links.Owner().ToWorld(
        {area.X + placed.X + placed.Width / 2, area.Top() - placed.Baseline + placed.Size / 3, 0}));
  };
  const Colour plain = text->CharacterColour(0);
  const auto hover = [&](Vector2 place) {
    Engine::InterfaceInput::Of(_world).MoveTo(place);
    _world.Step();
    return std::pair(text->CharacterColour(0) == links.HoverColor,
                     text->CharacterColour(10) == links.HoverColor);
  };
  EXPECT_EQ(hover(placeOf(2)), std::pair(true, false));
  EXPECT_EQ(hover(placeOf(12)), std::pair(false, true)) << "straight from one to the other";
  EXPECT_EQ(hover(placeOf(7)), std::pair(false, false));
  EXPECT_EQ(text->CharacterColour(0), plain);

  const auto& opened = _world.Get<Engine::Device>().Requests.Latest();
  Engine::Tap(placeOf(7));
  EXPECT_TRUE(opened.empty());
  Engine::Tap(placeOf(12));
  ASSERT_EQ(opened.size(), 1u);
  EXPECT_EQ(opened.back().Target, "https://b.test");

  hover(placeOf(12));
  text->SetText("No links any more");
  _world.Step();
}

TEST_F(TextsTest, AMessageUnfoldsBelowItsButton) {
  MessageButton& message = Add<MessageButton>("_message");
  message.SetTitleText("News");
  message.SetBodyText("A longer text.");
  _world.Step();
  const float closed = Engine::RectOf(message).Height();
  message.ToggleContent();
  _world.Step(2, 0.1f);
  EXPECT_GT(Engine::RectOf(message).Height(), closed);
  message.ToggleContent();
  _world.Step(2, 0.1f);
  EXPECT_EQ(Engine::RectOf(message).Height(), closed);
}

TEST_F(TextsTest, OneOfSeveralTextsIsChosen) {
  DynamicRandomLocalization& tip = Add<DynamicRandomLocalization>("_tip");
  tip.LocKeys = {"IDS_LEVEL"};
  _world.Step();
  EXPECT_EQ(TextOf(tip), "Level");
}

TEST_F(TextsTest, AReportIsCutToItsLimit) {
  TamrikKeyboard& report = Add<TamrikKeyboard>("_report");
  report.SetText(std::string(250, 'x'));
  EXPECT_EQ(report.GetText().size(), 200u);
}

TEST_F(TextsTest, ATextLiesAroundAPillar) {
  BendTextArc& number = Add<BendTextArc>("_level");
  const auto text = number.Owner().Get<Engine::Text>();
  text->Alignment = Engine::TextAlignment::Centre;
  for (const char* shown : {"ABCDE", "123"}) {
    text->SetText(shown);
    number.BendText();
    const size_t count = std::string(shown).size();
    const auto letters = number.Owner().GetAllBelow<Engine::Text>();
    ASSERT_EQ(letters.size(), count + 1);
    const Engine::Vector3 first = letters[1]->Owner().LocalPosition,
                          last = letters[count]->Owner().LocalPosition;
    EXPECT_LT(first.X, 0);
    EXPECT_GT(first.Z, 0) << "further back than the middle";
    EXPECT_NEAR(first.Z, last.Z, 2);
    EXPECT_EQ(letters[1]->GetText(), std::string(1, shown[0]));
  }
}

}  // namespace
}  // namespace Zal
