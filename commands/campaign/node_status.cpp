/*
 * Turns node states into their texts and back by their place in one table.
 */
#include "commands/campaign/node_status.h"

#include <algorithm>
#include <array>

namespace Zal {

namespace {

// The place of a text is the value of its NodeStatus, so both must keep the same order: "inp" is
// at 3, as InProgress is.
constexpr std::array<std::string_view, 5> TEXTS = {"inv", "lkd", "hide", "inp", "cpt"};

}  // namespace

NodeStatus NodeStatusOf(std::string_view text) {
  const auto* const found = std::ranges::find(TEXTS, text);
  return found == TEXTS.end() ? NodeStatus::Invalid : static_cast<NodeStatus>(found - TEXTS.begin());
}

std::string_view TextOf(NodeStatus status) { return TEXTS.at(static_cast<size_t>(status)); }

}  // namespace Zal
