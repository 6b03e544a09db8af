// The checks of creature models: what is missing is found, and the viewer's lights and lines say so.
#include <gtest/gtest.h>

#include "base/toolbox/scene_extensions.h"
#include "core/setup/setup.h"
#include "creatures/figure/figure.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "devtools/viewer/asset_validation_controller.h"
#include "devtools/viewer/validation_display.h"
#include "engine/animation/animator.h"
#include "engine/files/directories.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/template.h"

namespace Zal {
namespace {

using Engine::SceneObject;

class ChecksTest : public testing::Test {
 protected:
  ChecksTest() {
    Setup::RunAll(_world);
    const DataManagerRequiredData delivered(
        MakeAuthoredUnits(DataFiles(_world.Get<Engine::Directories>().Package)));
    DataManager::Instance().InitializeFromServer(delivered, nullptr, DataLoad::Full);
    _world.AddObject("Checks").Add<AssetValidationController>();
    _log = Engine::Instantiate(Engine::Template<LogViewer>());
    _lights = Engine::Instantiate(Engine::Template<AlertIndicator>());
  }
  SceneObject& MakeModel() {
    return AddFigure(_world.AddObject("Model"),
                     *DataManager::Instance().Data.CreatureStaticData.Find(SPECIES));
  }
  void Load(const ViewerEvents::Object& model, CreatureType type = CreatureType::Battle) {
    _events.ViewerDinoLoaded.Raise(bool(model), type, model, SPECIES);
  }
  Engine::Colour CreatureLight() const { return _lights->Owner().GetAllBelow<Engine::Image>()[0]->Colour; }

  static constexpr const char* SPECIES = "mossback";
  Engine::World _world;
  ViewerEvents& _events = ViewerEvents::Of(_world);
  Engine::Ref<LogViewer> _log;
  Engine::Ref<AlertIndicator> _lights;
};

TEST_F(ChecksTest, EachFaultIsFoundAndAnErrorOfTheModelEndsTheChecks) {
  const auto skinOf = [](SceneObject& model) { return model.GetBelow<Engine::SkinnedRenderer>(); };
  const auto change = [](SceneObject& model, const std::function<void(Engine::AnimatorController&)>& act) {
    const auto states = Engine::New<Engine::AnimatorController>();
    for (const auto& state : model.Get<Engine::Animator>()->Controller()->States())
      states->State(state->Name) = *state;
    act(*states);
    model.Get<Engine::Animator>()->SetController(states);
  };
  struct Case {
    std::function<void(SceneObject&)> Spoil;
    std::string Type, Message;
    size_t Lines, LinesAfterIt = 0;
  };
  const Case CASES[] = {
      {[](SceneObject&) {}, "Success", "Finded the creature healthbar parent.", 7},
      {[&](SceneObject& model) { _world.Destroy(*skinOf(model)); }, "Error",
       "Fail to load the creature model.", 2},
      {[&](SceneObject& model) { skinOf(model)->Mesh = nullptr; }, "Error", "Fail to find the creature mesh.",
       3},
      {[](SceneObject& model) { model.Get<Engine::Animator>()->SetController(nullptr); }, "Error",
       "Fail to find the creature animations.", 5},
      {[&](SceneObject& model) {
         change(model, [](auto& states) { states.State("Victory").Motion = nullptr; });
       },
       "Warning", "Fail to find the Victory animation", 8, 3},
      {[&](SceneObject& model) {
         change(model, [](auto& states) { states.State("ChargeUp").Loops = false; });
       },
       "Error", "ChargeUp animation doesn't loop", 5},
      {[](SceneObject& model) { Orvex::FindObject(model, "Chest")->SetName("Trunk"); }, "Error",
       "Fail to find the vfx target by Chest", 7, 1},
  };
  for (const Case& one : CASES) {
    _events.ClickAssetSelectButton.Raise(AssetType::Creature, SPECIES, 1);
    SceneObject& model = MakeModel();
    one.Spoil(model);
    _world.Step();
    Load(model.Parent());
    ASSERT_EQ(_log->Lines().size(), one.Lines) << one.Message;
    const LogViewer::Line& line = _log->Lines()[one.Lines - one.LinesAfterIt - 1];
    EXPECT_EQ(line.Message, one.Message);
    EXPECT_EQ(line.Type, one.Type);
    EXPECT_EQ(bool(line.Part), one.Type != "Success") << "what it is about";
  }
  _events.ClickAssetSelectButton.Raise(AssetType::Creature, SPECIES, 1);
  Load(nullptr);
  ASSERT_EQ(_log->Lines().size(), 1u);
  EXPECT_EQ(_log->Lines()[0].Type, "Error");
}

TEST_F(ChecksTest, OfAllCreaturesEachHasALineWithTheWorst) {
  _events.SelectMultiAssets.Raise(AssetType::Creature, {"", SPECIES});
  SceneObject& colourless = MakeModel();
  const auto skin = colourless.GetBelow<Engine::SkinnedRenderer>();
  const auto mesh = Engine::New<Engine::Mesh>(*skin->Mesh);
  mesh->Colours.clear();
  skin->Mesh = mesh;
  Load(MakeModel().Parent());
  Load(nullptr);
  Load(colourless.Parent());
  std::string types;
  for (const LogViewer::Line& line : _log->Lines()) types += line.Type + " ";
  EXPECT_EQ(types, "Pass Error Warning ");
  EXPECT_EQ(CreatureLight(), Engine::Colour(1, 0, 0, 1)) << "the worst of all";
  _events.ClickAssetSelectButton.Raise(AssetType::Creature, SPECIES, 1);
  Load(MakeModel().Parent());
  EXPECT_EQ(CreatureLight(), Engine::Colour(0, 1, 0, 1));
}

}  // namespace
}  // namespace Zal
