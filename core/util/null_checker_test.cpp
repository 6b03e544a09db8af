/*
 * Runs each check on something usable, which must log nothing, and then on something missing,
 * gathering the logged texts to compare them at the end.
 */
#include "core/util/null_checker.h"

#include <gmock/gmock.h>

#include "engine/core/listeners.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

struct Recipe {};

TEST(NullChecker, SaysWhatIsMissing) {
  Engine::World world;
  std::vector<std::string> errors;
  // Declared after the errors and so destroyed before them, as its handler writes into them.
  Engine::Listeners listeners;
  listeners.Add(LogHandler::OnLogError,
                [&](const std::string&, const std::string& text) { errors.push_back(text); });

  EXPECT_TRUE(NullChecker::WarnIfNull(Engine::New<Recipe>()));
  // A blank is a character, so this text isn't empty.
  EXPECT_TRUE(NullChecker::WarnIfStringNullOrEmpty(" "));
  EXPECT_TRUE(NullChecker::WarnIfListNullOrEmpty(std::vector{1}));
  EXPECT_TRUE(NullChecker::WarnIfSceneObjectNull(world.AddObject("Arena")));
  EXPECT_TRUE(errors.empty());

  const Engine::Ptr<Recipe> none;
  EXPECT_FALSE(NullChecker::WarnIfNull(none));
  EXPECT_FALSE(NullChecker::WarnIfNull(none, "The recipe"));
  EXPECT_FALSE(NullChecker::WarnIfNull(none, "No recipe.", true));
  EXPECT_FALSE(NullChecker::WarnIfListNullOrEmpty(std::vector<int>(), "No rewards."));
  EXPECT_FALSE(NullChecker::WarnIfSceneObjectNull(nullptr));
  // Wants these five texts in the order of the five failed checks, so a check that logs twice or
  // not at all fails here. The type's name may have its namespaces in front, hence the pattern.
  EXPECT_THAT(errors,
              testing::ElementsAre(testing::MatchesRegex("Object of type .*Recipe was unexpectedly null"),
                                   "The recipe was unexpectedly null", "No recipe.", "No rewards.",
                                   "SceneObject was unexpectedly null"));
}

}  // namespace
}  // namespace Zal
