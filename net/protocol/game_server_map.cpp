#include "net/protocol/game_server_map.h"

#include <algorithm>
#include <rapidjson/prettywriter.h>
#include <rapidjson/stringbuffer.h>

namespace OrvexNet {

namespace {

// Up to this many entries, comparing keys is quicker than hashing them.
constexpr size_t SEARCHED_SIZE = 16;

using JsonWriter = rapidjson::PrettyWriter<rapidjson::StringBuffer>;

void WriteJson(JsonWriter& writer, const SessionValue& value) {
  switch (value.Type()) {
    case DataType::Null:
      writer.Null();
      break;
    case DataType::Bool:
      writer.Bool(value.ToBoolean());
      break;
    case DataType::UtfString: {
      const std::string& text = *value.If<std::string>();
      writer.String(text.data(), rapidjson::SizeType(text.size()));
      break;
    }
    case DataType::Array:
      writer.StartArray();
      for (const SessionValue& element : *value.ToList()) WriteJson(writer, element);
      writer.EndArray();
      break;
    case DataType::Object:
      writer.StartObject();
      for (const auto& [key, entry] : *value.ToMap()) {
        writer.Key(key.data(), rapidjson::SizeType(key.size()));
        WriteJson(writer, entry);
      }
      writer.EndObject();
      break;
    default:
      writer.Int64(value.To<int64_t>());
  }
}

}  // namespace

GameServerMap::GameServerMap(std::initializer_list<std::pair<std::string_view, SessionValue>> entries) {
  Reserve(entries.size());
  for (const auto& [key, value] : entries) (*this)[key] = value;
}

SessionValue& GameServerMap::operator[](std::string_view key) {
  const size_t place = PlaceOf(key);
  if (place < _entries.size()) return _entries[place].second;
  _entries.emplace_back(std::piecewise_construct, std::forward_as_tuple(key), std::forward_as_tuple());
  if (_entries.size() > SEARCHED_SIZE) AddPlace(place);
  return _entries.back().second;
}

const SessionValue* GameServerMap::Find(std::string_view key) const {
  const size_t place = PlaceOf(key);
  return place < _entries.size() ? &_entries[place].second : nullptr;
}

bool GameServerMap::Remove(std::string_view key) {
  const size_t place = PlaceOf(key);
  if (place == _entries.size()) return false;
  _entries.erase(_entries.begin() + place);
  RebuildPlaces();
  return true;
}

void GameServerMap::Clear() {
  _entries.clear();
  _places.clear();
}

void GameServerMap::SortByKey() {
  const auto isBefore = [](const Entry& a, const Entry& b) { return a.first < b.first; };
  if (std::is_sorted(_entries.begin(), _entries.end(), isBefore)) return;
  std::sort(_entries.begin(), _entries.end(), isBefore);
  RebuildPlaces();
}

// The number of entries when the key is absent.
size_t GameServerMap::PlaceOf(std::string_view key) const {
  if (_places.empty()) {
    size_t place = 0;
    while (place < _entries.size() && _entries[place].first != key) place++;
    return place;
  }
  const size_t mask = _places.size() - 1;
  for (size_t slot = std::hash<std::string_view>()(key) & mask; _places[slot] != 0;
       slot = (slot + 1) & mask) {
    if (_entries[_places[slot] - 1].first == key) return _places[slot] - 1;
  }
  return _entries.size();
}

void GameServerMap::AddPlace(size_t place) {
  if (_places.size() < 2 * _entries.size()) return RebuildPlaces();
  const size_t mask = _places.size() - 1;
  size_t slot = std::hash<std::string_view>()(_entries[place].first) & mask;
  while (_places[slot] != 0) slot = (slot + 1) & mask;
  _places[slot] = uint32_t(place + 1);
}

void GameServerMap::RebuildPlaces() {
  _places.clear();
  if (_entries.size() <= SEARCHED_SIZE) return;
  size_t size = 4 * SEARCHED_SIZE;
  while (size < 3 * _entries.size()) size *= 2;
  _places.resize(size);
  for (size_t place = 0; place < _entries.size(); place++) AddPlace(place);
}

std::string GameServerMap::ToString() const {
  rapidjson::StringBuffer text;
  JsonWriter writer(text);
  writer.SetIndent(' ', 2);
  writer.StartObject();
  for (const auto& [key, value] : *this) {
    writer.Key(key.data(), rapidjson::SizeType(key.size()));
    WriteJson(writer, value);
  }
  writer.EndObject();
  return {text.GetString(), text.GetSize()};
}

}  // namespace OrvexNet
