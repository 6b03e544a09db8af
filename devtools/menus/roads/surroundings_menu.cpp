#include "base/values/numbers.h"
#include "devtools/menus/roads/road_menus.h"
#include "features/augmented_reality/scene/game_scene_manager.h"
#include "platform/ar/ar_setup.h"

namespace Zal {

namespace {

// What isn't a number changes nothing.
void ListReal(
    DebugMenu& menu, const std::string& label, float& value, void (*onChanged)() = [] {}) {
  menu.Input(label, Orvex::ToText(value), [&value, onChanged](const std::string& typed) {
    const auto number = Orvex::ParseReal(typed);
    if (!number) return;
    value = float(*number);
    onChanged();
  });
}

void SetCreatureAgain() { GameSceneManager::Instance().SetCreatureAgain(); }

}  // namespace

void ShowSurroundingsMenu(DebugMenu& menu) {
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
  ArService* const service = ArSetup::Instance().Service();
  if (service && service->KnowsDepth())
    menu.Buttons({{"Hide behind things", [] { ArSetup::Instance().Service()->SetOcclusion(true); }},
                  {"Stand before them", [] { ArSetup::Instance().Service()->SetOcclusion(false); }}});
}

}  // namespace Zal
