// Adapts the game to the phone's screen: the pattern of its cutouts, the safe insets, and half the resolution
// on large screens. Main thread only.
#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

#include "core/device/layout_pattern.h"
#include "engine/device/screen.h"

namespace Zal {

class LayoutHelper {
 public:
  // When the application starts, before the first scene.
  static void Initialize();
  // Takes up the pattern that was saved last, before authored data is there.
  static void InitializeFromPrefs();
  // Takes the first settings that are for this device, and saves their pattern.
  static void InitializeFromOnlineOptions(const std::vector<LayoutSettings>& settings);

  static LayoutPattern CurrentLayoutPattern();
  // With their offsets; all default when none are for this device.
  static const LayoutSettings& CurrentSettings();

  // --- In pixels of the size in which the game is drawn
  static int32_t GetSafeInsetTop();
  static int32_t GetSafeInsetBottom();
  static int32_t GetSafeInsetLeft();
  static int32_t GetSafeInsetRight();

  // Read once: a cutout doesn't come and go.
  static const std::vector<Engine::PixelRectangle>& CutoutBoundingRects();
  static bool HasActiveDisplayCutout() { return !CutoutBoundingRects().empty(); }

  // In inches.
  static float GetDiagonalScreenSize();

  // Whether a screen is so large that half its resolution does.
  static bool NeedsDownsampling(Engine::PixelSize size);

  static constexpr std::string_view PREF_LAYOUT_PATTERN_TAG = "LayoutPatternTag";

 private:
  struct State;
  static State& TheState();
  static void ApplyLayoutPattern();
  static void SetResolution(Engine::PixelSize size);
  static int32_t InDrawnPixels(int32_t inset);
};

}  // namespace Zal
