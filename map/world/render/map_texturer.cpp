#include "map/world/render/map_texturer.h"

#include <algorithm>

#include "engine/rendering/render_settings.h"
#include "engine/scene/world.h"
#include "map/town/town.h"
#include "map/world/render/town_map.h"
#include "map/world/sun_times.h"

namespace Zal {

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
  _current = style == Styles.end() ? 0 : style - Styles.begin();
  _isChosen = true;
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
