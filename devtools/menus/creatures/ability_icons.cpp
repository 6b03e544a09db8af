#include "devtools/menus/creatures/ability_icons.h"

#include <algorithm>
#include <cmath>

#include "creatures/abilities/ability_model_provider.h"
#include "devtools/framework/debug_factory.h"
#include "devtools/menus/creatures/exported_files.h"
#include "engine/painter/painter.h"
#include "engine/scene/template.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr const char* FOLDER = "GeneratedAbilityIcons";
constexpr float HEIGHT = 190, SCALE = 1.3f;

AbilityIconController& AddIcon(Engine::SceneObject& room, float x, AbilityIconController::Bypass bypass) {
  AbilityIconController& icon = Engine::Instantiate(Engine::Template<AbilityIconController>(), &room);
  PutPart(icon.Owner(), {x, 0}, {AbilityIconApplier::SIDE, AbilityIconApplier::SIDE});
  icon.Owner().LocalScale = Engine::Vector3(1, 1, 1) * SCALE;
  icon.ForcedBypass = bypass;
  return icon;
}

Engine::Picture Cut(Engine::Picture& screen, const Engine::Rectangle& area) {
  const auto bounded = [](float place, int size) { return std::clamp(int(std::floor(place)), 0, size); };
  const int left = bounded(area.Left(), screen.Width()), right = bounded(area.Right(), screen.Width());
  const int top = bounded(float(screen.Height()) - area.Top(), screen.Height());
  const int bottom = bounded(float(screen.Height()) - area.Bottom(), screen.Height());
  if (right <= left || bottom <= top)
    throw Engine::InvalidOperation("The icons can't be seen: scroll them into view.");
  Engine::Picture piece(right - left, bottom - top);
  for (int y = top; y < bottom; y++)
    std::copy(screen.Pixels(y) + left, screen.Pixels(y) + right, piece.Pixels(y - top));
  return piece;
}

void SavePicturesOf(const AbilityIcons::View& view, const std::string& name) {
  Engine::Picture screen = Engine::Painter::Paint(view.Drawn->GetWorld());
  for (const auto& [icon, suffix] :
       {std::pair(view.Composed, "_Generated.png"), std::pair(view.Drawn, "_old.png")}) {
    const std::string path =
        ExportedFiles::PathOf(std::string(FOLDER) + "/" + ExportedFiles::NameFor(name + suffix));
    Engine::SavePng(Cut(screen, Engine::RectOf(*icon).WorldRectangle()), path);
  }
}

// One after the other, on the page, and then the chosen one again.
Engine::Routine SaveAll(std::string species, std::vector<Ptr<AbilityModel>> abilities,
                        Ptr<AbilityModel> chosen, AbilityIcons::View view) {
  constexpr double TIME_TO_LOAD = 0.4;
  DebugMenuPage& page = DebugFactory::Instance().Page();
  for (const auto& ability : abilities) {
    if (!view.Drawn || !view.Composed) co_return;
    view.Show(*ability);
    co_await Engine::UnscaledSeconds(TIME_TO_LOAD);
    co_await Engine::EndOfFrame();
    if (!view.Drawn || !view.Composed) co_return;
    try {
      SavePicturesOf(view, species + "_" + ability->GetLocalizedAbilityName());
    } catch (const Engine::Error& error) {
      page.Tell(error.what());
      co_return;
    }
  }
  view.Show(*chosen);
  page.Tell("Saved in " + ExportedFiles::PathOf(FOLDER));
}

}  // namespace

void AbilityIcons::View::Show(const AbilityModel& ability) const {
  Drawn->SetIcon(ability);
  Composed->SetIcon(ability);
}

void AbilityIcons::LookUp(const Ptr<CreatureStaticData>& species) {
  if (species == _species) return;
  _species = species;
  _chosen = 0;
  const AbilityModelProvider provider(species, AbilityDisplay{.IsOneVsOne = true});
  _abilities = provider.GetActiveAbilities();
  for (const auto& passive : provider.GetPassiveAbilities()) _abilities.push_back(passive);
}

void AbilityIcons::List(DebugMenu& menu, const Ptr<CreatureStaticData>& species) {
  LookUp(species);
  menu.Heading("Abilities");
  if (_abilities.empty()) return;
  const Ptr<AbilityModel> ability = _abilities[_chosen];
  std::vector<std::string> names;
  for (const auto& one : _abilities) names.push_back(one->GetLocalizedAbilityName());
  menu.Choice("Ability", names, _chosen, [this](size_t place) { _chosen = place; });
  menu.Room(species->DevName + std::to_string(_chosen), HEIGHT, [this, ability](Engine::SceneObject& room) {
    using Bypass = AbilityIconController::Bypass;
    _view = {AddIcon(room, -140, Bypass::ForceLegacyIcon), AddIcon(room, 140, Bypass::ForceGenerated)};
    _view.Show(*ability);
  });
  menu.Buttons({{"Save icons", [this, ability] { Save({ability}); }},
                {"Save icons of all", [this] { Save(_abilities); }}});
  menu.Value("Folder", ExportedFiles::LinesOf(FOLDER));
  menu.Button("Open folder", [] { ExportedFiles::Open(FOLDER); });
}

void AbilityIcons::Save(const std::vector<Ptr<AbilityModel>>& abilities) const {
  DebugFactory::Instance().Page().Start(SaveAll(_species->DevName, abilities, _abilities[_chosen], _view));
}

}  // namespace Zal
