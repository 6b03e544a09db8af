#include "creatures/figure/mascot.h"

#include "creatures/figure/figure.h"
#include "engine/interface/image.h"
#include "engine/interface/layout_element.h"
#include "engine/scene/world.h"

namespace Zal {

void Mascot::OnEnabled() {
  FigureView::OnEnabled();
  Engine::SceneObject& model = GetWorld().AddObject("Mascot");
  GetWorld().Scenes.KeepAcrossScenes(model);  // scenes change behind what it is shown on
  AddFigure(model, FigurePlan::OfMascot(), "Mascot");
  Take(model);
}

void Mascot::OnDisabled() { RemoveModel(); }

void Mascot::SitOn(const Engine::Component& popup, const std::string& state) {
  constexpr float WIDTH = 420, HEIGHT = 340, BEHIND_EDGE = 6;
  const Engine::Ref<Engine::SceneObject> panel = popup.Owner().FindChild("Panel");
  if (!panel || panel->FindChild("Mascot")) return;
  Engine::SceneObject& place = panel->AddChild("Mascot");
  place.Add<Engine::LayoutElement>().IgnoresLayout = true;
  Engine::RectTransform& rectangle = Engine::RectOf(place);
  rectangle.SetAnchors({0.5f, 1}, {0.5f, 1});
  rectangle.SetPivot({0.5f, 0});
  rectangle.SetSize({WIDTH, HEIGHT});
  rectangle.SetAnchoredPosition({0, -BEHIND_EDGE});
  place.Add<Mascot>().Do(state);
}

}  // namespace Zal
