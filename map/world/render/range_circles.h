// The circles around the player on the map: what is near him, with an arc on the side to which his device points, and,
// with its distance written on it, how far his drone flies, which is farther for subscribers.
#pragma once
#include "engine/interface/canvas.h"
#include "engine/interface/text.h"
#include "engine/rendering/mesh_renderer.h"
#include "ui/main_menu/map_hud.h"

namespace Engine {
class MeshBuilder;
}

namespace Zal {

// Hangs in the world.
class RangeLabel : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_canvas", Canvas, Engine::OnSameObject{});
    fields("_text", Text);
  }
  void ArrangeTemplate() override;

  Engine::Ref<Engine::Canvas> Canvas;
  Engine::Ref<Engine::Text> Text;
};

class RangeCircles : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // A circle on the ground, or the part of it that lies ahead. The width is that of its line, in metres.
  static constexpr int PIECES = 72;  // of a whole circle
  static void AddCircle(Engine::MeshBuilder& builder, float radius, const Engine::Colour& colour,
                        int pieces = PIECES, float width = 2.5f);

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnLateFrame() override;
  void OnDestroyed() override { _hud.Stop(); }

  void TurnCompass();
  void SetRangeVisual();
  void SetRangeText();

  Engine::Ref<Engine::MeshRenderer> _shortRange, _radarRange, _compassArc;
  Engine::Ref<RangeLabel> _label;
  float _droneRange = 0;  // metres
  MapHud _hud;
};

}  // namespace Zal
