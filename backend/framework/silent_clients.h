// Whoever says nothing for long keeps no socket.
#pragma once
#include <functional>

#include "base/values/units_of_time.h"
#include "net/transport/connection.h"

namespace Backend {

constexpr auto PATIENCE_WITH_SILENCE = Orvex::TimeSpan::FromMilliseconds(5 * Orvex::MS_PER_MINUTE);

// Unless he may stay, as players may who think.
inline void DropWhenSilent(
    const Engine::Ptr<OrvexNet::IConnection>& connection,
    std::function<bool()> mayStay = [] { return false; }) {
  const auto look = [connection, mayStay = std::move(mayStay)] {
    if (!mayStay()) connection->CloseAsync(OrvexNet::CloseType::Forced).WhenDone([] {});
  };
  connection->WatchIdle(OrvexNet::ConnectionIdleHandler(PATIENCE_WITH_SILENCE, {}, nullptr, look));
}

}  // namespace Backend
