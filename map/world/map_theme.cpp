#include "map/world/map_theme.h"

#include <algorithm>

#include "data/framework/assets_manager.h"
#include "data/records/events/radar_settings_event.h"
#include "data/records/map/map_object_override.h"
#include "engine/core/log.h"
#include "engine/scene/template.h"
#include "features/live_events/live_events.h"
#include "map/world/sun_times.h"

namespace Zal {

namespace {

float Brightness(const Engine::Colour& colour) { return (colour.R + colour.G + colour.B) / 3; }

// How much of its colour by day a layer has left at another time, which is a little bluer by night.
Engine::Colour LightOn(const Engine::Colour& layer, const Engine::Colour& byDay) {
  constexpr float HUE = 0.4f;
  const float whole = Brightness(layer) / Brightness(byDay);
  const auto part = [whole](float now, float then) {
    return std::min(1.0f, whole + (now / std::max(then, 0.05f) - whole) * HUE);
  };
  return {part(layer.R, byDay.R), part(layer.G, byDay.G), part(layer.B, byDay.B), 1};
}

Engine::Ref<MapTheme> Find(const std::optional<AssetIdentifier>& link) {
  if (!link) return nullptr;
  const std::string& file = link->NameWithinBundle();
  const auto original =
      Engine::World::Current().Get<Engine::Templates>().Find(file.substr(0, file.find('.')));
  return original ? original->Get<MapTheme>() : nullptr;
}

const TownColours& ColoursAt(DayMoment moment) {
  switch (moment) {
    case DayMoment::Dawn:
      return TownColours::DAWN;
    case DayMoment::Dusk:
      return TownColours::DUSK;
    case DayMoment::Night:
      return TownColours::NIGHT;
    default:
      return TownColours::DAY;
  }
}

}  // namespace

Engine::Colour MapTheme::Paint(std::string_view layer, const Engine::Colour& colour) const {
  const auto tint = std::ranges::find(Tints, layer, &Tint::Layer);
  const auto town = std::ranges::find(TownColours::LAYERS, layer, &TownColours::Layer::Name);
  if (tint == Tints.end() || town == TownColours::LAYERS.end()) return colour;
  const Engine::Colour &own = tint->Colour, light = LightOn(colour, TownColours::DAY.*town->Colour);
  return Lerp(colour, {own.R * light.R, own.G * light.G, own.B * light.B, own.A}, tint->Share);
}

Engine::Ref<MapTheme> MapTheme::Current() {
  const auto settings = GetConfiguration<RadarSetting>();
  if (!settings) return nullptr;
  const auto usual = settings->MapTemplate.GetNoWarning();
  const auto season = LiveEvents<RadarSettingsEvent>::Current();
  if (!season) return Find(usual);
  const auto others = settings->MapTemplateOverride.GetNoWarning();
  for (const auto& item : others ? others->RadarPrefabItemList : std::vector<Ptr<RadarPrefabItem>>()) {
    if (item && item->RadarSceneSetting == season->RadarSceneSettingEnum)
      return Find(item->Prefab.GetNoWarning());
  }
  Engine::LogError("Map", "The radar settings' MapTemplateOverride has no theme for the scene setting " +
                              std::to_string(static_cast<int32_t>(season->RadarSceneSettingEnum)) +
                              ": the map keeps its usual one.");
  return Find(usual);
}

TownColours MapTheme::CurrentColours() {
  TownColours colours = ColoursAt(SunTimes::Instance().GetDayMoment());
  const auto theme = Current();
  for (const auto& [name, colour] : TownColours::LAYERS) {
    if (theme) colours.*colour = theme->Paint(name, colours.*colour);
  }
  return colours;
}

}  // namespace Zal
