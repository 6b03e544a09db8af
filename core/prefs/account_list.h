// A list that the device keeps for each account, as JSON in the local preferences: the keys end in the account's number.
#pragma once
#include <string>
#include <vector>

#include "base/json/json_mapper.h"
#include "core/logging/log_wrapper.h"
#include "core/prefs/local_data_manager.h"
#include "engine/core/contains.h"

namespace Zal {

template <class T>
class AccountList {
 public:
  explicit AccountList(std::string keyPrefix) : _prefix(std::move(keyPrefix)) {}

  std::vector<T> Items;

  // What can't be read is logged and forgotten.
  void Load(int64_t account) {
    _key = _prefix + std::to_string(account);
    Items.clear();
    try {
      const std::string stored = LocalDataManager::Instance().LoadStringEntry(_key, "[]");
      Items = Orvex::JsonMapper::To<std::vector<T>>(Orvex::JsonValue::Parse(stored));
    } catch (const Engine::FormatError& error) {
      LogWrapper::LogError(_key + ": " + error.what());
      Save();
    }
  }
  void Save() const {
    LocalDataManager::Instance().SaveSingleEntry(_key, Orvex::JsonMapper::From(Items).ToJson());
  }
  bool Contains(const T& item) const { return Engine::Contains(Items, item); }

 private:
  std::string _prefix, _key;
};

}  // namespace Zal
