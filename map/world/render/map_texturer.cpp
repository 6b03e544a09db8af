#include "map/world/render/map_texturer.h"

#include <algorithm>

#include "engine/core/contains.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/world.h"
#include "map/town/town.h"
#include "map/world/map_theme.h"
#include "map/world/render/town_map.h"
#include "map/world/sun_times.h"

namespace Zal {

namespace {

MapTexturer::Style StyleOf(std::vector<DayMoment> moments, const TownColours& colours) {
  MapTexturer::Style style{std::move(moments), {}, colours.Haze, colours.Sky};
  for (const auto& [name, colour] : TownColours::LAYERS)
    style.Modifiers.push_back({std::string(name), colours.*colour});
  return style;
}

}  // namespace

bool MapTexturer::Style::IsFor(DayMoment moment) const { return Engine::Contains(DayMoments, moment); }

void MapTexturer::OnCreated() {
  if (!Styles.empty()) return;
  Styles = {StyleOf({DayMoment::Day}, TownColours::DAY), StyleOf({DayMoment::Dawn}, TownColours::DAWN),
            StyleOf({DayMoment::Dusk}, TownColours::DUSK), StyleOf({DayMoment::Night}, TownColours::NIGHT)};
}

void MapTexturer::Init() {
  const DayMoment moment = SunTimes::Instance().GetDayMoment();
  const auto style = std::ranges::find_if(Styles, [moment](const Style& each) { return each.IsFor(moment); });
  _style = style == Styles.end() ? Styles.at(0) : *style;
  if (const auto theme = MapTheme::Current()) {
    for (auto& [layer, colour] : _style.Modifiers) colour = theme->Paint(layer, colour);
  }
  _isChosen = true;
  if (!_sky) _sky = Owner().AddChild("Sky").Add<TownSky>();
  _sky->Show(moment == DayMoment::Night ? TownSky::Time::Night : TownSky::Time::Day);
  Apply();
}

void MapTexturer::Apply() {
  if (!_isChosen) return;
  Engine::RenderSettings& settings = GetWorld().Get<Engine::RenderSettings>();
  settings.HasFog = true;
  settings.FogColour = CurrentStyle().Fogcolor;
  settings.AmbientSky = CurrentStyle().AmbienColor;
  // The camera stands behind the player, and sees farther ahead of him.
  settings.FogStart = TownMap::SIGHT * 0.55f;
  settings.FogEnd = TownMap::SIGHT * 1.2f;
}

}  // namespace Zal
