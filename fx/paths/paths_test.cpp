#include <gtest/gtest.h>

#include "engine/core/error.h"
#include "engine/scene/world.h"
#include "fx/paths/path_builder.h"

namespace Zal {
namespace {

using Engine::New;

class PathsTest : public testing::Test {
 protected:
  Spline& AddSteps(int count) {
    auto& path = _world.AddObject("Way").Add<Spline>();
    for (int i = 0; i < count; i++) {
      const auto place = float(i) * 3;
      path.AddNode(New<SplineNode>(Vector3(place, 0, 0), Vector3(place + 1, 0, 0)));
    }
    return path;
  }
  Engine::World _world;
};

TEST_F(PathsTest, APathCanBeFollowedByTimeAndByDistance) {
  Spline& path = AddSteps(3);
  EXPECT_NEAR(path.Length(), 6, 0.001f);
  EXPECT_NEAR(path.GetLocationAlongSpline(0.5f).X, 1.5f, 0.001f);
  EXPECT_NEAR(path.GetLocationAlongSpline(2).X, 6, 0.001f);
  EXPECT_NEAR(path.GetLocationAlongSplineAtDistance(4).X, 4, 0.001f);
  EXPECT_NEAR(path.GetTangentAlongSplineAtDistance(99).X, 1, 0.001f);
  EXPECT_THROW(path.GetLocationAlongSpline(2.5f), Engine::ArgumentError);
  path.Nodes()[0]->SetColour({1, 0, 0, 1});
  path.SetClosed(true);
  EXPECT_NEAR(path.GetColorAlongSpline(2.5f).G, 0.5f, 0.001f) << "on the way back to the beginning";
  path.RemoveNode(path.Nodes()[1]);
  EXPECT_THROW(path.RemoveNode(path.Nodes()[1]), Engine::InvalidOperation);
  EXPECT_EQ(path.Nodes().size(), 2u);
}

TEST_F(PathsTest, ARibbonFollowsItsPath) {
  auto& way = _world.AddObject("Way").Add<PathBuilder>();
  way.PathWidth = 2;
  way.Lay({{0, 0, 0}, {0, 0, 4}, {0, 0, 8}});
  _world.Step();
  const auto renderer = way.FindSibling<Engine::MeshRenderer>();
  ASSERT_EQ(renderer->Mesh->Vertices.size(), 2u * 2 * size_t(way.Interpolation));
  EXPECT_NEAR(std::abs(renderer->Mesh->Vertices[0].X), 1, 0.001f);
  way.Sibling<Spline>().MoveNode(1, {5, 0, 4});
  _world.Step();
  EXPECT_GT(renderer->Mesh->Vertices[size_t(way.Interpolation) * 2].X, 3);
}

}  // namespace
}  // namespace Zal
