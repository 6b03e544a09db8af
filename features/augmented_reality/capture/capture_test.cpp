#include <gtest/gtest.h>

#include "features/augmented_reality/capture/capture_controls.h"

namespace Zal {
namespace {

TEST(CaptureTest, VideosHaveTheScreensProportionsInSizesThatPlayersTake) {
  const struct {
    Engine::PixelSize Screen, Video;
  } cases[] = {{{1080, 2340}, {720, 1560}},
               {{2340, 1080}, {1560, 720}},
               {{1125, 2436}, {720, 1560}},
               {{540, 1170}, {720, 1560}}};
  for (const auto& [screen, video] : cases) EXPECT_EQ(CaptureControls::GetVideoResolution(screen), video);
}

}  // namespace
}  // namespace Zal
