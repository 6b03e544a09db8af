// A living creature as a part of the interface, as large as its rectangle, which holds it whatever it does. It turns a
// little, so that one sees it from more than one side.
//
//   _figure->Show(species->GetCreatureSkinAsset(CreatureType::Lab));
//   _figure->Do("Interaction");      // a state of its animator
#pragma once
#include <optional>

#include "creatures/figure/figure_reach.h"
#include "data/framework/asset_identifier.h"
#include "engine/interface/mesh_graphic.h"

namespace Zal {

class FigureView : public Engine::MeshGraphic {
 public:
  // As soon as the model is there.
  void Show(const AssetIdentifier& model);
  void Do(const std::string& state);
  void TakeShape() override;

 protected:
  // A model of the view's own, which goes with it.
  void Take(Engine::SceneObject& model);
  void RemoveModel();

 private:
  void OnCreated() override {
    IsRaycastTarget = false;
    HasSmoothEdges = true;
  }
  void OnLateFrame() override;
  Engine::Ref<Engine::Animator> Animator() const;
  void OnDestroyed() override { RemoveModel(); }

  std::string _asked;                       // the model that counts, of several that were asked for
  Engine::Ref<Engine::SceneObject> _model;  // lives in the world, where nobody sees it
  Engine::Ref<Engine::SkinnedRenderer> _skin;
  std::optional<FigureReach> _reach;
  FigureReach::Room _room;   // for what it does
  FigureReach::Room _shown;  // goes over to that
  std::string _state;        // for a model that is on its way
};

}  // namespace Zal
