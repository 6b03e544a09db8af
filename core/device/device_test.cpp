#include "engine/device/device.h"

#include <gtest/gtest.h>

#include "core/device/android_helper.h"
#include "core/device/layout_helper.h"
#include "engine/files/file.h"
#include "engine/files/preferences.h"
#include "engine/files/temporary_folder.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

class DeviceTest : public testing::Test {
 protected:
  Engine::World _world;
  Engine::Device& _device = _world.Get<Engine::Device>();
};

TEST_F(DeviceTest, EmulatorsGiveThemselvesAway) {
  const Engine::TemporaryFolder storage;
  _device.Storage.Path = storage.Path();
  auto& fields = _device.Identity.BuildFields;
  fields = {{"BRAND", "Acme"}, {"USER", "sdk"}};
  EXPECT_FALSE(AndroidHelper::IsAndroidEmulator());
  for (const char* field : {"HARDWARE", "PRODUCT"}) {
    fields = {{field, "My DROID4x"}};
    EXPECT_TRUE(AndroidHelper::IsAndroidEmulator()) << field;
  }
  fields.clear();
  Engine::WriteFileAtomically(storage.Path() + "/.bstshutdown_sync", "");
  EXPECT_TRUE(AndroidHelper::IsAndroidEmulator());
}

TEST_F(DeviceTest, MemoryIsCountedInWholeMebibytes) {
  _device.Memory.SetFigures({uint64_t{8} << 30, 3'221'225'471, uint64_t{200} << 20});
  EXPECT_EQ(AndroidHelper::AvailableMemory(), 3071);
  EXPECT_EQ(AndroidHelper::TotalMemory(), 8192);
  EXPECT_FALSE(AndroidHelper::IsLowMemory());
  _device.Storage.FixedSpace = Engine::DiskSpace{100, 42};
  EXPECT_EQ(DiskUtil::GetAvailableDiskSpace(), 42);
}

class LayoutHelperTest : public DeviceTest {
 protected:
  LayoutHelperTest() {
    _device.Identity.Model = "Acme Slate 7";
    _device.Screen.PhysicalSize = {1080, 2400};
    _device.Screen.SafeInsets = {91, 0, 0, 0};
    _device.Screen.Cutouts = {{500, 0, 80, 90}};
  }
  LayoutPattern SavedPattern() {
    return static_cast<LayoutPattern>(_world.Get<Engine::Preferences>().GetInteger("LayoutPatternTag", -1));
  }

  const std::vector<LayoutSettings> _settings = {
      {.LayoutPatternType = LayoutPattern::WideCutout, .Devices = {"other", "SLATE 8"}},
      {.LayoutPatternType = LayoutPattern::TallCutout, .TopOffset = 12, .Devices = {"SLATE"}},
      {.LayoutPatternType = LayoutPattern::CornerCutout, .Devices = {"slate 7"}}};
};

TEST_F(LayoutHelperTest, LargeScreensAreDrawnInHalfTheirResolution) {
  LayoutHelper::Initialize();
  EXPECT_EQ(_device.Screen.Size(), (Engine::PixelSize{540, 1200}));
  EXPECT_EQ(LayoutHelper::GetSafeInsetTop(), 45);
  EXPECT_FALSE(LayoutHelper::NeedsDownsampling({999, 2000}));
  _device.Screen.HorizontalDensity = _device.Screen.VerticalDensity = 400;
  EXPECT_NEAR(LayoutHelper::GetDiagonalScreenSize(), 6.58f, 0.01f);
}

TEST_F(LayoutHelperTest, TheFirstPatternForTheDeviceIsTakenAndSaved) {
  LayoutHelper::Initialize();
  LayoutHelper::InitializeFromOnlineOptions(_settings);
  EXPECT_EQ(LayoutHelper::CurrentLayoutPattern(), LayoutPattern::TallCutout);
  EXPECT_EQ(LayoutHelper::CurrentSettings().TopOffset, 12);
  EXPECT_EQ(SavedPattern(), LayoutPattern::TallCutout);

  LayoutHelper::Initialize();
  EXPECT_EQ(LayoutHelper::CurrentLayoutPattern(), LayoutPattern::Default);
  LayoutHelper::InitializeFromPrefs();
  EXPECT_EQ(LayoutHelper::CurrentLayoutPattern(), LayoutPattern::TallCutout);
}

TEST_F(LayoutHelperTest, WithoutACutoutThereIsNoPattern) {
  _device.Screen.Cutouts.clear();
  LayoutHelper::Initialize();
  LayoutHelper::InitializeFromOnlineOptions(_settings);
  EXPECT_EQ(LayoutHelper::CurrentLayoutPattern(), LayoutPattern::Default);
  EXPECT_EQ(_device.Screen.Size(), (Engine::PixelSize{540, 1200}));
}

TEST_F(LayoutHelperTest, OldSystemsTellNothingOfCutouts) {
  _device.Identity.SdkLevel = 27;
  LayoutHelper::Initialize();
  LayoutHelper::InitializeFromOnlineOptions(_settings);
  EXPECT_EQ(LayoutHelper::CurrentLayoutPattern(), LayoutPattern::Default);
  EXPECT_EQ(LayoutHelper::GetSafeInsetTop(), 0);
}

}  // namespace
}  // namespace Zal
