#include "base/localisation/localization_collection.h"

#include <algorithm>

#include "base/json/json_value.h"

namespace Orvex {

Localization Localization::Parse(std::string_view json) {
  const JsonValue document = JsonValue::Parse(json);
  const JsonValue::Object* members = document.As<JsonValue::Object>();
  if (!members) throw Engine::FormatError("A localisation table must be a JSON object.");
  std::unordered_map<std::string, std::string> texts;
  texts.reserve(members->size());
  for (const auto& [key, value] : *members) texts.emplace(key, value.ToText());
  return Localization(std::move(texts));
}

const std::string* Localization::Find(const std::string& key) const {
  const auto text = _data.find(key);
  return text == _data.end() ? nullptr : &text->second;
}

int32_t LocalizationCollection::Add(Localization localization) {
  for (const auto& [key, _] : localization) _keys[key]++;
  const int32_t id = ++_lastId;
  _layers.push_back({id, std::move(localization)});
  Updated.Raise();
  return id;
}

bool LocalizationCollection::Remove(int32_t id) {
  const auto layer =
      std::find_if(_layers.begin(), _layers.end(), [&](const Layer& known) { return known.Id == id; });
  if (layer == _layers.end()) return false;
  for (const auto& [key, _] : layer->Table) {
    if (--_keys[key] == 0) _keys.erase(key);
  }
  _layers.erase(layer);
  Updated.Raise();
  return true;
}

void LocalizationCollection::Clear() {
  _layers.clear();
  _keys.clear();
  Updated.Raise();
}

const Localization& LocalizationCollection::At(int32_t id) const {
  for (const Layer& layer : _layers) {
    if (layer.Id == id) return layer.Table;
  }
  throw Engine::RangeError("No localisation table has this id.");
}

std::vector<std::string> LocalizationCollection::Keys() const {
  std::vector<std::string> keys;
  for (const auto& [key, _] : _keys) keys.push_back(key);
  return keys;
}

std::string LocalizationCollection::GetLocalizedValue(const std::string& key) {
  for (const Layer& layer : _layers) {
    if (const std::string* text = layer.Table.Find(key)) return *text;
  }
  LocalizationNotFound.Raise(key);
  return "[" + key + "]";
}

}  // namespace Orvex
