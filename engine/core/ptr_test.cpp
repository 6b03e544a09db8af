#include "engine/core/ptr.h"

#include <gtest/gtest.h>

#include "engine/core/object.h"

namespace Engine {
namespace {

struct Counted {
  explicit Counted(int& living) : Living(living) { Living++; }
  virtual ~Counted() { Living--; }
  int& Living;
};
struct Animal : Object, Counted {
  using Counted::Counted;
};
struct Unmade : Animal {
  explicit Unmade(int& living) : Animal(living) { throw InvalidOperation("no"); }
};

TEST(Ptr, AnObjectLivesAsLongAsItIsSharedAsWhateverItIs) {
  int living = 0;
  Ptr<Animal> animal = New<Animal>(living);
  Ptr<Counted> counted = animal;  // another address within the object
  const WeakPtr<Object> weak = animal;
  EXPECT_EQ(counted.As<Animal>(), animal);
  EXPECT_FALSE(counted.As<Unmade>());
  EXPECT_FALSE(animal.IsOnlyOne());
  animal = nullptr;
  EXPECT_EQ(living, 1);
  EXPECT_TRUE(counted.IsOnlyOne());
  EXPECT_EQ(weak.Lock(), counted.As<Object>());
  counted = nullptr;
  EXPECT_EQ(living, 0);
  EXPECT_FALSE(weak.Lock());
}

TEST(Ptr, AnObjectThatCannotBeMadeLeavesNothing) {
  int living = 0;
  EXPECT_THROW(New<Unmade>(living), InvalidOperation);
  EXPECT_EQ(living, 0);
}

}  // namespace
}  // namespace Engine
