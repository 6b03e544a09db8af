// Finds the network addresses of a host by its name.
#pragma once
#include <string>
#include <vector>

#include "engine/tasks/task.h"

namespace OrvexNet {

class IDnsResolver {
 public:
  virtual ~IDnsResolver() = default;
  // The addresses in their numeric form, in the system's order. Fails with a SocketError when there are none.
  virtual Engine::Task<std::vector<std::string>> ResolveAsync(std::string name) = 0;
};

// Asks the system, on a background thread.
class DnsResolver : public IDnsResolver {
 public:
  Engine::Task<std::vector<std::string>> ResolveAsync(std::string name) override;
};

}  // namespace OrvexNet
