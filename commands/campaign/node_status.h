// How far the player is with a node of a map: of a tour, or of a trial isle. On the line it is a short text; one that nobody
// knows is Invalid.
#pragma once
#include "net/protocol/self_travelling.h"

namespace Zal {

enum class NodeStatus : int32_t { Invalid, Locked, Hidden, InProgress, Complete };

NodeStatus NodeStatusOf(std::string_view text);
std::string_view TextOf(NodeStatus status);

struct NodeStatusType final : Engine::ValueTypeOf<NodeStatus, OrvexNet::SelfTravellingType> {
  void Read(void* field, const OrvexNet::SessionValue& received) const override {
    Of(field) = NodeStatusOf(received.ToText());
  }
  OrvexNet::SessionValue Write(const void* field) const override { return TextOf(Of(field)); }
};

}  // namespace Zal

template <>
struct Engine::ValueTypeFor<Zal::NodeStatus> {
  static constexpr Zal::NodeStatusType TYPE{};
};
