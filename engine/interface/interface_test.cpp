#include <gtest/gtest.h>

#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/tap.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"

namespace Engine {
namespace {

class Popup : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_canvas", Frame, OnSameObject{});
    fields("_title", Title);
    fields("_okButton", Ok);
    fields("_rows", Rows, Count{12});
  }
  void ArrangeTemplate() override { Ok->Clicked.Wire(*this, &Popup::Accept); }
  void Accept() { Accepted++; }

  Ref<Canvas> Frame;
  Ref<Text> Title;
  Ref<Button> Ok;
  std::vector<Ref<Button>> Rows;
  int Accepted = 0;
};

class InterfaceTest : public testing::Test {
 protected:
  World _world;
};

TEST_F(InterfaceTest, ABuiltTemplateCanBeTappedEverywhere) {
  Popup& popup = Instantiate(Template<Popup>());
  int clicks = 0;
  for (const Ref<Button>& row : popup.Rows) row->Clicked.Add([&clicks] { clicks++; });
  for (const Ref<Button>& row : popup.Rows) Tap(row);
  EXPECT_EQ(clicks, 12);

  Popup& other = Instantiate(Template<Popup>());
  Tap(other.Ok);
  other.Ok->Clicked.Clear();
  Tap(other.Ok);
  EXPECT_EQ(other.Accepted, 2) << "wired operations point into the copy and survive a clear";
  EXPECT_EQ(popup.Accepted, 0);
}

}  // namespace
}  // namespace Engine
