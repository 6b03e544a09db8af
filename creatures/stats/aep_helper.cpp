#include "creatures/stats/aep_helper.h"

#include <cmath>
#include <cstdio>

#include "engine/interface/text.h"

namespace Zal {

namespace {

std::string HexOf(const Engine::Colour& colour) {
  const auto byte = [](float part) { return static_cast<unsigned>(std::lround(part * 255)); };
  char code[9];
  std::snprintf(code, sizeof code, "%02X%02X%02X%02X", byte(colour.R), byte(colour.G), byte(colour.B),
                byte(colour.A));
  return code;
}

}  // namespace

void AEPHelper::SetAepTextColor(Engine::Text& text, int32_t level, bool isMaxLevel, bool isClamped) {
  text.Colour = isClamped    ? ColorClampedAep
                : isMaxLevel ? ColorMaxAep
                : level >= 1 ? ColorAep
                             : Engine::Colour();
  if (isClamped || (!isMaxLevel && level < 1)) return;
  text.SetText(text.GetText() + "<sprite name=\"Arrow\" color=#" + HexOf(text.Colour) + ">");
}

std::optional<AssetIdentifier> AEPHelper::GetRosterAEPIcon(std::string_view name) {
  if (name != ATTACK && name != HEALTH && name != SPEED && name != UPGRADE) return std::nullopt;
  return AssetIdentifier("creaturecard", "Icon_Stats_" + std::string(name) + ".png",
                         BundleSource::StreamingAssets);
}

}  // namespace Zal
