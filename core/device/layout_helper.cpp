#include "core/device/layout_helper.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "base/values/text.h"
#include "engine/device/device.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

// Phones of earlier systems tell nothing of their cutouts.
constexpr int32_t FIRST_SDK_WITH_CUTOUTS = 28;

Engine::Device& TheDevice() { return Engine::World::Current().Get<Engine::Device>(); }

bool TellsCutouts() {
  const Engine::DeviceIdentity& identity = TheDevice().Identity;
  return identity.Platform == Engine::Platform::Android && identity.SdkLevel >= FIRST_SDK_WITH_CUTOUTS;
}

Engine::PixelInsets SafeInsets() {
  return TellsCutouts() ? TheDevice().Screen.SafeInsets : Engine::PixelInsets{};
}

LayoutSettings SettingsForThisDevice(const std::vector<LayoutSettings>& settings) {
  for (const LayoutSettings& candidate : settings) {
    for (const std::string& device : candidate.Devices) {
      if (Orvex::ContainsIgnoringCase(TheDevice().Identity.Model, device)) return candidate;
    }
  }
  return {};
}

LayoutPattern SavedPattern() {
  const int32_t saved = Engine::World::Current().Get<Engine::Preferences>().GetInteger(
      LayoutHelper::PREF_LAYOUT_PATTERN_TAG, static_cast<int32_t>(LayoutPattern::Default));
  const bool isKnown = saved >= 0 && saved < static_cast<int32_t>(LAYOUT_PATTERN_NAMES.size());
  return isKnown ? static_cast<LayoutPattern>(saved) : LayoutPattern::Default;
}

void SavePattern(LayoutPattern pattern) {
  Engine::Preferences& preferences = Engine::World::Current().Get<Engine::Preferences>();
  preferences.SetInteger(LayoutHelper::PREF_LAYOUT_PATTERN_TAG, static_cast<int32_t>(pattern));
  preferences.Flush();
}

}  // namespace

struct LayoutHelper::State {
  LayoutSettings Settings;
  Engine::PixelSize InitialResolution = TheDevice().Screen.Size();
  std::optional<std::vector<Engine::PixelRectangle>> Cutouts;
};

LayoutHelper::State& LayoutHelper::TheState() { return Engine::World::Current().Get<State>(); }

void LayoutHelper::Initialize() {
  State& state = TheState();
  state.Settings = {};
  SetResolution(state.InitialResolution);
}

void LayoutHelper::InitializeFromPrefs() {
  State& state = TheState();
  state.Settings = {};
  if (!TellsCutouts()) return;
  state.Settings.LayoutPatternType = SavedPattern();
  if (CurrentLayoutPattern() != LayoutPattern::Default) ApplyLayoutPattern();
}

void LayoutHelper::InitializeFromOnlineOptions(const std::vector<LayoutSettings>& settings) {
  State& state = TheState();
  state.Settings = {};
  if (!TellsCutouts()) return;
  state.Settings = SettingsForThisDevice(settings);
  if (SavedPattern() != CurrentLayoutPattern()) SavePattern(CurrentLayoutPattern());
  ApplyLayoutPattern();
}

LayoutPattern LayoutHelper::CurrentLayoutPattern() { return TheState().Settings.LayoutPatternType; }
const LayoutSettings& LayoutHelper::CurrentSettings() { return TheState().Settings; }

void LayoutHelper::ApplyLayoutPattern() {
  State& state = TheState();
  if (!HasActiveDisplayCutout()) state.Settings.LayoutPatternType = LayoutPattern::Default;
  const bool isDefault = CurrentLayoutPattern() == LayoutPattern::Default;
  SetResolution(isDefault ? state.InitialResolution : TheDevice().Screen.PhysicalSize);
}

void LayoutHelper::SetResolution(Engine::PixelSize size) {
  if (NeedsDownsampling(size)) size = {size.Width / 2, size.Height / 2};
  TheDevice().Screen.SetSize(size);
}

bool LayoutHelper::NeedsDownsampling(Engine::PixelSize size) {
  return std::min(size.Width, size.Height) > 999;
}

int32_t LayoutHelper::InDrawnPixels(int32_t inset) {
  return NeedsDownsampling(TheState().InitialResolution) ? inset / 2 : inset;
}
int32_t LayoutHelper::GetSafeInsetTop() { return InDrawnPixels(SafeInsets().Top); }
int32_t LayoutHelper::GetSafeInsetBottom() { return InDrawnPixels(SafeInsets().Bottom); }
int32_t LayoutHelper::GetSafeInsetLeft() { return InDrawnPixels(SafeInsets().Left); }
int32_t LayoutHelper::GetSafeInsetRight() { return InDrawnPixels(SafeInsets().Right); }

const std::vector<Engine::PixelRectangle>& LayoutHelper::CutoutBoundingRects() {
  auto& cutouts = TheState().Cutouts;
  if (!cutouts) cutouts = TellsCutouts() ? TheDevice().Screen.Cutouts : std::vector<Engine::PixelRectangle>();
  return *cutouts;
}

float LayoutHelper::GetDiagonalScreenSize() {
  const Engine::Screen& screen = TheDevice().Screen;
  const auto width = static_cast<float>(screen.PhysicalSize.Width);
  const auto height = static_cast<float>(screen.PhysicalSize.Height);
  return std::sqrt(width * width + height * height) /
         ((screen.HorizontalDensity + screen.VerticalDensity) * 0.5f);
}

}  // namespace Zal
