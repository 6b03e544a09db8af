// The bag of arguments that screens, popups, game states, commands and events pass on. Its keys know what they hold:
//
//   auto parameters = New<Parameters>();
//   parameters->addParam(PopupInfo::TITLE_KEY, Localize("IDS_GIFT"));
//   const std::string title = parameters->getParam(PopupInfo::TITLE_KEY);
//
// A name that is no Key comes with the type: addParam<bool>("isSucceeded", true).
//
// Reading never fails: what is missing reads as the type's default. So does a value of another type, which is
// a mistake that the log tells. Main thread only.
#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

#include "core/params/parameter.h"

namespace Zal {

class Parameters : public Engine::Object {
 public:
  static constexpr std::string_view CALLBACK_PARAM = "CallbackParam";

  Parameters() = default;
  // A bag of its own with the same entries; an empty one for none.
  explicit Parameters(const Engine::Ptr<Parameters>& old) { MergeParameter(old); }

  // Adds a value under a new key. A key that is there already keeps its value.
  template <class T>
  void addParam(const Key<T>& key, std::type_identity_t<T> value) {
    if (!hasParam(key)) _collection.push_back({key.Id, std::make_shared<Parameter<T>>(std::move(value))});
  }
  void addParam(const Key<std::string>& key, std::string_view text) {
    addParam<std::string>(key, std::string(text));
  }
  // Sets a value, whatever was there.
  template <class T>
  void setParam(const Key<T>& key, std::type_identity_t<T> value) {
    Set(key, std::make_shared<Parameter<T>>(std::move(value)));
  }
  void setParam(const Key<std::string>& key, std::string_view text) {
    setParam<std::string>(key, std::string(text));
  }

  template <class T>
  T getParam(const Key<T>& key) const {
    const ParameterBase* parameter = Find(key);
    return parameter ? parameter->getValue<T>(key) : T{};
  }
  // The default is for a missing key only: a value of another type still reads as T's own default.
  template <class T>
  T getParam(const Key<T>& key, std::type_identity_t<T> defaultValue) const {
    const ParameterBase* parameter = Find(key);
    return parameter ? parameter->getValue<T>(key) : std::move(defaultValue);
  }
  // Answers whether the key is there. The value is always set: to the default when it isn't.
  template <class T>
  bool TryGetValue(const std::type_identity_t<Key<T>>& key, T& value,
                   std::type_identity_t<T> defaultValue = {}) const {
    const ParameterBase* parameter = Find(key);
    value = parameter ? parameter->getValue<T>(key) : std::move(defaultValue);
    return parameter != nullptr;
  }

  bool hasParam(const ParameterKey& key) const { return Find(key) != nullptr; }
  // Whether the value was stored as exactly a T.
  template <class T>
  bool isParamType(const ParameterKey& key) const {
    const ParameterBase* parameter = Find(key);
    return parameter && parameter->Is<T>();
  }
  bool IsEmpty() const { return _collection.empty(); }

  // Takes over the entries whose keys are new here.
  void MergeParameter(const Engine::Ptr<Parameters>& newParameters);

 private:
  struct Entry {
    uint32_t Id;
    std::shared_ptr<const ParameterBase> Value;
  };

  // Bags hold a handful of entries: walking them is quicker than a map.
  const ParameterBase* Find(const ParameterKey& key) const {
    for (const Entry& entry : _collection) {
      if (entry.Id == key.Id) return entry.Value.get();
    }
    return nullptr;
  }
  void Set(const ParameterKey& key, std::shared_ptr<const ParameterBase> value);

  std::vector<Entry> _collection;
};

}  // namespace Zal
