#include "core/params/callback.h"

#include <gtest/gtest.h>

#include "engine/scene/component.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

class Asking : public Engine::Component {
 public:
  Callback<int> Answer() {
    return {this, [this](int answer) { Answers += answer; }};
  }
  int Answers = 0;
};

TEST(CallbackTest, EndsWithItsOwner) {
  Engine::World world;
  auto& asking = world.AddObject("Asks").Add<Asking>();
  const Callback<int> answer = asking.Answer(), copy = answer;
  answer(1);
  copy(2);
  EXPECT_EQ(asking.Answers, 3);
  world.Destroy(asking.Owner());
  world.Step();
  answer(4);  // who is gone isn't touched: the sanitizer would tell
  EXPECT_TRUE(answer);
}

TEST(CallbackTest, OneThatIsNoneDoesNothing) {
  const Callback<> none = nullptr;
  EXPECT_FALSE(none);
  none();
}

static_assert(std::is_constructible_v<Callback<>, void (*)()>);
static_assert(!std::is_constructible_v<Callback<>, std::function<void()>>, "nobody knows whose it is");

}  // namespace
}  // namespace Zal
