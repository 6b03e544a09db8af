// Lists and rows that one scrolls.
#include "base/values/text.h"
#include "content/cdn/cdn_asset_downloader.h"
#include "engine/files/file.h"
#include "engine/files/temporary_folder.h"
#include "engine/interface/layout_group.h"
#include "engine/painter/picture.h"
#include "engine/rendering/sprite.h"
#include "engine/tasks/repeat_until.h"
#include "engine/web/test_server.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/previews/cdn_texture_pool.h"
#include "ui/widgets/scroll_rect_snap.h"
#include "ui/widgets/virtual_canvas_view.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {
namespace {

class ListsTest : public WidgetFixture {};

class Cell : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_name", Name); }
  Engine::Ref<Engine::Text> Name;
};

class ListScreen : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_list", List); }
  void ArrangeTemplate() override {
    List->MakeRoots(2);
    List->UseCells<Cell>();
  }
  Engine::Ref<VirtualCanvasView> List;
};

TEST_F(ListsTest, AListFillsOnlyWhatIsInView) {
  VirtualCanvasView& list = *Add<ListScreen>("Screen").List;
  std::map<std::pair<int, int>, std::string> shown;
  list.IndexVisibilityChanged.Add([&](int32_t section, int32_t index, VirtualElementView& element) {
    if (!element.IsVisible) return void(shown.erase({section, index}));
    const std::string name = std::to_string(section) + "." + std::to_string(index);
    element.Cell().Get<Cell>()->Name->SetText(name);
    shown[{section, index}] = name;
  });
  list.SetTitle(0, "Team");
  list.SetCount(0, 8);
  list.SetCount(1, 500);
  _world.Step(3, 0.02f);
  EXPECT_TRUE(shown.contains({0, 0}));
  EXPECT_LT(shown.size(), 200u);
  EXPECT_FALSE(shown.contains({1, 499}));

  list.SetVerticalPosition(0);
  _world.Step(2, 0.02f);
  EXPECT_FALSE(shown.contains({0, 0}));
  EXPECT_TRUE(shown.contains({1, 499}));

  std::vector<int> removed;
  list.IndexRemoved.Add([&](int32_t, int32_t index, VirtualElementView&) { removed.push_back(index); });
  list.SetCount(1, 498);
  EXPECT_EQ(removed, (std::vector{499, 498}));
}

TEST_F(ListsTest, AListLoadsOnlyThePicturesThatOneSees) {
  const Engine::TemporaryFolder folder;
  SavePng(Engine::Picture(4, 4), folder.PathOf("any.png"));
  Engine::TestServer network([png = Engine::ReadFile(folder.PathOf("any.png"))](int socket) {
    Engine::TestServer::ReceiveRequest(socket);
    Engine::TestServer::Respond(socket, "200 OK", png);
  });
  _world.AddObject("Downloads").Add<CdnAssetDownloader>().CdnUrl = "http://" + network.Address() + "/";
  constexpr int COUNT = 10;
  constexpr float FAR = 3000;  // more than a screen
  auto& list = Add<Engine::ScrollView>("_list");
  list.Rect().SetSize({400, 400});
  list.Content->SetHeight((COUNT - 1) * FAR + 100);
  std::vector<Engine::Image*> images;
  for (int i = 0; i < COUNT; i++) {
    auto& picture = Engine::Instantiate(Engine::Template<PreviewImageLoader>(), &list.Content->Owner());
    PlaceFromTop(picture, 0, i == 1 ? 100 : float(i) * FAR, {90, 90});
    images.push_back(picture.Owner().Get<Engine::Image>().Get());
    CdnTexturePool::Show(picture, Orvex::Format("{0}.png", i));
  }
  const auto shown = [&images] {
    std::string numbers;
    for (int i = 0; i < COUNT; i++) numbers += images[size_t(i)]->Sprite ? std::to_string(i) : "";
    return numbers;
  };
  const auto step = [this] { _world.Step(); };
  const auto areShown = [&](float position, const char* expected) {
    list.SetVerticalPosition(position);
    return Engine::RepeatUntil([&] { return shown() == expected; }, step);
  };
  EXPECT_TRUE(areShown(1, "01")) << shown();
  EXPECT_TRUE(areShown(0, "9")) << shown();
  list.Owner().Get<CdnTexturePool>()->Size = 1;
  EXPECT_TRUE(areShown(1, "0")) << shown();
}

// --- Rows

class ScrollingRowsTest : public WidgetFixture {
 protected:
  // Ten elements in a row, of which three are in view.
  template <class T>
  T& AddRow() {
    T& view = _canvas.AddChild("Row").Add<T>();
    view.ScrollsVertically = false;
    view.Rect().SetSize({300, 100});
    Engine::SceneObject& content = view.Owner().AddChild("Content");
    view.Content = Engine::RectOf(content);
    view.Content->SetSize({1000, 100});
    view.Content->SetPivot({0, 0.5f});
    view.Content->SetAnchors({0, 0.5f}, {0, 0.5f});
    content.Add<Engine::HorizontalLayoutGroup>();
    for (int i = 0; i < 10; i++) Engine::RectOf(content.AddChild("Element"));
    _world.Step();
    return view;
  }
  // Of an element's left edge, from that of the view.
  static float Place(const Engine::ScrollView& view, size_t element) {
    return Engine::RectOf(view.Content->Owner().Child(element)).WorldRectangle().Left() -
           view.Rect().WorldRectangle().Left();
  }
};

TEST_F(ScrollingRowsTest, AnElementIsBroughtIntoView) {
  auto& view = AddRow<Engine::ScrollView>();
  auto& snap = view.Owner().Add<HorizontalOrVerticalScrollRectSnap>();
  snap.MinButton = _canvas.AddChild("Back").Add<Engine::Button>();
  snap.MaxButton = _canvas.AddChild("Forward").Add<Engine::Button>();
  snap.ScrollToElement(4);
  EXPECT_NEAR(Place(view, 4), 0, 1);
  snap.Alignment = HorizontalOrVerticalScrollRectSnap::CenteredAlignmentType::Scroll;
  bool hasEnded = false;
  snap.ScrollToElement(6, Engine::Curve(), [&hasEnded] { hasEnded = true; });
  _world.Step(5, 0.1f);
  EXPECT_FALSE(hasEnded);
  _world.Step(7, 0.1f);
  EXPECT_TRUE(hasEnded);
  EXPECT_NEAR(Place(view, 6), 100, 1) << "in the middle";

  snap.SetFocusElementIndex(6);
  EXPECT_FALSE(snap.MinButton->Owner().IsActive() || snap.MaxButton->Owner().IsActive());
  snap.SetFocusElementIndex(1);
  EXPECT_TRUE(snap.MinButton->Owner().IsActive());
  EXPECT_FALSE(snap.MaxButton->Owner().IsActive());

  view.Owner().SetActive(false);
  snap.ScrollToElement(0);
  view.Owner().SetActive(true);
  EXPECT_NEAR(Place(view, 0), 0, 1) << "asked for while it was hidden";
}

TEST_F(ScrollingRowsTest, ARowComesToRestAtAnElement) {
  auto& view = AddRow<ScrollRectElementSnap>();
  const Engine::Vector2 middle = view.Rect().WorldRectangle().Centre();
  view.Owner().Add<Engine::Image>();
  Engine::Drag(middle, middle - Engine::Vector2{130, 0}, 40);
  _world.Step(80, 0.05f);
  const float rest = std::fmod(std::abs(Place(view, 0)), 100.0f);
  EXPECT_LT(std::min(rest, 100 - rest), 1);
  EXPECT_LT(Place(view, 0), -50);
  view.ScrollToElement(5);
  _world.Step(80, 0.05f);
  EXPECT_NEAR(Place(view, 5), 0, 1);
}

}  // namespace
}  // namespace Zal
