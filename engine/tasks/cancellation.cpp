#include "engine/tasks/cancellation.h"

#include <atomic>
#include <mutex>
#include <vector>

#include "engine/core/error.h"

namespace Engine {

struct CancellationToken::State {
  using Callback = std::function<void()>;

  void Cancel() {
    std::vector<std::weak_ptr<Callback>> callbacks;
    {
      std::lock_guard lock(Lock);
      if (Cancelled.exchange(true)) return;
      callbacks.swap(Callbacks);
    }
    for (const auto& weak : callbacks) {
      if (auto callback = weak.lock()) (*callback)();
    }
  }

  std::atomic<bool> Cancelled = false;
  std::mutex Lock;
  std::vector<std::weak_ptr<Callback>> Callbacks;
};

bool CancellationToken::IsCancelled() const { return _state && _state->Cancelled; }

void CancellationToken::ThrowIfCancelled() const {
  if (IsCancelled()) throw Cancelled();
}

CancellationToken::Registration CancellationToken::WhenCancelled(std::function<void()> callback) const {
  if (!_state) return nullptr;
  auto kept = std::make_shared<State::Callback>(std::move(callback));
  {
    std::lock_guard lock(_state->Lock);
    if (!_state->Cancelled) {
      std::erase_if(_state->Callbacks, [](const auto& known) { return known.expired(); });
      _state->Callbacks.push_back(kept);
      return kept;
    }
  }
  (*kept)();
  return nullptr;
}

CancellationSource::CancellationSource() : _state(std::make_shared<CancellationToken::State>()) {}

CancellationSource::CancellationSource(const CancellationToken& first, const CancellationToken& second)
    : CancellationSource() {
  std::weak_ptr<CancellationToken::State> linked = _state;
  auto cancel = [linked] {
    if (auto state = linked.lock()) state->Cancel();
  };
  _first = first.WhenCancelled(cancel);
  _second = second.WhenCancelled(cancel);
}

void CancellationSource::Cancel() { _state->Cancel(); }

}  // namespace Engine
