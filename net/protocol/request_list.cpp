#include "net/protocol/request_list.h"

#include <utility>

namespace OrvexNet {

SfcRequestList::Entry SfcRequestList::Find(int64_t sequenceId) const {
  const auto found = _requests.find(sequenceId);
  return found == _requests.end() ? nullptr : found->second;
}

SfcRequestList::Entry SfcRequestList::Remove(int64_t sequenceId) {
  const auto found = _requests.extract(sequenceId);
  return found ? found.mapped() : nullptr;
}

std::vector<SfcRequestList::Entry> SfcRequestList::All() const {
  std::vector<Entry> all;
  all.reserve(_requests.size());
  for (const auto& [_, pending] : _requests) all.push_back(pending);
  return all;
}

void SfcRequestList::Purge() {
  for (const auto& [_, pending] : std::exchange(_requests, {})) pending->Cancel();
}

void SfcRequestList::Transfer(SfcRequestList& destination) { destination._requests.merge(_requests); }

}  // namespace OrvexNet
