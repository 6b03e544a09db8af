#include "ui/shell/panel_above_game.h"

#include "engine/interface/canvas.h"
#include "engine/interface/image.h"

namespace Zal {

Engine::Ref<Engine::SceneObject> PutOnPanelAboveGame(Engine::SceneObject& page, int32_t order) {
  const std::vector<Engine::SceneObject*> parts = page.Children();
  auto& canvas = page.Add<Engine::Canvas>();
  canvas.SetSortingLayer("Error");
  canvas.SortingOrder = order;
  page.Add<Engine::Image>().Colour = Engine::Hex(0x000000, 0.6f);
  Engine::SceneObject& panel = page.AddChild("Panel");
  panel.Add<Engine::Panel>();
  panel.Add<Engine::Image>();
  for (Engine::SceneObject* const part : parts) part->SetParent(&panel);
  return panel;
}

}  // namespace Zal
