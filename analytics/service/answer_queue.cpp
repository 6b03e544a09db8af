#include "analytics/service/answer_queue.h"

#include <algorithm>
#include <utility>

#include "analytics/service/av2_analytics_service.h"
#include "analytics/service/player_state.h"

namespace Zal {

using namespace Kestova::Analytics;

namespace {

template <class Record>
Uuid Tell(Record record, const AnswerQueue::CustomData& data) {
  auto* const kit = AV2AnalyticsService::Kit();
  return kit ? kit->Send(std::move(record), data) : Uuid();
}

}  // namespace

void AnswerQueue::Add(ItemAction action, CustomData customData) {
  const auto same =
      std::ranges::find(_changes, action.Action, [](const Change& one) { return one.Action.Action; });
  if (same != _changes.end() && action.ItemDeltas) {
    auto& deltas = same->Action.ItemDeltas;
    if (!deltas) deltas.emplace();
    deltas->insert(deltas->end(), action.ItemDeltas->begin(), action.ItemDeltas->end());
  } else {
    _changes.push_back({std::move(action), std::move(customData)});
  }
  if (!_isOpen) Send();
}

void AnswerQueue::Add(Kestova::Analytics::Transaction transaction, CustomData customData) {
  if (_transaction) Tell(_transaction->first, _transaction->second);  // never held back by another one
  _transaction.emplace(std::move(transaction), std::move(customData));
}

void AnswerQueue::Follow(Follower follower) {
  _followers.push_back(std::move(follower));
  if (!_isOpen) Send();
}

void AnswerQueue::End() {
  _isOpen = false;
  Send(Unpaid::Waits);
}

void AnswerQueue::Break() {
  Send();
  _isOpen = false;
}

void AnswerQueue::Send(Unpaid unpaid) {
  Uuid payment, change;
  std::optional<std::string> pack;
  const auto isPurchase = [](const Change& one) { return one.Action.Action == Action::BuyWithIAP; };
  if (_transaction) {
    const auto goods = std::ranges::find_if(_changes, isPurchase);
    if (goods != _changes.end()) _transaction->first.ProductDetails = goods->Action.ItemDeltas;
    payment = Tell(_transaction->first, _transaction->second);
    pack = _transaction->first.ProductBundleId;
    _transaction.reset();
  }
  std::vector<Change> waiting;
  for (Change& one : std::exchange(_changes, {})) {
    if (isPurchase(one) && !payment.HasValue() && unpaid == Unpaid::Waits) {
      waiting.push_back(std::move(one));
      continue;
    }
    if (isPurchase(one) && payment.HasValue()) {
      one.Action.TransactionUUID = payment;
      if (pack) one.Action.ProductBundleId = pack;
    }
    const Uuid sent = Tell(std::move(one.Action), one.Data);
    if (!change.HasValue()) _latestChange = change = sent;
  }
  _changes = std::move(waiting);
  for (const Follower& follower : std::exchange(_followers, {})) follower(change);
  // What waits is told with the balances to which it leads.
  if (_changes.empty() && !_isOpen) ChangesOfAnswer::Present().All.clear();
}

}  // namespace Zal
