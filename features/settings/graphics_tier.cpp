#include "features/settings/graphics_tier.h"

#include <algorithm>

#include "engine/device/device.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

constexpr const char* PREFERENCE = "FENRIX.Graphics.Tier";
constexpr int32_t SLOWEST = 24;  // frames a second that still look like a movement

}  // namespace

GraphicsTier GraphicsTiers::EvaluateHardware(int64_t memoryInMegabytes) {
  if (memoryInMegabytes <= 2048) return GraphicsTier::VeryLow;
  if (memoryInMegabytes < 3072) return GraphicsTier::Low;
  return memoryInMegabytes < 4096 ? GraphicsTier::Medium : GraphicsTier::High;
}

GraphicsTier GraphicsTiers::Apply(Engine::World& world) {
  auto& preferences = world.Get<Engine::Preferences>();
  auto& device = world.Get<Engine::Device>();
  constexpr int32_t UNKNOWN = -1;
  int32_t tier = preferences.GetInteger(PREFERENCE, UNKNOWN);
  if (tier < int32_t(GraphicsTier::High) || tier > int32_t(GraphicsTier::VeryLow)) {
    tier = int32_t(EvaluateHardware(int64_t(device.Memory.Figures().Total >> 20)));
    preferences.SetInteger(PREFERENCE, tier);
    preferences.Flush();
  }
  device.Screen.QualityLevel = tier;
  return GraphicsTier(tier);
}

int32_t GraphicsTiers::MaxFrameRate(GraphicsTier tier) {
  return tier == GraphicsTier::High || tier == GraphicsTier::Medium ? 60 : 30;
}

int32_t GraphicsTiers::PowerSaveFrameRate(GraphicsTier tier) {
  return std::max(MaxFrameRate(tier) / 2, SLOWEST);
}

}  // namespace Zal
