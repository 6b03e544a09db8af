#include "engine/painter/painter.h"

#include <cstdlib>
#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/dropdown.h"
#include "engine/interface/image.h"
#include "engine/interface/input_field.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/slider.h"
#include "engine/interface/tap.h"
#include "engine/interface/text.h"
#include "engine/interface/toggle.h"
#include "engine/painter/glyphs.h"
#include "engine/painter/picture.h"
#include "engine/painter/scenery.h"
#include "engine/painter/symbols.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/rendering/particle_system.h"
#include "engine/rendering/sprite_renderer.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"

namespace Engine {
namespace {

class RewardCard : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_button", Button, OnSameObject{});
    fields("_icon", Icon);
    fields("_amountText", Amount);
  }
  Ref<Engine::Button> Button;
  Ref<Image> Icon;
  Ref<Text> Amount;
};

class SettingsPopup : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_canvas", Canvas, OnSameObject{});
    fields("_title", Title);
    fields("_bodyText", Body);
    fields("_closeButton", Close);
    fields("_musicToggle", Music);
    fields("_volumeSlider", Volume);
    fields("_languageDropdown", Language);
    fields("_nameField", Name);
    fields("_avatar", Avatar);
    fields("_cards", Cards, Count{5});
    fields("_newsScrollView", News);
    fields("_okButton", Ok);
    fields("_cancelButton", Cancel);
  }
  Ref<Engine::Canvas> Canvas;
  Ref<Text> Title, Body;
  Ref<Button> Close, Ok, Cancel;
  Ref<Toggle> Music;
  Ref<Slider> Volume;
  Ref<Dropdown> Language;
  Ref<InputField> Name;
  Ref<Image> Avatar;
  std::vector<Ref<RewardCard>> Cards;
  Ref<ScrollView> News;
};

class TopBar : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_canvas", Canvas, OnSameObject{});
    fields("_coinsText", Coins);
    fields("_cashText", Cash);
    fields("_mailButton", Mail);
  }
  Ref<Engine::Canvas> Canvas;
  Ref<Text> Coins, Cash;
  Ref<Button> Mail;
};

TEST(PainterTest, WithoutArtTheButtonThatLeadsOnIsGreen) {
  World world;
  SettingsPopup& popup = Instantiate(Template<SettingsPopup>());
  popup.Title->SetText("<b>Settings</b>");
  popup.Body->SetText(
      "Choose how the game <color=#ffcc00>looks</color> and sounds. Long texts are set in as many lines as "
      "they need, <i>whatever</i> they say.");
  popup.Music->SetIsOn(true);
  popup.Volume->SetValue(0.6f);
  popup.Language->SetOptions({"English", "Français", "Deutsch"});
  popup.Cancel->SetInteractable(false);
  popup.Cards[1]->Amount->SetText("x 250");
  for (int i = 0; i < 9; i++) Instantiate(Template<RewardCard>(), &popup.News->Content->Owner());
  TopBar& bar = Instantiate(Template<TopBar>());
  bar.Canvas->SetSortingLayer("TopBar");
  bar.Coins->SetText("12,500");
  TopBar& lower = Instantiate(Template<TopBar>());
  lower.Canvas->SetSortingLayer("BottomBar");
  if (std::getenv("OPEN")) Tap(popup.Language);
  world.Step();
  const Picture picture = Painter::Paint(world);
  if (const char* path = std::getenv("PICTURE")) SavePng(picture, path);
  const Rectangle ok = popup.Ok->Rect().WorldRectangle();
  const Colour seen = picture.At(int(ok.X + ok.Width / 2), int(picture.Height() - ok.Top() + 20));
  EXPECT_GT(seen.G, seen.B + 0.2f) << "what leads on is green";
}

TEST(PainterTest, ACaretBlinksWhereTheNextLetterWillStand) {
  World world;
  SettingsPopup& popup = Instantiate(Template<SettingsPopup>());
  world.Step();
  const Rectangle field = popup.Name->Rect().WorldRectangle();
  const auto findCaret = [&] {
    const Picture seen = Painter::Paint(world);
    world.Step(0.7f);
    const Picture hidden = Painter::Paint(world);
    world.Step(0.3f);
    const int row = int(float(seen.Height()) - field.Centre().Y);
    int x = 0;
    while (x < seen.Width() && seen.At(x, row) == hidden.At(x, row)) x++;
    return float(x);
  };
  popup.Name->Focus();
  const float first = findCaret();
  EXPECT_TRUE(first > field.Left() && first < field.Left() + 60) << first;
  popup.Name->SetText("Wanderer");
  const float last = findCaret();
  EXPECT_TRUE(last > first + 100 && last < field.Right()) << last;
}

TEST(PainterTest, EachSymbolIsThere) {
  Glyphs glyphs;
  EXPECT_EQ(SymbolFor("_coinsText").Name, "coin");
  EXPECT_EQ(SymbolFor("_somethingElse").Name, "");
  for (const std::string& name : AllSymbols()) EXPECT_GT(glyphs.Symbol(name, 40).Width, 0) << name;
}

// --- The world

class WorldPictureTest : public testing::Test {
 protected:
  WorldPictureTest() {
    _world.Get<Device>().Screen.PhysicalSize = {1080, 1920};
    SceneObject& eye = _world.AddObject("Eye");
    eye.Tag = Camera::MAIN_TAG;
    eye.Add<Camera>().FieldOfView = 60;
    eye.LocalPosition = {0, 0, -10};
  }
  SceneObject& AddAt(Vector3 place) {
    SceneObject& object = _world.AddObject("Object");
    object.LocalPosition = place;
    return object;
  }
  // What is seen of a point in the world.
  Colour Seen(Vector3 point) {
    const Vector3 view = Camera::Main(_world)->WorldToView(point);
    return _picture.At(int(view.X * float(_picture.Width())), int((1 - view.Y) * float(_picture.Height())));
  }
  void Paint() {
    _world.Step();
    Painter::Paint(_world, _picture);
    if (const char* path = std::getenv("PICTURE")) SavePng(_picture, path);
  }
  World _world;
  Picture _picture{540, 960};
};

TEST_F(WorldPictureTest, WhatHangsInTheWorldIsHiddenByWhatIsNearer) {
  MeshBuilder builder;
  builder.AddBlock({{-1, -1, 0}, {1, -1, 0}, {1, -1, 1}, {-1, -1, 1}}, 2, {0, 0, 0, 1}, {0, 0, 0, 1});
  AddAt({0, 0, 0}).Add<MeshRenderer>().Mesh = builder.Build("Block");

  const auto texture = New<Texture>("Red", 2, 2);
  texture->Pixels = {255, 0, 0, 255, 255, 0, 0, 255, 255, 0, 0, 255, 255, 0, 0, 255};
  for (const float distance : {-2.0f, 2.0f}) {
    auto& sprite = AddAt({distance / 2, 0.5f, distance}).Add<SpriteRenderer>();
    sprite.Sprite = New<Sprite>("Red", texture, Rectangle{0, 0, 2, 2}, 1.0f);
  }
  auto& line = AddAt({}).Add<LineRenderer>();
  line.Points = {{-3, -0.6f, 4}, {3, -0.6f, -4}}, line.Width = 0.3f;
  line.Material().SetColour(Material::MAIN_COLOUR, {0, 0, 1, 1});
  auto& sparks = AddAt({0, 3, 0}).Add<ParticleSystem>();
  sparks.Rate = 300, sparks.Owner().LocalScale = {3, 3, 3}, sparks.Colour = {1, 1, 0, 1};
  _world.Step(5, 0.1f);
  Paint();
  EXPECT_GT(Seen({-1.5f, 0.5f, -2}).R, 0.9f) << "a sprite before the block";
  EXPECT_LT(Seen({0.5f, 0.5f, 0}).R, 0.1f) << "one behind it";
  EXPECT_GT(Seen({1.8f, 0.5f, 2}).R, 0.9f) << "and what stands out";
  EXPECT_GT(Seen({0.5f, -0.6f, -0.667f}).B, 0.9f) << "a line leads from behind the block";
  EXPECT_LT(Seen({-0.5f, -0.6f, 0.667f}).B, 0.1f) << "to its front";
  int yellow = 0;
  for (int i = 0; i < 400; i++) {
    const Colour seen = Seen({float(i % 20) * 0.2f - 2, 2 + float(i / 20) * 0.15f, 0});
    yellow += seen.R > seen.B + 0.1f;
  }
  EXPECT_GT(yellow, 20) << "sparks";
}

// Houses don't hide the player on the map, but something right before the eye does.
TEST_F(WorldPictureTest, WhatIsDrawnAheadIsSeenOverWhatStandsALittleBeforeIt) {
  const auto addPlate = [this](float distance, float width, const Colour& colour) -> MeshRenderer& {
    MeshBuilder builder;
    builder.AddPlate({{-width, -1, 0}, {-width, 1, 0}, {width, 1, 0}, {width, -1, 0}}, colour);
    auto& plate = AddAt({0, 0, distance}).Add<MeshRenderer>();
    plate.Mesh = builder.Build("Plate");
    return plate;
  };
  const auto material = New<Material>("Ahead");
  material->SetFloat("_Ahead", 4);
  addPlate(3, 1, {1, 0, 0, 1}).SharedMaterials = {material};
  addPlate(0, 1, {0, 0, 1, 1});
  addPlate(-5, 0.1f, {0, 1, 0, 1});
  Paint();
  EXPECT_GT(Seen({0.5f, 0, 0}).R, Seen({0.5f, 0, 0}).B);
  EXPECT_GT(Seen({0, 0, 0}).G, Seen({0, 0, 0}).R);
}

// Whoever draws a herd pays for the hairs that are seen.
TEST_F(WorldPictureTest, FurHasFewerHairsFarAwayAndStillCoversTheSkin) {
  MeshBuilder builder;
  builder.AddPlate({{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}}, {1, 1, 1, 1});
  auto& skin = AddAt({}).Add<SkinnedRenderer>();
  skin.Mesh = builder.Build("Skin");
  skin.Mesh->TextureCoordinates[0].assign(skin.Mesh->Vertices.size(), {1, 0});
  skin.Material().Shader = "Fur [10 Shells]";
  skin.Material().SetFloat("_FurMaxLength", 0.05f);
  const auto hairsFrom = [&skin](float distance) {
    const Eye eye({0, 0, -distance}, {}, 60, {1080, 1920});
    const size_t plain = skin.Mesh->Triangles.size();
    return (SeeModel(skin, eye).size() - plain) / 3;
  };
  const size_t near = hairsFrom(3), far = hairsFrom(30);
  EXPECT_GT(near, 5000u);
  EXPECT_GT(far, 100u);
  EXPECT_LT(far, near / 4);
  EXPECT_EQ(hairsFrom(300), 0u);
}

// Walls that nobody sees aren't drawn: those must be the ones at the back.
TEST_F(WorldPictureTest, ABlockShowsItsFrontWhicheverWayItsOutlineRuns) {
  const Colour red{1, 0, 0, 1};
  std::vector<Vector3> outline{{-1, -1, -1}, {1, -1, -1}, {1, -1, 1}, {-1, -1, 1}};
  for (const float place : {-1.5f, 1.5f}) {
    MeshBuilder builder;
    builder.AddBlock(outline, 2, red, {0, 0, 1, 1});
    AddAt({place, 0, 0}).Add<MeshRenderer>().Mesh = builder.Build("Block");
    std::ranges::reverse(outline);
  }
  Paint();
  const Colour one = Seen({-1.5f, 0.5f, -1}), other = Seen({1.5f, 0.5f, -1});
  EXPECT_GT(one.R, 0.4f);
  EXPECT_NEAR(one.R, other.R, 0.02f);
}

class NamePlate : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_canvas", Canvas, OnSameObject{});
    fields("_claimButton", Claim);
  }
  Ref<Engine::Canvas> Canvas;
  Ref<Button> Claim;
};

TEST_F(WorldPictureTest, ACanvasInTheWorldIsSeenAndTouchedWhereItHangs) {
  NamePlate& plate = Instantiate(Template<NamePlate>());
  plate.Canvas->SetMode(RenderMode::World);
  plate.Owner().LocalPosition = {1, 2, 0};
  plate.Owner().LocalScale = Vector3(1, 1, 1) * 0.01f;
  RectOf(plate).SetSize({300, 120});
  RectOf(*plate.Claim).Stretch();
  Paint();
  const Colour seen = Seen({1, 2.4f, 0});
  EXPECT_GT(seen.G, seen.B + 0.2f) << "a green button";
  const Vector2 screen = InterfaceSystem::Of(_world).ScreenSize;
  const Vector3 view = Camera::Main(_world)->WorldToView({1, 2, 0});
  int taps = 0;
  plate.Claim->Clicked.Add([&] { taps++; });
  InterfaceInput& input = InterfaceInput::Of(_world);
  for (const Vector2 point : {Vector2{view.X * screen.X, view.Y * screen.Y}, Vector2{100, 100}}) {
    input.Press(point);
    _world.Step();
    input.Release();
    _world.Step();
  }
  EXPECT_EQ(taps, 1);
}

TEST(PainterTest, EachScriptIsThere) {
  World world;
  SceneObject& canvas = world.AddObject("Canvas").Add<Canvas>().Owner();
  Text& text = canvas.AddChild("Greetings").Add<Text>();
  text.Rect().Stretch(40);
  text.FontSize = 60;
  text.SetText(
      "Grüße, Čau, Xin chào, Bună, Καλημέρα\nДобрый день, Їжак, Ўчора\nשלום Mossback (12)\n"
      "Level 12: مرحبا بالعالم\nالسلام عليكم\nสวัสดีครับ ผู้เล่น\nनमस्ते\n你好，世界！ "
      "繁體中文\nこんにちは、カタカナ\n안녕하세요 "
      "<b>안녕하세요</b>\n„Größe“ – 12 € … • ™");
  world.Step();
  Glyphs& glyphs = world.Get<Glyphs>();
  for (const PlacedCharacter& character : text.Shown().Characters) {
    if (character.Code == ' ' || character.Width == 0) continue;
    EXPECT_GT(glyphs.Character(character.Code, {40}).Width, 0) << std::hex << uint32_t(character.Code);
  }
  if (const char* path = std::getenv("PICTURE")) SavePng(Painter::Paint(world), path);
}

// --- Drawings

constexpr Colour RED{1, 0, 0, 1}, GREEN{0, 1, 0, 1}, BLUE{0, 0, 1, 1};

TEST(DrawingTest, ShapesCoverWhatTheySay) {
  Picture picture(200, 100);
  Drawing drawing(200, 100, 400);
  drawing.Fill(Rectangle{0, 0, 400, 200}, 0, BLUE);
  drawing.Fill(Rectangle{100, 50, 200, 100}, 50, RED);
  drawing.Clip = {0, 0, 400, 100};
  drawing.Fill(Rectangle{100, 50, 200, 100}, 0, GREEN);
  drawing.DrawOn(picture);
  EXPECT_EQ(picture.At(100, 30), RED);
  EXPECT_EQ(picture.At(100, 60), GREEN) << "the lower half";
  EXPECT_EQ(picture.At(51, 26), BLUE) << "a round corner";
  EXPECT_EQ(picture.At(51, 74), GREEN) << "a sharp one";
  EXPECT_EQ(picture.At(20, 50), BLUE);
}

TEST(DrawingTest, OnlyWhatChangesIsDrawnAnew) {
  const auto draw = [](float place) {
    Drawing drawing(400, 200, 400);
    drawing.Fill(Rectangle{0, 0, 400, 200}, 0, BLUE);
    drawing.Fill(Rectangle{place, 70, 60, 60}, 20, RED);
    return drawing;
  };
  Picture picture(400, 200);
  const Drawing shown = draw(20), next = draw(250);
  shown.DrawOn(picture);
  EXPECT_FALSE(draw(20).DrawOver(shown, picture));
  picture.Pixels(10)[10] = 0;
  EXPECT_TRUE(next.DrawOver(shown, picture));
  EXPECT_EQ(picture.At(50, 100), BLUE) << "where it was";
  EXPECT_EQ(picture.At(280, 100), RED) << "where it is";
  EXPECT_EQ(picture.At(10, 10).A, 0) << "what stays isn't touched";
}

TEST(DrawingTest, APanelHidesWhatLiesBehindItAndNothingElse) {
  constexpr float PAGE = 0;  // reaches from edge to edge, and something stands on it
  const auto addPanel = [](Drawing& drawing, float left, float radius) {
    if (left != PAGE) return drawing.Fill(Rectangle{left, 20, 260, 260}, radius, {RED, GREEN});
    drawing.Fill(Rectangle{0, 0, 300, 300}, radius, {RED, GREEN});
    drawing.Add({{20, 20, 1, BLUE}, {90, 20, 0.5f, BLUE}, {20, 90, 0.2f, GREEN}});
  };
  for (const auto& [left, radius] :
       {std::pair(20.0f, 30.0f), {20.4f, 0.0f}, {-30.0f, 30.0f}, {130.0f, 8.0f}, {PAGE, 0.0f}}) {
    Drawing behind(300, 300, 300), whole(300, 300, 300), panel(300, 300, 300);
    for (Drawing* const drawing : {&behind, &whole}) {
      drawing->Fill(Rectangle{0, 0, 300, 300}, 0, {BLUE, GREEN});
      drawing->Add({{0, 0, 1, RED}, {300, 0, 0.5f, BLUE}, {0, 300, 0.2f, GREEN}});
    }
    addPanel(whole, left, radius);
    addPanel(panel, left, radius);
    Picture inSteps(300, 300), together(300, 300);
    behind.DrawAloneOn(inSteps);
    panel.DrawAloneOn(inSteps);
    EXPECT_EQ(panel.HidesAll(), left == PAGE);
    whole.DrawAloneOn(together);
    for (int y = 0; y < 300; y++)
      ASSERT_TRUE(std::equal(inSteps.Row(y), inSteps.Row(y) + 1200, together.Row(y)))
          << left << ": row " << y;
  }
}

TEST(DrawingTest, TheNearestSurfaceIsSeenWhateverComesFirst) {
  const auto triangle = [](float nearness, const Colour& colour) {
    return std::vector<SeenCorner>{
        {0, 0, nearness, colour}, {100, 0, nearness, colour}, {0, 100, nearness, colour}};
  };
  std::vector<SeenCorner> all = triangle(0.5f, RED);
  for (const auto& [nearness, colour] : {std::pair(0.2f, BLUE), std::pair(0.8f, GREEN.WithAlpha(0.5f))}) {
    const std::vector<SeenCorner> more = triangle(nearness, colour);
    all.insert(all.end(), more.begin(), more.end());
  }
  Picture picture(100, 100);
  Drawing drawing(100, 100, 100);
  drawing.Add(all);
  drawing.DrawOn(picture);
  const Colour seen = picture.At(20, 20);
  EXPECT_NEAR(seen.R, 0.5f, 0.02f);
  EXPECT_NEAR(seen.G, 0.5f, 0.02f);
  EXPECT_NEAR(seen.B, 0, 0.01f);
  EXPECT_EQ(picture.At(80, 80).A, 0) << "beside the triangles there is nothing";
}

TEST(DrawingTest, SmoothEdgesShareTheirPixelsWithTheGround) {
  Picture picture(100, 100);
  Drawing drawing(100, 100, 100);
  drawing.Fill(Rectangle{0, 0, 100, 100}, 0, BLUE);
  drawing.Add({{10.3f, 10, 1, RED}, {90.3f, 10, 1, RED}, {10.3f, 90, 1, RED}}, Drawing::Edges::Smooth);
  drawing.DrawOn(picture);
  int shared = 0;
  for (int y = 12; y < 88; y++) {
    EXPECT_EQ(picture.At(9, y), BLUE);
    for (int x = 12; x < 90; x++) shared += picture.At(x, y).R > 0.2f && picture.At(x, y).B > 0.2f;
  }
  EXPECT_GT(shared, 70) << "along the slope";
  EXPECT_GT(picture.At(20, 20).R, 0.98f);
}

TEST(DrawingTest, SurfacesThatMeetInTheMiddleOfAPixelLeaveNoGap) {
  constexpr int WIDTH = 443, HEIGHT = 100;  // of two tiles side by side, the left one is wider
  Picture picture(WIDTH, HEIGHT);
  Drawing drawing(WIDTH, HEIGHT, WIDTH);
  drawing.Add({{221.5f, 0, 1, RED}, {443, 0, 1, RED}, {221.5f, 200, 1, RED}});
  drawing.Add({{221.5f, 0, 1, RED}, {0, 0, 1, RED}, {221.5f, 200, 1, RED}});
  drawing.DrawOn(picture);
  for (int x = 200; x < 240; x++) EXPECT_GT(picture.At(x, 10).R, 0.9f) << x;
}

// Those that nothing in the world can hide are drawn in whole numbers, all others in fractions.
TEST(DrawingTest, PicturesLookTheSameInBothWaysOfDrawingThem) {
  const auto texture = New<Texture>("Spots", 64, 64);
  for (int i = 0; i < 64 * 64 * 4; i++)
    texture->Pixels.push_back(uint8_t(i % 4 == 3 ? i / 70 : i / 33 + i * 3 % 40));
  texture->MakeHalves();
  const auto paint = [&](float nearness, float side) {
    Drawing drawing(100, 100, 100);
    drawing.Fill(Rectangle{0, 0, 100, 100}, 0, Hex(0x336699));
    drawing.Nearness = nearness;
    drawing.Paste(Rectangle{7.3f, 11.8f, side, side * 0.9f}, 0, texture, {4, 8, 56, 50},
                  {1, 0.8f, 0.9f, 0.7f});
    Picture picture(100, 100);
    drawing.DrawAloneOn(picture);
    return picture;
  };
  for (const float side : {11.0f, 30.0f, 85.0f}) {
    const Picture whole = paint(Drawing::NEAREST, side), fractions = paint(1, side);
    for (int i = 0; i < 100 * 100; i++) {
      const Colour one = whole.At(i % 100, i / 100), other = fractions.At(i % 100, i / 100);
      ASSERT_NEAR(one.R, other.R, 0.03f) << side << ": " << i % 100 << ", " << i / 100;
      ASSERT_NEAR(one.B, other.B, 0.03f) << side << ": " << i % 100 << ", " << i / 100;
    }
  }
}

}  // namespace
}  // namespace Engine
