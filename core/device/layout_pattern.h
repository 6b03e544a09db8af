// What authored data says of the cutouts of a device's screen. Pages keep clear of them by the safe insets, whatever the
// pattern.
#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/fields/value_type.h"

namespace Zal {

enum class LayoutPattern : int32_t {
  iPhoneX,
  NarrowCutout,
  TallCutout,
  WideCutout,
  TallWideCutout,
  DoubleWideCutout,
  Default,  // there is nothing to give way to
  iOSHomeIndicatorOnly,
  TopAutomatic,
  BottomAutomatic,
  AllAutomatic,
  CornerCutout
};
inline constexpr std::array<Engine::EnumerationName, 12> LAYOUT_PATTERN_NAMES = {{{0, "iPhoneX"},
                                                                                  {1, "NarrowCutout"},
                                                                                  {2, "TallCutout"},
                                                                                  {3, "WideCutout"},
                                                                                  {4, "TallWideCutout"},
                                                                                  {5, "DoubleWideCutout"},
                                                                                  {6, "Default"},
                                                                                  {7, "iOSHomeIndicatorOnly"},
                                                                                  {8, "TopAutomatic"},
                                                                                  {9, "BottomAutomatic"},
                                                                                  {10, "AllAutomatic"},
                                                                                  {11, "CornerCutout"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(LayoutPattern) { return LAYOUT_PATTERN_NAMES; }

struct LayoutSettings {
  LayoutPattern LayoutPatternType = LayoutPattern::Default;
  bool AutomaticLayout = false;
  int32_t TopOffset = 0;
  int32_t BottomOffset = 0;
  int32_t LeftOffset = 0;
  int32_t RightOffset = 0;
  // Fragments of the models that these settings are for, in any letter case.
  std::vector<std::string> Devices = {};
};

}  // namespace Zal
