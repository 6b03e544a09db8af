/*
 * Names the fields of the trial isles' save and finds entries in it. An IOTSave holds isles, and
 * an isle holds its nodes and the states of its creatures. Callers look up the isle by event and
 * GUID first, and then a node or a creature within it. Isles and nodes come back as pointers into
 * the save, so a change through one changes the save itself.
 */
#include "commands/isles/isle_save.h"

#include <algorithm>
#include <array>

namespace Zal {

using Engine::Optional;

namespace {

// The place of a name is the number of its IsleNodeTrigger, so both must keep the same order:
// OnNodeTap is 2 in each.
constexpr std::array<std::string_view, 6> TRIGGERS = {"Invalid",     "OnBecomeAvailable", "OnNodeTap",
                                                      "OnEnterNode", "OnCompletionWin",   "OnCompletionLoss"};

// For both a save that may be changed and one that may not.
template <class List, class IsWanted>
auto* Find(List& list, IsWanted isWanted) {
  // Gives the first match, or null. The pointer leads into the list and is no longer valid once
  // the vector reallocates or the entry is erased.
  const auto found = std::ranges::find_if(list, isWanted);
  return found == list.end() ? nullptr : &*found;
}

}  // namespace

void IsleNodeTriggerType::Read(void* field, const OrvexNet::SessionValue& received) const {
  // "OnEnterNode" is found at place 3 and becomes the trigger with that number.
  const auto* const found = std::ranges::find(TRIGGERS, received.ToText());
  Of(field) = found == TRIGGERS.end() ? IsleNodeTrigger::Invalid
                                      : static_cast<IsleNodeTrigger>(found - TRIGGERS.begin());
}
OrvexNet::SessionValue IsleNodeTriggerType::Write(const void* field) const {
  // A number outside the table makes at() throw std::out_of_range.
  return TRIGGERS.at(static_cast<size_t>(Of(field)));
}

void IOTNodeProgression::Describe(Fields& fields) {
  fields("iotnguid", IOTNodeGuid, Optional{});
  fields("sts", Status, Optional{});
  fields("sl", ScalingLevel, Optional{});
  fields("ts", TriggersSeen, Optional{});
}

void IsleProgression::Describe(Fields& fields) {
  fields("ioteid", IOTEventId, Optional{});
  fields("iguid", IsleGuid, Optional{});
  fields("dcl", DeadCreatureMap, Optional{});
  fields("ftu", FreeTicketUsage, Optional{});
  fields("npl", NodeProgressionList, Optional{});
  fields("ine", IsNarrativeEnabled, Optional{});
  fields("hsltr", HasSeenLastTicketReset, Optional{});
  fields("upus", TicketUpsellUsed, Optional{});
  fields("nutt", NextTicketUpsellTimestamp, Optional{});
  fields("ctr", ConsumedTicketResource, Optional{});
  fields("lcn", LastCompletedNodeId, Optional{});
}

void IOTSave::Describe(Fields& fields) {
  fields("ml", IsleList, Optional{});
  fields("fds", FtueDialogsSeen, Optional{});
  fields("lspst", LastStartPopupSeenTimestamp, Optional{});
  fields("lepst", LastEndPopupSeenTimestamp, Optional{});
}

const IOTNodeProgression* IsleProgression::GetNodeProgression(const std::string& node) const {
  return Find(NodeProgressionList, [&](const auto& each) { return each.IOTNodeGuid == node; });
}
IOTNodeProgression* IsleProgression::GetNodeProgression(const std::string& node) {
  return Find(NodeProgressionList, [&](const auto& each) { return each.IOTNodeGuid == node; });
}

// A changed result doesn't reach DeadCreatureMap by itself; the caller has to store it there.
Ptr<CreatureHpState> IsleProgression::GetCreatureHpState(const std::string& species) const {
  const CreatureHpState* const known = DeadCreatureMap.Find(species);
  return known ? Engine::New<CreatureHpState>(*known) : Engine::New<CreatureHpState>();
}

// Both GUIDs must match, so the same isle in another event is a different entry.
const IsleProgression* IOTSave::GetIsleProgression(const std::string& event, const std::string& isle) const {
  return Find(IsleList, [&](const auto& each) { return each.IsleGuid == isle && each.IOTEventId == event; });
}
IsleProgression* IOTSave::GetIsleProgression(const std::string& event, const std::string& isle) {
  return Find(IsleList, [&](const auto& each) { return each.IsleGuid == isle && each.IOTEventId == event; });
}

}  // namespace Zal
