#include "net/protocol/request_list.h"

#include <algorithm>
#include <utility>

namespace OrvexNet {

namespace {

auto HasId(int64_t sequenceId) {
  return [sequenceId](const SfcRequestList::Entry& pending) {
    return pending->Request->SequenceId == sequenceId;
  };
}

}  // namespace

void SfcRequestList::Add(const Entry& pending) {
  const auto isEarlier = [](int64_t order, const Entry& other) { return order < other->Order; };
  _requests.insert(std::upper_bound(_requests.begin(), _requests.end(), pending->Order, isEarlier), pending);
}

SfcRequestList::Entry SfcRequestList::Find(int64_t sequenceId) const {
  const auto found = std::find_if(_requests.begin(), _requests.end(), HasId(sequenceId));
  return found == _requests.end() ? nullptr : *found;
}

SfcRequestList::Entry SfcRequestList::Remove(int64_t sequenceId) {
  const auto found = std::find_if(_requests.begin(), _requests.end(), HasId(sequenceId));
  if (found == _requests.end()) return nullptr;
  Entry removed = std::move(*found);
  _requests.erase(found);
  return removed;
}

void SfcRequestList::Purge() {
  for (const Entry& pending : std::exchange(_requests, {})) pending->Cancel();
}

void SfcRequestList::Transfer(SfcRequestList& destination) {
  for (const Entry& pending : std::exchange(_requests, {})) destination.Add(pending);
}

}  // namespace OrvexNet
