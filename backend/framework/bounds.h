// How much one client can ask for: what a request costs shall not depend on what somebody writes into it. Every request is
// checked before its command runs; a command whose entries cost more than a look-up has a bound of its own.
#pragma once
#include <algorithm>
#include <vector>

#include "backend/framework/command_table.h"

namespace Backend {

// About as many bytes as it takes on the line.
size_t SizeOf(const OrvexNet::GameServerMap& message);
// Throws BadRequest when it is longer, or lists more, than any game needs.
void CheckBounds(const OrvexNet::GameServerMap& request);
// Each of them once, sorted. Throws BadRequest for more than so many.
template <class T>
std::vector<T> EachOnce(std::vector<T> listed, size_t most) {
  std::ranges::sort(listed);
  listed.erase(std::ranges::unique(listed).begin(), listed.end());
  if (listed.size() > most) throw BadRequest("It names too many.");
  return listed;
}

}  // namespace Backend
