// Lets the player see that he waits for an answer, with the same wheel that the game server's commands show by themselves:
//
//   const ServerWait wait;     // until this function has ended, in whichever way
//   co_await sent;
//
// For calls whose answer he waits for, not for those that the game makes by itself. Main thread.
#pragma once
#include <memory>
#include <optional>

namespace Zal {

class ServerWait {
 public:
  ServerWait();
  ~ServerWait();
  ServerWait(const ServerWait&) = delete;

  // Since when he has been waiting, in seconds of real time; none when he isn't.
  static std::optional<double> Since();

 private:
  struct Waits;
  const std::shared_ptr<Waits> _waits;  // outlives the world's end
  const double _begun;
};

}  // namespace Zal
