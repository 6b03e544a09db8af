#include "map/world/render/map_texturer.h"

#include <algorithm>

#include "data/records/events/radar_settings_event.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "features/live_events/live_events.h"
#include "map/town/town.h"
#include "map/world/render/town_map.h"
#include "map/world/sun_times.h"

namespace Zal {

using Engine::Hex;

namespace {

MapTexturer::Style StyleOf(std::vector<DayMoment> moments, const TownColours& colours) {
  return {std::move(moments),
          {{"ground", colours.Ground},
           {"street", colours.Street},
           {"main street", colours.MainStreet},
           {"kerb", colours.Kerb},
           {"park", colours.Park},
           {"water", colours.Water},
           {"wall", colours.Wall},
           {"roof", colours.Roof},
           {"forest", colours.Tree},
           {"window", colours.Window},
           {"light", colours.Light},
           {"glow", colours.Glow}},
          colours.Haze,
          colours.Sky};
}

// What a season makes of some layers by day: its colour, and how much of it.
struct SeasonColour {
  std::string_view Layer;
  Engine::Colour Colour;
  float Share;
};

std::vector<SeasonColour> ColoursOf(RadarSceneSettingEnum season) {
  using enum RadarSceneSettingEnum;
  switch (season) {
    case Winter:
    case WinterSports:
    case Xmas:
    case NewYear:
      return {{"ground", Hex(0xD5E6F5), 0.5f},
              {"park", Hex(0xD5E6F5), 0.65f},
              {"roof", Hex(0xFFFFFF), 0.7f},
              {"forest", Hex(0xBFDCE2), 0.6f},
              {"water", Hex(0xC4E6F6), 0.7f}};
    case Fall:
    case BackToSchool:
    case Thanksgiving:
      return {
          {"forest", Hex(0xE5892C), 0.8f}, {"park", Hex(0xC9B04E), 0.6f}, {"ground", Hex(0xD6BE74), 0.45f}};
    case Halloween:
      return {
          {"forest", Hex(0xDB5F1C), 0.85f}, {"park", Hex(0x8A6FA8), 0.5f}, {"roof", Hex(0x5E3C86), 0.55f}};
    case CherryBlossom:
    case Easter:
    case Valentines:
    case GoldenWeek:
      return {{"forest", Hex(0xF9A6CB), 0.85f}, {"park", Hex(0xBCE48C), 0.5f}};
    case Summer:
    case SummerSports:
    case Campfire:
    case IndependenceDay:
      return {
          {"park", Hex(0xE2D479), 0.45f}, {"ground", Hex(0xEAD993), 0.5f}, {"water", Hex(0x2FD3E4), 0.5f}};
    default:
      return {};
  }
}

float Brightness(const Engine::Colour& colour) { return (colour.R + colour.G + colour.B) / 3; }

// In the dark, a season is as dark as the rest.
void DressUp(MapTexturer::Style& style, RadarSceneSettingEnum season) {
  const std::vector<SeasonColour> colours = ColoursOf(season);
  for (auto& [layer, colour] : style.Modifiers) {
    const auto found = std::ranges::find(colours, layer, &SeasonColour::Layer);
    if (found == colours.end()) continue;
    const MapTexturer::Style day = StyleOf({}, TownColours::DAY);
    const auto byDay = std::ranges::find(day.Modifiers, layer, &MapTexturer::LayerModifier::LayerName);
    const float light = std::min(1.0f, Brightness(colour) / Brightness(byDay->Colour));
    const Engine::Colour& own = found->Colour;
    colour = Lerp(colour, {own.R * light, own.G * light, own.B * light, colour.A}, found->Share);
  }
}

}  // namespace

bool MapTexturer::Style::IsFor(DayMoment moment) const {
  return std::ranges::find(DayMoments, moment) != DayMoments.end();
}

void MapTexturer::OnCreated() {
  if (!Styles.empty()) return;
  Styles = {StyleOf({DayMoment::Day}, TownColours::DAY), StyleOf({DayMoment::Dawn}, TownColours::DAWN),
            StyleOf({DayMoment::Dusk}, TownColours::DUSK), StyleOf({DayMoment::Night}, TownColours::NIGHT)};
}

void MapTexturer::Init() {
  const DayMoment moment = SunTimes::Instance().GetDayMoment();
  const auto style = std::ranges::find_if(Styles, [moment](const Style& each) { return each.IsFor(moment); });
  _style = style == Styles.end() ? Styles.at(0) : *style;
  if (const auto season = LiveEvents<RadarSettingsEvent>::Current())
    DressUp(_style, season->RadarSceneSettingEnum);
  _isChosen = true;
  if (!_sky) _sky = Owner().AddChild("Sky").Add<TownSky>();
  _sky->Show(moment == DayMoment::Night ? TownSky::Time::Night : TownSky::Time::Day);
  Apply();
}

void MapTexturer::OnEnabled() {
  LiveEvents<RadarSettingsEvent>::Follow(_listeners, &EventDelegate::ReloadMap);
  Apply();
}

void MapTexturer::Apply() {
  if (!_isChosen) return;
  Engine::RenderSettings& settings = GetWorld().Get<Engine::RenderSettings>();
  settings.HasFog = true;
  settings.FogColour = CurrentStyle().Fogcolor, settings.AmbientSky = CurrentStyle().AmbienColor;
  // The camera stands behind the player, and sees farther ahead of him.
  settings.FogStart = TownMap::SIGHT * 0.55f, settings.FogEnd = TownMap::SIGHT * 1.2f;
}

}  // namespace Zal
