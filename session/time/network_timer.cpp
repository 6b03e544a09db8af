#include "session/time/network_timer.h"

#include <algorithm>

#include "base/values/units_of_time.h"
#include "engine/scene/world.h"
#include "net/protocol/game_server.h"
#include "net/runtime/framework.h"
#include "net/runtime/network_time.h"

namespace Zal {

namespace {

constexpr int64_t LEAST_MILLISECONDS = 10'000'000'000;  // as seconds, a date in 2286

// The last time that the server told, for as long as the world lives.
struct LastServerTime {
  int64_t Milliseconds = 0;
  Orvex::DateTime Date = Orvex::DateTime::FromUnixMilliseconds(0);
};
LastServerTime& Last() { return Engine::World::Current().Get<LastServerTime>(); }

OrvexNet::NetworkTime& TimeOfServer() {
  return OrvexNet::Provider::Resolve<OrvexNet::NetworkTimeProvider>()->GetNetworkTime(
      OrvexNet::Backend::Sorvel1);
}

}  // namespace

bool NetworkTimer::IsServerTimeAvailable() {
  if (!OrvexNet::Initializer::CurrentFramework() || TimeOfServer().CurrentUnixTimestamp() < 1) return false;
  return OrvexNet::Provider::Resolve<OrvexNet::IGameServer>()->IsConnected();
}

int64_t NetworkTimer::GetServerTime() {
  if (IsServerTimeAvailable()) return Last().Milliseconds = TimeOfServer().CurrentUnixTimestamp();
  if (Last().Milliseconds > 0) return Last().Milliseconds;
  return Engine::World::Current().Clock.UnixMilliseconds();
}

Orvex::DateTime NetworkTimer::GetServerTimeOffset() {
  if (IsServerTimeAvailable()) Last().Date = TimeOfServer().GetCurrentOrDefault();
  return Last().Date;
}

std::optional<Orvex::DateTime> NetworkTimer::Current() {
  return IsServerTimeAvailable() ? TimeOfServer().Current() : std::nullopt;
}

int64_t NetworkTimer::GetNextMidnight() {
  return GetServerTime() / Orvex::MS_PER_DAY * Orvex::MS_PER_DAY + Orvex::MS_PER_DAY;
}

NetworkTimer NetworkTimer::CreateTimerEndIn(int64_t time, TimeUnit::Enum unit) {
  NetworkTimer timer;
  timer.SetEndIn(time, unit);
  return timer;
}

NetworkTimer NetworkTimer::CreateFromTimestamp(int64_t timestamp) {
  NetworkTimer timer;
  timer.SetEndTimestamp(timestamp);
  return timer;
}

void NetworkTimer::SetEndIn(int64_t time, TimeUnit::Enum unit) {
  EndTimeStamp = TimeUnit::ConvertTime(unit, time, TimeUnit::Millisecond) + GetServerTime();
}

void NetworkTimer::SetEndTimestamp(int64_t timestamp) {
  EndTimeStamp = timestamp < LEAST_MILLISECONDS ? timestamp * 1000 : timestamp;
}

int64_t NetworkTimer::GetTimeRemainingAt(int64_t timestamp, TimeUnit::Enum unit) const {
  return TimeUnit::ConvertTime(TimeUnit::Millisecond, std::max<int64_t>(0, EndTimeStamp - timestamp), unit);
}

int64_t NetworkTimer::GetTimeSinceEndAt(int64_t timestamp, TimeUnit::Enum unit) const {
  return TimeUnit::ConvertTime(TimeUnit::Millisecond, std::max<int64_t>(0, timestamp - EndTimeStamp), unit);
}

}  // namespace Zal
