// Gathers what several others know, into one dictionary. Each is asked anew every time. One that fails is logged, and
// what the others gave stays. Of what two give, the later one's counts.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "base/values/dictionary.h"
#include "sdk/futures/all_of.h"

namespace Kestova {

void LogFailedProvider(std::exception_ptr failure);

template <class Key, class Value>
class DictionaryAccumulator {
 public:
  using Values = Orvex::Dictionary<Key, Value>;

  // A function that returns Values, or a future of them.
  template <class Provider>
  void AddProvider(Provider provider) {
    _providers.push_back([provider = std::move(provider)] {
      const ISettableFuture<Values> values;
      values.CompleteWith(provider);
      return IFuture<Values>(values);
    });
  }

  IFuture<Values> AccumulateFuture() const {
    std::vector<IFuture<Values>> given;
    for (const auto& provider : _providers) given.push_back(provider());
    return Merge(AllOf(std::move(given)));
  }

 private:
  static IFuture<Values> Merge(IFuture<FutureCollectorValue<Values>> gathered) {
    FutureCollectorValue<Values> all;
    try {
      all = co_await gathered;
    } catch (const FutureCollectorException<Values>& error) {
      all = error.Value;
    }
    for (const auto& failure : all.Exceptions) LogFailedProvider(failure);
    Values merged;
    for (const Values& values : all.Completed) {
      for (const auto& [key, value] : values) merged[key] = value;
    }
    co_return merged;
  }

  std::vector<std::function<IFuture<Values>()>> _providers;
};

}  // namespace Kestova
