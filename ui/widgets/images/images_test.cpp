#include "core/ui/loading_circle_spin.h"
#include "engine/painter/painter.h"
#include "engine/rendering/mesh_builder.h"
#include "events/shell_events.h"
#include "ui/widgets/images/moving_images.h"
#include "ui/widgets/images/ui_mesh.h"
#include "ui/widgets/previews/spritesheet_animator.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {
namespace {

using Engine::Colour;
using Engine::Image;
using Engine::New;
using Engine::Vector3;

class ImagesTest : public WidgetFixture {
 protected:
  template <class T>
  T& AddHidden() {
    Engine::SceneObject& object = Add<T>("_part").Owner();
    object.SetActive(false);
    return *object.Get<T>();
  }
  static std::string Shown(const Engine::Component& part) {
    const auto sprite = part.Owner().Get<Image>()->Sprite;
    return sprite ? sprite->Name : "";
  }
};

TEST_F(ImagesTest, AnimatorsOfTheSameSheetRunInStep) {
  const auto sheet = New<Engine::Texture>("sheet", 128, 64);
  SpritesheetAnimator::SpritesheetParams parameters{sheet, 1, 2, 64, 64, 2, 0.5f, 1};
  EXPECT_EQ(parameters.Cell(1), (Engine::Rectangle{64, 0, 64, 64}));
  int endings = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::SpriteAnimationLoopIsDone, [&endings] { endings++; });

  SpritesheetAnimator &first = AddHidden<SpritesheetAnimator>(), &second = AddHidden<SpritesheetAnimator>();
  first.Parameters = parameters;
  first.Owner().SetActive(true);
  _world.Step(2, 0.01f);
  EXPECT_EQ(Shown(first), "sheet[0]");
  parameters.NumberOfPlayingLoops = 9;
  second.Parameters = parameters;
  second.Owner().SetActive(true);
  _world.Step(1, 0.01f);
  EXPECT_EQ(Shown(first), "sheet[1]");
  EXPECT_EQ(Shown(second), "sheet[1]");
  EXPECT_EQ(endings, 0);
  _world.Step(3, 0.01f);
  EXPECT_GT(endings, 0) << "after the loops of the first one";

  first.Owner().SetActive(false);
  second.Owner().SetActive(false);
  first.Owner().SetActive(true);
  _world.Step(1, 0.01f);
  EXPECT_EQ(Shown(first), "sheet[0]") << "anew";
}

TEST_F(ImagesTest, ATextureRunsPastOnAMaterialOfItsOwn) {
  ScrollMultiMaterialTexture& scroll = AddHidden<ScrollMultiMaterialTexture>();
  scroll.TextureSlots = {{.ScrollsX = true}, {.TextureSlotName = "_Other", .ScrollsY = true}};
  const auto shared = New<Engine::Material>("water");
  shared->SetTexture(Engine::Material::MAIN_TEXTURE, New<Engine::Texture>("waves", 8, 8));
  const auto graphic = scroll.Owner().Get<Engine::Graphic>();
  graphic->Material = shared;
  scroll.Owner().SetActive(true);
  const double start = _world.Clock.Time();
  _world.Step(10, 1);
  EXPECT_NEAR(graphic->Material->TextureOffset().X, std::fmod((start + 10) * 0.5, 4), 1e-4);
  EXPECT_EQ(shared->TextureOffset().X, 0);
  scroll.Owner().SetActive(false);
  EXPECT_EQ(graphic->Material, shared);
}

TEST_F(ImagesTest, ATextureFollowsTheTimeOfAnAnimation) {
  IFL& frames = Add<IFL>("_blink");
  for (const char* name : {"a", "b", "c", "d"}) frames.Frames.push_back(New<Engine::Texture>(name, 1, 1));
  frames.TargetMaterial = New<Engine::Material>("eye");
  for (const auto& [time, name] : {std::pair(0.5f, "c"), {1.0f, "a"}, {-3.0f, "a"}, {0.99f, "d"}}) {
    frames.Time = time;
    _world.Step();
    EXPECT_EQ(frames.TargetMaterial->GetTexture()->Name, name) << time;
  }
}

TEST_F(ImagesTest, WaitingCirclesAndWheelsTurn) {
  Loading_Circle_Spin& circle = Add<Loading_Circle_Spin>("_circle");
  _world.Step(0.2f);
  EXPECT_NEAR(circle.Owner().LocalRotation.Euler().Z, 350, 0.01f);
  RotateImageUI& image = Add<RotateImageUI>("_wheel");
  image.Speed = 90;
  _world.Step(0.5f);
  EXPECT_NEAR(image.Owner().LocalRotation.Euler().Z, 45, 0.01f);
}

TEST_F(ImagesTest, AModelIsSeenInItsRectangle) {
  UIMesh& part = Add<UIMesh>("_model");
  part.Rect().SetSize({400, 200});
  const auto square = New<Engine::Mesh>("square");
  square->Vertices = {{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}};
  square->Triangles = {0, 1, 2, 0, 2, 3};
  part.Colour = {1, 0, 0, 1};
  part.SetMesh(square);
  EXPECT_NEAR(part.Vertices[2].Place.X, 100, 1e-3) << "square, as it is";
  part.MeshOptions.PreserveAspect = false;
  part.RebuildMesh();
  EXPECT_NEAR(part.Vertices[2].Place.X, 200, 1e-3);
  part.MeshOptions.PreserveAspect = true;
  part.RebuildMesh();

  const Engine::Picture picture = Engine::Painter::Paint(_world);
  const Engine::Vector2 middle = part.Rect().WorldRectangle().Centre();
  const auto at = [&](float right) {
    return picture.At(int(middle.X + right), int(float(picture.Height()) - middle.Y));
  };
  EXPECT_GT(at(50).R, 0.9f);
  EXPECT_LT(at(50).G, 0.1f);
  EXPECT_LT(at(150).R, 0.9f);

  part.Colour = {0, 1, 0, 1};
  _world.Step();
  EXPECT_EQ(part.Vertices[0].Shade, part.Colour);
}

}  // namespace
}  // namespace Zal
