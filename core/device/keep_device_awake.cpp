#include "core/device/keep_device_awake.h"

#include "engine/device/device.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

struct AwakeUsers {
  int32_t Count = 0;
};

}  // namespace

void KeepDeviceAwake::Count(int32_t change) const {
  int32_t& users = GetWorld().Get<AwakeUsers>().Count;
  users += change;
  GetWorld().Get<Engine::Device>().Screen.SleepTimeout =
      users > 0 ? Engine::Screen::NEVER_SLEEP : Engine::Screen::SLEEP_AS_SET_ON_DEVICE;
}

}  // namespace Zal
