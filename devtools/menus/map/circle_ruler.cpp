#include "devtools/menus/map/circle_ruler.h"

#include "engine/rendering/mesh_builder.h"
#include "engine/scene/world.h"
#include "events/debug_menu_events.h"
#include "map/world/render/player_avatar.h"
#include "map/world/render/range_circles.h"

namespace Zal {

void RadarDebugCircleRuler::OnCreated() {
  _circle = Owner().AddChild("Circle").Add<Engine::MeshRenderer>();
  _circle->Shadows = Engine::ShadowCasting::Off;
  State& state = GetWorld().Get<State>();
  _listeners.Add(EventDelegate::ToggleActiveDebugCircleRulerEvent, [this, &state](float metres) {
    state = {metres, !state.IsOn};
    Draw();
  });
  _listeners.Add(EventDelegate::ChangeSizeDebugCircleRulerEvent, [this, &state](float metres) {
    state.Metres = metres;
    Draw();
  });
  Draw();
  EventDelegate::FireInitDebugCircleRulerEvent(_circle->Owner());
}

void RadarDebugCircleRuler::Draw() {
  const State& state = GetWorld().Get<State>();
  _circle->Owner().SetActive(state.IsOn);
  Engine::MeshBuilder circle;
  RangeCircles::AddCircle(circle, state.Metres, Engine::Hex(0xFF3B7C, 0.8f));
  _circle->Mesh = circle.Build("Ruler");
}

void RadarDebugCircleRuler::OnLateFrame() {
  if (const auto player = GetWorld().Find<PlayerAvatar>())
    _circle->Owner().SetPosition(player->Owner().Position());
}

}  // namespace Zal
