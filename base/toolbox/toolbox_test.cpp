#include <gtest/gtest.h>

#include "base/toolbox/collection_extensions.h"
#include "base/toolbox/generic_pool.h"
#include "base/toolbox/scene_extensions.h"
#include "engine/animation/animator.h"
#include "engine/core/ptr.h"
#include "engine/scene/world.h"

namespace Orvex {
namespace {

TEST(GenericPoolTest, HandsOutWhatCameBackLast) {
  int made = 0;
  std::string log;
  RetrievableGenericPool<int> pool([&] { return ++made; }, [&](int) { log += '>'; }, [&](int) { log += '<'; },
                                   2);
  EXPECT_EQ(pool.Get(), 2);
  EXPECT_EQ(pool.Get(), 1);
  EXPECT_EQ(pool.Get(), 3);
  EXPECT_EQ(log, "<<>>>");
  pool.Pool(pool.Unpooled()[1]);
  EXPECT_EQ(pool.Unpooled(), (std::vector{2, 3}));
  pool.Pool(1);
  EXPECT_EQ(pool.Get(), 1);
  EXPECT_EQ(pool.Get(), 4) << "what came back twice goes out once";
}

TEST(GenericPoolTest, ForgetsWhatWasDestroyed) {
  Engine::World world;
  RetrievableGenericPool<Engine::Ref<Engine::SceneObject>> pool([&] { return &world.AddObject("row"); });
  const auto first = pool.Get(), second = pool.Get(), third = pool.Get();
  pool.Pool(first);
  pool.Pool(second);
  world.Destroy(*second);
  world.Destroy(*third);
  world.Step();
  EXPECT_EQ(pool.Get(), first);
  EXPECT_TRUE(pool.Get()) << "a new one";
  pool.Pool(third);
  EXPECT_EQ(pool.Unpooled().size(), 2u);
}

TEST(CollectionExtensionsTest, SayWhatWasNew) {
  std::vector<std::string> list;
  EXPECT_FALSE(AddExclusive(list, std::vector<std::string>{"a", "a", "b"}));
  EXPECT_EQ(list, (std::vector<std::string>{"a", "b"}));
  EXPECT_TRUE(AddExclusive(list, "c"));

  Dictionary<std::string, int> ages{{"a", 1}};
  SetRange(ages, Dictionary<std::string, int>{{"a", 2}, {"b", 3}});
  EXPECT_EQ(ages.At("a"), 2);
  EXPECT_THROW(AddRange(ages, Dictionary<std::string, int>{{"c", 4}, {"a", 5}}), Engine::ArgumentError);
  EXPECT_TRUE(ages.Contains("c"));
}

TEST(SceneExtensionsTest, FindsInactiveObjectsAndWaitsForAnimations) {
  Engine::World world;
  Engine::SceneObject& root = world.AddObject("root");
  Engine::SceneObject& deep = root.AddChild("child").AddChild("deep");
  deep.SetActive(false);
  EXPECT_EQ(FindObject(root, "deep").Get(), &deep);
  EXPECT_EQ(FindObject(root, "root").Get(), &root);
  EXPECT_FALSE(FindObject(root, "none"));

  Engine::Animator& animator = root.Add<Engine::Animator>();
  animator.SetTrigger("Open");
  world.Step(0.02f);
  EXPECT_TRUE(IsStateRunning(animator, "Open"));
  const Engine::RoutineHandle wait = world.Routines.Start(WaitForStateEnd(animator, "Open"));
  EXPECT_TRUE(wait.IsRunning());
  world.Step(5, 0.05f);
  EXPECT_FALSE(wait.IsRunning());
}

}  // namespace
}  // namespace Orvex
