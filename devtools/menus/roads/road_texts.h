// Words that the menus of several roads use.
#pragma once
#include <string>

#include "commands/campaign/node_status.h"

namespace Zal {

inline std::string NameOf(NodeStatus status) {
  constexpr const char* NAMES[] = {"Invalid", "Locked", "Hidden", "In progress", "Complete"};
  return NAMES[size_t(status)];
}

}  // namespace Zal
