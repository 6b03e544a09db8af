#include "base/tasks/asynchronous_mutex.h"

#include <gtest/gtest.h>

namespace Orvex {
namespace {

TEST(AsynchronousMutexTest, PassesFromOneWaiterToTheNextInOrder) {
  AsynchronousMutex mutex;
  Engine::Task<> first = mutex.AcquireAsync(), second = mutex.AcquireAsync(), third = mutex.AcquireAsync();
  EXPECT_TRUE(first.IsDone());
  EXPECT_FALSE(second.IsDone());
  mutex.Release();
  EXPECT_TRUE(second.IsDone());
  EXPECT_FALSE(third.IsDone());
  mutex.Release();
  EXPECT_TRUE(third.IsDone());
  mutex.Release();
  EXPECT_TRUE(mutex.AcquireAsync().IsDone());
  mutex.Release();
  EXPECT_THROW(mutex.Release(), Engine::InvalidOperation);
}

}  // namespace
}  // namespace Orvex
