#include "core/device/keep_device_awake.h"

#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

TEST(KeepDeviceAwakeTest, TheLastOneLetsTheScreenGoDark) {
  Engine::World world;
  const Engine::Screen& screen = world.Get<Engine::Device>().Screen;
  Engine::SceneObject &first = world.AddObject("Battle"), &second = world.AddObject("Video");
  first.Add<KeepDeviceAwake>();
  second.Add<KeepDeviceAwake>();
  first.SetActive(false);
  EXPECT_EQ(screen.SleepTimeout, Engine::Screen::NEVER_SLEEP);
  second.SetActive(false);
  EXPECT_EQ(screen.SleepTimeout, Engine::Screen::SLEEP_AS_SET_ON_DEVICE);
}

}  // namespace
}  // namespace Zal
