// Gathers what several others know, into one dictionary. Each is asked anew every time. One that fails is logged, and
// what the others gave stays. Of what two give, that of the one added later counts, and the log says so. Validators look
// at what has come together; what they find changes nothing in it.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <type_traits>
#include <vector>

#include "base/values/dictionary.h"
#include "engine/core/ptr.h"
#include "sdk/futures/all_of.h"
#include "sdk/logging/logger.h"

namespace Kestova {

// What a validator has found. It may concern one key, with its value or without.
template <class Key, class Value>
struct DictionaryAccumulatorError {
  std::optional<Key> Name = {};
  std::optional<Value> Content = {};
  std::string Error;
  LogLevel Level = LogLevel::Error;
};

struct AccumulatorLog {
  static void TellOfFailedProvider(std::exception_ptr failure);
  static void TellOfFailedValidator(std::exception_ptr failure);
  static void TellOfRepeatedKey(const std::string& key);

  template <class Key>
  static std::string TextOf(const Key& key) {
    if constexpr (std::is_convertible_v<Key, std::string>) {
      return key;
    } else {
      return std::to_string(static_cast<int64_t>(key));
    }
  }
};

template <class Key, class Value>
class DictionaryAccumulator {
 public:
  using Values = Orvex::Dictionary<Key, Value>;
  using Error = DictionaryAccumulatorError<Key, Value>;
  using Errors = std::vector<Error>;
  // By which a provider can be taken away again.
  using ProviderId = int32_t;

  // A function that returns Values, or a future of them.
  template <class Provider>
  ProviderId AddProvider(Provider provider) {
    _providers[++_lastId] = [provider = std::move(provider)] {
      const ISettableFuture<Values> values;
      values.CompleteWith(provider);
      return IFuture<Values>(values);
    };
    return _lastId;
  }
  void RemoveProvider(ProviderId provider) { _providers.erase(provider); }

  // Says what is wrong with the value of this key; an empty text when nothing is. It takes the place of the one before,
  // and none takes it away.
  void SetKeyValidator(const Key& key, std::function<std::string(const Key&, const Value&)> validator) {
    _checks->ByKey[key] = std::move(validator);
  }
  // Looks at all of it.
  void AddValidator(std::function<Errors(const Values&)> validator) {
    _checks->OfAll.push_back(std::move(validator));
  }
  // Hears what was found, each time, also when that is nothing.
  void SetErrorHandler(std::function<void(const Errors&)> handler) { _checks->Handler = std::move(handler); }
  // Of the last time.
  const Errors& ValidationErrors() const { return _checks->Found; }

  IFuture<Values> AccumulateFuture() {
    std::vector<IFuture<Values>> given;
    for (const auto& [id, provider] : _providers) given.push_back(provider());
    _last.emplace(Merge(AllOf(std::move(given)), _checks));
    return *_last;
  }
  // What the last time has brought, or will; nobody is asked again.
  IFuture<Values> LastFuture() { return _last ? *_last : AccumulateFuture(); }

 private:
  struct Checks {
    void Run(const Values& values);
    void RunAll(const Values& values);

    Orvex::Dictionary<Key, std::function<std::string(const Key&, const Value&)>> ByKey;
    std::vector<std::function<Errors(const Values&)>> OfAll;
    std::function<void(const Errors&)> Handler;
    Errors Found;
  };

  static IFuture<Values> Merge(IFuture<FutureCollectorValue<Values>> gathered, Engine::Ptr<Checks> checks) {
    FutureCollectorValue<Values> all;
    try {
      all = co_await gathered;
    } catch (const FutureCollectorException<Values>& error) {
      all = error.Value;
    }
    for (const auto& failure : all.Exceptions) AccumulatorLog::TellOfFailedProvider(failure);
    Values merged;
    for (const Values& values : all.Completed) {
      for (const auto& [key, value] : values) {
        if (merged.Contains(key)) AccumulatorLog::TellOfRepeatedKey(AccumulatorLog::TextOf(key));
        merged[key] = value;
      }
    }
    checks->Run(merged);
    co_return merged;
  }

  std::map<ProviderId, std::function<IFuture<Values>()>> _providers;
  ProviderId _lastId = 0;
  // Values may come when the accumulator is gone.
  const Engine::Ptr<Checks> _checks = Engine::New<Checks>();
  std::optional<IFuture<Values>> _last;
};

template <class Key, class Value>
void DictionaryAccumulator<Key, Value>::Checks::Run(const Values& values) {
  Found.clear();
  RunAll(values);
  if (Handler) Handler(Found);
}

// One that fails takes nothing from the others.
template <class Key, class Value>
void DictionaryAccumulator<Key, Value>::Checks::RunAll(const Values& values) {
  const auto run = [](const auto& check) {
    try {
      check();
    } catch (const std::exception&) {
      AccumulatorLog::TellOfFailedValidator(std::current_exception());
    }
  };
  for (const auto& [key, value] : values) {
    const auto* const validator = ByKey.Find(key);
    if (!validator || !*validator) continue;
    run([&] {
      const std::string error = (*validator)(key, value);
      if (!error.empty()) Found.push_back({key, value, error});
    });
  }
  for (const auto& validator : OfAll) {
    run([&] {
      const Errors errors = validator(values);
      Found.insert(Found.end(), errors.begin(), errors.end());
    });
  }
}

}  // namespace Kestova
