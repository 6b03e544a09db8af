#include <algorithm>
#include <sstream>

#include "engine/core/log.h"
#include "engine/core/name_words.h"
#include "engine/files/directories.h"
#include "engine/interface/automatic_layout.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/rect_transform.h"
#include "engine/interface/text.h"
#include "engine/scene/world.h"

namespace Engine {

namespace {

constexpr std::string_view REGIONS[] = {"top left", "top",         "top right", "left",         "centre",
                                        "right",    "bottom left", "bottom",    "bottom right", "whole"};
// More of them are no longer what the screen is for.
constexpr int MOST_MAIN_ACTIONS = 4;

ScreenRegion RegionOfRole(const SceneObject& part, PartRole role, bool hasFewActions) {
  if (role == PartRole::Backdrop) return ScreenRegion::Whole;
  if (role == PartRole::Title) return ScreenRegion::Top;
  if (role == PartRole::Action && hasFewActions) return ScreenRegion::Bottom;
  if (role != PartRole::Corner) return ScreenRegion::Centre;
  return HasWord(part.Name(), {"back", "info", "help"}) ? ScreenRegion::TopLeft : ScreenRegion::TopRight;
}

// What is named by a layout lies over the world: texts need something dark behind them there.
void PutOnPlate(AutomaticPlace& place) {
  if (place.Role == PartRole::Text && place.Region != ScreenRegion::Centre) place.Role = PartRole::Counter;
}

// What the screen is there for: a large button at its foot.
void MakeMain(SceneObject& button) {
  button.Add<LayoutElement>().Prefer({600, 156});
  if (const Ref<Text> label = button.GetBelow<Text>(Search::All)) label->FontSize = 56;
}

// Several buttons side by side, and those at the sides, are tiles: a symbol over a small label.
void MakeTiles(const std::vector<SceneObject*>& parts) {
  const auto isButtonIn = [](SceneObject& part, ScreenRegion region) {
    const AutomaticPlace& place = RectOf(part).Automatic;
    return place.Region == region && place.Role == PartRole::Action;
  };
  for (int i = 0; i < int(ScreenRegion::Whole); i++) {
    const auto region = static_cast<ScreenRegion>(i);
    if (region == ScreenRegion::Centre) continue;
    const auto count = std::count_if(parts.begin(), parts.end(),
                                     [&](SceneObject* part) { return isButtonIn(*part, region); });
    if (count < 3 && region != ScreenRegion::Left && region != ScreenRegion::Right) continue;
    for (SceneObject* part : parts) {
      if (!isButtonIn(*part, region)) continue;
      RectOf(*part).Automatic.Role = PartRole::Tile;
      const Ref<Text> label = part->GetBelow<Text>(Search::All);
      if (!label) continue;
      label->FontSize = 28;
      label->Alignment = TextAlignment::Bottom;
      label->Rect().SetOffsetMin({10, 16});
      label->Rect().SetOffsetMax({-10, 0});
    }
  }
}

// The parts of a list are called like it, with a number each.
bool IsCalled(const SceneObject& part, const std::string& name) {
  return part.Name() == name || part.Name().starts_with(name + " ");
}

void ReadRegions(const std::string& file, const std::vector<SceneObject*>& parts) {
  std::istringstream lines(file);
  for (std::string line; std::getline(lines, line);) {
    const size_t colon = line.find(':');
    if (line.starts_with('#') || colon == line.npos) continue;
    const std::string heading = line.substr(0, colon);
    const bool isMain = heading == "main";
    const auto region = std::find(std::begin(REGIONS), std::end(REGIONS), isMain ? "bottom" : heading);
    std::istringstream names(line.substr(colon + 1));
    for (std::string name; names >> name;) {
      bool isFound = false;
      for (SceneObject* part : parts) {
        if (region == std::end(REGIONS) || !IsCalled(*part, name)) continue;
        AutomaticPlace& place = RectOf(*part).Automatic;
        place.Region = static_cast<ScreenRegion>(region - std::begin(REGIONS));
        PutOnPlate(place);
        if (isMain) MakeMain(*part);
        isFound = true;
      }
      if (!isFound) LogMistake("Engine.Interface", "A layout can't place " + name + ": " + line);
    }
  }
}

}  // namespace

void FindRegions(SceneObject& screen) {
  const std::vector<SceneObject*> parts = screen.Children();
  const auto isAction = [](SceneObject* part) { return RectOf(*part).Automatic.Role == PartRole::Action; };
  const bool hasFewActions = std::count_if(parts.begin(), parts.end(), isAction) <= MOST_MAIN_ACTIONS;
  for (SceneObject* part : parts) {
    AutomaticPlace& place = RectOf(*part).Automatic;
    place.Region = RegionOfRole(*part, place.Role, hasFewActions);
  }
  const Folder& package = screen.GetWorld().Get<Directories>().Package;
  if (const auto file = package.ReadIfThere("layouts/" + screen.Name() + ".txt")) ReadRegions(*file, parts);
  MakeTiles(parts);
}

}  // namespace Engine
