#include "base/values/numbers.h"
#include "devtools/menus/roads/road_menus.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "features/augmented_reality/scene/game_scene_manager.h"
#include "platform/ar/ar_setup.h"

namespace Zal {

namespace {

// What isn't a number changes nothing.
void ListReal(DebugMenu& menu, const std::string& label, float& value, void (*onChanged)() = [] {}) {
  menu.Input(label, Orvex::ToText(value), [&value, onChanged](const std::string& typed) {
    const auto number = Orvex::ParseReal(typed);
    if (!number) return;
    value = float(*number);
    onChanged();
  });
}

void SetCreatureAgain() { GameSceneManager::Instance().SetCreatureAgain(); }

// All pixels that the device has, or as many as the game has chosen.
void ListResolution(DebugMenu& menu) {
  static std::optional<Engine::PixelSize> usual;  // stays when the menu is closed
  Engine::Screen& screen = Engine::World::Current().Get<Engine::Device>().Screen;
  const Engine::PixelSize size = screen.Size();
  menu.Value("Resolution", std::to_string(size.Width) + " x " + std::to_string(size.Height));
  menu.Switch("Higher quality", usual.has_value(), [&screen](bool isOn) {
    if (isOn) usual = screen.Size();
    screen.SetSize(isOn ? screen.PhysicalSize : usual.value_or(screen.Size()));
    if (!isOn) usual.reset();
  });
}

}  // namespace

void ShowSurroundingsMenu(DebugMenu& menu) {
  ListResolution(menu);
  if (!GameSceneManager::IsValid()) return menu.Value("Surroundings", "not seen");
  const GameSceneManager& scene = GameSceneManager::Instance();
  DinoSpawner& spawner = scene.Spawner();
  menu.Switch("Fit creature", spawner.FitsIntoView, [&spawner](bool isOn) {
    spawner.FitsIntoView = isOn;
    SetCreatureAgain();
  });
  ListReal(menu, "Height above floor", spawner.HeightAboveFloor, &SetCreatureAgain);
  ARLighting& lighting = scene.Lighting();
  menu.Value("Light", Orvex::ToText(lighting.AmbientIntensity()));
  ListReal(menu, "Added light", lighting.RemappedAmbient);
  ListReal(menu, "Light times", lighting.LightingMultiplier);
  menu.Value("Known of it", lighting.KnownOfLight());
  menu.Switch("Follow all that is known", lighting.UsesLightEstimationV2(),
              [&lighting](bool isOn) { lighting.UseLightEstimationV2(isOn); });
  menu.Switch("Scale ambience", lighting.ScalesAmbient(),
              [&lighting](bool isOn) { lighting.ScaleAmbient(isOn); });
  menu.Switch("Show surfaces", scene.Planes().IsPlanesVisible,
              [&scene](bool isOn) { scene.Planes().IsPlanesVisible = isOn; });
  if (const auto floor = ArPlaneManager::FindLowestPlane())
    menu.Value("Floor", Orvex::ToText(floor->Position.Y));
  ArService* const service = ArSetup::Instance().Service();
  if (service)
    menu.Switch("Look for each light", service->WantedLight == LightKnowledge::Detailed, [](bool isOn) {
      ArSetup::Instance().Service()->WantedLight = isOn ? LightKnowledge::Detailed : LightKnowledge::Basic;
    });
  if (service && service->KnowsDepth())
    menu.Switch("Things hide the creature", service->HasOcclusion(),
                [](bool isOn) { ArSetup::Instance().Service()->SetOcclusion(isOn); });
}

}  // namespace Zal
