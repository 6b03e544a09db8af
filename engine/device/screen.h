// The device's screen: what it is, which the application or a test sets, and what the game asks of it.
#pragma once
#include <cstdint>
#include <optional>
#include <vector>

namespace Engine {

struct PixelSize {
  int32_t Width = 0;
  int32_t Height = 0;
  bool operator==(const PixelSize&) const = default;
};

struct PixelRectangle {
  int32_t X = 0;
  int32_t Y = 0;
  int32_t Width = 0;
  int32_t Height = 0;
  bool operator==(const PixelRectangle&) const = default;
};

// How far cutouts and rounded corners reach in from each edge.
struct PixelInsets {
  int32_t Top = 0;
  int32_t Bottom = 0;
  int32_t Left = 0;
  int32_t Right = 0;
};

class Screen {
 public:
  // --- The device's facts, in its own pixels
  PixelSize PhysicalSize{1080, 2340};
  float HorizontalDensity = 420;  // dots per inch
  float VerticalDensity = 420;
  PixelInsets SafeInsets;
  std::vector<PixelRectangle> Cutouts;  // from the upper left corner

  // --- What the game asks for
  // The size in which the game is drawn: the physical one until another is set.
  PixelSize Size() const { return _size.value_or(PhysicalSize); }
  void SetSize(PixelSize size) { _size = size; }
  // The part of the drawn size that nothing covers, from the lower left corner.
  PixelRectangle SafeArea() const;

  int32_t RefreshRate = 60;
  // Frames per second; -1 leaves it to the device.
  int32_t TargetFrameRate = -1;
  // How many refreshes a frame waits for; 0 for none.
  int32_t VerticalSyncCount = 1;
  // 0 is the richest.
  int32_t QualityLevel = 0;

  static constexpr int32_t NEVER_SLEEP = -1;
  static constexpr int32_t SLEEP_AS_SET_ON_DEVICE = -2;
  // Seconds without a touch until the screen goes dark, or one of the two above.
  int32_t SleepTimeout = SLEEP_AS_SET_ON_DEVICE;

 private:
  std::optional<PixelSize> _size;
};

}  // namespace Engine
