// The events of one answer of the server belong together: the change of what the player has comes first, and the others refer to
// it. So they wait until the answer has been told. Without an answer, they are sent at once.
#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "sdk/analytics/analytics_service.h"

namespace Zal {

class AnswerQueue {
 public:
  using CustomData = std::map<std::string, std::string>;
  using Follower = std::function<void(const Kestova::Analytics::Uuid& change)>;
  // What was bought for real money may wait: its payment is told right after the answer that brings it, and goes first.
  enum class Unpaid { Waits, IsSent };

  void Begin() { _isOpen = true; }
  void End();
  // The game begins anew, wherever the answer was.
  void Break();
  bool IsOpen() const { return _isOpen; }
  void Send(Unpaid unpaid = Unpaid::IsSent);

  // Changes by the same action are one event.
  void Add(Kestova::Analytics::ItemAction action, CustomData customData);
  // A payment: it goes before the change that it brings, which refers to it. It waits for Send, also without an answer.
  void Add(Kestova::Analytics::Transaction transaction, CustomData customData);
  // Hears of the change that the answer brought, or of none.
  void Follow(Follower follower);
  const Kestova::Analytics::Uuid& LatestChange() const { return _latestChange; }

 private:
  struct Change {
    Kestova::Analytics::ItemAction Action;
    CustomData Data;
  };

  bool _isOpen = false;
  std::vector<Change> _changes;
  Kestova::Analytics::Uuid _latestChange;
  std::vector<Follower> _followers;
  std::optional<std::pair<Kestova::Analytics::Transaction, CustomData>> _transaction;
};

}  // namespace Zal
