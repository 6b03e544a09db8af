// Tables of texts by key, in layers: the layer that was loaded first answers. A key that no layer holds is no
// failure: its text is the key in square brackets.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/event.h"

namespace Orvex {

// One loaded table.
class Localization {
 public:
  explicit Localization(std::unordered_map<std::string, std::string> data) : _data(std::move(data)) {}
  // A JSON object of texts by key. Throws FormatError for anything else.
  static Localization Parse(std::string_view json);

  size_t Count() const { return _data.size(); }
  bool ContainsKey(const std::string& key) const { return _data.contains(key); }
  // The text, or none.
  const std::string* Find(const std::string& key) const;
  auto begin() const { return _data.begin(); }
  auto end() const { return _data.end(); }

 private:
  std::unordered_map<std::string, std::string> _data;
};

class LocalizationCollection {
 public:
  // The new layer's id. Ids are never used again.
  int32_t Add(Localization localization);
  // Answers false when no layer has this id.
  bool Remove(int32_t id);
  void Clear();

  const Localization& At(int32_t id) const;
  // Every key that a layer holds, once, in no order.
  std::vector<std::string> Keys() const;
  bool ContainsKey(const std::string& key) const { return _keys.contains(key); }
  std::string GetLocalizedValue(const std::string& key);

  Engine::Event<> Updated;
  Engine::Event<const std::string&> LocalizationNotFound;

 private:
  struct Layer {
    int32_t Id;
    Localization Table;
  };
  std::vector<Layer> _layers;                  // in the order of loading
  std::unordered_map<std::string, int> _keys;  // with the number of layers that hold each
  int32_t _lastId = 0;
};

}  // namespace Orvex
