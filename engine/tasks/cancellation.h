// Cooperative cancellation. A source cancels; its tokens, cheap to copy, tell whoever works for it. Any
// thread.
#pragma once
#include <cstdint>
#include <functional>
#include <memory>

namespace Engine {

class CancellationToken {
 public:
  // Never cancelled.
  CancellationToken() = default;

  bool IsCancelled() const;
  void ThrowIfCancelled() const;

  // Calls back once: at once when the token is cancelled already, else on the cancelling thread. The callback
  // is forgotten when the returned registration is dropped.
  using Registration = std::shared_ptr<void>;
  [[nodiscard]] Registration WhenCancelled(std::function<void()> callback) const;

 private:
  friend class CancellationSource;
  struct State;
  explicit CancellationToken(std::shared_ptr<State> state) : _state(std::move(state)) {}
  std::shared_ptr<State> _state;
};

class CancellationSource {
 public:
  CancellationSource();
  // Is cancelled as soon as one of these is.
  CancellationSource(const CancellationToken& first, const CancellationToken& second);

  void Cancel();
  bool IsCancelled() const { return Token().IsCancelled(); }
  CancellationToken Token() const { return CancellationToken(_state); }

 private:
  std::shared_ptr<CancellationToken::State> _state;
  CancellationToken::Registration _first, _second;
};

}  // namespace Engine
