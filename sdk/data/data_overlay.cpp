#include "sdk/data/data_overlay.h"

#include "base/values/numbers.h"
#include "sdk/data/data_path.h"

namespace Kestova {

using Orvex::JsonValue;

namespace {

using Array = JsonValue::Array;
using Object = JsonValue::Object;

constexpr const char *REPLACE = "=", *APPEND = "+", *DELETE = "-", *TRUNCATE = "-";

std::string EscapeKey(const std::string& key) {
  const bool hasMeaning = key.starts_with('\\') || key.starts_with(REPLACE) || key.starts_with(DELETE);
  return hasMeaning ? "\\" + key : key;
}
std::string UnescapeKey(const std::string& key) { return key.starts_with('\\') ? key.substr(1) : key; }

std::optional<Object> Compare(const JsonValue& from, const JsonValue& to);

// `escaped` is the key when what stands there may be merged with the old value.
void Add(Object& overlay, const std::string& key, const std::string& escaped, const JsonValue* from,
         const JsonValue& to) {
  const std::optional<Object> change = from ? Compare(*from, to) : std::nullopt;
  if (change && JsonValue(*change).ToJson().size() < to.ToJson().size()) {
    overlay[escaped] = *change;
  } else {
    overlay[to.As<Object>() ? REPLACE + key : escaped] = to;
  }
}

Object CompareLists(const Array& from, const Array& to) {
  Object overlay;
  for (size_t i = 0; i < std::min(from.size(), to.size()); i++) {
    const std::string place = std::to_string(i);
    if (!Data::IsEqual(from[i], to[i])) Add(overlay, place, place, &from[i], to[i]);
  }
  if (to.size() > from.size()) overlay[APPEND] = Array(to.begin() + from.size(), to.end());
  if (to.size() < from.size()) overlay[TRUNCATE] = to.size();
  return overlay;
}

// None when one can't become the other by a patch.
std::optional<Object> Compare(const JsonValue& from, const JsonValue& to) {
  if (from.As<Object>() && to.As<Object>()) {
    return OverlayUtils::ConstructOverlay(*from.As<Object>(), *to.As<Object>());
  }
  if (from.As<Array>() && to.As<Array>()) return CompareLists(*from.As<Array>(), *to.As<Array>());
  return std::nullopt;
}

void Lay(JsonValue& target, const Object& overlay);

void Change(JsonValue& target, const JsonValue& change) {
  if (const Object* const overlay = change.As<Object>()) {
    Lay(target, *overlay);
  } else {
    target = change;
  }
}

void LayOverObject(Object& object, const Object& overlay) {
  for (const auto& [key, value] : overlay) {
    if (key == DELETE) {
      for (const JsonValue& name : value.As<Array>() ? *value.As<Array>() : Array()) {
        object.Remove(UnescapeKey(name.ToText()));
      }
    } else if (key.starts_with(REPLACE)) {
      object[key.substr(1)] = value;
    } else if (JsonValue* const known = object.Find(UnescapeKey(key))) {
      Change(*known, value);
    } else {
      object[UnescapeKey(key)] = value;
    }
  }
}

void LayOverList(Array& list, const Object& overlay) {
  const auto placeOf = [&](std::string_view text, size_t end) {
    const std::optional<int64_t> place = Orvex::ParseInteger(text);
    if (!place || *place < 0 || size_t(*place) >= end)
      throw DataError("The list has no such place", std::string(text));
    return size_t(*place);
  };
  for (const auto& [key, value] : overlay) {
    if (key == TRUNCATE) {
      list.resize(placeOf(value.ToText(), list.size() + 1));
    } else if (key == APPEND) {
      const Array added = value.As<Array>() ? *value.As<Array>() : Array();
      list.insert(list.end(), added.begin(), added.end());
    } else if (key.starts_with(REPLACE)) {
      list[placeOf(std::string_view(key).substr(1), list.size())] = value;
    } else {
      Change(list[placeOf(key, list.size())], value);
    }
  }
}

void Lay(JsonValue& target, const Object& overlay) {
  if (Object* const object = target.As<Object>()) LayOverObject(*object, overlay);
  if (Array* const list = target.As<Array>()) LayOverList(*list, overlay);
}

}  // namespace

Object OverlayUtils::ConstructOverlay(const Object& from, const Object& to) {
  Object overlay;
  Array deleted;
  for (const auto& [key, value] : to) {
    const JsonValue* const old = from.Find(key);
    if (!old || !Data::IsEqual(*old, value)) Add(overlay, key, EscapeKey(key), old, value);
  }
  for (const auto& [key, value] : from) {
    if (!to.Contains(key)) deleted.emplace_back(EscapeKey(key));
  }
  if (!deleted.empty()) overlay[DELETE] = std::move(deleted);
  return overlay;
}

JsonValue OverlayUtils::Apply(JsonValue value, const Object& overlay) {
  Lay(value, overlay);
  return value;
}

}  // namespace Kestova
