#include "net/services/push_devices.h"

#include <gtest/gtest.h>

namespace OrvexNet {
namespace {

using Engine::New;

TEST(PushDevicesTest, TheOffsetHasItsSignAndTwoDigits) {
  EXPECT_EQ(DeviceRegistration::Write(Orvex::TimeSpan::FromHours(2)), "+02:00");
  EXPECT_EQ(DeviceRegistration::Write(Orvex::TimeSpan::FromMinutes(-330)), "-05:30");
  EXPECT_EQ(DeviceRegistration::Write({}), "+00:00");
}

TEST(PushDevicesTest, OnlyPhonesAreRegistered) {
  const auto platform = New<PlatformInformation>(OperatingSystem::Linux);
  const Engine::Device device;
  DeviceRegistration registration(nullptr, New<DeviceInformation>(device), New<LanguageInformation>(platform),
                                  platform);
  const auto saved = registration.SaveTokenAsync("token");
  ASSERT_TRUE(saved.IsSuccessful());
  EXPECT_EQ(saved.Result()->Reason(), DeviceRegistrationErrorReason::UnsupportedPlatform);
  EXPECT_EQ(saved.Result()->Message(),
            "The device registration failed for the following reason: 'UnsupportedPlatform'");
}

}  // namespace
}  // namespace OrvexNet
