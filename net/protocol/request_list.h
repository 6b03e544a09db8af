// Requests that wait, in the order in which they were accepted: for their answer, for the session to come
// back, or for the rate limiter. The lists belong to the main thread.
#pragma once
#include <vector>

#include "base/services/service_provider.h"
#include "net/protocol/pending_request.h"

namespace OrvexNet {

class SfcRequestList : public Orvex::IDisposable {
 public:
  using Entry = Engine::Ptr<PendingRequest>;

  // Whoever waits for these requests hears that they are cancelled.
  void Dispose() override { Purge(); }

  size_t Count() const { return _requests.size(); }
  bool IsEmpty() const { return _requests.empty(); }
  void Add(const Entry& pending);
  // None when there is no such request.
  Entry Find(int64_t sequenceId) const;
  Entry Remove(int64_t sequenceId);
  // A copy, oldest first, to go through while the list changes.
  std::vector<Entry> All() const { return _requests; }

  template <class Condition>
  std::vector<Entry> Where(const Condition& condition) const {
    std::vector<Entry> matching;
    for (const Entry& pending : _requests) {
      if (condition(*pending)) matching.push_back(pending);
    }
    return matching;
  }

  // Empties the list and cancels what was in it.
  void Purge();
  // Moves everything to another list, beside what that one holds.
  void Transfer(SfcRequestList& destination);

 private:
  std::vector<Entry> _requests;
};

class SfcPendingList : public SfcRequestList {
 public:
  void Add(const Entry& pending) {
    pending->TimeQueued = Orvex::MonotonicTime::Now();
    SfcRequestList::Add(pending);
  }
};
class SfcOfflineList : public SfcRequestList {};
class SfcLimiterList : public SfcRequestList {};

}  // namespace OrvexNet
