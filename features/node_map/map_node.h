// A place on a map, as the player sees and touches it: a round stone whose colour and sign say at a glance whether it is
// closed, open, the next one to go to, or done. Maps of any kind put one on each of their places.
//
//   MapNode& node = MapNode::PlaceOn(scene, plan.Places[i]);
//   node.SetTitle("3");
//   node.Show(MapNode::Look::Next);
//   _listeners.Add(node.Clicked, ...);
#pragma once
#include "engine/core/listeners.h"
#include "engine/interface/canvas.h"
#include "engine/interface/text.h"
#include "engine/physics/collider.h"
#include "engine/rendering/mesh_renderer.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class MapNode : public Engine::Component, public Engine::IPressListener {
 public:
  enum class Look { Closed, Open, Next, Done };

  static MapNode& PlaceOn(Engine::SceneObject& parent, Engine::Vector3 place);

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(Look look);
  Look GetLook() const { return _look; }
  // Swells, and comes back with another look.
  Engine::Routine ChangeTo(Look look);
  // What the stone says, unless it is closed: a number, or the symbol of what waits there, as in "<sprite=heart>".
  void SetTitle(const std::string& title);
  // A line below it, such as the stars of the difficulties; may be empty.
  void SetMarks(const std::string& marks);
  // Larger, for what ends a map.
  void SetBoss(bool isBoss);
  // A picture over the node of what waits there; none takes it away.
  void SetReward(const Engine::Ptr<RewardData>& reward);
  // The arrow over the next place. Tutorials hide it while they point to something themselves.
  void SetPointerHidden(bool isHidden);

  // Presses do nothing while it is false.
  bool IsEnable = true;
  Engine::Event<> Clicked;

 private:
  void OnFrame() override;
  void OnLateFrame() override;
  void OnPressed() override;
  void OnClicked() override;

  Engine::Ref<Engine::MeshRenderer> _stone;
  Engine::Ref<Engine::Canvas> _sign, _rewardSign;
  Engine::Ref<Engine::Text> _title, _marks, _pointer;
  Engine::Ref<Engine::Image> _rewardPlate;
  Engine::Ref<RewardPreviewLoader> _reward;
  Look _look = Look::Closed;
  std::string _text;
  float _size = 1;
  float _pressedFor = 0;  // seconds until it has come up again
  bool _isPointerHidden = false;
};

}  // namespace Zal
