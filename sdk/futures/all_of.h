// Waits for several futures at once.
#pragma once
#include <vector>

#include "sdk/futures/future.h"

namespace Kestova {

template <class T>
struct FutureCollectorValue {
  // Each in the order in which the futures were given.
  std::vector<T> Completed;
  std::vector<std::exception_ptr> Exceptions;
};

// At least one future has failed; the others' values are here nevertheless.
template <class T>
class FutureCollectorException : public Engine::Error {
 public:
  explicit FutureCollectorException(FutureCollectorValue<T> value)
      : Engine::Error("One or more futures threw exceptions"), Value(std::move(value)) {}
  const FutureCollectorValue<T> Value;
};

// Completes when every one of them has.
template <class T>
IFuture<FutureCollectorValue<T>> AllOf(std::vector<IFuture<T>> futures) {
  FutureCollectorValue<T> all;
  for (const IFuture<T>& future : futures) {
    try {
      all.Completed.push_back(co_await future);
    } catch (...) {
      all.Exceptions.push_back(std::current_exception());
    }
  }
  if (!all.Exceptions.empty()) throw FutureCollectorException<T>(std::move(all));
  co_return all;
}

}  // namespace Kestova
