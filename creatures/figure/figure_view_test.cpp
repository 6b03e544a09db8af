// Creatures as parts of the interface. PICTURES=FOLDER ./test creatures/figure leaves pictures of them.
#include "creatures/figure/figure_view.h"

#include <cstdlib>
#include <gtest/gtest.h>

#include "creatures/figure/figure.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "engine/files/directories.h"
#include "engine/interface/canvas.h"
#include "engine/painter/painter.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

// Shows a species without loading its model from a bundle.
class SpeciesView : public FigureView {
 public:
  void ShowSpecies(const CreatureStaticData& species) {
    Engine::SceneObject& model = GetWorld().AddObject("Model");
    AddFigure(model, species);
    Take(model);
  }
};

TEST(FigureViewTest, AllOfACreatureIsSeenWhateverItDoes) {
  Engine::World world;
  const DataManagerRequiredData delivered(
      MakeAuthoredUnits(DataFiles(world.Get<Engine::Directories>().Package)));
  DataManager::Instance().InitializeFromServer(delivered, nullptr, DataLoad::Full);
  auto& view = world.AddObject("Screen").Add<Engine::Canvas>().Owner().AddChild("View").Add<SpeciesView>();
  const Engine::Vector2 size{980, 720};
  for (const char* const species : {"rootram", "duskhopper", "brambleboar", "rimecoat", "mossback", "auroryx",
                                    "anvilmaw", "zephyrill", "fenhorn"}) {
    view.ShowSpecies(*DataLink<CreatureStaticData>(species).Get());
    Engine::RectOf(view).SetSize(size);
    size_t corners = 0;
    for (const char* const state : {"Interaction", "LevelUp"}) {
      view.Do(state);
      for (int i = 0; i < 30; i++) {
        world.Step(0.05f);
        view.TakeShape();
        if (i == 5 && std::getenv("PICTURES"))
          SavePng(Engine::Painter::Paint(world),
                  std::string(std::getenv("PICTURES")) + "/Figure " + species + " " + state + ".png");
        corners = std::max(corners, view.Vertices.size());
        for (const auto& corner : view.Vertices) {
          ASSERT_LT(std::abs(corner.Place.X), 0.51f * size.X) << species << " in " << state << " " << i;
          ASSERT_LT(std::abs(corner.Place.Y), 0.51f * size.Y) << species << " in " << state << " " << i;
        }
      }
    }
    EXPECT_GT(corners, 500u);
  }
}

}  // namespace
}  // namespace Zal
