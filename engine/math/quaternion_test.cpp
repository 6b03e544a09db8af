#include "engine/math/quaternion.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(QuaternionTest, EulerAnglesComeBackWithinTheFullCircle) {
  const Vector3 angles = Quaternion::FromEuler(-30, 200, 40).Euler();
  EXPECT_NEAR(angles.X, 330, 0.01);
  EXPECT_NEAR(angles.Y, 200, 0.01);
  EXPECT_NEAR(angles.Z, 40, 0.01);
  const Vector3 east = Quaternion::LookRotation({1, 0, 0}) * Vector3(0, 0, 1);
  EXPECT_NEAR(east.X, 1, 1e-5);
}

}  // namespace
}  // namespace Engine
