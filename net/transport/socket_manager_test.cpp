#include "net/transport/socket_manager.h"

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <thread>

#include "base/tasks/continue_on.h"
#include "net/transport/socket.h"
#include "net/transport/socket_scheduler.h"

namespace OrvexNet {
namespace {

using Engine::New;
using Engine::Ptr;
using Engine::Task;
using Orvex::TimeSpan;

class SocketManagerTest : public testing::Test {
 protected:
  SocketManagerTest() {
    int ends[2];
    EXPECT_EQ(socketpair(AF_UNIX, SOCK_STREAM, 0, ends), 0);
    Near = New<Socket>(ends[0]);
    Far = New<Socket>(ends[1]);
  }
  ~SocketManagerTest() override { Manager->Dispose(); }

  Ptr<SocketManager> Manager = New<SocketManager>(New<SocketScheduler>());
  Ptr<Socket> Near, Far;
};

TEST_F(SocketManagerTest, TellsWhatASocketIsReadyFor) {
  EXPECT_EQ(Manager->Select(Near, SocketEvent::Read | SocketEvent::Write).Result(), SocketEvent::Write);
  const Task<SocketEvent> read = Manager->Select(Near, SocketEvent::Read);
  EXPECT_EQ(Manager->Select(Near, SocketEvent::Read, TimeSpan::FromMilliseconds(1)).Result(),
            SocketEvent::Timeout);
  EXPECT_FALSE(read.IsDone());
  send(Far->Handle(), "x", 1, 0);
  EXPECT_EQ(read.Result(), SocketEvent::Read);
  EXPECT_THROW((void)Manager->Select(nullptr, SocketEvent::Read), Engine::ArgumentMissing);
  EXPECT_THROW((void)Manager->Select(Near, SocketEvent(16)), Engine::RangeError);
}

Task<> CloseThere(Ptr<SocketManager> manager, Ptr<Socket> socket) {
  co_await Orvex::ContinueOn(*manager->Scheduler());
  socket->Close();
}

TEST_F(SocketManagerTest, CancelsWhatNobodyCanAnswer) {
  Engine::CancellationSource source;
  const Task<SocketEvent> first = Manager->Select(Near, SocketEvent::Read, {}, source.Token());
  const Task<SocketEvent> second = Manager->Select(Near, SocketEvent::Read);
  const Task<SocketEvent> third = Manager->Select(Far, SocketEvent::Read);
  source.Cancel();
  EXPECT_THROW(first.Result(), Engine::Cancelled);
  EXPECT_THROW(Manager->Select(Near, SocketEvent::Read, {}, source.Token()).Result(), Engine::Cancelled);
  EXPECT_FALSE(second.IsDone());
  CloseThere(Manager, Near).Result();
  EXPECT_THROW(second.Result(), Engine::Cancelled);
  Manager->Dispose();
  EXPECT_TRUE(third.IsDone());
  EXPECT_THROW(Manager->Select(Far, SocketEvent::Write).Result(), Engine::Cancelled);
}

TEST_F(SocketManagerTest, SleepsWhileNothingHappens) {
  const Task<SocketEvent> idle = Manager->Select(Near, SocketEvent::Read);
  Manager->Delay(TimeSpan::FromMilliseconds(1)).Result();
  const int32_t before = Manager->Metrics().WakeupCount;
  Manager->Delay(TimeSpan::FromMilliseconds(30)).Result();
  EXPECT_LE(Manager->Metrics().WakeupCount - before, 3) << "the request and the end of the delay";
}

TEST_F(SocketManagerTest, MoreTimesCanRunThanFilesMayBeOpen) {
  rlimit files{};
  ASSERT_EQ(getrlimit(RLIMIT_NOFILE, &files), 0);
  const rlimit few{.rlim_cur = 100, .rlim_max = files.rlim_max};
  ASSERT_EQ(setrlimit(RLIMIT_NOFILE, &few), 0);
  std::vector<Task<>> delays;
  for (int i = 0; i < 200; i++) delays.push_back(Manager->Delay(TimeSpan::FromHours(1)));
  const Task<SocketEvent> read = Manager->Select(Near, SocketEvent::Read, TimeSpan::FromSeconds(20));
  send(Far->Handle(), "x", 1, 0);
  EXPECT_EQ(read.Result(), SocketEvent::Read);
  EXPECT_EQ(Manager->Metrics().SelectFailureCount, 0);
  setrlimit(RLIMIT_NOFILE, &files);
}

TEST_F(SocketManagerTest, ReplacesABrokenWakeUpPair) {
  // A system that reclaims the sockets of sleeping programs shuts them all down.
  for (int handle = 0; handle < 256; handle++) {
    sockaddr_storage address{};
    socklen_t size = sizeof address;
    const bool isLocal = getsockname(handle, reinterpret_cast<sockaddr*>(&address), &size) == 0;
    if (isLocal && address.ss_family == AF_UNIX && handle > 2) shutdown(handle, SHUT_RDWR);
  }
  for (int i = 0; i < 3; i++) Manager->Delay(TimeSpan::FromMilliseconds(1)).Result();
  EXPECT_GE(Manager->Metrics().NotifyShutdownCount, 1);
}

Task<> Append(Ptr<SocketScheduler> scheduler, std::vector<int>& order, int number) {
  co_await Orvex::ContinueOn(*scheduler);
  order.push_back(number);
}

TEST(SocketTest, APortIsKeptByOneAlone) {
  const auto port = Socket::KeepPortOnLoopback();
  EXPECT_NE(Socket::KeepPortOnLoopback(port->Port())->Port(), port->Port());
  EXPECT_EQ(Socket::ListenOnLoopback(port->Port())->Port(), port->Port());
}

// Sanitizers and the order tell whether two pieces of work ever ran at once.
TEST(SocketSchedulerTest, RunsOnePieceAtATimeWithAndWithoutItsThread) {
  const auto scheduler = New<SocketScheduler>();
  std::vector<int> order;
  std::vector<Task<>> tasks;
  const auto post = [&] {
    for (int i = 0; i < 1000; i++) tasks.push_back(Append(scheduler, order, static_cast<int>(tasks.size())));
  };
  post();
  auto manager = New<SocketManager>(scheduler);
  post();
  manager->Dispose();
  post();
  for (const Task<>& task : tasks) task.Result();
  EXPECT_EQ(order.size(), 3000u);
  EXPECT_TRUE(std::ranges::is_sorted(order));
}

}  // namespace
}  // namespace OrvexNet
