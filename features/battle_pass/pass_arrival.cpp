#include "features/battle_pass/pass_arrival.h"

#include "core/tween/animate.h"
#include "data/framework/assets_manager.h"
#include "data/records/events/battle_pass_config.h"
#include "engine/interface/canvas.h"
#include "engine/scene/template.h"
#include "fx/interface/light_rays.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float SIDE = 220, LIGHT = 420, FLIGHT_TIME = 0.9f, PULSE_TIME = 0.5f, GROWTH = 0.25f;
constexpr int PULSES = 3;

Engine::Vector3 CentreOf(const Engine::Component& part) {
  const Engine::Vector2 centre = Engine::RectOf(part).WorldRectangle().Centre();
  return {centre.X, centre.Y, part.Owner().Position().Z};
}

// Over all buttons, with its light behind it.
Engine::SceneObject& AddCard(Engine::SceneObject& button) {
  Engine::SceneObject& object = button.AddChild("Arrival");
  auto& canvas = object.Add<Engine::Canvas>();
  canvas.OverridesSorting = true;
  canvas.SetSortingLayer("MenuOverlay");
  canvas.SortingOrder = 2;
  PutPart(object, {}, {SIDE, SIDE});
  auto& light = object.AddChild("Light").Add<LightRays>();
  light.Colour = Engine::Hex(0xFFC94D);
  PutPart(light.Owner(), {}, {LIGHT, LIGHT});
  auto& picture = Engine::Instantiate(Engine::Template<PreviewImageLoader>(), &object);
  PutPart(picture.Owner(), {}, {SIDE, SIDE});
  const auto config = GetConfiguration<BattlePassConfig>();
  const auto card = config ? config->BattlePassRewardCard.GetNoWarning() : std::nullopt;
  if (card) picture.LoadImageFromBundle(*card);
  return object;
}

}  // namespace

Engine::Routine ShowPassArrival(Engine::World& world) {
  const Engine::Ref<MapButtons> buttons = world.Find<MapButtons>();
  if (!buttons) co_return;
  const Engine::Ref<Engine::Button> button = buttons->Find(MapButtonPlace::Pass);
  if (!button) co_return;
  const Engine::Ref<Engine::SceneObject> card = AddCard(button->Owner());
  const Engine::Vector3 start = CentreOf(*buttons);
  const std::function<void(float)> fly = [=](float progress) {
    if (!card) return;
    card->SetPosition(start + (CentreOf(*button) - start) * progress);
    card->LocalScale = Engine::Vector3(1, 1, 1) * (2 - 1.4f * progress);
  };
  co_await Animate(FLIGHT_TIME, Easing::QuadEaseInOut, fly);
  for (int i = 0; i < PULSES && card; i++) co_await Pulse(button->Owner(), PULSE_TIME, GROWTH);
  if (card) world.Destroy(*card);
}

}  // namespace Zal
